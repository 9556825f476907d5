/*
 * Carries out one row of the extra AI table for an actor, once its condition has been reported
 * from outside. UpdateCondition only marks the event as waiting; Update then tries it on each call
 * until ExecEvent says it is done. After that a repeating row waits for its condition anew, while
 * any other is spent until Reset. The row's EventArg is text, read differently for each type of
 * event.
 */
#include "game/battle/thinking/CExtraEvent.hpp"

#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/battle/states/BossStates.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

// Text that is no number gives 0.
uint32_t ID(std::string_view text) {
    return static_cast<uint32_t>(engine::ParseInt32(text).value_or(0));
}

// One of the boss's own states, for so many seconds; 0: as long as it takes.
void EnterBossState(CBaseNpc& npc, eActionState value, float seconds) {
    if (CBaseState* const state = npc.GetState(value)) {
        // The time is set before the entry; with 0 the state's timer is left as it is.
        if (seconds > 0) {
            state->SetTimer(seconds);
        }
        state->SetActionInfo(1);
        npc.EnterState(value);
    }
}

} // namespace

CExtraEvent::CExtraEvent(CBaseNpc& npc, uint32_t uiExtraAIID)
    : m_pNpc(&npc), m_pExtraAIInfo(HolderManager::m_ExtraAIHolder.GetStaticInfo(static_cast<int32_t>(uiExtraAIID))) {
    if (m_pExtraAIInfo && m_pExtraAIInfo->EventType == eExtraAIEvent::UseSkill) {
        // The skill's range is made known right away, long before the event, so that the actor
        // does not stay too far off to use it.
        if (const SkillContent* const skill = FindSkill(ID(m_pExtraAIInfo->EventArg))) {
            npc.Aim().CheckAttackRange(*skill); // it comes near enough
        }
    }
}

int32_t CExtraEvent::ExtraAICondition() const {
    // A missing row counts as having no condition.
    return m_pExtraAIInfo ? m_pExtraAIInfo->Condition : int32_t{eExtraAICondition::None};
}

std::string CExtraEvent::GetConditionArg() const {
    return m_pExtraAIInfo ? m_pExtraAIInfo->Arg : "0";
}

bool CExtraEvent::IsShapeshiftToCome() const {
    // The condition is compared first: a missing row reports None, so the row is read only when
    // there is one. An event that is waiting still counts as to come.
    return m_state != eExtraEventState::Triggered && ExtraAICondition() == eExtraAICondition::Hp &&
           m_pExtraAIInfo->EventType == eExtraAIEvent::Shapeshift;
}

void CExtraEvent::UpdateCondition() {
    // A condition met again while the event waits, or after it is spent, changes nothing.
    if (m_state == eExtraEventState::NotTriggered) {
        m_state = eExtraEventState::WaitForTriggered;
    }
}

void CExtraEvent::Update() {
    // A false answer leaves the event waiting, to be tried again at the next update.
    if (m_state == eExtraEventState::WaitForTriggered && ExecEvent()) {
        m_state = m_pExtraAIInfo->IsRepeat ? eExtraEventState::NotTriggered : eExtraEventState::Triggered;
    }
}

bool CExtraEvent::ExecEvent() {
    const std::string& arg = m_pExtraAIInfo->EventArg;
    // Only UseSkill can answer false and be tried again. Everything else counts as done even if it
    // had no effect, such as a state the actor does not have, so it is not repeated on each
    // update.
    switch (m_pExtraAIInfo->EventType) {
    case eExtraAIEvent::UseSkill: {
        if (m_pNpc->Holds().Forbid(&Hold::deciding) || !m_pNpc->Skills().CanUseSkillManully(false)) {
            return false; // later, when it can
        }
        // GetTargets wants somewhere to put a behaviour; only the targets are used here.
        eNpcBehaviour found{};
        const auto targets = m_pNpc->Aim().GetTargets(ID(arg), found, eEffectRangeType::JudgeType);
        return m_pNpc->Command(UseSkillCommandArg{.uSkillid = ID(arg), .targetList = targets}) == eCommandReply::YesSir;
    }
    case eExtraAIEvent::Shapeshift: {
        // The argument is two IDs: "120~7" replaces the actor with 120 and plays action 7. Both
        // are handed over before the entry, which needs them. Any other number of parts is logged
        // and then counts as done.
        const auto parts = engine::Split(arg, '~');
        auto* const state = dynamic_cast<CShapeshiftState*>(m_pNpc->GetState(eActionState::Shapeshift));
        if (parts.size() != 2) {
            MyLog::LogError(engine::Concat("Shapeshift error,AIID is ", m_pExtraAIInfo->Key, "eventArg is", arg));
        } else if (state) {
            state->SetReplaceNpcID(ID(parts[0]));
            state->SetActionID(ID(parts[1]));
            m_pNpc->EnterState(eActionState::Shapeshift, true);
        }
        return true;
    }
    case eExtraAIEvent::Trigger:
        TriggerManager::GetInst().ActiveTrigger(ID(arg));
        return true;
    case eExtraAIEvent::AddBuff:
        m_pNpc->Buffs().AddBuff(ID(arg), nullptr, nullptr, false);
        return true;
    case eExtraAIEvent::DelBuff:
        m_pNpc->Buffs().AddDestroyBuff(ID(arg));
        return true;
    case eExtraAIEvent::BossRamble:
        // Here the argument is a number of seconds: "4" rambles for 4, and 0 leaves the state its
        // own time.
        EnterBossState(*m_pNpc, eActionState::BossRamble, static_cast<float>(ID(arg)));
        return true;
    case eExtraAIEvent::BossSneer:
        EnterBossState(*m_pNpc, eActionState::BossSneer, 0);
        return true;
    case eExtraAIEvent::BossWeakness:
        if (CBaseState* const state = m_pNpc->GetState(eActionState::BossWeakness);
            state && m_pNpc->GetCurrState() != state) {
            m_pNpc->EnterState(eActionState::BossWeakness);
            state->SetTimer(5);
        }
        return true;
    case eExtraAIEvent::UseScript:
        // Several scripts may be named at once: "11$12" requests 11 and then 12.
        for (const std::string_view script : engine::Split(arg, '$')) {
            ScriptManager::RequestScript(ID(script), *m_pNpc);
        }
        return true;
    default:
        return true;
    }
}

} // namespace game
