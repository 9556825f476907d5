# Fading bodies that hide nothing.
color _Color 1 1 1 1

shader VeZizivi/Avatar AlphaVertex
queue 3000
float _AlphaCon 1
pass
blend alpha
depth read
program surface.glsl FADE
