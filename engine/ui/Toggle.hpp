// A switch. Those of one group are exclusive: one that goes on puts the others off; only toggles active in the scene
// count.
#pragma once

#include "engine/ui/Listeners.hpp"
#include "engine/ui/TouchListener.hpp"
#include "engine/ui/Widget.hpp"

namespace engine {

class Toggle final : public Component, public Control {
public:
    bool Value() const { return m_started ? m_value : m_startsOn; }
    // Every change is told, also one made here or by another toggle of the group.
    void SetValue(bool on);
    Listeners<> onChange;
    static Toggle* Current(); // whose change is being told

    bool StartsOn() const { return m_startsOn; } // its value when it first becomes active
    void SetStartsOn(bool on) { m_startsOn = on; }

    int Group() const { return m_group; } // 0: none
    void SetGroup(int group) { m_group = group; }
    bool MayBeNone() const { return m_mayBeNone; } // off: the last one on refuses to go off
    void SetMayBeNone(bool may) { m_mayBeNone = may; }
    static Toggle* ActiveOf(int group); // the one that is on, nullptr when there is none

    Widget* OnWidget() const { return m_onWidget.Get(); }   // shown while on
    Widget* OffWidget() const { return m_offWidget.Get(); } // shown while off; may be absent

    void OnClick() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    static void Describe(Fields& fields);

private:
    void Set(bool on, bool tell);
    void Show(bool atOnce);

    Ref<Widget> m_onWidget;
    Ref<Widget> m_offWidget;
    int m_group = 0;
    bool m_startsOn = false;
    bool m_mayBeNone = false;
    float m_fadeSeconds = 0.15f;
    bool m_value = false;
    bool m_started = false;
};

// Objects that go with the toggle on the same object.
class ToggledObjects final : public Component {
public:
    std::vector<Ref<Object>> activate;   // shown while it is on
    std::vector<Ref<Object>> deactivate; // shown while it is off

    void Apply(bool on) const;
    void OnWake() override;
    static void Describe(Fields& fields);
};

} // namespace engine
