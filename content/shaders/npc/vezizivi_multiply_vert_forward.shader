# Bodies that slowly take a colour.
color _Color 1 1 1 1

shader VeZizivi/Monster/AddColor
float _Percent 0
color _HitColor 0 0 0 1
pass
program surface.glsl TURN HIT

shader VeZizivi/Multiply/Vert_Forward
queue 3000
pass
blend multiply
depth read
program surface.glsl
