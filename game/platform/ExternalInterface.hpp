// The way to the host: the phone's activity with the channel's login and payment.
#pragma once

#include <string>

namespace game::ExternalInterface {

// Nothing without a host. It answers later, with a message (SDKManager.cpp).
void callJavaMethod(const std::string& method, const std::string& arg = {});

} // namespace game::ExternalInterface
