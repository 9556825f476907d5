# Light that falls apart into flakes.
texture _MainTex white
color _Color 1 1 1 1
texture _DissolveTex white
float _Percent 1
color _EdgeColor 0.9 0.5 0.2 1

shader VeZizivi/Dissolve/Add
queue 3000
pass 
blend add
cull none
depth read
program effect.glsl DISSOLVE
