// What an actor does while it uses a skill: a blow, a skill that lasts, or a pause between two steps of one.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "game/battle/skills/Commands.hpp"
#include "game/battle/states/CBaseState.hpp"
#include "game/core/time/FightClock.hpp"

#include <functional>
#include <optional>

namespace game {

struct SkillContent;

// A blow. Its clip only keeps the actor busy; what comes next is the AI's choice or the player's.
class CAttackState final : public CBaseState {
public:
    explicit CAttackState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::Attack,
                     {.takesClipTime = true, .special = true, .moves = true, .turns = true, .turnSpeed = 12}) {}
    void EnterState() override;
    void Update() override;

private:
    void UpdateHero();
    bool CanChase() const; // may dash after its target instead of walking up

    engine::Ref<CBaseNpc> m_lastAttackNpc;
    FightTimer m_leaveTimer;
    bool m_bStopAttack = false;
};

// A skill that lasts, with its hits at intervals and the steps that follow.
class CSkillState final : public CBaseState {
public:
    explicit CSkillState(CBaseNpc& npc) : CBaseState(npc, eActionState::Skill, {.turnSpeed = 12, .rootMotion = true}) {}

    // Before its entry. The callback hears of the state's own end, not of a break.
    void SetSkillInfo(const SkillContent& skill, std::function<void(uint32_t skillID)> callback = {});
    const SkillContent* GetSkillInfo() const { return m_pSkillInfo; }
    void SetIntervalArgs(HitResultCallback callback) { m_IntervalArgs = std::move(callback); } // it hits at intervals
    void MouseClick(engine::Vector3 point); // steers it, where the skill allows that

    bool SkillCanBreak = false; // by a script: the player may go on with another skill before its end

    void SetTimer(float seconds) override; // always the skill's own time
    void EnterState() override;
    void LeaveState() override;
    void Update() override;

private:
    float SkillTime() const;
    bool IsFirstStep() const;
    bool IsStillHeld(engine::Vector3 way);
    void ShowDirection();
    void HideDirection();
    void Aim();
    bool GoOnWithNextSkill();
    void End() override;

    const SkillContent* m_pSkillInfo = nullptr;
    std::function<void(uint32_t)> m_SkillStateCallback;
    std::optional<HitResultCallback> m_IntervalArgs;
    FightTimer m_damageTimer;
    bool m_bTurnStart = false;
    engine::Vector3 m_clickDirection{0};
    double m_fStartTime = 0;
    engine::Vector3 m_heldDirection{0}; // of the stick, since before the skill
    bool m_AutoSelectDirection = false; // it still has to look for somebody
    uint32_t m_uiDirParticleIndex = 0;
    bool m_ignoresColliders = false;
};

// Waits, then goes on with the next skill.
class CRanMoveState final : public CBaseState {
public:
    explicit CRanMoveState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::RandomMove, {.rootMotion = AsBefore, .findsWay = AsBefore, .frees = true}) {}
    void SetRanMoveInfo(const SkillContent& skill); // before its entry
    void LeaveState() override;

private:
    const SkillContent* m_pSkillLoader = nullptr;
};

} // namespace game
