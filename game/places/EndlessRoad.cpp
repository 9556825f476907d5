/*
 * Two components watch the account's mile count and change what is shown along the road. A lamp
 * lights its children when the avatar enters its trigger and darkens them when the mile changes. A
 * stretch works out from the mile whether its land is the present one, shows or hides its
 * children, and for some seconds blends the shared sky and fog towards its colours. It keeps a
 * copy of the fog it left, by which OnDisable tells whether to reset both.
 */
#include "game/places/EndlessRoad.hpp"

#include "engine/base/Clock.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/player/Player.hpp"

namespace game {

REGISTER_COMPONENT(RoadLamp);
REGISTER_COMPONENT(RoadStretch);

namespace {

// Only the children are switched: the object itself stays active, so its component can go on
// watching the miles.
void ShowChildren(engine::Object& object, bool shown) {
    for (const auto& child : object.Children()) {
        child->SetActive(shown);
    }
}

} // namespace

// --- lamps ---

void RoadLamp::OnStart() {
    m_mile = Account().ForverFloor();
    Burn(false);
}

void RoadLamp::OnUpdate() {
    // The exchange stores the new mile and gives back the old one, so the lamp goes dark once for
    // each change.
    if (const int32_t mile = Account().ForverFloor(); std::exchange(m_mile, mile) != mile) {
        Burn(false);
    }
}

void RoadLamp::OnTriggerEnter(engine::Collider& other) {
    if (!other.IsTrigger() && other.GetObject().Tag() == DEFINE::AVATAR_OBJECT_TAG) {
        Burn(true);
    }
}

void RoadLamp::Burn(bool burns) {
    ShowChildren(GetObject(), burns);
    if (auto* const box = GetObject().Get<engine::BoxCollider>()) { // whoever stands there comes anew when it is back
        box->SetEnabled(!burns);
    }
}

// --- lands ---

bool RoadStretch::IsHere() const {
    constexpr int32_t Miles = 10;
    // With three lands, mile 27 gives 2 % 3 = 2, the last land, and mile 30 gives 3 % 3 = 0, the
    // first again. m_of divides, so it must not be 0.
    return Account().ForverFloor() / Miles % m_of == m_number;
}

void RoadStretch::OnUpdate() {
    constexpr float Pace = 1.2f; // a second
    constexpr float Change = 5;  // seconds
    if (const bool isHere = IsHere(); m_wasHere != isHere) {
        // On the first update m_wasHere is empty and differs from either answer. A land that is
        // here from the start gets 0 seconds and takes its colours at once; one entered later gets
        // 5. A land that is left gets -1, so that it no longer pulls against the next one.
        m_changing = isHere ? (m_wasHere ? Change : 0) : -1;
        m_wasHere = isHere;
        ShowChildren(GetObject(), isHere);
    }
    if (m_changing >= 0) { // afterwards others may have colours of their own
        m_changing -= engine::Clock::Delta();
        // At 60 frames a second each step covers 0.02 of what is left, which alone would never
        // quite arrive; the last step therefore takes the whole rest.
        Tint(m_changing < 0 ? 1 : std::min(1.0f, Pace * engine::Clock::Delta()));
    }
}

void RoadStretch::Tint(float share) {
    const auto turn = [share](engine::Color& now, engine::Color wanted) {
        now = {glm::mix(now.r, wanted.r, share), glm::mix(now.g, wanted.g, share), glm::mix(now.b, wanted.b, share),
               now.a};
    };
    if (auto& sky = engine::Sky::Current()) {
        turn(sky->top, m_top);
        turn(sky->middle, m_middle);
        turn(sky->horizon, m_horizon);
    }
    turn(engine::Fog::Current().color, m_distance);
    m_fog = engine::Fog::Current();
}

// The place only takes back what is still as it has brought it.
void RoadStretch::OnDisable() {
    // Only the fog is compared, and the sky goes with it.
    if (m_fog && engine::Fog::Current() == *m_fog) {
        engine::Fog::Current() = engine::Fog();
        engine::Sky::Current() = std::nullopt;
    }
}

void RoadStretch::Describe(engine::Fields& fields) {
    fields.Add("number", &RoadStretch::m_number);
    fields.Add("of", &RoadStretch::m_of);
    fields.Add("top", &RoadStretch::m_top);
    fields.Add("middle", &RoadStretch::m_middle);
    fields.Add("horizon", &RoadStretch::m_horizon);
    fields.Add("distance", &RoadStretch::m_distance);
}

} // namespace game
