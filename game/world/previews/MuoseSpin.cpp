/*
 * Turns an object while a pointer that went down on the avatar layer stays down. OnUpdate handles
 * press, drag and release in this order, and m_finger carries the last pointer place from frame to
 * frame; while it is empty, nothing turns.
 */
#include "game/world/previews/MuoseSpin.hpp"

#include "engine/input/Input.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/UiRoot.hpp"
#include "game/core/DEFINE.hpp"

namespace game {

using engine::Input::PointerPosition;

void MuoseSpin::OnUpdate() {
    if (engine::Input::PointerWentDown()) {
        m_finger = IsUnder(PointerPosition()) ? std::optional(PointerPosition()) : std::nullopt;
    }
    if (m_finger) {
        constexpr float DegreesPerUnit = 0.05f; // for each of speed
        // The frame of the press turns nothing, since m_finger was set to the same place just
        // before. With speed 1, a drag of 100 units to the right gives -5 degrees.
        const engine::Vector2 moved = PointerPosition() - std::exchange(*m_finger, PointerPosition());
        const float degrees = -DegreesPerUnit * speed * moved.x / engine::UiRoot::PixelsPerUnit();
        engine::Transform& place = (target ? *target : GetObject()).GetTransform();
        place.SetLocalRotation(engine::AngleAxis(degrees, engine::Up) * place.LocalRotation());
    }
    if (engine::Input::PointerWentUp()) {
        m_finger = {};
    }
}

bool MuoseSpin::IsUnder(engine::Vector2 pointer) const {
    constexpr float Farthest = 1000;
    // Without a camera no press counts.
    const auto hit = mCamera ? engine::Physics::Cast(mCamera->RayThrough(pointer), Farthest, 1u << DEFINE::AVATAR_LAYER)
                             : std::nullopt;
    return hit.has_value();
}

} // namespace game
