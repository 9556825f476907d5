/*
 * Steps a thrown hook through its states along one clip, which plays forward on the way out and
 * backward on the way home. Init sets it off, and OnTriggerEnter tells the listener whom it
 * touches; EnterHookBody, called from outside, makes it bring him. OnUpdate does the rest: a miss
 * goes through HookEmpty and PullEmpty, a catch through HookBody and PullBody. Both end in Finish,
 * where Arrive tells the listener once more and switches off the object above.
 */
#include "game/effects/particles/CHook.hpp"

#include "engine/animation/ClipPlayer.hpp"
#include "engine/base/Clock.hpp"
#include "engine/navigation/NavigationMesh.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Layers.hpp"
#include "engine/physics/RigidBody.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/effects/particles/Actors.hpp"

namespace game {

using engine::Object;
using engine::Vector3;

namespace {

constexpr const char* Clip = "Take 001";
constexpr float Halt = 0.06f;   // seconds before it comes back
constexpr float Arrived = 2.5f; // metres between the thrower and whom it brings
constexpr float FarthestGround = 100;
constexpr float AboveGround = 0.5f;

} // namespace

void CHook::Init() {
    dragObj = nullptr;
    HookEvent = {};
    m_hookstate = eHookState::None;
    GetObject().SetLayer(DEFINE::SKILLCHECK__LAYER);
    // This holds for the two layers as a whole and not just for this hook.
    engine::Layers::SetCollide(DEFINE::SKILLCHECK__LAYER, DEFINE::TERRAINLAYER, false);
    engine::Layers::SetCollide(DEFINE::SKILLCHECK__LAYER, DEFINE::AIR_WALL, false);
    auto* const ball = GetObject().Get<engine::SphereCollider>();
    if (!ball) {
        MyLog::LogError(" can not find SphereCollider.");
        return;
    }
    ball->SetTrigger(true);
    GetObject().GetOrAdd<engine::RigidBody>().gravity = false;

    Object* const above = GetObject().Parent();
    mAnimation = above ? above->Get<engine::ClipPlayer>() : nullptr;
    if (!mAnimation) {
        MyLog::LogError(" can not find Animation in : " + (above ? above->Name() : std::string()));
        return;
    }
    m_hookstate = eHookState::Put;
    if (!mAnimation->Find(Clip)) {
        MyLog::LogError(" error ! The hook particle not containing animation [Take 001] .");
        return;
    }
    mAnimation->speed = 1;
    mAnimation->Play(Clip);
    aniLength = mAnimation->Length(Clip);
    m_pTimer.SetTimer(aniLength);
    fStratTime = FightClock::Now();
}

void CHook::Tell(Object* touched) {
    // A copy is called, because the listener may set HookEvent anew while it runs.
    if (const auto listener = HookEvent) {
        listener(*this, touched);
    }
}

void CHook::OnTriggerEnter(engine::Collider& other) {
    Object& touched = other.GetObject();
    const bool actor = touched.Layer() == DEFINE::AVATAR_LAYER || touched.Layer() == DEFINE::MONSTER_LAYER;
    // Touches count only on the way out. What shares the hook's root is left out, so it cannot
    // catch its own thrower.
    if (m_hookstate == eHookState::Put && actor && !other.IsTrigger() && &touched.Root() != &GetObject().Root()) {
        // Somebody on an actor's layer but without an index is told as null, just like a miss.
        Tell(Actors::IndexOf(touched) ? &touched : nullptr);
    }
}

void CHook::EnterHookBody(Object& caught) {
    dragObj = &caught;
    m_hookstate = eHookState::HookBody;
    m_pTimer.SetTimer(Halt);
    if (mAnimation) {
        mAnimation->Stop();
    }
    if (auto* const body = caught.Get<engine::CapsuleCollider>()) {
        body->SetEnabled(false);
    }
    // Measured before the halt, so that the clip goes back from where it was stopped: caught after
    // 0.4 seconds, it returns from 0.4 towards 0.
    const auto flown = static_cast<float>(FightClock::Now() - fStratTime);
    BrioCallBackManager::GetInst().AddCallBack(Halt, [self = engine::Ref(this), flown] {
        if (self) {
            self->PullBack(flown);
        }
    });
    if (auto* const body = GetObject().Get<engine::RigidBody>()) {
        body->Destroy();
    }
}

void CHook::PullBack(float fromTime) {
    if (mAnimation) {
        mAnimation->speed = -1;
        mAnimation->Play(Clip, fromTime);
    }
}

void CHook::OnUpdate() {
    if (FightClock::IsPaused()) {
        return;
    }
    // Dragged before the states are looked at, so the distance below is taken from where he is
    // now.
    if (m_hookstate == eHookState::HookBody || m_hookstate == eHookState::PullBody) {
        Drag();
    }
    // Read once, because the branches set the timer anew. Only one of them runs, so the hook takes
    // at most one step in an update.
    const bool due = m_pTimer.IsExpired(false);
    if (m_hookstate == eHookState::Put && due) {
        m_pTimer.SetTimer(Halt);
        m_hookstate = eHookState::HookEmpty;
        Tell(nullptr);
    } else if (m_hookstate == eHookState::HookEmpty && due) {
        PullBack(aniLength);
        // After a miss the clip has run its full length, and the way back takes just as long.
        m_pTimer.SetTimer(aniLength);
        m_hookstate = eHookState::PullEmpty;
    } else if (m_hookstate == eHookState::HookBody && due) {
        m_hookstate = eHookState::PullBody;
    } else if (m_hookstate == eHookState::PullEmpty && due) {
        m_hookstate = eHookState::Finish;
    } else if (m_hookstate == eHookState::PullBody) {
        const Vector3 thrower = GetObject().Root().GetTransform().Position();
        // Heights do not count here. If he has vanished on the way, the hook finishes too instead
        // of waiting for him.
        if (!dragObj || Common::GetHorizontalDis(thrower, dragObj->GetTransform().Position()) < Arrived) {
            m_hookstate = eHookState::Finish;
        }
    } else if (m_hookstate == eHookState::Finish) {
        Arrive();
    }
}

// By his spine.
void CHook::Drag() const {
    if (dragObj) {
        const Object* const spine = Common::GetBone(*dragObj, DEFINE::BONE_Spine);
        const Vector3 held = (spine ? spine : dragObj.Get())->GetTransform().Position();
        // Moves the whole body by what the spine lacks: with the hook at a height of 1.5 and the
        // spine at 1, he rises by 0.5.
        dragObj->GetTransform().Move(GetTransform().Position() - held);
    }
}

void CHook::Arrive() {
    // Both are kept before the listener is told, since it may change the hook or what hangs on it.
    const engine::Ref<Object> above = GetObject().Parent(), brought = dragObj;
    Tell(brought.Get());
    // No branch of OnUpdate leaves Wait, so the end is told once until Init is called again.
    m_hookstate = eHookState::Wait;
    if (above) {
        above->SetActive(false);
    }
    if (brought) {
        engine::Transform& place = brought->GetTransform();
        // He may hang in the air or beside the walkable ground. With none within 100 metres he
        // stays where he is, raised by half a metre.
        const Vector3 ground =
            engine::NavigationMesh::Nearest(place.Position(), FarthestGround).value_or(place.Position());
        place.SetPosition(ground + engine::Up * AboveGround);
    }
}

} // namespace game
