// What the engine knows about a class of components. To add one to the game, write the class and one line in its
// source file: REGISTER_COMPONENT(Lantern);
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Fields.hpp"

#include <concepts>
#include <memory>
#include <string>

namespace engine {

struct ComponentKind {
    std::string name; // in templates; empty for classes that are only added by code
    std::unique_ptr<Component> (*make)() = nullptr;
    bool starts = false; // overrides OnStart
    bool updates = false;
    bool updatesLate = false;
    bool hearsTriggers = false; // overrides one of the OnTrigger… hooks…
    bool hearsStay = false;     // …this one of them
    Fields fields;              // filled by the class's static Describe(Fields&), if it has one

    static const ComponentKind* Find(const std::string& name);
    static bool Register(ComponentKind& kind, const char* name);
};

template <class T>
ComponentKind& MutableKindOf() {
    static ComponentKind kind = [] {
        ComponentKind made;
        if constexpr (std::default_initializable<T>) {
            made.make = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
        }
        // A hook that somebody below Component overrides has another type, or cannot be reached from here.
        made.starts = !requires {
            requires std::same_as<decltype(&T::OnStart), void (Component::*)()>;
        };
        made.updates = !requires {
            requires std::same_as<decltype(&T::OnUpdate), void (Component::*)()>;
        };
        made.updatesLate = !requires {
            requires std::same_as<decltype(&T::OnLateUpdate), void (Component::*)()>;
        };
        made.hearsStay = !requires {
            requires std::same_as<decltype(&T::OnTriggerStay), void (Component::*)(Collider&)>;
        };
        made.hearsTriggers = made.hearsStay || !requires {
            requires std::same_as<decltype(&T::OnTriggerEnter), void (Component::*)(Collider&)>;
            requires std::same_as<decltype(&T::OnTriggerExit), void (Component::*)(Collider&)>;
        };
        if constexpr (requires(Fields & fields) { T::Describe(fields); }) {
            T::Describe(made.fields);
        }
        return made;
    }();
    return kind;
}
template <class T>
const ComponentKind& KindOf() {
    return MutableKindOf<T>();
}

#define REGISTER_COMPONENT(Class)                                                                                      \
    [[maybe_unused]] static const bool registered##Class =                                                             \
        engine::ComponentKind::Register(engine::MutableKindOf<Class>(), #Class)

} // namespace engine
