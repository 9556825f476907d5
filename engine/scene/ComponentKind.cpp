/*
 * Finds kinds of components by the names under which they were registered.
 */
#include "engine/scene/ComponentKind.hpp"

#include <unordered_map>

namespace engine {

namespace {

std::unordered_map<std::string, const ComponentKind*>& Registry() {
    // Made at first use, so that static registrations in other files find it in whatever order
    // they run.
    static std::unordered_map<std::string, const ComponentKind*> registry;
    return registry;
}

} // namespace

const ComponentKind* ComponentKind::Find(const std::string& name) {
    const auto found = Registry().find(name);
    return found == Registry().end() ? nullptr : found->second;
}

bool ComponentKind::Register(ComponentKind& kind, const char* name) {
    kind.name = name;
    // The first kind of a name stays; a second gets false.
    return Registry().emplace(name, &kind).second;
}

} // namespace engine
