/*
 * Passes a method's name and text on to the attached host, and drops them without one.
 */
#include "game/platform/ExternalInterface.hpp"

#include "engine/host/Host.hpp"

namespace game {

void ExternalInterface::callJavaMethod(const std::string& method, const std::string& arg) {
    if (engine::Host* const host = engine::Host::Attached()) {
        host->Call(method, arg);
    }
}

} // namespace game
