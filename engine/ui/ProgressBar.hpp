// Shows a value from 0 to 1 as the length of its foreground.
#pragma once

#include "engine/ui/Listeners.hpp"
#include "engine/ui/TouchListener.hpp"
#include "engine/ui/Widget.hpp"

namespace engine {

class ProgressBar : public Component, public Teller<ProgressBar> {
public:
    float Value() const { return m_value; }
    void SetValue(float value); // kept inside 0 to 1
    Listeners<> onChange;       // also of changes made by code

    // A filled sprite is cut off, any other widget becomes shorter.
    Widget* Foreground() const { return m_foreground.Get(); }
    Widget* Background() const; // on its own object
    virtual void Redraw();

    void OnStart() override;
    static void Describe(Fields& fields);

protected:
    enum class Direction : uint8_t { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
    int Axis() const { return m_direction >= Direction::BottomToTop ? 1 : 0; }
    bool Backwards() const { return m_direction == Direction::RightToLeft || m_direction == Direction::TopToBottom; }

    Ref<Widget> m_foreground;

private:
    float m_value = 1;
    Direction m_direction = Direction::LeftToRight;
    int m_steps = 0;  // values that it can stand on; 0: any
    int m_length = 0; // of the whole foreground; 0: as long as it is at first
};

// A progress bar that a finger can set. Its background is the way that the thumb can go; both parts stand in the bar.
class Slider : public ProgressBar, public Control {
public:
    Object* Thumb() const { return m_thumb.Get(); }
    std::function<void()> onDragFinished;

    void Redraw() override;
    void OnPress(bool down) override;
    void OnDrag(Vector2 pixels) override;
    static void Describe(Fields& fields);

protected:
    struct Way {
        float start = 0, length = 0; // along the axis, in the bar's own space; a negative length runs backwards
    };
    Way GetWay() const;
    void PlaceAlong(Object& part, float place) const;   // on the axis only
    virtual void Follow(float part) { SetValue(part); } // the finger, which is this far along the way

private:
    void FollowFinger();
    Ref<Object> m_thumb;
};

// Its foreground shows which part of a list is seen.
class ScrollBar final : public Slider {
public:
    float BarSize() const { return m_barSize; } // how much of the whole list is seen, 0 to 1
    void SetBarSize(float size);

    void Redraw() override;
    void OnPress(bool down) override;

private:
    float ShownSize() const; // never too short for a finger
    void Follow(float part) override;

    float m_barSize = 1;
    std::optional<float> m_grip; // where on the foreground the finger holds it, as a part of the way
};

} // namespace engine
