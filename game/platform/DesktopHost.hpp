// Stands in for the phone's activity on a desktop: answers the game as the channel's own login and shop would.
#pragma once

#include "engine/host/Host.hpp"
#include "game/platform/Channels.hpp"

#include <functional>

namespace game {

class DesktopHost final : public engine::Host {
public:
    enum class Outcome {
        Approve,
        Decline,
        Silent, // not paid, and no answer
        Lost,   // paid, but the answer is lost
    };
    // Finds out, at once or later, what comes of a payment.
    using Cashier = std::function<void(const PaymentFields& payment, std::function<void(Outcome)> answer)>;

    DesktopHost(const Channel& channel, Cashier cashier) : m_channel(channel), m_cashier(std::move(cashier)) {}

    void Call(const std::string& method, const std::string& text) override;

private:
    void Pay(const std::string& text);

    const Channel& m_channel;
    Cashier m_cashier;
};

} // namespace game
