// A copy of the hero that fights by itself, for some time or until it falls; on either side.
#pragma once

#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

class Avatar;

class Ghost final : public BaseBattlePlayer {
public:
    Ghost(Avatar& hero, float factor, float seconds); // of the hero's strength; -1 s: until it falls
    bool Init(const NpcBirth& birth) override;

    eNpcSortType GetNpcSortType() const override { return eNpcSortType::Ghost; }
    const CBaseNpc& ImmuneAs() const override;

    void LoadAI() override;
    void Update() override;
    void HasDied(bool bNatural) override;

protected:
    void LoadNpcCompleted(engine::Object& object) override;

private:
    Avatar& m_cloneNpc;
    float m_factor;
    float m_seconds;
    FightTimer m_pLastTimer;
};

} // namespace game
