// What only monsters do: turn into another one, and as a boss circle, mock and weaken.
#pragma once

#include "engine/base/Math.hpp"
#include "game/battle/states/CBaseState.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

class CShapeshiftState final : public CBaseState {
public:
    explicit CShapeshiftState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::Shapeshift, {.takesClipTime = true, .special = true, .breakable = false}) {}
    // Before its entry: what it becomes (MonsterContent), and the action that shows it.
    void SetReplaceNpcID(uint32_t id);
    void SetActionID(uint32_t id) { m_uiActionID = id; }

    void EnterState() override;
    void Update() override;

private:
    enum class eShapeshiftState { None = 0, Action = 1, Replace_before = 3, Replace_after = 4 };
    void End() override;
    void Begin();

    eShapeshiftState m_shapeshiftState = eShapeshiftState::None;
    uint32_t m_uiActionID = 0;
    uint32_t m_uiReplaceNpcID = 0;
    FightTimer m_shapeshiftTimer;
    engine::Vector3 m_beforePosition{0};
    engine::Quaternion m_beforeRotation = engine::NoRotation;
    bool m_bPlayFinish = false;
};

// Circles its target for some time.
class CBossRambleState final : public CBaseState {
public:
    explicit CBossRambleState(CBaseNpc& npc);
    void EnterState() override;
    void Update() override;

private:
    void Probe(); // where to go next

    FightTimer m_pRambleTimer; // he looks anew after so long, and whenever he has arrived
    float m_speed = 0;
    engine::Vector3 m_destination{0};
};

class CBossSneerState final : public CBaseState {
public:
    explicit CBossSneerState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::BossSneer, {.takesClipTime = true, .turns = true}) {}
    void EnterState() override;
};

class CBossWeaknessState final : public CBaseState {
public:
    explicit CBossWeaknessState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::BossWeakness, {.lasts = true, .ownClip = 0.05f}) {}
    void EnterState() override;
    void LeaveState() override;
};

} // namespace game
