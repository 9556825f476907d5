# Drops: thin bright lines.
texture _MainTex white
color _Color 1 1 1 1

shader VeZizivi/Rain
queue 3000
pass 
blend alpha
cull none
depth read
program effect.glsl
