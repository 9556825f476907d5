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

    // Called for each step of a finger, of momentum and of the wheel, in units.
    virtual void MoveRelative(Vector3 relative);
    // Called after each step of a spring, which has moved the content already.
    virtual void AdjustSpring(Vector3 /*relative*/) {}

    void ResetPosition(); // to the beginning; nothing happens without content
    // How far it is scrolled in each direction, 0 to 1.
    Vector2 Scroll() const;
    void SetScroll(Vector2 scroll);
    bool RestrictWithinBounds(bool atOnce); // true when the content has to come back

    // Springs to a local position; the stronger, the sooner. This goes on while the scroll view is disabled.
    void SpringTo(Vector3 localPosition, float strength = 13);
    void SpringToMiddle(Vector3 point, float strength = 13); // of the window: a point in the view's space
    void StopSpring();
    bool Springing() const;

    void SetCurrentMomentum(Vector3 momentum);
    Vector3 MomentumWay() const; // how far it will still carry
    bool Dragging() const { return m_dragging; }
    Listeners<> onDragFinished;
    Listeners<> onStopped; // momentum has run out

    Panel& GetPanel() const;
    // Of all widgets below, in the view's own space; an empty one without any.
    virtual Bounds ContentBounds() const;
    Bounds Window() const; // of the panel, likewise
    void ContentChanged(); // rows came or went: the scroll bars follow

    // From those who relay touches.
    void Press(bool down);
    void Drag();
    bool Wheel(float lines); // false when it cannot move that way

    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisable() override;
    static void Describe(Fields& fields);

protected:
    Ref<ScrollBar> m_horizontalBar; // both vanish while all of the content is seen
    Ref<ScrollBar> m_verticalBar;

private:
    friend class ContentSpring;
    void Move(Vector3 relative);
    Vector3 Along(Vector3 way) const;             // only where it can move
    Vector3 WayBack(Vector3 relative = {}) const; // inside its ends, after such a step
    bool Springs() const { return dragEffect == DragEffect::MomentumAndSpring; }
    void FollowFinger();
    void Glide();
    void UpdateBars();
    void FollowBars();

    Vector3 m_momentum{0};
    bool m_wheeling = false; // the momentum is the wheel's and ends sooner
    Vector3 m_finger{0};     // in the parent's space
    Vector3 m_grip{0};       // from the content to the finger that holds it
    bool m_pressed = false;
    bool m_dragging = false;
    bool m_barsOld = true;
    bool m_updatingBars = false;
};

// On whatever can be touched inside a scroll view: drags and the wheel move the view.
class DragScroll final : public Component, public TouchListener {
public:
    Ref<ScrollView> scrollView; // the nearest one above when absent

    void OnPress(bool down) override;
    void OnDrag(Vector2 pixels) override;
    bool OnWheel(float lines) override;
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

    void OnEnable() override;
    static void Describe(Fields& fields);

private:
    Ref<Object> m_centered;
};

} // namespace engine
