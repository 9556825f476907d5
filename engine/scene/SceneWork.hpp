// The scene's part of a frame, called by the frame loop in this order, and by tests.
#pragma once

#include "engine/scene/Object.hpp"

#include <memory>
#include <vector>

namespace engine {

class SceneWork {
public:
    static void Update();     // first starts, then updates
    static void RunRepeats(); // those that are due
    static void LateUpdate();
    static void Sweep(); // what was marked for destruction goes

    static void Pause(bool paused); // tells every component that ever woke
    static void Quit();

    static void Clear(); // everything, survivors and repeats included

    static Object::List& Roots();
    static bool Survives(const Object& root) { return root.m_survives; }

private:
    friend class Component;
    friend class Object;

    static void RunningChanged(Component& component);
    static void Bury(std::unique_ptr<Object> object);
    static void Bury(std::unique_ptr<Component> component);
    static void DestroyLater(Object& object);
    static void DestroyLater(Component& component);
    static void AddRepeat(Component& owner, std::function<std::optional<float>()> function);

    template <class Function>
    static void TellAll(const Function& function);

    struct State;
    static State& Get();
};

} // namespace engine
