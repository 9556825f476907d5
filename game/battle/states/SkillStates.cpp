/*
 * Runs the blows and skills of an actor and leads from one step of a skill to the next. A blow
 * asks the AI what follows once its action is over, or obeys a click the hero has waiting. A
 * lasting skill is set up with its table row before entry; each update then deals its interval
 * hits, moves and turns the actor, looks for somebody to aim at, and at the end tries the next
 * step. Steps may follow each other within the same state object, so entry resets what belongs to
 * one step and End undoes what must not outlast the skill. The pause between two steps commands
 * the next skill as it is left.
 */
#include "game/battle/states/SkillStates.hpp"

#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorHits.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/battle/states/MovingStates.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

// Drops the height, so that an enemy on a step or slope does not tilt the direction.
engine::Vector3 Flat(engine::Vector3 vector) {
    return {vector.x, 0, vector.z};
}

// Null for no skill or no row of the next one; callers take that as the end of the chain.
const SkillContent* NextSkill(const SkillContent* skill) {
    return skill ? FindSkill(SkillManager::GetRandomNextSkill(*skill)) : nullptr;
}

} // namespace

// --- a blow ---

void CAttackState::EnterState() {
    CBaseState::EnterState();
    // The standing and running states measure their pause from here before they set the attack
    // chain back to its first blow.
    m_pNpc.Skills().NormalAtkTime = FightClock::Now();
    m_bStopAttack = false;
    if (!dynamic_cast<const BaseBattlePlayer*>(&m_pNpc)) {
        return;
    }
    const CBaseNpc* const target = m_pNpc.Aim().CurrTarget();
    m_lastAttackNpc = m_pNpc.Aim().CurrTarget();
    const bool isNear = target && Common::GetHorizontalDis(m_pNpc.Body().GetPosition(), target->Body().GetPosition()) <
                                      m_pNpc.Aim().MinAttackRange();
    // Root motion lets the clip carry the hero forward. With a range of 2, a target at 1.5 turns
    // it off, so he does not slide on into it; one at 3 turns it on, unless his speed is 0.
    // Without a target it is on in any case.
    m_pNpc.Clips().SetApplyRootMotion(!target || (!isNear && m_pNpc.Moving().MoveSpeed() != 0));
}

void CAttackState::Update() {
    CBaseState::Update();
    // The base update may already have moved the actor to another state, and then nothing may be
    // decided here in its name.
    if (m_eCheckState != eCheckActState::CheckOver || m_pNpc.GetCurrState() != this) {
        return;
    }
    switch (m_pNpc.NpcSort()) {
    case eNpcSort::Monster:
    case eNpcSort::Mercenary:
    case eNpcSort::Ghost:
        if (m_pNpc.NotInAction()) {
            const eNpcBehaviour behaviour = m_pNpc.CheckNpcBehaviour();
            if (behaviour == eNpcBehaviour::None || behaviour == eNpcBehaviour::GameStory) {
                m_pNpc.LeaveState(GetState());
            }
        }
        break;
    case eNpcSort::Avatar:
        UpdateHero();
        break;
    default:
        break; // the next entry takes its place
    }
    // Only UpdateHero sets the flag, so this short delay is the hero's alone.
    if (m_bStopAttack && m_leaveTimer.IsExpired(false)) {
        m_pNpc.LeaveState(GetState());
    }
}

