// What others do to an actor: struck, thrown, pulled, stunned, frozen, mocked.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "game/battle/states/CBaseState.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

// The answer to a blow. It may push the actor.
class CReactionState : public CBaseState {
public:
    void EnterState() override;
    void Update() override;

protected:
    using CBaseState::CBaseState;
};

class CBeHitState final : public CReactionState {
public:
    explicit CBeHitState(CBaseNpc& npc)
        : CReactionState(npc, eActionState::Behit, {.takesClipTime = true, .moves = true, .turns = true}) {}
    void Update() override;
};

class CBeatDownState final : public CReactionState {
public:
    explicit CBeatDownState(CBaseNpc& npc) : CReactionState(npc, eActionState::Down, {.takesClipTime = true}) {}
    void LeaveState() override;
};

class CBeatFlyState final : public CReactionState {
public:
    explicit CBeatFlyState(CBaseNpc& npc) : CReactionState(npc, eActionState::BeatFly, {.takesClipTime = true}) {}
};

class CAttractState final : public CBaseState {
public:
    explicit CAttractState(CBaseNpc& npc) : CBaseState(npc, eActionState::Attract, {.moves = true, .turns = true}) {}
    void SetAttracInfo(engine::Vector3 destination, float seconds); // after its entry
    void EnterState() override;
    void Update() override;
};

class CFrostState final : public CBaseState {
public:
    explicit CFrostState(CBaseNpc& npc) : CBaseState(npc, eActionState::Frost, {.lasts = true}) {}
    void EnterState() override;

private:
    void End() override;
};

class CStunState final : public CBaseState {
public:
    explicit CStunState(CBaseNpc& npc) : CBaseState(npc, eActionState::Stun, {.lasts = true, .ownClip = 0.05f}) {}
};

class CVariationState final : public CBaseState {
public:
    explicit CVariationState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::Variation, {.lasts = true, .turns = true, .turnSpeed = 6, .ownClip = 0.05f}) {}
};

// Goes for whoever has mocked it, whatever else happens.
class CBeTauntState final : public CBaseState {
public:
    explicit CBeTauntState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::BeTauntState, {.breakable = false, .moves = true, .turns = true}) {}
    // For skills that draw somebody away from all others; those of today only turn his eyes. Before its entry.
    void SetTaunter(CBaseNpc* taunter) { m_pTaunter = taunter; }
    void EnterState() override;
    void Update() override;

private:
    enum class eTauntBehaviour { error, attack, run };
    eTauntBehaviour CheckBehaviour();

    engine::Ref<CBaseNpc> m_pTaunter;
    FightTimer m_pAttackTimer;
    bool m_bGetAttackTime = false;
    eTauntBehaviour m_eBehaviour = eTauntBehaviour::error;
};

} // namespace game
