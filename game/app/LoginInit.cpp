/*
 * Sets up the physics when its component wakes: which layers pass through each other, and how
 * strong gravity is.
 */
#include "game/app/LoginInit.hpp"

#include "engine/physics/Layers.hpp"
#include "game/core/DEFINE.hpp"

namespace game {

void LoginInit::OnWake() {
    IgnoreLayerCollision();
    engine::Layers::SetGravity(DEFINE::BRIO_SYSTEM_GRAVITY);
}

void LoginInit::IgnoreLayerCollision() {
    using namespace DEFINE;
    // Pairs that do not collide. A layer paired with itself, as EFFECT_LAYER is, keeps its own
    // objects from hitting one another.
    constexpr std::pair<int32_t, int32_t> Strangers[] = {
        {PET_LAYER, AIR_WALL},
        {PET_LAYER, MONSTER_LAYER},
        {EFFECT_LAYER, EFFECT_LAYER},
        {EFFECT_LAYER, AIR_WALL},
        {DROPOBJECT_LAYER, AVATAR_LAYER},
        {DROPOBJECT_LAYER, MONSTER_LAYER},
        {DROPOBJECT_LAYER, EFFECT_LAYER},
        {DROPOBJECT_LAYER, PET_LAYER},
        {AVATAR_LAYER, DEAD_LAYER},
        {MONSTER_LAYER, DEAD_LAYER},
    };
    for (const auto& [layer, other] : Strangers) {
        engine::Layers::SetCollide(layer, other, false);
    }
}

} // namespace game
