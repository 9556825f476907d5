# Leaves, flags and cloaks: cut out, seen from both sides.
texture _MainTex white
color _Color 1 1 1 1

shader VeZizivi/Diffuse_DFace
queue 2450
pass
cull none
program surface.glsl PICTURE CUTOUT
