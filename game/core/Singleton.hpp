// The one instance of a manager, screen or pool, reached from anywhere by its type.
#pragma once

#include "engine/scene/Component.hpp"

namespace game {

// Made at the first GetInst() and never destroyed. Serves any class that can be made without arguments; deriving from
// it only saves typing.
template <class T>
class SingletonObject {
public:
    static T& GetInst() {
        static T* const instance = new T();
        return *instance;
    }
};

// The component of type T that woke last, or nullptr before the first one did.
template <class T>
class SingletonBehaviour : public engine::Component {
public:
    static T* GetInst() { return s_instance.Get(); }
    static T* GetInstance() { return GetInst(); } // the same

protected:
    void OnWake() override { s_instance = static_cast<T*>(this); }

private:
    static inline engine::Ref<T> s_instance;
};

} // namespace game
