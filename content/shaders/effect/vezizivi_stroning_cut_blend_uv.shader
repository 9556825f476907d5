# Strokes and slashes that glide along their mesh, cut by a mask.
texture _MainTex white
color _Color 1 1 1 1
texture _MaskTex white
vector _Speed 0.5 0
vector _Wave 0 1

shader VeZizivi/Stroning/Cut_Blend_UV
queue 3000
pass 
blend alpha
cull none
depth read
program effect.glsl SINE MASK
