# The same, over widgets.
texture _MainTex white
color _Color 1 1 1 1
texture _DissolveTex white
float _Percent 1
color _EdgeColor 0.9 0.5 0.2 1

shader VeZizivi/Dissolve/Blend(Depth)_3041
queue 3041
pass 
blend alpha
cull none
depth write
program effect.glsl DISSOLVE
