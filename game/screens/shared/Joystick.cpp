/*
 * Turns a finger or the keys into an axis that leads the hero. Touch events only place the
 * pictures and store the axis; OnUpdate passes it to Move_JoyStick each frame, and a held finger
 * goes before the keys. m_moves remembers whether the last frame led the hero, so that MoveEnd is
 * sent once when a movement ends.
 */
#include "game/screens/shared/Joystick.hpp"

#include "engine/input/Input.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/render/Camera.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/Touch.hpp"
#include "game/screens/shared/Move_JoyStick.hpp"
#include "game/ui/panels/BaseMediator.hpp"

namespace game {

namespace {

using engine::Vector2;
using engine::Vector3;

constexpr float Radius = 65; // how far the knob leaves the middle

Vector2 KeyAxis() {
    const auto any = [](std::initializer_list<const char*> keys) {
        return std::ranges::any_of(keys, [](const char* key) { return engine::Input::KeyIsDown(key); }) ? 1.0f : 0.0f;
    };
    // Opposite keys cancel each other. W with D gives (1, 1), longer than 1, which GetDirection
    // normalizes.
    return {any({"D", "Right"}) - any({"A", "Left"}), any({"W", "Up"}) - any({"S", "Down"})};
}

} // namespace

// Null when the screen lacks the node; asking again returns the same stick.
Joystick* Joystick::Of(const BaseMediator& screen) {
    engine::Object* const node = screen.FindChild("bottomleft/WiskJoystick");
    return node ? &node->GetOrAdd<Joystick>() : nullptr;
}

void Joystick::OnStart() {
    m_bg = GetObject().Descendant("(Sprite)area");
    m_thumb = GetObject().Descendant("(Sprite)touch");
    if (m_bg) {
        m_origionBgPos = m_bg->GetTransform().LocalPosition();
    }
}

// --- the finger ---

void Joystick::OnPress(bool down) {
    const auto* const touch = engine::Touch::Current();
    if (!m_bg || !m_thumb || !touch) {
        return;
    }
    if (down) {
        m_finger = touch->finger;
        // Has to run before m_isHolding is set: while that is false, a touch farther than Radius
        // away brings the stick right under the finger instead of trailing it.
        Follow();
        m_isHolding = true;
    } else if (touch->finger == m_finger) {
        // Only the finger that came down last lets go; lifting an earlier one changes nothing.
        Rest();
    }
}

void Joystick::OnDrag(Vector2 /*pixels*/) {
    const auto* const touch = engine::Touch::Current();
    if (m_isHolding && touch && touch->finger == m_finger) {
        Follow();
    }
}

void Joystick::Follow() {
    const auto* const touch = engine::Touch::Current();
    const auto* const area = GetObject().Get<engine::BoxCollider>();
    if (!touch || !touch->camera || !area) {
        return;
    }
    const Vector3 world = touch->camera->GetCamera()->ScreenToWorld(Vector3(touch->position, 0));
    Vector3 finger = GetTransform().ToLocal(world);
    finger.z = 0;
    Vector3 middle = m_bg->GetTransform().LocalPosition();
    const Vector3 away = finger - middle;
    if (glm::length(away) > Radius) {
        // With the middle at x 0 and the finger at 100, a first touch moves the middle to 100 and
        // the axis is 0; a held finger pulls it to 35 and the axis is 1.
        middle = m_isHolding ? finger - engine::Normalized(away) * Radius : finger;
    }
    // An area 330 wide lets the middle go 165 - 65 = 100 to either side. One narrower than 130
    // gives 0 and pins it to the centre.
    const Vector3 reach = glm::max(area->Size() / 2.0f - Radius, Vector3(0));
    middle = glm::clamp(middle, area->Centre() - reach, area->Centre() + reach);
    middle.z = 0;
    const Vector3 aside = finger - middle;
    // The clamp may have left the finger beyond Radius again, so the knob is limited once more;
    // this keeps the axis no longer than 1.
    const Vector3 knob = glm::length(aside) > Radius ? engine::Normalized(aside) * Radius : aside;
    m_bg->GetTransform().SetLocalPosition(middle);
    m_thumb->GetTransform().SetLocalPosition(middle + knob);
    m_joystickAxis = Vector2(knob) / Radius;
}

void Joystick::Rest() {
    m_isHolding = false;
    m_joystickAxis = Vector2(0);
    if (m_bg && m_thumb) {
        m_bg->GetTransform().SetLocalPosition(m_origionBgPos);
        m_thumb->GetTransform().SetLocalPosition(m_origionBgPos);
    }
}

// --- the hero ---

void Joystick::OnUpdate() {
    Vector2 axis = m_isHolding ? m_joystickAxis : KeyAxis();
    if (!m_isHolding && axis != Vector2(0) && !engine::EventCamera::Reaches(&GetObject())) {
        axis = Vector2(0); // a window covers it
    }
    // A held finger counts as moving even at axis 0, so MoveEnd waits until it is let go.
    const bool moves = m_isHolding || axis != Vector2(0);
    if (moves) {
        Move_JoyStick::SendStickLeft(axis);
    } else if (m_moves) {
        Move_JoyStick::MoveEnd();
    }
    m_moves = moves;
}

// Sends no MoveEnd itself; the next OnUpdate does, unless keys still lead the hero.
void Joystick::LetGo() {
    Rest();
}

void Joystick::OnDisable() {
    Rest();
    // No update follows to end the movement, so it is ended here, and clearing m_moves keeps it
    // from being ended twice.
    if (std::exchange(m_moves, false)) {
        Move_JoyStick::MoveEnd();
    }
}

} // namespace game
