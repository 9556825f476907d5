// Seizing somebody, with the hands or with a hook on a chain, and being thrown by who holds one.
#pragma once

#include "engine/base/Ref.hpp"
#include "game/battle/states/CBaseState.hpp"
#include "game/core/time/FightClock.hpp"

namespace engine {
class Object;
}

namespace game {

class CHook;
struct SkillContent;

class CGrabState final : public CBaseState {
public:
    explicit CGrabState(CBaseNpc& npc) : CBaseState(npc, eActionState::Grab, {.rootMotion = true}) {}
    void SetSkillLoader(const SkillContent& skill); // before its entry
    void EnterState() override;
    void LeaveState() override;
    void BreakState() override;
    void Update() override;

private:
    void Search();
    void Carry(CBaseNpc& victim) const; // in place, face to face

    const SkillContent* m_pSkillLoader = nullptr;
    engine::Ref<engine::Object> m_bindTrans; // the bone that holds the victim
    bool m_searches = false;
    FightTimer m_leaveTimer;
};

class CGrabHitState final : public CBaseState {
public:
    explicit CGrabHitState(CBaseNpc& npc) : CBaseState(npc, eActionState::GrabHit, {.takesClipTime = true}) {}
    void SetGrabHitInfo(CBaseNpc& attacker); // before its entry
    void EnterState() override;
    void Update() override;

private:
    void End() override;

    FightTimer m_pInvincibilityTimer;
    engine::Ref<CBaseNpc> m_pAttacker;
    bool m_ignoresColliders = false;
};

class CHookState final : public CBaseState {
public:
    explicit CHookState(CBaseNpc& npc) : CBaseState(npc, eActionState::Hook, {.rootMotion = true}) {}
    ~CHookState() override;
    void SetSkillLoader(const SkillContent& skill) { m_pSkillLoader = &skill; } // before its entry
    void SetParticleIndex(uint32_t index);                                      // the hook has been thrown
    const CBaseNpc* Caught() const { return m_pHookNpc.Get(); }                 // on its way here
    void EnterState() override;
    void Update() override;

private:
    void HookGameObj(CHook& hook, engine::Object* touched);
    void Catch(CHook& hook, CBaseNpc& npc);
    void PullBack();
    void End() override;
    void LetGo();

    const SkillContent* m_pSkillLoader = nullptr;
    engine::Ref<CHook> m_pHook;
    uint32_t m_uiParticleIndex = 0;
    engine::Ref<CBaseNpc> m_pHookNpc; // caught, and not yet handed over
    FightTimer m_leaveTimer;
};

// Lets go of whom the actor holds: back on the ground, upright and awake.
void ReleaseGrabbed(CBaseNpc& holder);
void BreakFree(const CBaseNpc& held); // whoever holds it has to

} // namespace game
