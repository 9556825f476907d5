# The plainest light.
texture _MainTex white
color _Color 1 1 1 1

shader VeZizivi/Particle/Add
queue 3000
pass 
blend add
cull none
depth read
program effect.glsl