void CAttackState::UpdateHero() {
    // The cast relies on Update, which comes here only for the sort Avatar.
    auto& hero = static_cast<Avatar&>(m_pNpc);
    // The zero vector means that no click waits. One that does goes before the AI: it is kept
    // until the action is over and cleared as it is used, so that it counts once.
    if (hero.NextPosition != engine::Vector3(0)) {
        if (m_pNpc.NotInAction()) {
            hero.CheckRotateOrRun(std::exchange(hero.NextPosition, engine::Vector3(0)), true, true);
        }
        hero.InMouseControl = true;
        return;
    }
    if (!m_pNpc.NotInAction()) {
        return;
    }
    // Without Trusteeship the answer is None, so the blow ends unless the player has asked for
    // more.
    const eNpcBehaviour behaviour = hero.Trusteeship() ? hero.CheckNpcBehaviour() : eNpcBehaviour::None;
    if (behaviour == eNpcBehaviour::Chase) {
        if (!CanChase()) {
            // The AI may have put him into the run already; only if he really is there can he be
            // told to dash.
            m_pNpc.LeaveState(GetState());
        } else if (auto* const run = dynamic_cast<CRunState*>(m_pNpc.GetCurrState())) {
            run->Chase(true);
        }
    } else if (behaviour == eNpcBehaviour::None && !m_bStopAttack) {
        // The flag lets this happen once per blow, though updates go on until the timer has run
        // out.
        m_pNpc.Skills().CountingNormalSkill();
        m_leaveTimer.SetTimer(0.05f);
        m_bStopAttack = true;
    }
}

bool CAttackState::CanChase() const {
    const auto* const player = dynamic_cast<const BaseBattlePlayer*>(&m_pNpc);
    if (!player || player->JobType() == eJobType::Wizard || !m_pNpc.Moving().CanMove()) {
        return false;
    }
    // Whoever strikes from afar has no need to dash, so wizards and projectile skills are out, as
    // is a skill without a row.
    const SkillContent* const skill = FindSkill(m_pNpc.Skills().CurUseSkill());
    if (!skill || IsProjectile(*skill)) {
        return false;
    }
    const CBaseNpc* const target = m_pNpc.Aim().CurrTarget();
    if (!target) {
        return true;
    }
    const bool reachable = !target->Buffs().IsHide() && target->GetCurrActState() != eActionState::Skill;
    // He dashes only after the one he struck at when the blow began, or after anybody if he had no
    // target then. Hidden targets and those in the middle of a skill are let go.
    return reachable && (!m_lastAttackNpc || m_lastAttackNpc.Get() == target);
}

// --- a skill that lasts ---

void CSkillState::SetSkillInfo(const SkillContent& skill, std::function<void(uint32_t)> callback) {
    // Only the pointer is kept, so the row must outlive the state. It has to be stored before the
    // timer is set, because SetTimer ignores its argument and reads the time from this row.
    m_pSkillInfo = &skill;
    m_SkillStateCallback = std::move(callback);
    SetTimer(0);
    m_pNpc.SetActionTimer(SkillTime());
}

float CSkillState::SkillTime() const {
    return m_pSkillInfo ? m_pNpc.Skills().SkillTime(*m_pSkillInfo) : 0;
}

void CSkillState::SetTimer(float /*seconds*/) {
    CBaseState::SetTimer(SkillTime());
}

bool CSkillState::IsFirstStep() const {
    // A skill that is not continuous is its own first step. The row must be there; EnterState
    // makes sure of that before it asks.
    return !SkillManager::IsContinuous(*m_pSkillInfo) || SkillManager::IsFirstSkill(*m_pSkillInfo);
}

void CSkillState::MouseClick(engine::Vector3 point) {
    if (m_pNpc.Moving().CanMove()) {
        m_pNpc.Moving().SetDestPosition(point, false);
        // A click on the ground gives up the target, else the update would go on turning the actor
        // towards it.
        m_pNpc.Aim().SetCurrTarget(nullptr);
    }
    if (m_pNpc.Moving().CanTurn() && !IsStillHeld(point - m_pNpc.Body().GetPosition())) {
        m_bTurnStart = true;
        m_clickDirection = point - m_pNpc.Body().GetPosition();
    }
}

// Who shoots while he runs away still holds his stick, and does not aim with it until he moves it.
bool CSkillState::IsStillHeld(engine::Vector3 way) {
    constexpr double AtOnce = 0.05;
    constexpr float Same = 20; // degrees
    // Directions within the first 0.05 seconds count as held from before. If that was 0 degrees, a
    // stick at 15 is still ignored; at 25 it is let go, and this very click steers. From then on
    // one at 5 steers too, since nothing is remembered any more.
    if (FightClock::Now() - m_fStartTime < AtOnce) {
        m_heldDirection = way;
    }
    if (m_heldDirection != engine::Vector3(0) && engine::Angle(m_heldDirection, way) > Same) {
        m_heldDirection = engine::Vector3(0);
    }
    return m_heldDirection != engine::Vector3(0);
}

