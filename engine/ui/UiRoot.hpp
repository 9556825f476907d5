// The top of a tree of panels. Its scale makes one unit below it 1/768 of the screen's height, whatever the window's
// size; the origin is the middle of the screen.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"

namespace engine {

class UiRoot final : public Listed<UiRoot> {
public:
    static constexpr float DesignHeight = 768;

    // The window's height, kept between the limits. The scale is 2 / this, also after every later change of the window.
    int ActiveHeight() const;

    static Vector2 ScreenSize(); // in units, 768 high
    static float PixelsPerUnit();
    // An object's position, moved to the nearest whole pixel if it stands upright under a flat root: letters and thin
    // lines stay sharp.
    static Vector3 OnWholePixels(const Object& object);

    void OnEnable() override;
    static void Describe(Fields& fields);

private:
    friend class WidgetWork;
    static void FollowWindow();
    void Scale();

    int m_minimumHeight = 320;
    int m_maximumHeight = 1536;
};

} // namespace engine
