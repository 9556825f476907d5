# Things of the world with pictures of their own and, with a rim in the colour of their kind, special monsters.
texture _MainTex white
color _Color 1 1 1 1

shader VeZizivi/VertexLit/Diffuse
pass
program surface.glsl PICTURE

shader VeZizivi/VertexLit/Diffuse_Shadow
texture _ShadowTex 0 0 0 0
matrix _GlobalProjector
color _ShadowColor 1 1 1 1
pass
program surface.glsl PICTURE SHADOW

shader VeZizivi/VertexLit/DirectLight
vector _LigthPos
color _LigthColor 1 1 1 1
float _Intensity 1
pass
program surface.glsl PICTURE LAMP

shader VeZizivi/Hard/Diffuse
float _AlphaCon 1
float _Expand 0.0125
pass
blend alpha
program surface.glsl OWN FADE
# The rim comes last: behind a body that fades it would show through.
pass
blend alpha
cull front
program surface.glsl OUTLINE FADE
