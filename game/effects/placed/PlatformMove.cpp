/*
 * Carries a passenger along a fixed list of places, driven by a small state machine. EnterPlatform
 * starts a wait, OnLateUpdate turns that into GoAhead and then moves the platform section by
 * section, and Arrive ends the trip and tells those aboard. The trigger only announces a hero to
 * its parent; somebody else has to call EnterPlatform.
 */
#include "game/effects/placed/PlatformMove.hpp"

#include "engine/base/Clock.hpp"
#include "engine/physics/Collider.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

REGISTER_COMPONENT(PlatformMove);
REGISTER_COMPONENT(PlatformTrigger);

using engine::Vector3;

void PlatformMove::OnStart() {
    // Absent points are left out, so m_way has no gaps and its indices need not match those of
    // WayPoint.
    const auto add = [this](const engine::Ref<engine::Object>& point) {
        if (point) {
            m_way.push_back(point->GetTransform().Position());
        }
    };
    add(StartObj);
    for (const engine::Ref<engine::Object>& point : WayPoint) {
        add(point);
        if (point) {
            // Only the place is needed from here on, and it has been copied already.
            point->SetActive(false);
        }
    }
    add(EndObj);
}

void PlatformMove::EnterPlatform(engine::Object& passenger) {
    m_state = ePlatformState::PassengerEnter;
    m_entered = FightClock::Now();
    passenger.Tell("EnterPlatform", &GetObject());
}

void PlatformMove::GoAhead() {
    m_state = ePlatformState::GoAhead;
}

void PlatformMove::OnLateUpdate() {
    constexpr double Boarding = 1; // seconds
    if (m_state == ePlatformState::PassengerEnter && FightClock::Now() - m_entered >= Boarding) {
        GoAhead();
    }
    if (m_state != ePlatformState::GoAhead || FightClock::IsPaused()) {
        return;
    }
    // Since m_next starts at 1, a way of fewer than two points arrives at once, and m_next - 1
    // below is a valid index.
    if (m_next >= m_way.size()) {
        return Arrive();
    }
    const Vector3 section = m_way[m_next] - m_way[m_next - 1];
    GetTransform().Move(engine::Normalized(section) * (Speed * engine::Clock::Delta()));
    // Negative once the platform has passed the point: with a section of (10, 0, 0) and the
    // platform 0.2 beyond its end, the product is 10 * -0.2 = -2, and the next section begins.
    if (glm::dot(section, m_way[m_next] - GetTransform().Position()) < 0) {
        ++m_next;
    }
}

void PlatformMove::Arrive() {
    m_state = ePlatformState::EndWait;
    if (GetObject().Children().empty()) {
        return;
    }
    // Copied first, because a passenger that gets off may change the list of children during the
    // loop.
    std::vector<engine::Ref<engine::Object>> aboard; // they get off
    for (const auto& child : GetObject().Children().front()->Children()) {
        aboard.emplace_back(child.get());
    }
    for (const engine::Ref<engine::Object>& passenger : aboard) {
        if (passenger) {
            passenger->Tell("LeavePlatform", &GetObject());
        }
    }
}

void PlatformMove::Describe(engine::Fields& fields) {
    fields.Add("start", &PlatformMove::StartObj);
    fields.Add("end", &PlatformMove::EndObj);
    fields.Add("points", &PlatformMove::WayPoint);
    fields.Add("speed", &PlatformMove::Speed);
}

void PlatformTrigger::OnWake() {
    constexpr float Height = 20;
    if (auto* const box = GetObject().Get<engine::BoxCollider>()) {
        box->SetSize({box->Size().x, Height, box->Size().z});
    }
}

void PlatformTrigger::OnTriggerEnter(engine::Collider& other) {
    if (other.IsTrigger() || other.GetObject().Tag() != DEFINE::AVATAR_OBJECT_TAG) {
        return;
    }
    // Switched off before the message goes out, so that no second hero sets it off.
    GetObject().Get<engine::BoxCollider>()->SetEnabled(false);
    other.GetObject().Tell("PrepareEnter", GetObject().Parent());
}

} // namespace game
