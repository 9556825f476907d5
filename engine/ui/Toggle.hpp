// A switch. Those of one group are exclusive: one that goes on puts the others off. Only toggles that are running count
// as others.
#pragma once

#include "engine/scene/Listed.hpp"
#include "engine/ui/Listeners.hpp"
#include "engine/ui/TouchListener.hpp"
#include "engine/ui/Widget.hpp"

#include <optional>

namespace engine {

class Toggle final : public Listed<Toggle>, public Control, public Teller<Toggle> {
public:
    bool Value() const { return m_started ? m_value : m_startsOn; }
    void SetValue(bool on);
    Listeners<> onChange; // every change, also one made by code or by another toggle of the group

    bool StartsOn() const { return m_startsOn; } // its value when it first runs
    void SetStartsOn(bool on) { m_startsOn = on; }

    // Shared by all layouts. 0: none, but maybe one of the layout's own, which no other layout knows.
    int Group() const { return m_group; }
    void SetGroup(int group) { m_group = group; }
    void SetMayBeNone(bool may) { m_mayBeNone = may; }

    Widget* OnWidget() const { return m_onWidget.Get(); }   // seen while it is on

    void ShowAs(bool on); // only the look, until the next change

    void OnClick() override;
    void OnWake() override { Show(Value(), 0); } // its first picture may come before its start
    void OnStart() override;
    void OnEnable() override;
    static void Describe(Fields& fields);

private:
    bool Excludes(const Toggle& other) const;
    std::vector<Ref<Toggle>> OthersOn() const; // of the group
    void Switch(bool on);
    void Show(bool on, float seconds);

    Ref<Widget> m_onWidget;
    Ref<Widget> m_offWidget;
    int m_group = 0;
    int m_groupInLayout = 0;
    bool m_startsOn = false;
    bool m_mayBeNone = false;
    float m_fadeSeconds = 0.15f;
    bool m_value = false;
    bool m_started = false;
};

// On a toggle that looks like a sliding switch: a finger that takes it there leaves it on the side where it lets go. To
// everybody else on the object that is a click.
class ToggleSlide final : public Component, public TouchListener {
public:
    void OnPress(bool down) override;
    void OnDrag(Vector2 pixels) override;
    void OnDragEnd() override;
    void OnDisable() override;

private:
    std::optional<bool> m_side; // on which one the finger holds it
};

// Objects that go with the toggle on the same object.
class ToggledObjects final : public Component {
public:
    std::vector<Ref<Object>> activate;   // active while it is on
    std::vector<Ref<Object>> deactivate; // active while it is off
    void Apply(bool on) const;

    void OnStart() override;
    static void Describe(Fields& fields);
};

} // namespace engine
