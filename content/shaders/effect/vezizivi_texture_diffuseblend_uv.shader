# A skin of clouds that lies over a body: fire, frost, shade.
texture _MainTex white
color _Color 1 1 1 1
float _Percent 1
vector _Speed 0 0.6
vector _Wave 0 4

shader VeZizivi/Texture/DiffuseBlend_UV
queue 2600
pass 
blend alpha
cull back
depth read
program effect.glsl CLOUDS
