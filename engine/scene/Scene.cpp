/*
 * Keeps the scene's shared state and drives running components through a frame. RunningChanged
 * puts components into the hook lists or takes them out; Update works off the waiting starts and
 * then the updates, and both update walks pass over what has not started yet. Destruction goes in
 * steps: DestroyLater marks, then Sweep calls DestroyNow on what is marked, closes the gaps in the
 * lists and at last frees what was buried.
 */
#include "engine/scene/Scene.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/base/Clock.hpp"
#include "engine/scene/SceneWork.hpp"

#include <algorithm>

namespace engine {

namespace {

// Running components that wait for one of the hooks. A component that stops leaves a gap, so a walk over the list is
// never disturbed; gaps close between the walks.
class HookList {
public:
    // The list keeps a component's index in a field of the component itself, chosen by this member
    // pointer, so Remove needs no search and one component can stand in several lists.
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
            m_gaps = true;
        }
    }
    template <class Function>
    void ForEach(const Function& function) {
        const size_t count = m_components.size(); // those that come during the walk wait for the next one
        // Indices instead of iterators, as an Add during the walk may move the storage.
        for (size_t i = 0; i < count && i < m_components.size(); ++i) {
            if (Component* const component = m_components[i]) {
                Guarded([&] { function(*component); });
            }
        }
    }
    bool Empty() const { return m_components.empty(); }
    void CloseGaps() {
        if (!std::exchange(m_gaps, false)) {
            return;
        }
        std::erase(m_components, nullptr);
        // Places shift when gaps close: [A, gap, B] becomes [A, B] and B goes from 2 to 1. A stale
        // index would make Remove blank the wrong entry.
        for (size_t i = 0; i < m_components.size(); ++i) {
            m_components[i]->*m_place = static_cast<int32_t>(i);
        }
    }

private:
    std::vector<Component*> m_components;
    int32_t Component::*m_place;
    bool m_gaps = false;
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
    // The wait counts from now, not from the last due time: due at 2.0 but run at 2.1 with a wait
    // of 0.5, it comes next at 2.6.
    repeat.due = Clock::GameTime() + static_cast<double>(*wait);
    return true;
}

} // namespace

struct SceneWork::State {
    Object::List roots;
    HookList starts{&Component::m_startPlace};
    HookList updates{&Component::m_updatePlace};
    HookList lateUpdates{&Component::m_lateUpdatePlace};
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

// Call it after m_running has changed, once per change: it adds without looking whether the
// component is listed already.
void SceneWork::RunningChanged(Component& component) {
    State& state = Get();
    const ComponentKind& kind = *component.m_kind;
    const auto enter = [&](HookList& list, bool wanted) {
        if (wanted && component.m_running) {
            list.Add(component);
        } else if (wanted) {
            list.Remove(component);
        }
    };
    // Components that merely update pass through the starts too, since both update walks skip
    // whatever has m_started unset. One that stops before its start leaves the list and returns
    // when it runs again.
    enter(state.starts, !component.m_started && (kind.starts || kind.updates || kind.updatesLate));
    enter(state.updates, kind.updates);
    enter(state.lateUpdates, kind.updatesLate);
}

void SceneWork::Update() {
    State& state = Get();
    // What starts others in turn starts them in the same frame, unless it goes round in circles.
    for (int round = 0; round < 10 && !state.starts.Empty(); ++round) {
        state.starts.ForEach([&](Component& component) {
            // Out of the list and marked before the hook runs, so OnStart does not come twice,
            // even if it switches the component off and on.
            state.starts.Remove(component);
            component.m_started = true;
            component.OnStart();
        });
        // Empty counts gaps as well, so without this the loop would go through all ten rounds.
        // What still waits after the tenth stays for the next Update.
        state.starts.CloseGaps();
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
        // The frame check keeps a wait of 0 to one run per frame: run in frame 7, it is due at
        // once but goes again in frame 8 at the earliest.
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

// Takes ownership and keeps the object alive until Sweep frees it, so pointers to it stay valid
// until then.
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
    // DestroyNow may mark more, so the lists are taken out whole before they are walked, and the
    // loop goes on until no marks are left.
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
    state.starts.CloseGaps();
    state.updates.CloseGaps();
    state.lateUpdates.CloseGaps();
    // Destructors may bury more.
    while (!state.buriedObjects.empty() || !state.buriedComponents.empty()) {
        // Taken out of the state first: a destructor that buries something then adds to a fresh
        // list, not to the one being cleared.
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
    // Looks at the roots anew after each DestroyNow, which has to take the object out of them for
    // this loop to end.
    while (!Roots().empty()) {
        Roots().back()->DestroyNow();
    }
    Sweep();
    Get().repeats.clear();
}

namespace Scene {

namespace {

// Depth first, so a match below the first root wins over the second root. A path may begin at any
// depth: with body above arm above hand, "arm/hand" fails at body, then matches arm among its
// children, which is asked for "hand".
Object* FindAmong(const Object::List& objects, std::string_view path) {
    const size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    for (const auto& object : objects) {
        Object* found = nullptr;
        if (object->Name() == name) {
            found = slash == path.npos ? object.get() : object->Child(path.substr(slash + 1));
        }
        if (found || (found = FindAmong(object->Children(), path))) {
            return found;
        }
    }
    return nullptr;
}

} // namespace

const Object::List& Roots() {
    return SceneWork::Roots();
}

Object* Find(std::string_view nameOrPath) {
    return FindAmong(Roots(), nameOrPath);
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
