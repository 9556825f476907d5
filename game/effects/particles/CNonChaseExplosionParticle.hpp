// A ball that is thrown at a place: it flies in a bow, through everybody, and bursts where it touches the ground.
#pragma once

#include "game/effects/particles/CFlyParticle.hpp"

namespace game {

class CNonChaseExplosionParticle final : public CFlyParticle {
public:
    // A zero destination is straight ahead, as far as its row says.
    CNonChaseExplosionParticle(uint32_t index, const ParticleContent& row, engine::Object& source,
                               engine::Vector3 destination, const CParticleHitInfo* hitInfo);

    void FlyCollision(engine::Collider& target, engine::Collider& mine) override;

protected:
    bool Place(engine::Object& object) override;
    void Shown(engine::Object& object) override;
    void FlyOn(float seconds) override;

private:
    engine::Vector3 m_dstPosition;
    engine::Vector3 m_start{0}; // the way it looked when it left
    bool m_falling = false;     // it has flown past the place
};

} // namespace game
