# Colours over the whole picture, flying numbers, and grey screens.
texture _MainTex white
color _Color 1 1 1 1

shader VeZizivi/Color/Add
queue 3000
pass
blend add
depth off
program effect.glsl

shader VeZizivi/Color/Addtive
queue 3000
pass
blend add
depth read
program effect.glsl

shader VeZizivi/Color/Blend
queue 3000
pass
blend premultiplied
depth off
program cover.glsl

shader VeZizivi/Color/Blend_Alpha
queue 3000
float _AlphaCon 1
pass
blend premultiplied
depth off
program cover.glsl FADE

shader VeZizivi/Color/Blend_Late
queue 3100
pass
blend premultiplied
depth off
program cover.glsl

shader VeZizivi/SceenWord_Blend
queue 3000
int _WordCount 1
texture _WordTex1 0 0 0 0
texture _WordTex2 0 0 0 0
texture _WordTex3 0 0 0 0
texture _WordTex4 0 0 0 0
texture _WordTex5 0 0 0 0
pass
blend alpha
cull none
depth off
program words.glsl

shader VeZizivi/Gray/Transparent_FullScreen
queue 3000
float _Gray 1
pass
depth off
program cover.glsl GREY
