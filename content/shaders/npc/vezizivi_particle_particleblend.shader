# Smoke and flakes, from both sides.
texture _MainTex white
color _Color 1 1 1 1

shader VeZizivi/Particles/ParticleBlend
queue 3000
pass 
blend alpha
cull none
depth read
program effect.glsl
