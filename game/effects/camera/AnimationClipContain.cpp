/*
 * Registers the component that carries a clip and a material.
 */
#include "game/effects/camera/AnimationClipContain.hpp"

namespace game {

REGISTER_COMPONENT(AnimationClipContain);

} // namespace game
