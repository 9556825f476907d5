// Everything that flies: it leaves from somebody, gets faster as its row says, and tells its skill what it reaches.
// What happens then, and whether it flies on, the skill decides. After 20 seconds it is lost.
#pragma once

#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/ParticleHit.hpp"

#include <optional>

namespace engine {
class Collider;
}

namespace game {

class CFlyParticle : public CParticle {
public:
    void Update() final;
    void Remove() override; // what is behind it fades first

    // Something solid has come into its box.
    virtual void FlyCollision(engine::Collider& /*target*/, engine::Collider& /*mine*/) {}

protected:
    // With a body it hits what it touches, without one its kind knows what it has reached.
    CFlyParticle(uint32_t index, const ParticleContent& row, engine::Object& source, const CParticleHitInfo* hitInfo,
                 bool body);

    bool Place(engine::Object& object) override;
    void Shown(engine::Object& object) override;

    virtual void FlyOn(float seconds) = 0; // a stretch of its way
    void RestartFlight();                  // from now on it gets faster again, and has its 20 seconds
    void Fly(engine::Vector3 direction, float seconds) const;
    void Report(uint32_t targetIndex, eChaseState state) const;
    bool IsSource(const engine::Collider& collider) const;
    engine::Quaternion Swerve() const; // how far it looks beside its way, as its row says
    static float Argument(const FloatList& list, size_t place) { return place < list.size() ? list[place] : 0; }

    engine::Ref<engine::Object> m_srcTrans; // whom it has left
    std::optional<CParticleHitInfo> m_hitResultInfo;

private:
    const bool m_bRigidbody;
    double m_fStartFlyTime = 0; // game time
};

} // namespace game
