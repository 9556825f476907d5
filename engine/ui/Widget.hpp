// Anything flat that a panel draws. Its size is in units; its object's scale and rotation count as well.
#pragma once

#include "engine/render/Material.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/ui/Geometry.hpp"
#include "engine/ui/Listeners.hpp"

namespace engine {

class Panel;

// The point of the widget that lies on its object's position.
enum class Pivot : uint8_t {
    TopLeft,
    TopCenter,
    TopRight,
    CenterLeft,
    Center,
    CenterRight,
    BottomLeft,
    BottomCenter,
    BottomRight,
};
Vector2 PivotOffset(Pivot pivot); // (0, 0) for BottomLeft to (1, 1) for TopRight

class Widget : public Component {
public:
    // Whole units, at least 0. A label that fits itself to its text answers right in the same frame.
    int Width() const;
    int Height() const;
    void SetWidth(int width) { SetSize(width, Height()); }
    void SetHeight(int height) { SetSize(Width(), height); }
    virtual void SetSize(int width, int height);
    virtual void MakePixelPerfect() {} // as large as what it shows
    Rect LocalRect() const;            // around the object's position, as the pivot says

    // Higher ones are drawn later in their panel and touched first; equal ones in the order of their creation.
    int Depth() const { return m_depth; }
    void SetDepth(int depth);

    // Red = 0 draws pictures grey, never text. Alpha counts for the widgets below this one as well.
    const Color& GetColor() const { return m_color; }
    void SetColor(Color color);
    float Alpha() const { return m_color.a; }
    void SetAlpha(float alpha);

    Pivot GetPivot() const { return m_pivot; }
    void SetPivot(Pivot pivot); // the object stays, the picture moves around it

    Panel* GetPanel() const; // which draws it; nullptr while it is not shown
    int RenderQueue() const; // of its draw call in this frame; 0 when it has none

    // Told each frame after every draw call has its queue. Three numbers before and behind a widget's own are free, so
    // other renderers can stand just over it (queue + 1) or under it (queue - 1).
    void AddQueueHook(Component& owner, std::function<void()> hook);
    void RemoveQueueHook(const Component& owner);

    // Sizes the object's touch area to the widget, with so much more on each side.
    void FitCollider(float rim = 0);

    // --- for panels ---

    virtual Ref<Texture> GetTexture() const = 0;                  // absent: nothing is drawn
    virtual Ref<Material> GetMaterial() const { return nullptr; } // absent: the panel's own for pictures or text
    virtual bool IsText() const { return false; }

    void OnEnable() override;
    void OnDisable() override;

protected:
    // Adds what there is to see, in the widget's colour and with the given alpha.
    virtual void Fill(Geometry& geometry, Color color) const = 0;
    // Brings a size that follows from the content up to date.
    virtual void Settle() const {}
    void Changed() const; // it has to be drawn anew
    static void DescribeWidget(Fields& fields);

    mutable int m_width = 100;
    mutable int m_height = 100;

private:
    friend class Panel;
    friend class WidgetWork;

    int m_depth = 0;
    Color m_color;
    Pivot m_pivot = Pivot::Center;
    bool m_fitCollider = false; // kept while the size changes

    mutable bool m_changed = true;
    Panel* m_panel = nullptr;
    uint32_t m_place = 0;
};

} // namespace engine
