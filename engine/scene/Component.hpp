// What gives a scene object its behaviour. A component belongs to one object and goes with it.
#pragma once

#include "engine/base/Ref.hpp"
#include "engine/base/Value.hpp"

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace engine {

class Collider;
class Object;
class Transform;
struct ComponentKind;

class Component : public Referable {
public:
    Object& GetObject() const { return *m_object; }
    Transform& GetTransform() const;
    const ComponentKind& Kind() const { return *m_kind; }

    bool Enabled() const { return m_enabled; } // its own switch
    void SetEnabled(bool enabled);
    bool Running() const { return m_running; } // enabled, and its object is active in the scene

    void Destroy();    // at the end of the frame
    void DestroyNow(); // every Ref reads absent at once; safe inside its own hooks

    // Runs the function now and then again and again. It answers with the seconds of game time until its next run, at
    // most one run a frame, or with nothing when it is done. Ends with the component.
    void Repeat(std::function<std::optional<float>()> function);

    // Hooks, called by the engine behind the barrier.
    virtual void OnWake() {}    // once, as soon as the object is active in the scene
    virtual void OnEnable() {}  // each time it starts running…
    virtual void OnDisable() {} // …and stops
    virtual void OnStart() {}   // once, before the first update
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {} // after every update and animation of the frame
    virtual void OnDestroyed() {}  // only if it ever woke
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}
    virtual void OnCollision(Collider&) {}
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnQuit() {}
    virtual void OnMessage(const std::string& /*name*/, const Value& /*argument*/) {}

private:
    friend class Object;
    friend class SceneWork;
    friend class Twins;

    void UpdateRunning();

    Object* m_object = nullptr;
    mutable Component* m_twin = nullptr; // while it is being copied
    const ComponentKind* m_kind = nullptr;
    bool m_enabled = true;
    bool m_running = false;
    bool m_woken = false;
    bool m_started = false;
    bool m_dead = false;
    int32_t m_startPlace = -1; // in the scene's lists
    int32_t m_updatePlace = -1;
    int32_t m_lateUpdatePlace = -1;
};

} // namespace engine