void CSkillState::EnterState() {
    CBaseState::EnterState();
    // A script's leave to break off holds for one step only.
    SkillCanBreak = false;
    if (!m_pSkillInfo) {
        return;
    }
    // The last step's timer would otherwise go on hitting during a step that has no interval.
    m_damageTimer.Release();
    if (m_pSkillInfo->Interval > 0) {
        m_damageTimer.SetTimer(m_pSkillInfo->Interval);
    }
    // Later steps of a chain keep the particles of the earlier ones.
    if (IsFirstStep()) {
        ForgetParticles();
    }
    m_bTurnStart = false;
    m_fStartTime = FightClock::Now();
    m_heldDirection = engine::Vector3(0);
    m_AutoSelectDirection = true;
    // The constructor's options grant neither moving nor turning, so the row decides both anew for
    // each step.
    const uint8_t may = m_pSkillInfo->MouseAction;
    m_canMove = may == eSkillMouseAction::CanMove || may == eSkillMouseAction::MoveAndTurn;
    m_canTurn = may == eSkillMouseAction::CanTurn || may == eSkillMouseAction::MoveAndTurn;
    ShowDirection();
    m_pNpc.Moving().UpdateDestPosition();
    // The flag remembers that collisions are off, so several steps in a row switch them off once
    // and End switches them on once.
    if (m_pSkillInfo->IgnoreCollider && !std::exchange(m_ignoresColliders, true)) {
        m_pNpc.Moving().IgnoreNpcCollsion(true);
    }
}

// Where the hero's skill will go, from its first step to its last.
void CSkillState::ShowDirection() {
    if (m_pNpc.NpcSort() != eNpcSort::Avatar) {
        return;
    }
    if (SkillManager::IsFirstSkill(*m_pSkillInfo) && m_pNpc.Moving().CanTurn()) {
        // The old mark goes first, because its index is about to be overwritten and could not be
        // destroyed afterwards.
        HideDirection();
        m_uiDirParticleIndex = m_pNpc.Signs().CreateParticle(DEFINE::CHOOSE_DIRECTION_PARTICLEID);
    } else {
        HideDirection();
    }
}

void CSkillState::HideDirection() {
    if (m_uiDirParticleIndex != 0) {
        CParticleManager::GetInst().AddDestroyParticle(std::exchange(m_uiDirParticleIndex, 0));
    }
}

void CSkillState::Update() {
    if (!m_pSkillInfo) {
        CBaseState::Update();
        return;
    }
    // The hits come before moving and the next step, so that one due just as the skill runs out is
    // still dealt.
    if (m_damageTimer.IsExpired(true) && m_IntervalArgs) {
        m_pNpc.Hits().AttackResult(
            {.skill = m_pSkillInfo, .info = m_pNpc.Aim().GetUseSkillInfo(*m_pSkillInfo), .callback = *m_IntervalArgs});
        if (m_pNpc.GetCurrState() != this) {
            return; // the hit has ended it
        }
    }
    if (m_pNpc.Moving().CanMove()) {
        m_pNpc.Moving().Move(m_pNpc.Moving().MoveSpeed(), true, false);
    }
    if (m_pNpc.Moving().CanTurn()) {
        const CBaseNpc* const target = m_pNpc.Aim().CurrTarget();
        // The hero's own click goes before the target; others turn only towards their target.
        if (m_pNpc.NpcSort() == eNpcSort::Avatar && m_bTurnStart) {
            m_pNpc.Moving().UpdateTurn(m_clickDirection, false);
        } else if (target) {
            m_pNpc.Moving().UpdateTurn(target->Body().GetPosition() - m_pNpc.Body().GetPosition(), false);
        }
    }
    Aim();
    // When the next step was taken, the base update is left out, as it would work on a state that
    // has been left or set up anew.
    if (!GoOnWithNextSkill()) {
        CBaseState::Update();
    }
}

