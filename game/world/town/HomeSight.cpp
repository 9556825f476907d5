/*
 * Moves an object of its own along with the hero but keeps it inside a box. That object belongs to
 * this class, so Release destroys it, while the hero is merely let go.
 */
#include "game/world/town/HomeSight.hpp"

#include "engine/physics/Collider.hpp"
#include "game/world/town/HomeScene.hpp"

namespace game {

using engine::Vector3;

void HomeSight::Follow(engine::Object& hero) {
    Release();
    m_hero = &hero;
    m_target = &engine::Object::Make("sight of the hero");
    // Puts the target in place at once, before anybody reads it.
    Update();
}

void HomeSight::Update() {
    if (!m_hero || !m_target) {
        return;
    }
    Vector3 place = m_hero->GetTransform().Position();
    const engine::Object* const region = HomeScene::GetInst().FindTrigger("sight");
    if (const auto* const box = region ? region->Get<engine::BoxCollider>() : nullptr) {
        const Vector3 middle = region->GetTransform().Position();
        const Vector3 reach = box->Size() / 2.0f;
        // With the middle at 10 and a size of 40, a hero at x 35 is followed to 30. Without the
        // region or its box the target goes wherever he goes.
        place.x = std::clamp(place.x, middle.x - reach.x, middle.x + reach.x);
        place.z = std::clamp(place.z, middle.z - reach.z, middle.z + reach.z);
    }
    m_target->GetTransform().SetPosition(place);
}

void HomeSight::Release() {
    if (m_target) {
        m_target->Destroy();
    }
    m_target = nullptr;
    m_hero = nullptr;
}

} // namespace game
