/*
 * Gives unseen actors a body all the same, one shared model, so that they have a place and a
 * direction.
 */
#include "game/battle/actors/UnseenNpc.hpp"

#include "game/battle/body/ActorBody.hpp"

namespace game {

void UnseenNpc::CreateNpc(engine::Vector3 position, engine::Quaternion rotation) {
    Body().LoadModel({.model = "resources/npc/npc/skillnpc_model.x", // where effects can begin
                      .position = position,
                      .rotation = rotation});
}

} // namespace game
