/*
 * Moves a box of drops down at a steady speed and lifts it by two heights once it is more than one
 * height below cachedMinY. All of it happens in OnUpdate, and only while the main camera sees the
 * box's bounds; otherwise it stands still where it was.
 */
#include "game/effects/weather/RainOrSnowBox.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/effects/camera/CCamera.hpp"

namespace game {

REGISTER_COMPONENT(RainOrSnowBox);

void RainOrSnowBox::OnUpdate() {
    const engine::Renderer* const drops = GetObject().Get<engine::Renderer>();
    const engine::Camera* const eye = CCamera::GetInst().GetCamera();
    if (!drops || !eye || !engine::Painter::Sees(*eye, drops->GetBounds())) {
        return;
    }
    engine::Vector3 place = GetTransform().Position();
    place.y -= cachedFallingSpeed * engine::Clock::Delta();
    if (place.y < cachedMinY - cachedAreaHeight) {
        // Adding, rather than setting a fixed height, keeps what it fell too far: with minY 0 and
        // height 10, a box at -10.1 goes on from 9.9.
        place.y += 2 * cachedAreaHeight;
    }
    GetTransform().SetPosition(place);
}

void RainOrSnowBox::Describe(engine::Fields& fields) {
    fields.Add("minY", &RainOrSnowBox::cachedMinY);
    fields.Add("height", &RainOrSnowBox::cachedAreaHeight);
    fields.Add("speed", &RainOrSnowBox::cachedFallingSpeed);
}

} // namespace game
