# Light and sparks, seen from the front.
texture _MainTex white
color _Color 1 1 1 1
color _Alpha 0.5 0.5 0.5 0.5
texture _MaskTex white

shader VeZizivi/Particles/ParticleAdd Diff SingleFace
queue 3000
pass 
blend add
cull back
depth read
program effect.glsl ALPHA MASK
