/*
 * Tells where the player enters: at the trigger "born", or at the origin without one.
 */
#include "game/world/scenes/HomeScene.hpp"

#include "engine/scene/Object.hpp"

namespace game {

engine::Vector3 HomeScene::GetBornPosition() const {
    engine::Object* const born = FindTrigger("born");
    return born ? born->GetTransform().Position() : engine::Vector3(0);
}

} // namespace game
