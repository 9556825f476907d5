/*
 * Measures the frame rate and draws it as a label in the top left corner. Starting builds a small
 * screen with its own camera and label, then sets up the repeated measurement. Every update adds
 * one frame's rate to a sum, and each measurement turns the sum into a mean, shows it and begins a
 * new sum.
 */
#include "game/core/time/Fps.hpp"

#include "engine/assets/BuiltIn.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Pictures.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Painter.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/Label.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/UiRoot.hpp"

#include <algorithm>
#include <cstdio>

namespace game {

REGISTER_COMPONENT(Fps);

namespace {

// With a screen of its own, which lies where no other camera looks.
engine::Label& MakeLabel(engine::Object& owner) {
    constexpr int Layer = 31;
    engine::Object& screen = engine::Object::Make("FpsScreen", &owner);
    screen.SetLayer(Layer);
    screen.GetTransform().SetPosition({0, -10'000, 0});
    screen.Add<engine::UiRoot>();
    screen.Add<engine::Panel>();
    // Looks at the label's layer alone. Clearing only the depth keeps the picture drawn so far,
    // and the high camera depth puts the label on top of it.
    screen.Add<engine::Camera>().settings = {.depth = 1000,
                                             .clear = engine::Camera::Clear::DepthOnly,
                                             .layers = 1u << Layer,
                                             .orthographic = true,
                                             .size = 1,
                                             .nearest = -1,
                                             .farthest = 1};
    engine::Object& object = engine::Object::Make("FpsLabel");
    object.SetParent(&screen, engine::Object::Keep::LocalPose);
    object.SetLayer(Layer);
    engine::Label& label = object.Add<engine::Label>();
    label.SetFont(engine::BuiltIn::Get<engine::Font>("DynamicFont/cross"));
    label.SetPivot(engine::Pivot::TopLeft);
    label.SetOverflow(engine::Label::Overflow::ResizeFreely);
    label.SetEffect(engine::Label::Effect::Outline);
    return label;
}

engine::Color ColorOf(float rate) {
    // With one decimal 29.95 is already shown as "30.0", so green begins there and not at 30.
    constexpr float AsShown = 0.05f; // "30.0" is green
    if (rate >= 30 - AsShown) {
        return {0, 1, 0};
    }
    return rate > 10 ? engine::Color{1, 0.92f, 0.016f} : engine::Color{1, 0, 0};
}

} // namespace

void Fps::OnStart() {
    GetObject().SurviveSceneChanges();
    m_label = &MakeLabel(GetObject());
    Repeat([this]() -> std::optional<float> {
        Measure();
        // Read again after each measurement, so a changed frequency takes effect without a
        // restart.
        return frequency;
    });
}

void Fps::OnUpdate() {
    // The mean is taken over rates, not over time: frames of 0.01 and 0.03 seconds give (100 +
    // 33.3) / 2 = 66.7, though two frames in 0.04 seconds would be 50.
    m_sum += 1 / engine::Pictures::Delta();
    ++m_frames;
    // Worked out every frame to follow a changed screen size. The origin is the middle: at 1920 by
    // 1080 the corner is at (-950, 520).
    const engine::Vector2 corner(-engine::Painter::Width() / 2 + 10, engine::Painter::Height() / 2 - 20);
    m_label->GetTransform().SetLocalPosition({corner, 0});
}

void Fps::Measure() {
    m_rate = m_sum / static_cast<float>(m_frames); // the first time "not a number"
    m_sum = 0;
    m_frames = 0;
    char text[64];
    // The limit also keeps the text within its buffer: the largest float has 39 digits before the
    // point, and at most 10 follow.
    std::snprintf(text, sizeof(text), "%.*f FPS", std::clamp(nbDecimal, 0, 10), m_rate);
    m_label->SetText(text);
    // "Not a number" fails both comparisons in ColorOf, so the first text is red when colours are
    // on.
    m_label->SetColor(updateColor ? ColorOf(m_rate) : engine::Color());
}

} // namespace game