void CSkillState::Aim() {
    if (m_pNpc.Aim().CurrTarget() || !dynamic_cast<const BaseBattlePlayer*>(&m_pNpc)) {
        return;
    }
    const auto nearestEnemy = [this] {
        return m_pNpc.CurrBattleScene()->GetNearestNpc(m_pNpc, eCheckNpcType::Emeny, 10000, 360, false, true);
    };
    const uint8_t may = m_pSkillInfo->MouseAction;
    // A skill that only turns looks for an enemy once per step, found or not, and treats its
    // direction like a click. One that may move follows the nearest enemy on each update, but only
    // in automatic battle.
    if (may == eSkillMouseAction::CanTurn && std::exchange(m_AutoSelectDirection, false)) {
        if (const CBaseNpc* const enemy = nearestEnemy()) {
            m_bTurnStart = true;
            m_clickDirection = engine::Normalized(Flat(enemy->Body().GetPosition() - m_pNpc.Body().GetPosition()));
        }
    } else if (m_pNpc.Trusteeship() && m_pNpc.Moving().CanMove()) {
        if (const CBaseNpc* const enemy = nearestEnemy()) {
            m_pNpc.Moving().SetFollowTransform(enemy->Body().GetTransform(), false, true);
        }
    }
}

bool CSkillState::GoOnWithNextSkill() {
    // A skill without an end, with time -1, never leads on to another.
    if (m_fTime == -1 || !m_pTimer.IsExpired(false)) {
        return false;
    }
    const SkillContent* const next = NextSkill(m_pSkillInfo);
    if (!next) {
        return false;
    }
    // These kinds go on in this very state, so it is not left first; the others need the actor
    // free before the command. The size is checked before the third argument is read.
    const bool staysHere =
        next->SkillType == eSkillType::SkillType ||
        (next->SkillType == eSkillType::CreateNpc && next->ExtraArgs.size() > 2 && next->ExtraArgs[2] == "2");
    if (!staysHere) {
        m_pNpc.LeaveState(GetState());
    }
    const eCommandReply reply = m_pNpc.Command(
        UseSkillCommandArg{.uSkillid = static_cast<uint32_t>(next->Key), .targetList = m_pNpc.Aim().TargetList()});
    // Refused after leaving still gives true, since the state is over already. Refused while
    // staying gives false, and the base update then brings the skill to its end.
    return reply == eCommandReply::YesSir || !staysHere; // else it ends here
}

void CSkillState::LeaveState() {
    CBaseState::LeaveState();
    if (m_pSkillInfo && m_SkillStateCallback) {
        // Emptied before it is called, so it is heard once, and a new callback set during the call
        // is not wiped out.
        std::exchange(m_SkillStateCallback, {})(static_cast<uint32_t>(m_pSkillInfo->Key));
    }
}

void CSkillState::End() {
    if (m_pSkillInfo && m_pSkillInfo->SkillRange == eSkillRange::RemoveBind) {
        ReleaseGrabbed(m_pNpc); // also when nobody was there to be thrown just then: everybody may be held
        // Its own, though the one it held may have gone.
        m_pNpc.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID);
    }
    HideDirection();
    m_bTurnStart = false;
    m_damageTimer.Release();
    m_pNpc.Moving().UpdateDestPosition();
    if (std::exchange(m_ignoresColliders, false)) {
        m_pNpc.Moving().IgnoreNpcCollsion(false);
    }
}

// --- between two skills ---

void CRanMoveState::SetRanMoveInfo(const SkillContent& skill) {
    m_pSkillLoader = &skill;
    // The state and the action last equally long, so the actor counts as busy for the whole pause.
    SetTimer(skill.LastTime);
    m_pNpc.SetActionTimer(skill.LastTime);
}

void CRanMoveState::LeaveState() {
    // The pause is left before the command is given, so the next skill does not meet an actor
    // still in it. Without a next skill nothing follows.
    CBaseState::LeaveState();
    if (const SkillContent* const next = NextSkill(m_pSkillLoader)) {
        m_pNpc.Command(UseSkillCommandArg{.uSkillid = static_cast<uint32_t>(next->Key)});
    }
}

} // namespace game
