/*
 * Turns an object about the vertical axis, evenly with time while it isn't held, and by the
 * horizontal way of a drag.
 */
#include "game/effects/relics/RelicsSpinWithMouse.hpp"

#include "engine/base/Clock.hpp"
#include "engine/ui/Touch.hpp"
#include "engine/ui/UiRoot.hpp"

namespace game {

void RelicsSpinWithMouse::OnUpdate() {
    if (!m_held) {
        Turn(360 / time * engine::Clock::Delta());
    }
}

void RelicsSpinWithMouse::OnDrag(engine::Vector2 pixels) {
    if (engine::Touch* const touch = engine::Touch::Current()) {
        touch->mayClick = false;
    }
    Turn(-0.5f * speed * pixels.x / engine::UiRoot::PixelsPerUnit());
}

void RelicsSpinWithMouse::Turn(float degrees) {
    engine::Transform& place = (target ? *target : GetObject()).GetTransform();
    // Multiplied from the left, the turn is about the world's vertical, however the object is
    // tilted.
    place.SetRotation(engine::AngleAxis(degrees, engine::Up) * place.Rotation());
}

} // namespace game
