# Bodies that fade.
color _Color 1 1 1 1

shader VeZizivi/Monster/Transparent_VertLit
queue 3000
float _AlphaCon 1
pass
blend alpha
program surface.glsl FADE
