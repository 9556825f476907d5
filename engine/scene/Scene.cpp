#include "engine/scene/Scene.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/base/Clock.hpp"
#include "engine/scene/SceneWork.hpp"

#include <algorithm>

namespace engine {

namespace {

// Running components that want one of the per-frame hooks. A component that stops leaves a gap, so a walk over the list
// is never disturbed; gaps close at the end of the frame.
class HookList {
public:
    explicit HookList(int32_t Component::*place) : m_place(place) {}

    void Add(Component& component) {
        component.*m_place = static_cast<int32_t>(m_components.size());
        m_components.push_back(&component);
    }
    void Remove(Component& component) {
        int32_t& place = component.*m_place;
        if (place >= 0) {
            m_components[static_cast<size_t>(place)] = nullptr;
            place = -1;
        }
    }
    template <class Function>
    void ForEach(const Function& function) {
        const size_t count = m_components.size(); // those that come during the walk wait for the next frame
        for (size_t i = 0; i < count && i < m_components.size(); ++i) {
            if (Component* const component = m_components[i]) {
                Guarded([&] { function(*component); });
            }
        }
    }
    void CloseGaps() {
        std::erase(m_components, nullptr);
        for (size_t i = 0; i < m_components.size(); ++i) {
            m_components[i]->*m_place = static_cast<int32_t>(i);
        }
    }

private:
    std::vector<Component*> m_components;
    int32_t Component::*m_place;
};

struct Repeating {
    Ref<Component> owner;
    std::function<std::optional<float>()> function;
    double due = 0;
    int64_t lastFrame = 0;
};

// Runs it once. False when it is done.
bool Run(Repeating& repeat) {
    std::optional<float> wait;
    repeat.lastFrame = Clock::Frame();
    if (!Guarded([&] { wait = repeat.function(); }) || !wait) {
        return false;
    }
    repeat.due = Clock::GameTime() + static_cast<double>(*wait);
    return true;
}

} // namespace

struct SceneWork::State {
    Object::List roots;
    HookList updates{&Component::m_updatePlace};
    HookList lateUpdates{&Component::m_lateUpdatePlace};
    std::vector<Ref<Component>> waitingForStart;
    std::vector<Repeating> repeats;
    std::vector<Ref<Object>> doomedObjects;
    std::vector<Ref<Component>> doomedComponents;
    Object::List buriedObjects;
    std::vector<std::unique_ptr<Component>> buriedComponents;
};

SceneWork::State& SceneWork::Get() {
    static State* const state = new State(); // objects may outlive every other static thing
    return *state;
}

Object::List& SceneWork::Roots() {
    return Get().roots;
}

void SceneWork::RunningChanged(Component& component) {
    State& state = Get();
    const auto enter = [&](HookList& list, bool wanted) {
        if (wanted && component.m_running) {
            list.Add(component);
        } else if (wanted) {
            list.Remove(component);
        }
    };
    enter(state.updates, component.m_kind->updates);
    enter(state.lateUpdates, component.m_kind->updatesLate);
    if (component.m_running && !component.m_started) {
        state.waitingForStart.push_back(&component);
    }
}

void SceneWork::Update() {
    State& state = Get();
    // What starts others in turn starts them in the same frame, unless it goes round in circles.
    for (int round = 0; round < 10 && !state.waitingForStart.empty(); ++round) {
        for (const Ref<Component>& waiting : std::exchange(state.waitingForStart, {})) {
            if (Component* const component = waiting.Get(); component && component->m_running && !component->m_started) {
                component->m_started = true;
                Guarded([&] { component->OnStart(); });
            }
        }
    }
    state.updates.ForEach([](Component& component) {
        if (component.m_started) {
            component.OnUpdate();
        }
    });
}

void SceneWork::LateUpdate() {
    Get().lateUpdates.ForEach([](Component& component) {
        if (component.m_started) {
            component.OnLateUpdate();
        }
    });
}

void SceneWork::AddRepeat(Component& owner, std::function<std::optional<float>()> function) {
    Repeating repeat{&owner, std::move(function)};
    if (Run(repeat)) {
        Get().repeats.push_back(std::move(repeat));
    }
}

void SceneWork::RunRepeats() {
    // A function may add repeats or clear everything: work on a list of our own.
    std::vector<Repeating> repeats = std::exchange(Get().repeats, {});
    std::erase_if(repeats, [](Repeating& repeat) {
        const bool due = repeat.due <= Clock::GameTime() && repeat.lastFrame < Clock::Frame();
        return !repeat.owner || (due && !Run(repeat));
    });
    std::vector<Repeating>& added = Get().repeats;
    repeats.insert(repeats.end(), std::make_move_iterator(added.begin()), std::make_move_iterator(added.end()));
    added = std::move(repeats);
}

void SceneWork::DestroyLater(Object& object) {
    Get().doomedObjects.push_back(&object);
}

void SceneWork::DestroyLater(Component& component) {
    Get().doomedComponents.push_back(&component);
}

void SceneWork::Bury(std::unique_ptr<Object> object) {
    if (object) {
        Get().buriedObjects.push_back(std::move(object));
    }
}

void SceneWork::Bury(std::unique_ptr<Component> component) {
    Get().buriedComponents.push_back(std::move(component));
}

void SceneWork::Sweep() {
    State& state = Get();
    while (!state.doomedObjects.empty() || !state.doomedComponents.empty()) {
        for (const Ref<Component>& doomed : std::exchange(state.doomedComponents, {})) {
            if (doomed) {
                doomed->DestroyNow();
            }
        }
        for (const Ref<Object>& doomed : std::exchange(state.doomedObjects, {})) {
            if (doomed) {
                doomed->DestroyNow();
            }
        }
    }
    state.updates.CloseGaps();
    state.lateUpdates.CloseGaps();
    // Destructors may bury more.
    while (!state.buriedObjects.empty() || !state.buriedComponents.empty()) {
        std::exchange(state.buriedComponents, {}).clear();
        std::exchange(state.buriedObjects, {}).clear();
    }
}

template <class Function>
void SceneWork::TellAll(const Function& function) {
    for (Component* const component : Scene::GetAll<Component>(Object::Find::All)) {
        if (component->m_woken && !component->m_dead) {
            Guarded([&] { function(*component); });
        }
    }
}

void SceneWork::Pause(bool paused) {
    TellAll([&](Component& component) { component.OnPause(paused); });
}

void SceneWork::Quit() {
    TellAll([](Component& component) { component.OnQuit(); });
}

void SceneWork::Clear() {
    while (!Roots().empty()) {
        Roots().back()->DestroyNow();
    }
    Sweep();
    Get().repeats.clear();
    Get().waitingForStart.clear();
}

namespace Scene {

const Object::List& Roots() {
    return SceneWork::Roots();
}

Object* Find(std::string_view nameOrPath) {
    const size_t slash = nameOrPath.find('/');
    const std::string_view name = nameOrPath.substr(0, slash);
    for (const auto& root : Roots()) {
        Object* const top = root->Name() == name ? root.get() : root->Descendant(name);
        if (Object* const found = top && slash != name.npos ? top->Child(nameOrPath.substr(slash + 1)) : top) {
            return found;
        }
    }
    return nullptr;
}

void Leave() {
    std::vector<Object*> leaving;
    for (const auto& root : Roots()) {
        if (!SceneWork::Survives(*root)) {
            leaving.push_back(root.get());
        }
    }
    for (Object* const object : leaving) {
        object->DestroyNow();
    }
}

} // namespace Scene

} // namespace engine
