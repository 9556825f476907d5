#include "game/battle/actors/UnseenNpc.hpp"

#include "game/battle/body/ActorBody.hpp"

namespace game {

void UnseenNpc::CreateNpc(engine::Vector3 position, engine::Quaternion rotation) {
    auto model = std::make_unique<CObject>("resources/npc/npc/skillnpc_model.x"); // where effects can begin
    model->ObjectType = eObjectType::Monster;
    model->BornPosition = position;
    model->BornRotation = rotation;
    Body().LoadModel(std::move(model));
}

} // namespace game
