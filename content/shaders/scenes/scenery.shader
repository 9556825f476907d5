# The ground comes after all that stands on it: what is hidden costs nothing.
shader Scenes/Scenery
pass
program scenery.glsl

shader Scenes/Ground
queue 2400
pass
program scenery.glsl
