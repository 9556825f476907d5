// What an actor does: as it is told, by itself, or led by its AI.
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/CStateManager.hpp"
#include "game/battle/thinking/NpcAI.hpp"

namespace game {

// The last kind is taken with std::get, which throws std::bad_variant_access for anything but a
// run. A new kind of command therefore needs its own branch above that line.
eCommandReply CBaseNpc::Command(const CommandArg& arg) {
    if (const auto* const use = std::get_if<UseSkillCommandArg>(&arg)) {
        return Skills().DoUseSkill(*use);
    }
    if (const auto* const turn = std::get_if<TurningCommandArg>(&arg)) {
        return Moving().DoTurning(*turn);
    }
    return Moving().DoRunto(std::get<RunToCommandArg>(arg));
}

// The checks go from strongest to weakest: a hold on deciding, then death or the end of the battle
// for monsters, then the AI, and only then the half-automatic fighting for the player. Each one
// returns, so what stands below may count on a living actor that is free to decide.
eNpcBehaviour CBaseNpc::CheckNpcBehaviour() {
    if (Holds().Forbid(&Hold::deciding)) {
        return eNpcBehaviour::GameStory;
    }
    if (IsDead() || (m_npcSort == eNpcSort::Monster && m_pBattleScene->IsGameOver())) {
        return eNpcBehaviour::None;
    }
    const auto* const hero = dynamic_cast<const Avatar*>(this);
    // Only a hero under mouse control gets past his own AI here. Other led actors that have an AI
    // leave the whole decision to it.
    if (Trusteeship() && m_pAI && !(hero && hero->InMouseControl)) {
        return m_pAI->CheckNpcBehaviour();
    }
    // The player steers him in automatic battle: he only strikes whom he reaches, and goes after whom he aims at.
    const uint32_t blow = Skills().DefaultSkillID();
    eNpcBehaviour found = eNpcBehaviour::None;
    const std::vector<CBaseNpc*> targets = Aim().GetTargets(blow, found, eEffectRangeType::JudgeType);
    if (!targets.empty()) {
        // Attack tells that the blow was commanded; the reply of Command() is not looked at.
        Command(UseSkillCommandArg{.uSkillid = blow, .targetList = targets});
        return eNpcBehaviour::Attack;
    }
    const CBaseNpc* const target = Aim().CurrTarget();
    // Chasing needs somebody alive who is not just changing his shape, since his old body is let
    // go then, and an actor that can move. Otherwise it stays where it is and reports None.
    if (!target || target->IsDead() || target->GetCurrActState() == eActionState::Shapeshift || !Moving().CanMove()) {
        return eNpcBehaviour::None;
    }
    Command(RunToCommandArg{target->Body().GetPosition(), false, true});
    return eNpcBehaviour::Chase;
}

void CBaseNpc::SetTrusteeship(bool trusteeship) {
    // Only the change from led to not led cleans up; setting the same value twice does nothing.
    // The flag changes last, so whoever listens to the Idle entry still sees Trusteeship() true.
    if (m_bTrusteeship && !trusteeship) {
        Aim().SetCurrTarget(nullptr);
        if (CanActManully()) { // else it has begun something, or lies there
            EnterState(eActionState::Idle);
        }
    }
    m_bTrusteeship = trusteeship;
}

// --- states ---

void CBaseNpc::EnterState(eActionState state, bool force) {
    if (!m_stateMgr) {
        return;
    }
    // The state manager goes first, so a listener that asks GetCurrActState() hears the outcome
    // and not the state before.
    m_stateMgr->EnterState(state, force);
    if (NpcEnterStateEvent) {
        NpcEnterStateEvent(*this, state);
    }
    Weapons().ResetWeaponAnimtor();
}

void CBaseNpc::LeaveState(eActionState state) {
    if (m_stateMgr) {
        m_stateMgr->LeaveState(state);
    }
}

eActionState CBaseNpc::GetCurrActState() const {
    return m_stateMgr ? m_stateMgr->GetCurrActState() : eActionState::None;
}

CBaseState* CBaseNpc::GetCurrState() const {
    return m_stateMgr ? m_stateMgr->GetCurrState() : nullptr;
}

CBaseState* CBaseNpc::GetState(eActionState state) const {
    return m_stateMgr ? m_stateMgr->GetState(state) : nullptr;
}

bool CBaseNpc::NotInAction() {
    // A started timer decides alone, and the state is asked only without one. Outside a battle
    // there is no state, so the answer is false.
    const CBaseState* const state = GetCurrState();
    return state && (m_ActionTimer.IsStart() ? m_ActionTimer.IsExpired(false)
                                             : state->CheckActState() != eCheckActState::StartCheck);
}

void CBaseNpc::SetActionTimer(float seconds) {
    if (seconds != 0) {
        m_ActionTimer.SetTimer(static_cast<double>(seconds));
    }
}

bool CBaseNpc::CanActManully() const {
    using enum eActionState;
    // Outside a battle the state is None, which is not in the list, so the player can begin
    // nothing.
    const eActionState state = GetCurrActState();
    return state == Idle || state == Walk || state == Run || state == Scaunter || state == Attack;
}

} // namespace game
