# Plain bodies, solid and in shades of their own.
texture _MainTex white
color _Color 1 1 1 1

shader VeZizivi/Diffuse
pass
program surface.glsl

shader VeZizivi/Diffuse/Stroning
float _AlphaCon 1
pass
blend alpha
program surface.glsl FADE

shader VeZizivi/Diffuse/ColorBlend
float _Percent 0
pass
program surface.glsl TURN

shader VeZizivi/Gray/Diffuse
float _Gray 0
pass
program surface.glsl GREY

shader VeZizivi/Color/Diffuse
pass
program cover.glsl
