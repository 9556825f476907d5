// How an actor gets about: where it goes, the way round walls, turning, and what holds it.
#include "engine/base/Clock.hpp"
#include "engine/navigation/NavigationAgent.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/physics/RigidBody.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/BaseNpcTargetTrigger.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"

#include <set>

namespace game {

namespace {

using engine::Vector3;

Vector3 Flat(Vector3 vector) {
    return {vector.x, 0, vector.z};
}

// The states in which Move lets GoOn carry the actor towards its destination.
bool Goes(eActionState state) {
    using enum eActionState;
    static const std::set<eActionState> going = {Walk,         BossRamble, Run,      Scaunter,   Attack,
                                                 BeTauntState, RideJump,   BeginFly, PetBeginFly};
    return going.contains(state);
}

} // namespace

// --- commands ---

eCommandReply CBaseNpc::DoRunto(const RunToCommandArg& arg) {
    eCommandReply reply = eCommandReply::YesSir;
    Vector3 destination = arg.dstPosition;
    bool known = true;
    if (arg.bUsePathFinding) {
        const engine::NavigationPath path =
            m_nma ? m_nma->FindPath(Common::NavSamplePosition(destination)) : engine::NavigationPath();
        known = path.status != engine::NavigationPath::Status::Invalid && !path.corners.empty();
        // The goal becomes the last corner of the path, so where the path stops short of the wish,
        // the actor runs only as far as the path goes.
        destination = known ? path.corners.back() : destination;
    }
    const bool running = GetCurrActState() == eActionState::Run;
    if (known) {
        SetDestPosition(destination, arg.bUsePathFinding);
        SetCurrTarget(nullptr);
        // An actor already running along a path keeps its Run state and just gets the new goal.
        // The reply is ICantDoThatYet all the same, so that reply does not mean the goal was
        // dropped.
        if (!running || !arg.bUsePathFinding) {
            EnterState(eActionState::Run);
        }
    }
    if (!known || (running && arg.bUsePathFinding)) {
        reply = eCommandReply::ICantDoThatYet;
    }
    // This turns the actor at once, even when no path was found; it then faces the point first
    // asked for.
    if (arg.bDirectionTurn) {
        UpdateTurn(destination - GetPosition(), true);
    }
    return reply;
}

eCommandReply CBaseNpc::DoTurning(const TurningCommandArg& arg) {
    // The goal is set before the state is checked, so an actor already turning swings to the new
    // point although the command is refused.
    SetDestPosition(arg.dstPosition, false);
    if (GetCurrActState() == eActionState::Turning) {
        return eCommandReply::ICantDoThatYet;
    }
    EnterState(eActionState::Turning);
    return eCommandReply::YesSir;
}

// --- one frame of it ---

void CBaseNpc::Move(float speed, bool forceController, bool turn, float angle) {
    // Sorts the states into those that travel, those that hold still, those that only turn, and
    // the rest. Without a model or a state nothing happens.
    const eActionState state = GetCurrActState();
    if (state == eActionState::None || !Model()) {
        return;
    }
    using enum eActionState;
    if (Goes(state)) {
        GoOn(speed, forceController, turn, angle);
    } else if (state == Dead || state == BeginRide || state == EndFly || state == Birth) {
        SimpleMove(Vector3(0), 0);
    } else if (state == Turning) {
        if (turn) {
            UpdateTurn(m_destPosition - GetPosition(), false);
        }
    } else if (state == Idle || state == Wait) {
        // A waiting monster keeps its face to its current target; other sorts just stand.
        if (m_npcSort == eNpcSort::Monster) {
            FollowTarget();
            if (const CBaseNpc* const target = CurrTarget()) {
                UpdateTurn(target->GetPosition() - GetPosition(), false);
            }
        }
        SimpleMove(Vector3(0), 0);
    } else {
        // The remaining states head straight for the destination, without path finding, and are
        // moved from here only when the caller forces it.
        FollowTarget();
        const Vector3 way = Flat(m_destPosition - GetPosition());
        if (forceController) {
            SimpleMove(way, speed);
        }
        if (turn) {
            UpdateTurn(way, false);
        }
    }
}

void CBaseNpc::GoOn(float speed, bool forceController, bool turn, float angle) {
    // The followed object's place has to be fetched before the distance is measured, or the actor
    // would steer by where it was last time.
    FollowTarget();
    const Vector3 here = GetPosition();
    float distance = Common::GetHorizontalDis(here, m_destPosition);
    if (m_npcSort == eNpcSort::Avatar && m_moveTimer.IsExpired(true)) {
        // Each time the timer runs out, an avatar that has come less than 0.1 from the last noted
        // place is treated as having arrived, which ends its walk or run below. A zero vector
        // means no place is noted yet.
        if (m_lastMovePosition != Vector3(0) && Common::GetHorizontalDis(here, m_lastMovePosition) < 0.1f) {
            distance = 0; // against a wall
        }
        m_lastMovePosition = here;
    }
    // A percentage: 25 leaves three quarters of the speed, and 100 or more stops the actor through
    // the check below.
    speed *= 1 - m_fDeceleratePercent / 100;
    SetMoveActionSpeed(speed);
    if (distance <= 0.5f || speed <= 0) {
        // The state is read afresh because SetMoveActionSpeed may just have ended the walk. Only
        // Walk and Run are left on arrival; pets stay in theirs, and other states such as Attack
        // merely stop travelling.
        const eActionState state = GetCurrActState();
        if ((state == eActionState::Walk || state == eActionState::Run) && m_npcSort != eNpcSort::Pet) {
            LeaveState(state);
        }
        return;
    }
    Vector3 way = Flat((m_bUsePathFinding ? NextCorner() : m_destPosition) - here);
    // Swings the way round the vertical axis, so the actor can go at a slant to its goal; the turn
    // below follows the slanted way.
    if (angle != 0) {
        way = engine::AngleAxis(angle, engine::Up) * way;
    }
    // With root motion on, the body is not pushed from here unless the caller insists.
    if (!m_bApplyRootMotion || forceController) {
        SimpleMove(way, speed);
    }
    if (turn) {
        UpdateTurn(way, false);
    }
}

// Ways are looked for anew only when one of their ends has moved, and not again at once where there is none.
Vector3 CBaseNpc::NextCorner() {
    constexpr float Still = 0.1f;
    constexpr double Patience = 0.5;
    const Vector3 here = GetPosition();
    const double now = engine::Clock::GameTime();
    const bool moved = glm::distance(here, m_path.from) > Still || glm::distance(m_destPosition, m_path.to) > Still;
    const bool goalMoved = glm::distance(m_destPosition, m_path.to) > Still;
    // A complete path is renewed once either end has shifted by more than 0.1 since it was asked
    // for. After an incomplete one, the actor's own steps lead to a new search only after 0.5
    // seconds, while a moved goal leads to one at once.
    if (m_nma && moved && (m_path.reaches || goalMoved || now >= m_path.askedAt + Patience)) {
        const engine::NavigationPath path = m_nma->FindPath(m_destPosition);
        // Corner 0 is taken as the start, so corner 1 is the next to walk to. With fewer than two
        // corners the actor heads straight for the goal.
        m_path = {here, m_destPosition, now, path.status == engine::NavigationPath::Status::Complete,
                  path.corners.size() > 1 ? path.corners[1] : m_destPosition};
    }
    return m_path.next;
}

void CBaseNpc::MoveWalking(Vector3 direction, float speed) {
    constexpr float Pull = 5;      // metres a call
    constexpr float Bottom = -100; // of the world
    if (!ApplyCharacterCtrl()) {
        return;
    }
    // Only the direction's heading counts, not its length. Stopping simple movement takes away
    // this part alone; the downward pull goes on.
    const Vector3 velocity = m_bStopSimpleMove ? Vector3(0) : engine::Normalized(direction) * speed;
    // The way is scaled by the frame time, the pull is not: at speed 4 and a frame of 0.02 seconds
    // the actor goes 0.08 along and is still pressed down by the full 5.
    m_characterController->Move(velocity * engine::Clock::Delta() - engine::Up * Pull);
    // Whoever falls out of the world dies, rather than falling on for ever.
    if (GetPosition().y < Bottom) {
        NpcDead(false, nullptr);
    }
}

void CBaseNpc::SetMoveActionSpeed(float speed) {
    CBaseState* const state = GetCurrState();
    // Two clip speeds are needed, the first for running and assault, the second for walking.
    // Without both, the slowing down below is skipped as well.
    if (!state || m_AniMoveSpeed.size() != 2) {
        return;
    }
    const eActionState value = state->GetState();
    if (value == eActionState::Walk && dynamic_cast<const BaseBattlePlayer*>(this)) {
        // Counted per call and not per second: a battle player's walk loses one percent each time
        // and ends on the 81st call after the count was last cleared. GoOn has already worked out
        // its speed by then, so the rise shows in the next call.
        m_fDeceleratePercent += 1;
        if (m_fDeceleratePercent > 80) {
            LeaveState(value);
            return;
        }
    }
    const bool walks = value == eActionState::Walk || value == eActionState::BossRamble;
    // A larger model covers more ground with the same clip. A clip speed of 2 at size 1.5 gives 3,
    // so moving at 6 plays the clip at twice its pace and the feet keep up with the ground.
    const float clipSpeed = (walks ? m_AniMoveSpeed[1] : m_AniMoveSpeed[0]) * std::max(m_modelSize, 0.01f);
    if ((walks || value == eActionState::Run || value == eActionState::Assault) && clipSpeed > 0) {
        state->SetActionSpeed(speed / clipSpeed);
    }
}

// Guide lets a turn through even when CanTurn forbids it. A direction with no horizontal part is
// dropped, since there is nothing to face.
void CBaseNpc::UpdateTurn(Vector3 direction, bool immediately, bool guide) {
    direction = Flat(direction);
    engine::Transform* const body = GetTransform();
    if (!body || (!CanTurn() && !guide) || direction == Vector3(0)) {
        return;
    }
    const engine::Quaternion towards = engine::LookRotation(direction);
    // As fast however fast the game runs; not at all while it stands.
    const float part = immediately ? 1 : m_turnSpeed * engine::Clock::RealDelta() * (engine::Clock::TimeScale() > 0 ? 1.0f : 0.0f);
    // The part is a share of the angle still left: a turn speed of 10 and 0.02 real seconds cover
    // a fifth of it, so the turn slows as it nears its end. Only the heading is kept, so the body
    // stays upright.
    body->SetAngles({0, engine::ToEuler(engine::Slerp(body->Rotation(), towards, part)).y, 0});
}

float CBaseNpc::TurningTime() const {
    // An estimate in game time. UpdateTurn works by real time, so the time scale comes in here: 90
    // degrees at a turn speed of 10 take about 0.157 seconds, and half as much game time at half
    // speed.
    const Vector3 way = Flat(m_destPosition - GetPosition());
    return m_turnSpeed > 0 && way != Vector3(0)
               ? glm::radians(engine::Angle(Forward(), way)) / m_turnSpeed * engine::Clock::TimeScale()
               : 0;
}

bool CBaseNpc::CanMove() const {
    // An actor without an AI is bound only by its own flag.
    return (!m_pAI || m_pAI->CanMove()) && m_bMove;
}

bool CBaseNpc::CanTurn() const {
    return (!m_pAI || m_pAI->CanTurn()) && m_bTurn;
}

// --- speeds ---

void CBaseNpc::SetOrigionSpeed(float walk, float run) {
    m_origionWalkSpeed = walk;
    m_origionRunSpeed = run;
}

void CBaseNpc::SetMoveSpeed(float speed) {
    // The upper bound is kept from going below zero, because clamp needs its bounds in order.
    m_fCurrSpeed = std::clamp(speed, 0.0f, std::max(m_maxMoveSpeed, 0.0f));
}

float CBaseNpc::WalkSpeed() const {
    return m_origionWalkSpeed * static_cast<float>(GetAttr(EnumAttr::ATTR_WALKSPEED));
}

// --- destination ---

void CBaseNpc::SetDestPosition(Vector3 position, bool usePath) {
    // A fixed goal ends any following; otherwise FollowTarget would overwrite it on the next move.
    // The slowing down and the noted place start afresh, so the wall check does not judge the new
    // way by the old one.
    m_followTrans = nullptr;
    m_fDeceleratePercent = 0;
    m_destPosition = position;
    m_bUsePathFinding = usePath;
    m_lastMovePosition = Vector3(0);
}

void CBaseNpc::UpdateDestPosition() {
    if (Model()) {
        // The goal becomes the spot where the actor stands, so GoOn finds no distance left. An
        // object being followed is kept and will set the goal again.
        m_destPosition = GetPosition();
        m_fDeceleratePercent = 0;
        m_lastMovePosition = Vector3(0);
    }
}

void CBaseNpc::SetFollowTransform(engine::Transform* transform, bool usePath, bool setDestination) {
    m_followTrans = transform ? &transform->GetObject() : nullptr;
    m_bUsePathFinding = usePath;
    // Without setDestination the old goal holds until FollowTarget next runs.
    if (transform && setDestination) {
        m_destPosition = transform->Position();
    }
}

void CBaseNpc::FollowTarget() {
    if (m_followTrans) {
        m_destPosition = m_followTrans->GetTransform().Position();
        // Clearing the noted place each time means the wall check in GoOn never stops an actor
        // that follows something.
        m_lastMovePosition = Vector3(0);
    }
}

// --- placing ---

void CBaseNpc::SetPosition(Vector3 position, bool toIdle) {
    if (engine::Transform* const body = GetTransform()) {
        body->SetPosition(position);
        // Zero tells CheckGoThroughAirWall that there is no earlier place, so a jump across a wall
        // is not taken for walking through it.
        m_lastUpdatePosition = Vector3(0);
        if (toIdle) {
            EnterState(eActionState::Idle);
        }
    }
}

void CBaseNpc::SetEulerY(float degrees) {
    if (engine::Transform* const body = GetTransform()) {
        body->SetAngles({0, degrees, 0});
    }
}

void CBaseNpc::FixPosition() {
    if (GetCurrActState() == eActionState::Shapeshift || !m_pBattleScene) {
        return;
    }
    const auto* const monster = dynamic_cast<const Monster*>(this);
    const CBaseNpc* const summoner = monster ? monster->SummonerNpc() : nullptr;
    // A summoned monster is placed around its summoner whether or not it can move. Others need an
    // AI that lets them move, and are placed around themselves.
    if (!summoner && (!m_pAI || !m_pAI->CanMove())) {
        return;
    }
    const CBaseNpc& around = summoner ? *summoner : *this;
    SetPosition(m_pBattleScene->SummonPosition(around.GetPosition(), {.radius = around.CharacterRadius(), .except = this}));
}

void CBaseNpc::SetCollider(engine::CharacterController* controller) {
    m_characterController = controller;
    // Taking the controller away leaves the last measures and the navigation agent as they were.
    if (!controller) {
        return;
    }
    m_ColliderRadius = controller->Radius();
    // A capsule cannot be lower than its two round ends: radius 0.5 and height 0.8 give 1.
    m_ColliderHeight = std::max(controller->Height(), 2 * controller->Radius());
    m_fOrigionBodyHeight = m_ColliderHeight;
    m_nma = &controller->GetObject().GetOrAdd<engine::NavigationAgent>();
}

// Between two frames nobody gets through a wall.
void CBaseNpc::CheckGoThroughAirWall() {
    const eActionState state = GetCurrActState();
    if (m_npcSort == eNpcSort::Pet || state == eActionState::Idle || state == eActionState::None) {
        return;
    }
    const Vector3 now = GetPosition();
    const Vector3 before = std::exchange(m_lastUpdatePosition, now);
    const Vector3 way = Flat(now - before);
    const float length = glm::length(way);
    if (before == Vector3(0) || length == 0) {
        return;
    }
    const engine::Ray ray{before + engine::Up * 2.0f, way / length};
    // The ray runs level, 2 above the earlier place, and just as far as the actor has come since,
    // so walls further ahead do not count. The zero length was ruled out above, before the
    // division.
    if (const auto wall = engine::Physics::Cast(ray, length, 1u << DEFINE::AIR_WALL)) {
        // Puts the actor back on the near side at its earlier height. Going from 0 to 1 with a
        // wall at 0.6 and an extent of 0.3, it ends at 0.3.
        SetPosition(wall->point - engine::Up * 2.0f - ray.direction * GetGoThroughPartialExtent());
        // SetPosition has just cleared this; without setting it again, the next check would have
        // no start and would let one step through.
        m_lastUpdatePosition = GetPosition();
    }
}

// --- holding it ---

void CBaseNpc::PauseMoveBehave(bool pause, bool immediately) {
    if (m_npcSort == eNpcSort::Pet) {
        return;
    }
    m_bPausedMove = pause;
    const eActionState state = GetCurrActState();
    const bool moves = state == eActionState::Walk || state == eActionState::Run || state == eActionState::Roll ||
                       state == eActionState::Attack;
    // Pausing breaks off only states that move, but with immediately an avatar is sent to Idle
    // from any state. Ending the pause clears the flag and does not bring the old state back.
    if (pause && (moves || (immediately && m_npcSort == eNpcSort::Avatar))) {
        EnterState(eActionState::Idle);
    }
}

// Hero and others pass through each other while at least one of them asks for it.
void CBaseNpc::IgnoreNpcCollsion(bool ignore) {
    // One count belongs to the actor, the other is shared by all, and the shared one decides. Each
    // true needs its own false: with two asking, the first to finish leaves the layers still
    // passing through each other.
    m_collisionsIgnored += ignore ? 1 : -1;
    s_collisionsIgnored += ignore ? 1 : -1;
    engine::Layers::SetCollide(DEFINE::AVATAR_LAYER, DEFINE::MONSTER_LAYER, s_collisionsIgnored <= 0);
}

void CBaseNpc::ResetNpcCollision() {
    s_collisionsIgnored = 0;
    engine::Layers::SetCollide(DEFINE::AVATAR_LAYER, DEFINE::MONSTER_LAYER, true);
}

// --- what the player may do with it ---

bool CBaseNpc::CanActManully() const {
    using enum eActionState;
    const eActionState state = GetCurrActState();
    return state == Idle || state == Walk || state == Run || state == Scaunter || state == Attack;
}

bool CBaseNpc::CanUseSkillManully(bool snugCheck) const {
    // With the snug check, another living actor standing too close forbids the skill. Being hit
    // does not, although CanActManully leaves that state out.
    return !(snugCheck && IsSnuglyNpc(-20)) && (CanActManully() || GetCurrActState() == eActionState::Behit);
}

// Gives the first match in the list, which need not be the nearest, or null when nobody is close.
CBaseNpc* CBaseNpc::IsSnuglyNpc(float deviationPercent) const {
    for (CBaseNpc* const npc : GetRangeNpcList()) {
        if (npc != this && npc->ApplyCharacterCtrl() && !npc->IsDead() && IsSnugly(*npc, deviationPercent)) {
            return npc;
        }
    }
    return nullptr;
}

// --- seeing ---

void CBaseNpc::AddRangeTrigger() {
    // The model must exist by now, as it is used without a check. Both children are looked up by
    // name first, so a model used again does not get a second set, while owner and radius are set
    // anew each time.
    engine::Object& model = *Model();
    engine::Object* range = model.Child("TriggerRange");
    if (!range) {
        range = &engine::Object::Make("TriggerRange", &model);
        range->Add<BaseNpcTargetTrigger>();
    }
    m_pBaseNpcTargetTrigger = range->Get<BaseNpcTargetTrigger>();
    m_pBaseNpcTargetTrigger->SetOwner(this);
    m_pBaseNpcTargetTrigger->SetRadius(std::max(m_maxAttackRange, RangeRadius));

    engine::Object* seen = model.Child("TriggerObject");
    if (!seen) {
        seen = &engine::Object::Make("TriggerObject", &model);
        auto& ball = seen->Add<engine::SphereCollider>();
        ball.SetTrigger(true);
        ball.SetRadius(0.1f);
        auto& body = seen->Add<engine::RigidBody>(); // only what has one sets off triggers that stand still themselves
        body.gravity = false;
        body.kinematic = true;
    }
    seen->SetLayer(DEFINE::NPC_TRIGGER_LAYER);
    seen->SetActive(false); // a body that is used again is noticed anew, now that its actor lives
    seen->SetActive(true);
}

} // namespace game
