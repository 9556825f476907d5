# The ground comes after all that stands on it: what is hidden costs nothing.
shader Scenes/Scenery
pass
program scenery.glsl

shader Scenes/Ground
queue 2400
pass
program scenery.glsl

# The same below the shadows that a projector throws (game/effects/shadows/ShadowManagerEx.hpp).
shader Scenes/Scenery_Shadow
texture _ShadowTex 0 0 0 0
matrix _GlobalProjector
color _ShadowColor 1 1 1 1
float _ShadowTop 1000
pass
program scenery.glsl SHADOW

shader Scenes/Ground_Shadow
queue 2400
texture _ShadowTex 0 0 0 0
matrix _GlobalProjector
color _ShadowColor 1 1 1 1
float _ShadowTop 1000
pass
program scenery.glsl SHADOW
