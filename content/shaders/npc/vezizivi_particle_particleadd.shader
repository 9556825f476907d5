# Light and sparks. Others build their own shaders on its pass.
texture _MainTex white
color _Color 1 1 1 1
color _Alpha 0.5 0.5 0.5 0.5
texture _MaskTex white

shader VeZizivi/Particles/ParticleAdd
queue 3000
pass PADD
blend add
cull none
depth read
program effect.glsl ALPHA MASK
