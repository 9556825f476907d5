// An arrow: it flies straight on, as far as its row says, and hits whom it touches.
#pragma once

#include "game/effects/particles/CFlyParticle.hpp"

namespace game {

class CNonChaseFlyParticle final : public CFlyParticle {
public:
    // A zero destination is straight ahead.
    CNonChaseFlyParticle(uint32_t index, const ParticleContent& row, engine::Object& source,
                         engine::Vector3 destination, const CParticleHitInfo* hitInfo);

    void FlyCollision(engine::Collider& target, engine::Collider& mine) override;

protected:
    bool Place(engine::Object& object) override;
    void FlyOn(float seconds) override;

private:
    engine::Vector3 m_dstPosition;
    engine::Vector3 m_direction{0};
};

} // namespace game
