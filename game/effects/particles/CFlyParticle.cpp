/*
 * The flight that all projectiles have in common. Place puts the object before its source and
 * starts the flight's clock, and Shown then prepares box, body and trails. Update cuts each frame
 * into short stretches and hands them to FlyOn of the derived class, which can move the object
 * with Fly. Report tells the skill of a hit and may thereby end the effect, so Playing is asked
 * again before each stretch. Remove hides the head first and calls End once the tail has faded.
 */
#include "game/effects/particles/CFlyParticle.hpp"

#include "engine/base/Clock.hpp"
#include "engine/physics/RigidBody.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/particles/CCollision.hpp"
#include "game/effects/particles/TrailManange.hpp"

namespace game {

namespace Clock = engine::Clock;
using engine::Object;
using engine::Transform;
using engine::Vector3;

namespace {

constexpr double LongestFlight = 20;    // seconds
constexpr float LongestStretch = 0.04f; // seconds, in which it cannot pass anybody unseen
constexpr float TailTime = 0.3f;        // in which what is behind it fades
constexpr float LowestBox = 1;          // so that it reaches small ones as well
constexpr float NarrowOffset = 0.3f;    // of what chases within a cone
constexpr float LargestAngle = 60;      // degrees
constexpr float WholeCone = 180;        // degrees

bool Chases(uint8_t kind) {
    // Goes by the numbers of the kinds: whatever lies between these two counts as chasing, so a
    // new chasing kind has to be numbered within them.
    return kind >= eParticleType::Chase_Normal && kind <= eParticleType::Chase_PopUp_NoRepeat;
}

} // namespace

CFlyParticle::CFlyParticle(uint32_t index, const ParticleContent& row, Object& source, const CParticleHitInfo* hitInfo,
                           bool body)
    : CParticle(index, row), m_srcTrans(&source), m_bRigidbody(body) {
    if (hitInfo) {
        m_hitResultInfo = *hitInfo;
    }
}

// --- its beginning ---

bool CFlyParticle::Place(Object& object) {
    if (!m_srcTrans) {
        return false;
    }
    RestartFlight();
    const ParticleContent& row = GetParticleInfo();
    Transform& place = object.GetTransform();
    place.SetForward(m_srcTrans->GetTransform().Forward());
    place.SetRotation(place.Rotation() * engine::AngleAxis(row.OffsetAngel, engine::Up));
    Vector3 offset = row.Offset;
    // Only a cone narrower than 180 degrees draws the start closer: an offset of 1.5 becomes 0.3,
    // while 0.2 stays as it is.
    if (Chases(row.Sort) && row.FlyArgs.size() > 2 && row.FlyArgs[2] < WholeCone) {
        offset.x = std::min(offset.x, NarrowOffset);
        offset.z = std::min(offset.z, NarrowOffset);
    }
    // Taken after the turn by OffsetAngel, so the offset follows the turned object: x is forward,
    // y up and z to the left.
    place.SetPosition(m_srcTrans->GetTransform().Position() + place.Forward() * offset.x + place.Up() * offset.y -
                      place.Right() * offset.z);
    return true;
}

void CFlyParticle::Shown(Object& object) {
    auto* const box = object.GetBelow<engine::BoxCollider>(Object::Find::Active);
    if (!box) {
        MyLog::LogError(engine::Concat("flyeffect ", GetParticleInfo().Key, " can't find boxcollider"));
        return;
    }
    box->SetTrigger(true);
    // Only the height can grow: a box of 0.5, 0.4, 2 becomes 0.5, 1, 2.
    box->SetSize(glm::max(box->Size(), Vector3(0, LowestBox, 0)));
    if (m_bRigidbody) {
        auto& body = object.GetOrAdd<engine::RigidBody>();
        body.gravity = false;
        body.frozen = engine::RigidBody::All;
        // It starts close to its source and would otherwise touch him first.
        if (auto* const source = m_srcTrans->GetAbove<engine::Collider>()) {
            box->Ignore(*source);
        }
        auto& contact = object.GetOrAdd<CCollision>();
        // The component may call after this particle has gone, so it holds a reference and asks it
        // each time.
        contact.Callback = [self = engine::Ref(this)](engine::Collider& target, engine::Collider& mine) {
            if (self && self->Playing()) {
                self->FlyCollision(target, mine);
            }
        };
    }
    // Without a body the box stays off, since such a kind finds out by itself what it has reached.
    box->SetEnabled(m_bRigidbody);
    for (TrailManange* const trail : object.GetAllBelow<TrailManange>()) {
        trail->SetEnabled(true);
        if (trail->StartOption() == TrailManange::eStartOption::None) {
            trail->StartTrail();
        }
    }
}

// --- its way ---

void CFlyParticle::RestartFlight() {
    m_fStartFlyTime = Clock::GameTime();
}

void CFlyParticle::Update() {
    CParticle::Update();
    if (Paused()) {
        // The start moves along with the pause, so that paused time adds neither to the speed nor
        // to the 20 seconds.
        m_fStartFlyTime += static_cast<double>(Clock::Delta());
    } else if (Playing() && Clock::GameTime() - m_fStartFlyTime > LongestFlight) {
        Remove();
    }
    // On slow machines and at double speed it would fly past somebody within a frame.
    const float stretches = std::max(std::ceil(Clock::Delta() / LongestStretch), 1.0f);
    // A frame of 0.1 seconds gives three stretches of about 0.033. At least one is made, so a
    // frame of no length does not divide by zero.
    for (float left = stretches; left > 0 && Playing(); --left) {
        FlyOn(Clock::Delta() / stretches);
        // Looks for contacts between two stretches, not after the last. A hit found there may end
        // the flight, and the loop then stops.
        const auto* const body = left > 1 && Playing() ? GetGameObj()->Get<engine::RigidBody>() : nullptr;
        if (body) {
            body->LookAround();
        }
    }
}

void CFlyParticle::Fly(Vector3 direction, float seconds) const {
    const FloatList& speeds = GetParticleInfo().FlySpeed;
    const auto flown = static_cast<float>(Clock::GameTime() - m_fStartFlyTime);
    // Speeds of 10 and 5 give 20 after two seconds. The time is that of the frame, so all its
    // stretches go equally fast.
    const float speed = Argument(speeds, 0) + Argument(speeds, 1) * flown;
    GetGameObj()->GetTransform().Move(direction * speed * seconds);
}

engine::Quaternion CFlyParticle::Swerve() const {
    const FloatList& orbit = GetParticleInfo().FlyOrbitList;
    // The sign is turned and the angle kept within 60 degrees either way: 80 becomes -60. The
    // first entry turns about the upright axis, the second tilts; a missing one is 0.
    const auto angle = [&](size_t place) { return std::clamp(-Argument(orbit, place), -LargestAngle, LargestAngle); };
    return engine::FromEuler({angle(1), angle(0), 0});
}

void CFlyParticle::Report(uint32_t targetIndex, eChaseState state) const {
    if (const std::optional<CParticleHitInfo> info = m_hitResultInfo) { // it may end the effect
        info->Report(GetParticleIndex(), targetIndex, state);
    }
}

bool CFlyParticle::IsSource(const engine::Collider& collider) const {
    return m_srcTrans && m_srcTrans->GetAbove<engine::Collider>() == &collider;
}

// --- its end ---

void CFlyParticle::Remove() {
    // Its end is already on the way; a second call must not order another.
    if (m_state == eParticleState::WaitToDelete) {
        return;
    }
    Object* const object = GetGameObj();
    bool hadHead = false;
    if (object) {
        for (const auto& child : object->Children()) {
            if (child->Tag() == DEFINE::FLYPARTICLE_OBJECT_TAG) {
                child->SetActive(false);
                hadHead = true;
            }
        }
    }
    // With no tagged child to hide, there is nothing to wait for and it ends at once.
    if (!hadHead) {
        End();
        return;
    }
    m_state = eParticleState::WaitToDelete;
    for (engine::ParticleSystem* const layer : object->GetAllBelow<engine::ParticleSystem>()) {
        layer->Stop();
    }
    for (TrailManange* const trail : object->GetAllBelow<TrailManange>()) {
        trail->FadeOut();
    }
    // The particle may be gone before the 0.3 seconds are over, hence the reference.
    BrioCallBackManager::GetInst().AddCallBack(TailTime, [self = engine::Ref(this)] {
        if (self) {
            self->End();
        }
    });
}

} // namespace game
