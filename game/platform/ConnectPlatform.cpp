/*
 * Picks the channel's row for the configured type and attaches a desktop host for it, or none if
 * there is no row.
 */
#include "game/platform/ConnectPlatform.hpp"

#include "game/platform/PaymentMediator.hpp"
#include "game/platform/PlatformSettings.hpp"

namespace game {

namespace {

void DecidePayment(const PaymentFields& payment, const std::function<void(DesktopHost::Outcome)>& answer) {
    // An outcome fixed in the settings answers at once; otherwise the mediator is asked, and the
    // answer may come later.
    if (platformSettings.payment) {
        answer(*platformSettings.payment);
    } else {
        PaymentMediator::GetInst().Ask(payment, answer);
    }
}

} // namespace

void ConnectPlatform() {
    const Channel* const channel = Channel::Find(entrySettings.SdkType);
    engine::Host::Attach(channel ? std::make_unique<DesktopHost>(*channel, DecidePayment) : nullptr);
}

} // namespace game
