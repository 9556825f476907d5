/*
 * Keeps an actor standing, turning, walking or running by calling Move each update, and lets some
 * of these states ask the AI what comes next. While the actor is busy with an action, the AI is
 * not asked. Monsters get the most care: standing, they ask at intervals; running, they ask more
 * often, may slow to a walk for a while, try to get round what blocks them and turn to a target in
 * reach. Standing and running also share the time of the last blow, which the attack state writes,
 * to start the attack chain afresh after a pause.
 */
#include "game/battle/states/MovingStates.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

constexpr float DashSpeed = 40;

bool IsHeroSide(const CBaseNpc& npc) {
    return dynamic_cast<const BaseBattlePlayer*>(&npc) != nullptr;
}

// The hero decides by himself only in automatic battle.
bool DecidesItself(const CBaseNpc& npc) {
    // Only an Avatar can fail this; every other sort passes without a look at Trusteeship.
    return npc.NpcSort() != eNpcSort::Avatar || npc.Trusteeship();
}

float GroundDistance(const CBaseNpc& npc, engine::Vector3 point) {
    return Common::GetHorizontalDis(npc.Body().GetPosition(), point);
}

// After a while without a blow the next one is the first of its chain again.
void ResetAttackChain(CBaseNpc& npc, bool countAnew) {
    // A blow at 10.0 leaves the chain alone up to and including 11.5; at 11.6 the default skill
    // goes back to the chain's FirstSkillID. With countAnew the clock restarts then, so the reset
    // comes again only after another pause; without it the old time stays, and the reset is
    // repeated on each call until the next blow.
    constexpr double Pause = 1.5;
    const double now = FightClock::Now();
    const CInitiativeSkill* const blow = npc.Skills().DefaultSkill();
    if (now - npc.Skills().NormalAtkTime <= Pause || !blow || !blow->GetSkillInfo()) {
        return;
    }
    npc.Skills().SetDefaultSkillID(static_cast<uint32_t>(blow->GetSkillInfo()->FirstSkillID));
    if (countAnew) {
        npc.Skills().NormalAtkTime = now;
    }
}

} // namespace

// --- standing ---

void CNormalState::EnterState() {
    CBaseState::EnterState();
    m_pNpc.Moving().UpdateDestPosition();
    m_pCheckTimer.SetTimer(0.5f);
}

void CNormalState::Update() {
    CBaseState::Update();
    m_pNpc.Moving().Move(0, false, true);
    if (!m_pNpc.NotInAction()) {
        return;
    }
    ResetAttackChain(m_pNpc, true);
    const bool isHero = m_pNpc.NpcSort() == eNpcSort::Avatar;
    // An Avatar under Trusteeship asks on each update, one without it never does here; the others
    // ask only when the half-second timer has run out.
    if (isHero ? m_pNpc.Trusteeship() : m_pCheckTimer.IsExpired(true)) {
        m_pNpc.CheckNpcBehaviour();
    }
}

void CWaitState::EnterState() {
    CBaseState::EnterState();
    // No time of its own: something else has to end the waiting.
    SetTimer(-1);
}

void CWaitState::Update() {
    CBaseState::Update();
    m_pNpc.Moving().Move(0, false, true);
}

void CTurningState::EnterState() {
    CBaseState::EnterState();
    // The old target is dropped, so that the turn is not drawn back to it.
    m_pNpc.Aim().SetCurrTarget(nullptr);
    m_eCheckState = eCheckActState::CheckOver;
    const float seconds = m_pNpc.Moving().TurningTime();
    // Keeps a very short turn from ending almost at once: 0.04 becomes 0.14, while 0.3 stays as it
    // is.
    SetTimer(seconds < 0.1f ? seconds + 0.1f : seconds);
}

void CTurningState::Update() {
    CBaseState::Update();
    if (m_pNpc.NotInAction()) {
        m_pNpc.Moving().Move(m_pNpc.Moving().MoveSpeed(), false, true);
    }
}

// --- walking ---

void CWalkState::EnterState() {
    CBaseState::EnterState();
    const std::vector<float> clipSpeeds = m_pNpc.GetAniMoveSpeed();
    // The clip is played faster or slower so that the feet match the ground: walking at 3 with a
    // clip made for 2 plays it at 1.5. The size and the zero are checked first, as not every actor
    // need have such a speed.
    if (clipSpeeds.size() > 1 && clipSpeeds[1] > 0) {
        SetActionSpeed(m_pNpc.Moving().WalkSpeed() / clipSpeeds[1]);
    }
    if (m_pNpc.NpcSort() == eNpcSort::Monster) {
        m_pWalkTimer.SetTimer(3);
    }
}

