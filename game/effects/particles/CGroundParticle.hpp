// An effect on the ground: at a point, or below somebody.
#pragma once

#include "game/effects/particles/CParticle.hpp"

namespace game {

class CGroundParticle final : public CParticle {
public:
    CGroundParticle(uint32_t index, const ParticleContent& row, engine::Vector3 position, engine::Vector3 toward,
                    bool ignorePause);
    CGroundParticle(uint32_t index, const ParticleContent& row, engine::Object& followed, bool ignorePause);

    void Update() override;

protected:
    bool Place(engine::Object& object) override;

private:
    engine::Vector3 m_position{0};
    engine::Vector3 m_toward{0};
    engine::Ref<engine::Object> m_srcTrans;
};

} // namespace game
