# Falls apart from the top.
texture _MainTex white
color _Color 1 1 1 1
texture _DissolveTex white
float _Percent 1
color _EdgeColor 0.9 0.5 0.2 1

shader VeZizivi/Dissolve/Blend_Down
queue 3000
pass 
blend alpha
cull none
depth read
program effect.glsl DISSOLVE DOWN