void CWalkState::Update() {
    CBaseState::Update();
    if (!m_pNpc.NotInAction()) {
        return;
    }
    if (m_pNpc.NpcSort() == eNpcSort::Monster && m_pWalkTimer.IsExpired(false)) {
        // After three seconds of walking a monster runs again; CRunState may send it back here
        // after five, if it has a MoveBehaviour.
        m_pNpc.EnterState(eActionState::Run);
    } else {
        m_pNpc.Moving().Move(m_pNpc.Moving().WalkSpeed(), true, true);
    }
}

// --- running ---

void CRunState::EnterState() {
    CBaseState::EnterState();
    m_pNpc.Clips().SetApplyRootMotion(m_pNpc.NpcSort() == eNpcSort::Pet);
    // The turn speed is set here and not among the constructor's options, since it depends on who
    // runs.
    m_pNpc.Moving().SetTurnSpeed(IsHeroSide(m_pNpc) ? 12 : 6);
    if (const auto* const monster = dynamic_cast<const Monster*>(&m_pNpc)) {
        m_pJudgeTimer.SetTimer(0.1f);
        m_lastPosition = m_pNpc.Body().GetPosition();
        m_chaseTimer.SetTimer(2);
        // The state object is used again for each run, so a timer left from the last one must go
        // before it is known whether this monster gets a new one.
        m_pRunTimer.Release();
        if (monster->MoveBehaviour()) {
            m_pRunTimer.SetTimer(5);
        }
    }
    m_fTurnTime = IsHeroSide(m_pNpc) ? m_pNpc.Moving().TurningTime() : 0;
    m_fStartTime = FightClock::Now();
    m_bChase = false;
    m_fTurningAngel = 0;
}

void CRunState::Update() {
    CBaseState::Update();
    if (m_pNpc.NotInAction()) {
        ResetAttackChain(m_pNpc, false);
        const bool decides = IsHeroSide(m_pNpc) || m_pNpc.NpcSort() == eNpcSort::Mercenary;
        // Hero-side actors first finish turning, for m_fTurnTime seconds, before the AI may choose
        // again. For a mercenary that time is 0, so it may choose at once.
        if (decides && FightClock::Now() - m_fStartTime >= m_fTurnTime && DecidesItself(m_pNpc)) {
            m_pNpc.CheckNpcBehaviour();
        }
        if (m_pNpc.NpcSort() == eNpcSort::Monster && !MonsterGoesOn()) {
            // The monster has gone on to something else, so this state must not move it any more.
            return;
        }
    }
    m_pNpc.Moving().Move(m_bChase ? DashSpeed : m_pNpc.Moving().MoveSpeed(), false, true, m_fTurningAngel);
}

bool CRunState::MonsterGoesOn() {
    if (m_pJudgeTimer.IsExpired(true)) {
        const eNpcBehaviour behaviour = m_pNpc.CheckNpcBehaviour();
        if (behaviour == eNpcBehaviour::Attack) {
            return false;
        }
        if (behaviour == eNpcBehaviour::None) {
            m_pNpc.EnterState(eActionState::Idle);
            return false;
        }
    }
    // The timer runs only for monsters with a MoveBehaviour, hence the question whether it was
    // started at all.
    if (m_pRunTimer.IsStart() && m_pRunTimer.IsExpired(false)) {
        m_pNpc.EnterState(eActionState::Walk);
        return false;
    }
    if (m_chaseTimer.IsExpired(true)) {
        LookForAnotherWay();
    }
    const CBaseNpc* const target = m_pNpc.Aim().CurrTarget();
    // An enemy alive and within range, its edge included, ends the run with a turn towards it,
    // even between two questions to the AI.
    if (target && !m_pNpc.Aim().TargetIsAlly() && !target->IsDead() &&
        GroundDistance(m_pNpc, target->Body().GetPosition()) <= m_pNpc.Aim().MinAttackRange()) {
        m_pNpc.Command(TurningCommandArg{target->Body().GetPosition()});
        return false;
    }
    return true;
}

void CRunState::LookForAnotherWay() {
    const bool stuck = GroundDistance(m_pNpc, m_lastPosition) < 1;
    m_lastPosition = m_pNpc.Body().GetPosition();
    // Whoever got less than 1 along the ground since the last look, two seconds ago, runs on at 60
    // degrees to one side, picked at random. The next look sets it straight again if that helped.
    m_fTurningAngel = !stuck ? 0.0f : engine::Random::Between(0, 100) > 50 ? 60.0f : -60.0f;
}

void CRunState::Chase(bool chase) {
    // To be called after the run is entered, since the entry clears the flag.
    m_bChase = chase;
    if (chase) {
        m_pNpc.Signs().CreateParticle(DEFINE::CHASE_PARTICLEID);
    }
}

// --- poses ---

void CScaredState::EnterState() {
    CBaseState::EnterState();
    m_pNpc.Clips().PlayAction(m_szActionName, m_fActionSpeed, true, {}, 0.05f);
}

} // namespace game
