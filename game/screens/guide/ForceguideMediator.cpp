/*
 * Blocks touches with four colliders arranged around an optional hole, and shows a hint beside it.
 * OpenBoxCollider() locks input until the panel has opened, then lays out the colliders and sets
 * the text. Calling it again while the panel is open moves the hole.
 */
#include "game/screens/guide/ForceguideMediator.hpp"

#include "engine/render/Painter.hpp"
#include "engine/ui/UiRoot.hpp"
#include "game/screens/settings/PauseGameMediator.hpp"

namespace game {

using engine::Vector2;
using engine::Vector3;

void ForceguideMediator::AddEvent() {
    engine::Object* const object = FindChild("BoxCollider");
    for (auto& collider : m_boxColliders) {
        collider = object ? &object->Add<engine::BoxCollider>() : nullptr;
    }
    if (const engine::Object* const hint = FindChild("hint")) {
        m_tipPlace = hint->GetTransform().LocalPosition();
    }
}

void ForceguideMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    PauseGameMediator::GetInst().Close();
}

void ForceguideMediator::OpenBoxCollider(std::optional<Vector2> hole, const std::string& tip) {
    if (!IsOpen()) {
        UIManager::GetInst().IsLockWiskEvent(true, this); // until it is there
    }
    Open([this, hole, tip] {
        UIManager::GetInst().EndLockOf(*this);
        LayOut(hole);
        lab_tip->SetText(tip);
    });
}

// The hole comes in window pixels and is turned into units from the middle of the screen. In a
// 1280 x 720 window at one pixel per unit, (1060, 640) becomes (420, 280), and the left collider
// ends at 316 while the right one starts at 524. Without a hole both meet at 0 and leave no gap.
void ForceguideMediator::LayOut(std::optional<Vector2> hole) {
    const Vector2 half = engine::UiRoot::ScreenSize() / 2.0f;
    constexpr Vector2 Edge(3000); // the window may become wider
    const Vector2 window(engine::Painter::Width(), engine::Painter::Height());
    const Vector2 middle = hole ? (*hole - window / 2.0f) / engine::UiRoot::PixelsPerUnit() : Vector2(0);
    const Vector2 reach = hole ? Vector2(104, 27.5f) : Vector2(0);
    const auto cover = [&](size_t side, Vector2 from, Vector2 to) {
        if (engine::BoxCollider* const collider = m_boxColliders[side].Get()) {
            collider->SetCentre(Vector3((from + to) / 2.0f, 0));
            collider->SetSize(Vector3(glm::max(to - from, Vector2(0)), 1));
        }
    };
    cover(0, -Edge, {middle.x - reach.x, Edge.y});
    cover(1, {middle.x + reach.x, -Edge.y}, Edge);
    cover(2, {-Edge.x, middle.y + reach.y}, Edge);
    cover(3, -Edge, {Edge.x, middle.y - reach.y});

    // Beside the button, where there is more room: over those that must not be tapped now.
    constexpr float Beside = 320;
    if (engine::Object* const hint = FindChild("hint")) {
        // The limit is a quarter of the screen's width right of the middle: with half.x at 640, a
        // hole at 420 lies beyond 320, so the hint goes left, to 100.
        const float side = middle.x > half.x / 2 ? -Beside : Beside;
        hint->GetTransform().SetLocalPosition(hole ? Vector3(middle.x + side, middle.y, 0) : m_tipPlace);
    }
}

} // namespace game
