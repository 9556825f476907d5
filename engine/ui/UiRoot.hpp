// The top of a tree of panels. Its scale makes one unit below it 1/768 of the screen's height, whatever the window's
// size; the origin is the middle of the screen.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/ComponentKind.hpp"

namespace engine {

class UiRoot final : public Component {
public:
    static constexpr float DesignHeight = 768;

    // The window's height, kept between the limits. The scale is 2 / this, also on every later change of the window.
    int ActiveHeight() const;
    int MinimumHeight() const { return m_minimumHeight; }
    int MaximumHeight() const { return m_maximumHeight; }
    void SetHeightLimits(int minimum, int maximum);

    // For coordinates that fingers report: active height / window height.
    float PixelSizeAdjustment() const;

    // Of the whole screen in units: 768 high.
    static Vector2 ScreenSize();
    static float PixelsPerUnit();

    void OnEnable() override;
    static void Describe(Fields& fields);

    static void FollowWindow(); // before anything of the frame starts

private:
    void Scale();

    int m_minimumHeight = 320;
    int m_maximumHeight = 1536;
};

} // namespace engine
