# Light that nothing cuts.
texture _MainTex white
color _Color 1 1 1 1

shader VeZizivi/Particles/AddNoMask
queue 3000
pass 
blend add
cull none
depth read
program effect.glsl
