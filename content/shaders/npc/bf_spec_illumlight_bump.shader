# Bodies in battle: they flash when hit and may glow at their rim.
color _Color 1 1 1 1
color _HitColor 0 0 0 1
color _BlendColor 0.45 0.55 0.8 1
float _BlendVal 0
float _BlendPower 3

shader BF/Spec/Illum_Light/Bump
also QM/Spec/Illum_Light/Bump
pass
program surface.glsl HIT
pass
with _BlendVal
blend add
depth read
program surface.glsl RIM
