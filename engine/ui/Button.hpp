// Shows by colour or picture that it is hovered, pressed or out of use. Who wants its clicks listens on its object.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/TouchListener.hpp"
#include "engine/ui/Widget.hpp"

#include <array>
#include <optional>

namespace engine {

class Button final : public Component, public Control {
public:
    enum class State : uint8_t { Normal, Hovered, Pressed, Disabled };
    State GetState() const { return m_state; }
    // SetEnabled(false) puts it out of use: its touch area stays, but nobody on the object gets a click.

    // Of its target: the first widget on the object or below. A sprite also shows another picture of its atlas, if
    // there is one called like its own with "-hovered", "-pressed" or "-disabled" behind it.
    const Color& StateColor(State state) const { return *Colors()[static_cast<size_t>(state)]; }
    void SetStateColor(State state, Color color); // shows at the next change of state
    void ShowState(bool atOnce = true);

    bool Refuses() const override { return !Enabled(); }
    void OnPress(bool down) override;
    void OnHover(bool over) override;
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    static void Describe(Fields& fields);

private:
    void SetState(State state, bool atOnce = false);
    Widget* Target();
    std::array<const Color*, 4> Colors() const { return {&m_normal, &m_hovered, &m_pressed, &m_disabled}; }

    Ref<Widget> m_target;
    Ref<Object> m_face; // what stands on it sinks while it is pressed
    float m_sink = 0;
    Color m_otherText{0, 0, 0, 0}; // the face's colour when out of use; while it is, the usual one. Invisible: none
    float m_seconds = 0.1f;        // from one colour to the next
    Color m_normal;
    Color m_hovered;
    Color m_pressed;
    Color m_disabled{0.5f, 0.5f, 0.5f, 1};
    std::optional<Color> m_given; // to its target, last; one that others gave it stays while states look alike
    State m_state = State::Normal;
    bool m_sunk = false;
    bool m_textOff = false;
};

// Grows its target while a finger is on it.
class ButtonScale final : public Component, public TouchListener {
public:
    Ref<Object> target; // its own object when absent
    Vector3 hovered{1};
    Vector3 pressed{1.1f};
    float seconds = 0.05f;

    void OnPress(bool down) override;
    void OnHover(bool over) override;
    void OnDisable() override;
    static void Describe(Fields& fields);

private:
    Object& Target() { return target ? *target : GetObject(); }
    void ScaleTo(Vector3 factor);

    Vector3 m_normal{0}; // taken at the first touch
    bool m_down = false;
};

} // namespace engine
