/*
 * Fits a flat camera's projection to the window, so that interface units keep their measure.
 * UpdateCameraMatrix gets the pixels a unit from SelectMode, sets the matrix and tells onFit;
 * OnUpdate repeats this only after the window or the root's scale has changed.
 */
#include "game/ui/panels/AnchorCamera.hpp"

#include "engine/render/Camera.hpp"
#include "engine/render/Painter.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/UiRoot.hpp"

namespace game {

using engine::Matrix;
using engine::Vector3;

namespace {

// At least 1 by 1, as the sizes are divided by.
Vector3 Window() {
    return {std::max(engine::Painter::Width(), 1), std::max(engine::Painter::Height(), 1), 0};
}

} // namespace

float AnchorCamera::SelectMode() const {
    const Vector3 screen = Window();
    const float wide = suitableUI_width > 0 ? screen.x / suitableUI_width : 1;
    const float tall = suitableUI_height > 0 ? screen.y / suitableUI_height : 1;
    switch (Model) {
    case AnchorModel::Tall:
        return tall;
    case AnchorModel::Width:
        return wide;
    case AnchorModel::Auto:
        // For a suitable size of 1000 by 500, a window of 1600 by 600 differs by 600 and 100: the
        // width decides, with 1.6 pixels a unit.
        return std::abs(screen.x - suitableUI_width) > std::abs(screen.y - suitableUI_height) ? wide : tall;
    }
    return 1;
}

void AnchorCamera::UpdateCameraMatrix() {
    m_resolutionScale = SelectMode();
    const float root = GetObject().Root().GetTransform().LocalScale().x;
    // The window leaves z at 0, so the root's scale fits there and one comparison covers all
    // three.
    m_fitted = Window() + Vector3(0, 0, root);
    // The root's scale also acts on what is drawn, so it is divided out: 2 pixels a unit below a
    // root of 0.5 need 4 here.
    const float scale = isWiskHierarchy && root > 0 ? m_resolutionScale / root : m_resolutionScale;
    if (auto* const camera = GetObject().Get<engine::Camera>()) {
        const engine::Vector2 pixels = camera->PixelSize();
        const float depth = camera->settings.farthest - camera->settings.nearest;
        // Clip space is 2 wide: 800 pixels at scale 2 give 0.005 a unit, so 400 units fill the
        // width.
        Matrix projection = glm::scale(Matrix(1), Vector3(2 / pixels.x * scale, 2 / pixels.y * scale, 2 / depth));
        projection[3][2] = isWiskHierarchy ? 0 : -1;
        camera->settings.projection = projection;
    }
    // Last, so that listeners find the new scale and matrix.
    onFit.Tell();
}

void AnchorCamera::OnUpdate() {
    if (m_fitted != Window() + Vector3(0, 0, GetObject().Root().GetTransform().LocalScale().x)) {
        UpdateCameraMatrix();
    }
}

Vector3 AnchorCamera::GetFullScreenScale() const {
    const auto* const root = GetObject().GetAbove<engine::UiRoot>();
    const Vector3 screen = Window();
    const float height = root ? static_cast<float>(root->ActiveHeight()) : std::min(screen.y, 1536.0f);
    const float tall = suitableUI_height / height * 2;
    return {tall * screen.x / screen.y, tall, 1};
}

Vector3 AnchorCamera::WorldScaleToLoaclScale(const engine::Transform& parent, Vector3 worldScale) {
    // Only the diagonal is read, so this holds for parents that are scaled but not turned.
    const Matrix toLocal = parent.WorldToLocal();
    return worldScale * Vector3(toLocal[0][0], toLocal[1][1], toLocal[2][2]);
}

} // namespace game
