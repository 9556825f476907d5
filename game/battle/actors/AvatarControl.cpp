// How the player leads the hero.
#include "engine/base/Numbers.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/SkillStates.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

void Avatar::Move(engine::Vector3 point) {
    // A push of the stick is handled as a single click, repeated for as long as it is held.
    HandelClick(eMouseClick::Onclick, point);
}

void Avatar::Stand() {
    NextPosition = engine::Vector3(0); // whoever lets go before his blow is over stays there, too…
    InMouseControl = false;            // …and automatic battle goes on
    // Only a run is stopped. A skill or any other state plays to its end, and a hero who is not
    // under control is left alone.
    if (!Holds().IsNotCtrl() && GetCurrActState() == eActionState::Run) {
        EnterState(eActionState::Idle);
    }
}

bool Avatar::HandelClick(eMouseClick kind, engine::Vector3 point) {
    // One gate for all three kinds of click: outside a battle, while held from living or deciding,
    // or without a state, nothing is done and the answer is false. The handlers below rely on the
    // state being there.
    const bool isHeld = Holds().Forbid(&Hold::living) || Holds().Forbid(&Hold::deciding);
    if (GetCurrentState() != eGameState::Battle || isHeld || !GetCurrState()) {
        return false;
    }
    switch (kind) {
    case eMouseClick::Onclick:
        return OnClick(point);
    case eMouseClick::OnDoubleClick:
        return OnDoubleClick(point);
    case eMouseClick::OnHoldClick:
        return OnHoldClick(point);
    }
    return true;
}

bool Avatar::OnHoldClick(engine::Vector3 point) {
    // Outside a skill state the point is dropped, but the click still counts as handled.
    if (auto* const skill = dynamic_cast<CSkillState*>(GetCurrState())) {
        skill->MouseClick(point);
    }
    return true;
}

bool Avatar::OnClick(engine::Vector3 point) {
    constexpr float Further = 4; // so that it does not stop before the next call
    constexpr float Near = 5;
    if (m_bDClickLocking) {
        return false;
    }
    // During a skill the point steers the skill and does not become a place to run to.
    if (GetCurrActState() == eActionState::Skill) {
        return OnHoldClick(point);
    }
    if (!Skills().CanUseNormalAttackManully()) {
        return true;
    }
    if (NotInAction()) {
        // Only the direction of the point counts. From (0, 0, 0), a click at (1, 0, 0) and one at
        // (10, 0, 0) both lead to (4, 0, 0).
        const engine::Vector3 way = engine::Normalized(point - Body().GetPosition());
        // An enemy within 5 metres on any side sets the turn argument of the run command.
        const bool enemyNear = CurrBattleScene()->GetNearestNpc(*this, eCheckNpcType::Emeny, Near, 360, false, true);
        CheckRotateOrRun(point + way * Further, enemyNear, false);
    } else {
        // While he is busy the point itself is kept, and a later click replaces it.
        NextPosition = point;
    }
    InMouseControl = true;
    return true;
}

bool Avatar::OnDoubleClick(engine::Vector3 point) {
    const auto* const skill = dynamic_cast<const CSkillState*>(GetCurrState());
    // In a skill, that skill's CanBlink decides whether a roll may cut it short; in any other
    // state the usual check for skills does.
    const bool may =
        skill ? skill->GetSkillInfo() && skill->GetSkillInfo()->CanBlink : Skills().CanUseSkillManully(false);
    const SkillContent* const roll = FindSkill(static_cast<uint32_t>(Row()->RollSkill));
    if (!may || !roll || (m_pRollTimer.IsStart() && !m_pRollTimer.IsExpired(false))) {
        return false;
    }
    // Locked before anything else changes, so that clicks during the roll do not send him running.
    m_bDClickLocking = true;
    GetCurrState()->BreakState();
    Moving().UpdateTurn(point - Body().GetPosition(), true, true);
    Skills().DoUseSkillEvent({.uSkillid = static_cast<uint32_t>(roll->Key)});
    if (NpcEnterStateEvent) {
        NpcEnterStateEvent(*this, eActionState::Roll);
    }
    Signs().SoundBreak();
    // The lock lasts as long as the roll itself, while the cooldown set below holds back the next
    // roll. Capturing this works because the hero lives for the whole run.
    BrioCallBackManager::GetInst().AddCallBack(roll->LastTime, [this] { m_bDClickLocking = false; });
    Aim().SetCurrTarget(nullptr);
    // Target, waiting destination and the normal attack's progress belong to what the roll
    // interrupted; kept, they would pull him back afterwards.
    NextPosition = engine::Vector3(0);
    Skills().BreakNormalSkill(Skills().DefaultSkillID());
    m_pRollTimer.SetTimer(DEFINE::ROLL_CD);
    battlePort.SkillBarMediator.SetRollCD(static_cast<int32_t>(DEFINE::ROLL_CD));
    return true;
}

bool Avatar::UseSkillManully(uint32_t uiSkillType, engine::Vector3 turnDirection, bool bNewbieUse) {
    const auto* const skill = dynamic_cast<const CSkillState*>(GetCurrState());
    // A breakable skill gives way to the next one without the usual check, and so does a use that
    // the newbie guide asks for.
    const bool goesOn = skill && skill->SkillCanBreak;
    if (!goesOn && !Skills().CanUseSkillManully(false) && !bNewbieUse) {
        return false;
    }
    // A zero direction means that he keeps facing as he does. The turn comes before the command,
    // so it remains even if the command is refused.
    if (turnDirection != engine::Vector3(0)) {
        Moving().UpdateTurn(turnDirection, true);
    }
    return Command(UseSkillCommandArg{.uSkillid = uiSkillType, .targetList = Aim().TargetList()}) ==
           eCommandReply::YesSir;
}

void Avatar::PauseAvatarMove(bool pause) {
    if (!Body().Model()) {
        return;
    }
    if (pause) {
        // Closing the screen puts him back on this spot, whatever moved him meanwhile, so a call
        // with false belongs after one with true.
        m_avatarPosition = Body().GetPosition();
        Stand(); // what he has begun goes on afterwards
    } else {
        Moving().SetPosition(m_avatarPosition);
    }
}

} // namespace game
