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

# The hero: where something hides him, his shape shines through. He comes after everything that could, what he holds
# after him.
shader BF/Avatar/Illum_Light/Bump
queue 2400
color _ShapeColor 1 0.6 0.22 0.6
pass
blend alpha
depth behind
once
program surface.glsl SHAPE
pass
program surface.glsl HIT

shader BF/Avatar/Weapon
queue 2410
pass
program surface.glsl HIT
