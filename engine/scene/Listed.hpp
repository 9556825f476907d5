// The base of components that somebody needs all at once: whatever kind T derives from it keeps a list of those that
// are running, in the order in which they began.
#pragma once

#include "engine/scene/Component.hpp"

#include <vector>

namespace engine {

template <class T>
class Listed : public Component {
public:
    static const std::vector<T*>& AllRunning() { return List(); }

    // Who overrides these calls them as well.
    void OnEnable() override { List().push_back(static_cast<T*>(this)); }
    void OnDisable() override { std::erase(List(), static_cast<T*>(this)); }

private:
    static std::vector<T*>& List() {
        static auto& list = *new std::vector<T*>; // components may outlive every static thing
        return list;
    }
};

} // namespace engine
