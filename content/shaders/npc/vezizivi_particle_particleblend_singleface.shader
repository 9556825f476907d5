# Smoke and flakes, seen from the front.
texture _MainTex white
color _Color 1 1 1 1

shader VeZizivi/Particles/ParticleBlend SingleFace
queue 3000
pass 
blend alpha
cull back
depth read
program effect.glsl
