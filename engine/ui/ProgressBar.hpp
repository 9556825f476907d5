// Shows a value from 0 to 1 as the length of its foreground.
#pragma once

#include "engine/ui/Listeners.hpp"
#include "engine/ui/TouchListener.hpp"
#include "engine/ui/Widget.hpp"

namespace engine {

class ProgressBar : public Component {
public:
    float Value() const { return m_value; }
    void SetValue(float value); // 0 to 1; every change is told
    Listeners<> onChange;
    static ProgressBar* Current(); // whose change is being told

    // A filled sprite is cut off, any other widget becomes shorter.
    Widget* Foreground() const { return m_foreground.Get(); }
    Widget* Background() const { return m_background.Get(); }
    virtual void Redraw();

    void OnStart() override;
    static void Describe(Fields& fields);

protected:
    enum class Direction : uint8_t { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
    bool Upright() const { return m_direction >= Direction::BottomToTop; }
    bool Backwards() const { return m_direction == Direction::RightToLeft || m_direction == Direction::TopToBottom; }

    float m_value = 1;
    Direction m_direction = Direction::LeftToRight;
    int m_steps = 0; // values that it can stand on; 0: any
    Ref<Widget> m_foreground;
    Ref<Widget> m_background;
    int m_fullLength = 0; // of the foreground
};

// A progress bar that a finger can set.
class Slider : public ProgressBar, public Control {
public:
    Object* Thumb() const { return m_thumb.Get(); }
    std::function<void()> onDragFinished;

    void Redraw() override;
    void OnPress(bool down) override;
    void OnDrag(Vector2 pixels) override;
    static void Describe(Fields& fields);

protected:
    virtual float ValueAt(Vector2 localPoint) const;
    void FollowFinger();
    Ref<Object> m_thumb;
};

// The foreground shows how much of a list is seen and where.
class ScrollBar final : public Slider {
public:
    float BarSize() const { return m_barSize; } // the part that is seen, 0 to 1
    void SetBarSize(float size);

    void Redraw() override;
    void OnPress(bool down) override;
    static void Describe(Fields& fields);

protected:
    float ValueAt(Vector2 localPoint) const override;

private:
    float m_barSize = 1;
    float m_grip = 0; // where on the bar the finger holds it
};

} // namespace engine
