// Draws the widgets below it as a whole: panels by depth, then in the order of their creation; inside one the same rule
// holds for widgets, whatever the tree says. It also cuts them off at an edge, and its alpha counts for everything
// below.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/scene/ComponentKind.hpp"

#include <memory>
#include <optional>
#include <vector>

namespace engine {

class PanelPicture;

class Panel final : public Component {
public:
    Panel();
    ~Panel() override;

    int Depth() const { return m_depth; }
    void SetDepth(int depth);

    float Alpha() const { return m_alpha; }
    void SetAlpha(float alpha) { m_alpha = alpha; }
    float FinalAlpha() const; // with those above

    // --- clipping; panels inside are cut off as well ---

    struct Region {
        Vector2 centre{0}; // in the panel's own space
        Vector2 size{0};
        Rect ToRect() const { return {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y}; }
        static void Describe(Fields& fields);
    };
    bool Clips() const { return m_clips; }
    void SetClips(bool clips) { m_clips = clips; }
    const Region& ClipRegion() const { return m_region; }
    void SetClipRegion(Region region) { m_region = region; }
    // Moves the window over the content: a scrolled panel moves one way and its offset the other.
    Vector2 ClipOffset() const { return m_clipOffset; }
    void SetClipOffset(Vector2 offset) { m_clipOffset = offset; }
    Region FinalClipRegion() const { return {m_region.centre + m_clipOffset, m_region.size}; }
    Vector2 ClipSoftness() const { return m_softness; } // width of the fading edge
    void SetClipSoftness(Vector2 softness) { m_softness = softness; }
    bool Shows(Vector3 worldPoint) const; // not cut off by this panel or one above
    struct Clip {
        Rect rect;
        Vector2 softness;
    };
    std::optional<Clip> FinalClip() const; // of this panel and those above together; absent: nothing is cut off

    static const std::vector<Panel*>& InOrder(); // those that are running
    static Panel* Above(const Object& object);   // the nearest running one, on the object itself or above

    PanelPicture& GetPicture() const { return *m_picture; } // for the widgets room only

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroyed() override;
    static void Describe(Fields& fields);

private:
    friend class PanelPicture;
    int m_depth = 0;
    float m_alpha = 1;
    bool m_clips = false;
    Region m_region{{0, 0}, {300, 200}};
    Vector2 m_clipOffset{0};
    Vector2 m_softness{0};
    std::unique_ptr<PanelPicture> m_picture;
};

} // namespace engine
