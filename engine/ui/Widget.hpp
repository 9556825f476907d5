// Anything flat that a panel draws. Its size is in units; its object's scale and rotation count as well.
#pragma once

#include "engine/render/Material.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/ui/Geometry.hpp"

#include <functional>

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
// In data.
inline constexpr std::initializer_list<const char*> PivotNames{
    "top left", "top", "top right", "left", "center", "right", "bottom left", "bottom", "bottom right"};
Vector2 PivotPart(Pivot pivot); // (0, 0) for BottomLeft to (1, 1) for TopRight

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
    virtual void SetPivot(Pivot pivot); // the object stays, the picture moves around it

    // Sizes the object's touch area, added when missing, to the widget with so much more on each side.
    void FitCollider(float rim = 0);

    // --- drawing ---

    Panel* GetPanel() const { return m_panel; } // which draws it; nullptr while nobody does
    int RenderQueue() const;                    // of its draw call in this frame; 0 when it has none

    // Told each frame after every draw call has its queue. The numbers beside a widget's own are free, so other
    // renderers can stand just over it (queue + 1) or under it (queue - 1).
    void AddQueueHook(Component& owner, std::function<void()> hook); // replaces the owner's last one
    void RemoveQueueHook(const Component& owner);

    virtual Ref<Texture> GetTexture() const = 0;                  // absent: there is nothing to see
    virtual Ref<Material> GetMaterial() const { return nullptr; } // absent: the usual one for pictures or text
    virtual bool IsText() const { return false; }

    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual void Fill(Geometry& geometry, const DrawPlace& place) const = 0;
    virtual void Settle() const {} // brings a size that follows from the content up to date
    void Changed() const;          // it has to be drawn anew
    template <class T>
    void SetLook(T& member, const T& value) { // drawn anew only when it is another value
        if (!(member == value)) {
            member = value;
            Changed();
        }
    }
    static void DescribeWidget(Fields& fields);

    mutable int m_width = 100;
    mutable int m_height = 100;

private:
    friend class Panel;
    friend class PanelPicture;
    void ChangedBelow() const; // this one and all widgets below

    int m_depth = 0;
    Color m_color;
    Pivot m_pivot = Pivot::Center;
    Panel* m_panel = nullptr;
    mutable bool m_changed = false; // its panel has been told so
    size_t m_place = 0;             // in the panel's picture
};


} // namespace engine
