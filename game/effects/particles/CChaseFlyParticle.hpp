// A projectile that looks for a target and follows it, in a bow if its row wants one. It hits by distance. Some leap on
// to the next target.
#pragma once

#include "game/effects/particles/CFlyParticle.hpp"

#include <vector>

namespace game {

class CChaseFlyParticle final : public CFlyParticle {
public:
    CChaseFlyParticle(uint32_t index, const ParticleContent& row, engine::Object& source,
                      const CParticleHitInfo* hitInfo);

    // --- for the skill, which knows who may be hit ---

    eChaseState ChaseState() const { return m_chaseState; }
    void SetChaseState(eChaseState state); // its flight begins anew
    void SetDestinationTrans(engine::Object& target);

    bool CheckPopUp();                                // whether it may leap again; if not, it ends
    void UpdatePopUpInfo(engine::Object* target);     // it leaps; without a target it ends
    bool ContainNpc(const engine::Object& npc) const; // it has hit him already

private:
    void FlyOn(float seconds) override;
    void Chase(float seconds);
    void Arrive();

    eChaseState m_chaseState = eChaseState::CheckState;
    engine::Vector3 m_srcPosition;          // where it has left, last time
    engine::Vector3 m_offsetDesposition{0}; // from the target's feet to its middle
    engine::Ref<engine::Object> m_dstTrans;
    std::vector<engine::Ref<engine::Object>> m_dstTransList; // who was hit
    int32_t m_count = 0;                                     // how often it has leapt
};

} // namespace game
