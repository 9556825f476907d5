/*
 * Places its object at one of nine points of the screen, and again each time its camera reports
 * onFit. The camera is given through SetMyAnchorCamera or looked up on waking; without one, or
 * while its scale is 0, the object stays where it is.
 */
#include "game/ui/panels/MyUIAnchor.hpp"

#include "engine/render/Painter.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Object.hpp"
#include "game/ui/panels/AnchorCamera.hpp"

namespace game {

REGISTER_COMPONENT(MyUIAnchor);

namespace {

// The anchor's value is the index here, so the order must match the enum and the names in
// Describe.
constexpr struct {
    const char* name;
    float x, y; // in halves of the screen
} Sides[] = {
    {"BottomLeft", -1, -1}, {"Left", -1, 0},        {"TopLeft", -1, 1}, {"Top", 0, 1},    {"TopRight", 1, 1},
    {"Right", 1, 0},        {"BottomRight", 1, -1}, {"Bottom", 0, -1},  {"Center", 0, 0},
};

} // namespace

const char* MyUIAnchor::NameOf(Anchor side) {
    return side >= 0 && side < std::ssize(Sides) ? Sides[side].name : "Center";
}

void MyUIAnchor::SetMyAnchorCamera(AnchorCamera* camera) {
    if (m_camera) {
        m_camera->onFit.Remove(*this, "");
    }
    m_camera = camera;
    if (camera) {
        camera->onFit.Add(*this, "", [this] { UpdateTransform(); });
        UpdateTransform();
    }
}

void MyUIAnchor::OnWake() {
    // A camera that was set before waking is kept.
    if (!m_camera) {
        SetMyAnchorCamera(GetObject().GetAbove<AnchorCamera>());
    }
}

void MyUIAnchor::UpdateTransform() {
    const float pixelsPerUnit = m_camera ? m_camera->ResolutionScale() : 0;
    if (pixelsPerUnit == 0 || anchor < 0 || anchor >= std::ssize(Sides)) {
        return;
    }
    const engine::Vector2 half = engine::Vector2(engine::Painter::Width(), engine::Painter::Height()) / 2.0f;
    // For TopLeft on 1280 x 720 pixels with 2 pixels per unit: (-1, 1) * (640, 360) / 2 = (-320,
    // 180). The offset is added after the division, so it is in units, not pixels.
    const engine::Vector2 place = engine::Vector2(Sides[anchor].x, Sides[anchor].y) * half / pixelsPerUnit + offset;
    GetTransform().SetLocalPosition({place, GetTransform().LocalPosition().z});
}

void MyUIAnchor::Describe(engine::Fields& fields) {
    fields.Add("anchor", &MyUIAnchor::anchor,
               {"BottomLeft", "Left", "TopLeft", "Top", "TopRight", "Right", "BottomRight", "Bottom", "Center"});
    fields.Add("offset", &MyUIAnchor::offset);
}

} // namespace game
