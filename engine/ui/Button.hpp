// Shows by colour or picture that it is hovered, pressed or out of use. Who wants its clicks listens on its object.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/ui/TouchListener.hpp"
#include "engine/ui/Widget.hpp"

#include <string>

namespace engine {

class Button final : public Component, public Control {
public:
    enum class State : uint8_t { Normal, Hovered, Pressed, Disabled };
    State GetState() const { return m_state; }
    // SetEnabled(false) puts it out of use: its touch area stays, but nobody on the object gets a click.

    // Of the target widget: the first one on the object or below.
    const Color& StateColor(State state) const { return m_colors[static_cast<size_t>(state)]; }
    void SetStateColor(State state, Color color);
    void SetStatePicture(State state, std::string name); // of a sprite; empty: the normal one
    void ShowState(bool atOnce = true);

    bool Refuses() const override { return !Enabled(); }
    void OnPress(bool down) override;
    void OnHover(bool over) override;
    void OnEnable() override;
    void OnDisable() override;
    static void Describe(Fields& fields);

private:
    void SetState(State state, bool atOnce);

    Ref<Widget> m_target;
    Ref<Object> m_face; // sinks by m_sink while pressed
    float m_sink = 0;
    float m_seconds = 0.1f;
    Color m_colors[4]{{}, {}, {}, {0.5f, 0.5f, 0.5f, 1}};
    std::string m_pictures[4];
    State m_state = State::Normal;
    bool m_pressed = false;
    bool m_sunk = false;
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
    void ScaleTo(Vector3 factor);
    Vector3 m_normal{0}; // taken at the first touch
};

} // namespace engine
