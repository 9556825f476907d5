// An effect that hangs on a bone.
#pragma once

#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"

namespace game {

class CBindParticle final : public CParticle {
public:
    // Ends at once when the parent has no such bone.
    CBindParticle(uint32_t index, const ParticleContent& row, engine::Object& parent, BindOptions options);

    engine::Object* Parent() const { return m_Parent.Get(); }

    void Update() override;
    void Release(eObjectDestroyType type) override;

protected:
    bool Place(engine::Object& object) override;
    void Shown(engine::Object& object) override;

private:
    void FollowBone();

    engine::Ref<engine::Object> m_Parent;
    engine::Ref<engine::Object> m_bindTrans;
    engine::Ref<engine::Object> m_ParentClone; // stands where a bone is that is switched off
    BindOptions m_options;
};

} // namespace game
