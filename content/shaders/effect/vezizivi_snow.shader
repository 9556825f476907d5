# Flakes of snow.
texture _MainTex white
color _Color 1 1 1 1

shader VeZizivi/Snow
queue 3000
pass 
blend alpha
cull none
depth read
program effect.glsl
