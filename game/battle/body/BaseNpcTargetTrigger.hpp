// The ball around an actor in which it sees others. They carry a small one of their own, which this one notices.
#pragma once

#include "engine/physics/Collider.hpp"
#include "engine/scene/ComponentKind.hpp"

namespace game {

class CBaseNpc;

class BaseNpcTargetTrigger final : public engine::Component {
public:
    void SetOwner(CBaseNpc* npc) { m_myNpc = npc; }
    float Radius() const;
    void SetRadius(float radius);

    void OnWake() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

private:
    CBaseNpc* Seen(const engine::Collider& other) const;

    engine::Ref<CBaseNpc> m_myNpc;
    engine::Ref<engine::SphereCollider> m_Collider;
};

} // namespace game
