/*
 * Runs what a struck, pulled, frozen or mocked actor does until the state ends. Blows and pulls
 * share the base state's push data, a distance, a speed and timers, and move the actor while the
 * push lasts. Frost changes nothing from frame to frame: what it puts on at entry it takes off in
 * End. A mocked actor keeps choosing between attacking and running until his taunter is dead or
 * gone.
 */
#include "game/battle/states/HitStates.hpp"

#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"

namespace game {

namespace {

constexpr int32_t FrozenMaterial = 1; // of the effect materials
constexpr Hold Pose{.clips = true};

} // namespace

// --- answers to a blow ---

void CReactionState::EnterState() {
    CBaseState::EnterState();
    m_pNpc.Signs().SoundBreak();
}

void CReactionState::Update() {
    CBaseState::Update();
    // The base update may have ended the state, and then the push must not go on.
    if (m_pNpc.GetCurrState() != this || m_fHorizontalDis == 0 || !m_pHorDelayTimer.IsExpired(false)) {
        return;
    }
    if (!m_pHorzontalTimer.IsExpired(false)) {
        m_pNpc.Moving().Move(m_fHorizontalSpeed, true, false);
    } else if (!m_pNpc.Moving().IsInGround()) {
        m_pNpc.Moving().Move(0, true, true);
    }
}

void CBeHitState::Update() {
    // Lets an Evil actor cut his reaction short as soon as he has something to do. The behaviour
    // check stands last, so it is not run while a hold forbids deciding.
    CReactionState::Update();
    if (m_pNpc.GetCurrState() == this && m_pNpc.NpcGroup() == eNpcGroup::Evil &&
        !m_pNpc.Holds().Forbid(&Hold::deciding) && m_pNpc.CheckNpcBehaviour() != eNpcBehaviour::None) {
        m_pNpc.LeaveState(GetState());
    }
}

void CBeatDownState::LeaveState() {
    CBaseState::LeaveState();
    if (dynamic_cast<const BaseBattlePlayer*>(&m_pNpc)) {
        m_pNpc.Buffs().AddDestroyBuff(DEFINE::AVATAR_BEHIT_INVINCIBILITY_BUFF_ID);
    }
}

// --- pulled ---

void CAttractState::EnterState() {
    CBaseState::EnterState();
    m_pNpc.Signs().SoundBreak();
}

void CAttractState::SetAttracInfo(engine::Vector3 destination, float seconds) {
    const float distance = Common::GetHorizontalDis(m_pNpc.Body().GetPosition(), destination);
    // A distance of 6 in 0.5 gives a speed of 12. Without a positive time the speed is 0, which
    // avoids the division.
    SetHorizontalInfo(distance, seconds > 0 ? distance / seconds : 0, 0);
    SetTimer(seconds);
    m_pNpc.Moving().SetDestPosition(destination, false);
}

void CAttractState::Update() {
    CBaseState::Update();
    if (m_pNpc.GetCurrState() == this && m_fHorizontalDis != 0 && !m_pHorzontalTimer.IsExpired(false)) {
        m_pNpc.Moving().Move(m_fHorizontalSpeed, true, false);
    }
}

// --- out of action ---

void CFrostState::EnterState() {
    CBaseState::EnterState();
    m_pNpc.Looks().AddMaterial(FrozenMaterial);
    m_pNpc.Holds().Give(Pose, this);
}

void CFrostState::End() {
    m_pNpc.Looks().RestoreMaterials();
    // Has to name the same hold and the same owner as the entry did.
    m_pNpc.Holds().TakeBack(Pose, this);
}

// --- mocked ---

void CBeTauntState::EnterState() {
    CBaseState::EnterState();
    m_bGetAttackTime = false;
    m_eBehaviour = CheckBehaviour();
}

// Chooses and also starts the action: the default skill if the taunter is within its range,
// otherwise a run to a point one unit before him. The error answer makes the next Update leave the
// state.
CBeTauntState::eTauntBehaviour CBeTauntState::CheckBehaviour() {
    if (!m_pTaunter || m_pTaunter->IsDead()) {
        return eTauntBehaviour::error;
    }
    const CInitiativeSkill* const blow = m_pNpc.Skills().DefaultSkill();
    if (blow && blow->GetSkillInfo() &&
        m_pNpc.Aim().IsInSkillRange(*blow->GetSkillInfo(), *m_pTaunter, eEffectRangeType::JudgeType)) {
        m_pNpc.Command(UseSkillCommandArg{.uSkillid = blow->GetSkillID(), .targetList = m_pNpc.Aim().TargetList()});
        m_pNpc.Clips().SetApplyRootMotion(true);
        return eTauntBehaviour::attack;
    }
    m_pNpc.Command(RunToCommandArg{m_pTaunter->Body().GetPosition() + m_pTaunter->Body().Forward(), true, true});
    m_pNpc.Clips().PlayAction(eActionState::Run, 1, false, 0.05f);
    m_pNpc.Clips().SetApplyRootMotion(false);
    return eTauntBehaviour::run;
}

void CBeTauntState::Update() {
    CBaseState::Update();
    if (m_eBehaviour == eTauntBehaviour::error) {
        m_pNpc.LeaveState(GetState());
        return;
    }
    if (m_eBehaviour == eTauntBehaviour::run) {
        // Asked again in each update, so the run follows a taunter who moves.
        m_eBehaviour = CheckBehaviour();
    } else if (!m_bGetAttackTime) {
        // The length may not be known right after the command, so it is read until it is above 0.
        // Only when that time has passed is the next choice made.
        const float length = m_pNpc.Clips().PlayActionTime();
        if (length > 0) {
            m_pAttackTimer.SetTimer(length);
            m_bGetAttackTime = true;
        }
    } else if (m_pAttackTimer.IsExpired(false)) {
        m_bGetAttackTime = false;
        m_eBehaviour = CheckBehaviour();
    }
    m_pNpc.Moving().Move(m_pNpc.Moving().MoveSpeed(), false, true);
}

} // namespace game
