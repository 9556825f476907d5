/*
 * Leads an actor to its destination, frame by frame. Commands store m_destPosition and enter a
 * state; Move then reads that state and lets the actor go on, turn or stand. A followed object
 * overwrites the destination in each frame, and NextCorner puts the next corner of a path in its
 * place when paths are used. Steps go out through SimpleMove with speed 0 while a hold forbids
 * moving, and turns pass through UpdateTurn, which asks CanTurn. Begin has to run first, since it
 * reads the speeds that the rest relies on.
 */
#include "game/battle/body/ActorMoving.hpp"

#include "engine/base/Clock.hpp"
#include "engine/navigation/NavigationAgent.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/states/CBaseState.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/time/FightClock.hpp"

#include <set>

namespace game {

namespace {

using engine::Vector3;

// Without the height, slopes and steps neither tilt the heading nor make the way longer.
Vector3 Flat(Vector3 vector) {
    return {vector.x, 0, vector.z};
}

bool Goes(eActionState state) {
    using enum eActionState;
    static const std::set<eActionState> going = {Walk,         BossRamble, Run,      Scaunter,   Attack,
                                                 BeTauntState, RideJump,   BeginFly, PetBeginFly};
    return going.contains(state);
}

} // namespace

void ActorMoving::Begin() {
    m_fDeceleratePercent = 0;
    m_AniMoveSpeed = m_npc.GetAniMoveSpeed();
    m_maxMoveSpeed = m_npc.GetMaxMoveSpeed();
    // The interval at which GoOn checks whether a hero is stuck.
    m_moveTimer.SetTimer(0.5f);
}

void ActorMoving::SetCollider(engine::CharacterController* body) {
    // Null leaves the former agent in place.
    if (body) {
        m_nma = &body->GetObject().GetOrAdd<engine::NavigationAgent>();
    }
}

void ActorMoving::Release() {
    m_takenFrom.reset();
    // Each hold is given back one by one, because the count shared by all actors has to fall by
    // the same number.
    while (m_collisionsIgnored > 0) {
        IgnoreNpcCollsion(false);
    }
}

// --- commands ---

eCommandReply ActorMoving::DoRunto(const RunToCommandArg& arg) {
    eCommandReply reply = eCommandReply::YesSir;
    Vector3 destination = arg.dstPosition;
    bool known = true;
    if (arg.bUsePathFinding) {
        const engine::NavigationPath path =
            m_nma ? m_nma->FindPath(Common::NavSamplePosition(destination)) : engine::NavigationPath();
        known = path.status != engine::NavigationPath::Status::Invalid && !path.corners.empty();
        // The last corner is where the path really ends, which may be short of the wanted point.
        // Without a path the wanted point stays, but only for the turn below.
        destination = known ? path.corners.back() : destination;
    }
    const bool running = m_npc.GetCurrActState() == eActionState::Run;
    if (known) {
        SetDestPosition(destination, arg.bUsePathFinding);
        m_npc.Aim().SetCurrTarget(nullptr);
        // Who already runs along a path gets the new destination without entering Run again.
        if (!running || !arg.bUsePathFinding) {
            m_npc.EnterState(eActionState::Run);
        }
    }
    // In the second case the reply tells only that no new run was begun: the destination has
    // changed all the same.
    if (!known || (running && arg.bUsePathFinding)) {
        reply = eCommandReply::ICantDoThatYet;
    }
    if (arg.bDirectionTurn) {
        UpdateTurn(destination - m_npc.Body().GetPosition(), true);
    }
    return reply;
}

eCommandReply ActorMoving::DoTurning(const TurningCommandArg& arg) {
    // Set before the check, so an actor that is already turning turns on to the new point although
    // the reply refuses.
    SetDestPosition(arg.dstPosition, false);
    if (m_npc.GetCurrActState() == eActionState::Turning) {
        return eCommandReply::ICantDoThatYet;
    }
    m_npc.EnterState(eActionState::Turning);
    return eCommandReply::YesSir;
}

// --- one frame of it ---

void ActorMoving::Move(float speed, bool forceController, bool turn, float angle) {
    const eActionState state = m_npc.GetCurrActState();
    if (state == eActionState::None || !m_npc.Body().Model()) {
        return;
    }
    using enum eActionState;
    // The states in Goes check for arrival and may follow a path. Those of the last branch head
    // straight for the destination, step only when forceController is set, and do not stop on
    // arrival.
    if (Goes(state)) {
        GoOn(speed, forceController, turn, angle);
    } else if (state == Dead || state == BeginRide || state == EndFly || state == Birth) {
        m_npc.SimpleMove(Vector3(0), 0);
    } else if (state == Turning) {
        if (turn) {
            UpdateTurn(m_destPosition - m_npc.Body().GetPosition(), false);
        }
    } else if (state == Idle || state == Wait) {
        // A monster that stands keeps facing its target; others keep their heading.
        if (m_npc.NpcSort() == eNpcSort::Monster) {
            FollowTarget();
            if (const CBaseNpc* const target = m_npc.Aim().CurrTarget()) {
                UpdateTurn(target->Body().GetPosition() - m_npc.Body().GetPosition(), false);
            }
        }
        m_npc.SimpleMove(Vector3(0), 0);
    } else {
        FollowTarget();
        const Vector3 way = Flat(m_destPosition - m_npc.Body().GetPosition());
        if (forceController) {
            Step(way, speed);
        }
        if (turn) {
            UpdateTurn(way, false);
        }
    }
}

void ActorMoving::GoOn(float speed, bool forceController, bool turn, float angle) {
    FollowTarget();
    const Vector3 here = m_npc.Body().GetPosition();
    float distance = Common::GetHorizontalDis(here, m_destPosition);
    // A hero who got less than 0.1 m further since the last check counts as arrived. A zero
    // position means that there is nothing to compare with yet; FollowTarget sets it in each
    // frame, so this does not stop a hero who follows somebody.
    if (m_npc.NpcSort() == eNpcSort::Avatar && m_moveTimer.IsExpired(true)) {
        if (m_lastMovePosition != Vector3(0) && Common::GetHorizontalDis(here, m_lastMovePosition) < 0.1f) {
            distance = 0; // against a wall
        }
        m_lastMovePosition = here;
    }
    // 20 percent leave 0.8 of the speed. SetMoveActionSpeed raises the percentage for the next
    // call, not for this one.
    speed *= 1 - m_fDeceleratePercent / 100;
    SetMoveActionSpeed(speed);
    if (distance <= 0.5f || speed <= 0) {
        const eActionState state = m_npc.GetCurrActState();
        // Only Walk and Run end by arriving; the other states merely stop stepping, and so does a
        // pet.
        if ((state == eActionState::Walk || state == eActionState::Run) && m_npc.NpcSort() != eNpcSort::Pet) {
            m_npc.LeaveState(state);
        }
        return;
    }
    Vector3 way = Flat((m_bUsePathFinding ? NextCorner() : m_destPosition) - here);
    if (angle != 0) {
        way = engine::AngleAxis(angle, engine::Up) * way;
    }
    // Root motion already carries the body; a step on top of it would move it twice, unless the
    // caller insists.
    if (!m_npc.Clips().ApplyRootMotion() || forceController) {
        Step(way, speed);
    }
    if (turn) {
        UpdateTurn(way, false);
    }
}

void ActorMoving::Step(Vector3 direction, float speed) {
    m_npc.SimpleMove(direction, m_npc.Holds().Forbid(&Hold::moving) ? 0 : speed);
}

// Ways are looked for anew only when one of their ends has moved, and not again at once where there is none. A corner
// counts as passed from nearby: who goes back and forth over it has not moved.
Vector3 ActorMoving::NextCorner() {
    constexpr float Still = 0.1f;
    constexpr float Passed = 0.2f;
    constexpr double Patience = 0.5;
    const Vector3 here = m_npc.Body().GetPosition();
    const double now = FightClock::Now();
    const bool goalMoved = glm::distance(m_destPosition, m_path.to) > Still;
    const bool moved = goalMoved || glm::distance(here, m_path.from) > Still;
    // Towards a goal that cannot be reached, an actor on the move asks again at most every half
    // second; a goal that has moved is asked for at once.
    if (m_nma && moved && (m_path.reaches || goalMoved || now >= m_path.askedAt + Patience)) {
        const engine::NavigationPath path = m_nma->FindPath(m_destPosition);
        // Corner 0 is the start itself. With corners at 0, 0.1 and 4 m the second is skipped and
        // the third taken; the last is never skipped, however near.
        size_t next = 1;
        while (next + 1 < path.corners.size() && Common::GetHorizontalDis(here, path.corners[next]) < Passed) {
            ++next;
        }
        // A path without a further corner leads straight to the destination.
        m_path = {here, m_destPosition, now, path.status == engine::NavigationPath::Status::Complete,
                  next < path.corners.size() ? path.corners[next] : m_destPosition};
    }
    return m_path.next;
}

void ActorMoving::MoveWalking(Vector3 direction, float speed) {
    constexpr float Pull = 5;      // metres a call
    constexpr float Bottom = -100; // of the world
    if (!m_npc.Body().ApplyCharacterCtrl()) {
        return;
    }
    // The pull does not depend on the frame's length, so the body stays on the ground when going
    // downhill even in very short frames.
    m_npc.Body().NpcCollider()->Move(engine::Normalized(direction) * speed * engine::Clock::Delta() -
                                     engine::Up * Pull);
    // Who has fallen out of the world dies without a killer, instead of falling on for ever.
    if (m_npc.Body().GetPosition().y < Bottom) {
        m_npc.NpcDead(false, nullptr);
    }
}

bool ActorMoving::IsInGround() const {
    return m_npc.Body().ApplyCharacterCtrl() && m_npc.Body().NpcCollider()->Grounded();
}

void ActorMoving::SetMoveActionSpeed(float speed) {
    CBaseState* const state = m_npc.GetCurrState();
    if (!state || m_AniMoveSpeed.size() != 2) {
        return;
    }
    const eActionState value = state->GetState();
    if (value == eActionState::Walk && dynamic_cast<const BaseBattlePlayer*>(&m_npc)) {
        // A player's walk runs out by one percent a call and ends with the 81st, unless
        // SetDestPosition or UpdateDestPosition sets the count back to 0 before.
        m_fDeceleratePercent += 1;
        if (m_fDeceleratePercent > 80) {
            m_npc.LeaveState(value);
            return;
        }
    }
    const bool walks = value == eActionState::Walk || value == eActionState::BossRamble;
    // The speed at which the clip's feet fit the ground, larger for a larger model. With an entry
    // of 4 and a size of 1.5 it is 6, so an actor running at 3 plays its clip at 0.5.
    const float clipSpeed = (walks ? m_AniMoveSpeed[1] : m_AniMoveSpeed[0]) * std::max(m_npc.Body().ModelSize(), 0.01f);
    if ((walks || value == eActionState::Run || value == eActionState::Assault) && clipSpeed > 0) {
        state->SetActionSpeed(speed / clipSpeed);
    }
}

void ActorMoving::UpdateTurn(Vector3 direction, bool immediately, bool guide) {
    direction = Flat(direction);
    engine::Transform* const body = m_npc.Body().GetTransform();
    // A guided turn passes over CanTurn; an immediate one does not. A zero direction has no
    // heading to turn to.
    if (!body || (!CanTurn() && !guide) || direction == Vector3(0)) {
        return;
    }
    const engine::Quaternion towards = engine::LookRotation(direction);
    // As fast however fast the game runs; not at all while it stands.
    const float part =
        immediately ? 1 : m_turnSpeed * engine::Clock::RealDelta() * (engine::Clock::TimeScale() > 0 ? 1.0f : 0.0f);
    // Takes a share of the angle that is left: speed 10 and a frame of 0.02 seconds give a fifth.
    // Only the yaw is kept, so the body stays upright.
    body->SetAngles({0, engine::ToEuler(engine::Slerp(body->Rotation(), towards, part)).y, 0});
}

float ActorMoving::TurningTime() const {
    const Vector3 way = Flat(m_destPosition - m_npc.Body().GetPosition());
    // Turning runs in real time, and the time scale converts it to game time: 90 degrees are 1.57
    // radians, at speed 10 about 0.16 real seconds, and 0.31 when the game runs twice as fast.
    return m_turnSpeed > 0 && way != Vector3(0)
               ? glm::radians(engine::Angle(m_npc.Body().Forward(), way)) / m_turnSpeed * engine::Clock::TimeScale()
               : 0;
}

bool ActorMoving::CanMove() const {
    const CBaseState* const state = m_npc.GetCurrState();
    // A missing AI or state forbids nothing.
    return (!m_npc.AI() || m_npc.AI()->CanMove()) && (!state || state->CanMove()) &&
           !m_npc.Holds().Forbid(&Hold::moving);
}

bool ActorMoving::CanTurn() const {
    const CBaseState* const state = m_npc.GetCurrState();
    return (!m_npc.AI() || m_npc.AI()->CanTurn()) && (!state || state->CanTurn()) &&
           !m_npc.Holds().Forbid(&Hold::turning);
}

// --- speeds ---

void ActorMoving::SetOrigionSpeed(float walk, float run) {
    m_origionWalkSpeed = walk;
    m_origionRunSpeed = run;
}

void ActorMoving::SetMoveSpeed(float speed) {
    // Before Begin the maximum is 0, and so is any speed set here. The inner max keeps the upper
    // bound from falling below the lower, which std::clamp does not allow.
    m_fCurrSpeed = std::clamp(speed, 0.0f, std::max(m_maxMoveSpeed, 0.0f));
}

float ActorMoving::WalkSpeed() const {
    return m_origionWalkSpeed * static_cast<float>(m_npc.Numbers().GetAttr(EnumAttr::ATTR_WALKSPEED));
}

// --- destination ---

void ActorMoving::SetDestPosition(Vector3 position, bool usePath) {
    // A fixed destination ends the following; else FollowTarget would overwrite it in the next
    // frame.
    m_followTrans = nullptr;
    m_fDeceleratePercent = 0;
    m_destPosition = position;
    m_bUsePathFinding = usePath;
    m_lastMovePosition = Vector3(0);
}

void ActorMoving::UpdateDestPosition() {
    if (m_npc.Body().Model()) {
        // GoOn then finds no distance left and ends a walk or run, unless the actor follows
        // somebody.
        m_destPosition = m_npc.Body().GetPosition();
        m_fDeceleratePercent = 0;
        m_lastMovePosition = Vector3(0);
    }
}

void ActorMoving::SetFollowTransform(engine::Transform* transform, bool usePath, bool setDestination) {
    // Null ends the following but leaves the last destination.
    m_followTrans = transform ? &transform->GetObject() : nullptr;
    m_bUsePathFinding = usePath;
    if (transform && setDestination) {
        m_destPosition = transform->Position();
    }
}

void ActorMoving::FollowTarget() {
    if (m_followTrans) {
        m_destPosition = m_followTrans->GetTransform().Position();
        m_lastMovePosition = Vector3(0);
    }
}

} // namespace game
