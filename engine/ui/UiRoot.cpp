/*
 * Fits trees of panels to the window and converts between pixels and units. Each root scales
 * itself when enabled, and FollowWindow() scales all running ones again.
 */
#include "engine/ui/UiRoot.hpp"

#include "engine/render/Camera.hpp"
#include "engine/render/Painter.hpp"
#include "engine/scene/Object.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(UiRoot);

int UiRoot::ActiveHeight() const {
    // With the default limits a window 200 high counts as 320. The minimum must not exceed the
    // maximum, or std::clamp is undefined.
    return std::clamp(Painter::Height(), m_minimumHeight, m_maximumHeight);
}

Vector2 UiRoot::ScreenSize() {
    return Vector2(Painter::Width(), Painter::Height()) / PixelsPerUnit();
}

float UiRoot::PixelsPerUnit() {
    // At least 1, since ScreenSize() divides by the result.
    return static_cast<float>(std::max(Painter::Height(), 1)) / DesignHeight;
}

Vector3 UiRoot::OnWholePixels(const Object& object) {
    const Vector3 position = object.GetTransform().Position();
    const UiRoot* const root = object.GetAbove<UiRoot>();
    const Camera* const camera = root ? object.GetAbove<Camera>() : nullptr;
    if (!camera || !camera->settings.orthographic || object.GetTransform().Rotation() != NoRotation) {
        return position;
    }
    const Vector3 pixel = camera->WorldToScreen(position);
    // Depth stays unrounded, so the way back keeps the object's distance from the camera.
    const Vector3 whole(std::round(pixel.x), std::round(pixel.y), pixel.z);
    return camera->ScreenToWorld(whole);
}

void UiRoot::OnEnable() {
    Listed::OnEnable();
    Scale();
}

void UiRoot::FollowWindow() {
    for (UiRoot* const root : AllRunning()) {
        root->Scale();
    }
}

void UiRoot::Scale() {
    GetTransform().SetLocalScale(Vector3(2 / static_cast<float>(ActiveHeight())));
}

void UiRoot::Describe(Fields& fields) {
    fields.Add("minimum height", &UiRoot::m_minimumHeight);
    fields.Add("maximum height", &UiRoot::m_maximumHeight);
}

} // namespace engine
