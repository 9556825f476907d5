// Moves the content of the clipping panel on its own object. What moves is this object, while the panel's window stays
// where it is on the screen. A game's own lists derive from it to reuse their rows as they leave the window.
#pragma once

#include "engine/ui/Listeners.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/ProgressBar.hpp"

namespace engine {

class ScrollView : public Component {
public:
    enum class Movement : uint8_t { Horizontal, Vertical, Free };
    Movement movement = Movement::Vertical;
    enum class DragEffect : uint8_t { None, Momentum, MomentumAndSpring };
    DragEffect dragEffect = DragEffect::MomentumAndSpring;
    bool restrictWithinPanel = true; // the content comes back when it was pulled beyond its ends
    bool dragOnlyWhenNeeded = false; // not while all of it is seen
    float momentumAmount = 35;       // how far a flick carries
    float wheelFactor = 0.5f;        // of the window's length, for each line

    // Called for every drag and momentum step, in units.
    virtual void MoveRelative(Vector3 relative);
    // Called after each spring step, which has moved the content already.
    virtual void AdjustSpring(Vector3 /*relative*/) {}

    void ResetPosition(); // to the beginning
    // 0 to 1 along each direction that it can move in.
    void SetScroll(float x, float y);
    Vector2 Scroll() const;
    // Springs the content to a local position; higher strength gets there sooner.
    void SpringTo(Vector3 localPosition, float strength = 13, std::function<void()> finished = nullptr);
    void StopSpring();
    bool Springing() const { return m_springing; }
    bool RestrictWithinBounds(bool atOnce); // true when the content had to come back

    const Vector3& CurrentMomentum() const { return m_momentum; }
    void SetCurrentMomentum(Vector3 momentum) { m_momentum = momentum; }
    bool Dragging() const { return m_dragging; }
    Listeners<> onDragFinished;
    Listeners<> onStopped; // momentum and spring have run out

    Panel& GetPanel() const;
    Bounds ContentBounds() const;                    // where the content is now, in the view's space
    void ContentChanged() { m_boundsKnown = false; } // rows came, went or moved

    // From those who relay touches (DragScroll).
    void Press(bool down);
    void Drag();
    void Wheel(float lines);

    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisable() override;
    static void Describe(Fields& fields);

protected:
    Ref<ScrollBar> m_horizontalBar;
    Ref<ScrollBar> m_verticalBar;

private:
    Vector3 Constraint() const; // the way back inside
    void UpdateBars();

    Vector3 m_momentum{0};
    Vector3 m_target{0};
    float m_strength = 13;
    std::function<void()> m_sprung;
    mutable Bounds m_bounds;
    mutable bool m_boundsKnown = false;
    bool m_springing = false;
    bool m_pressed = false;
    bool m_dragging = false;
    bool m_barsFollow = false; // while the bars are set from here
};

// On whatever can be touched inside a scroll view: drags and the wheel move the view.
class DragScroll final : public Component, public TouchListener {
public:
    Ref<ScrollView> scrollView; // the nearest one above when absent

    void OnPress(bool down) override;
    void OnDrag(Vector2 pixels) override;
    void OnWheel(float lines) override;
    static void Describe(Fields& fields);

private:
    ScrollView* View() const;
};

// On the object whose children are the rows: after each drag the nearest one comes to the middle of the window.
class CenterOnChild final : public Component {
public:
    float strength = 8;
    Object* Centered() const { return m_centered.Get(); }
    void CenterOn(Object& child);
    void Recenter();
    Listeners<> onCenter;   // another child has been chosen
    Listeners<> onFinished; // it has arrived

    void OnEnable() override;
    static void Describe(Fields& fields);

private:
    Ref<Object> m_centered;
};

} // namespace engine
