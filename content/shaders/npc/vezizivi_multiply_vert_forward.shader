# Bodies that slowly take a colour.
color _Color 1 1 1 1

shader VeZizivi/Monster/AddColor
float _Percent 0
pass
program surface.glsl TURN

shader VeZizivi/Multiply/Vert_Forward
queue 3000
pass
blend multiply
depth read
program surface.glsl
