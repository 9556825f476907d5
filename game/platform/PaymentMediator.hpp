// The window of the desktop's shop: shows what is to be paid, and the player decides what comes of it.
#pragma once

#include "game/platform/DesktopHost.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"

namespace game {

class PaymentMediator : public BaseMediator, public SingletonObject<PaymentMediator> {
public:
    PaymentMediator() : BaseMediator("panel_ui_payment") {}

    // A payment that is still open gets no answer any more.
    void Ask(const PaymentFields& payment, std::function<void(DesktopHost::Outcome)> answer);

    void AddEvent() override;
    void UpdatePanel() override;
    void GoBack() override { Answer(DesktopHost::Outcome::Decline); }

private:
    void Answer(DesktopHost::Outcome outcome);

    Bound<CButton> m_backdrop{this, "(Button)backdrop"};
    Bound<CLabel> m_product{this, "(Label)product"};
    Bound<CLabel> m_price{this, "(Label)price"};
    Bound<CButton> m_approve{this, "(Button)approve"};
    Bound<CButton> m_decline{this, "(Button)decline"};
    Bound<CButton> m_silent{this, "(Button)silent"};
    Bound<CButton> m_lost{this, "(Button)lost"};

    PaymentFields m_payment;
    std::function<void(DesktopHost::Outcome)> m_answer;
};

} // namespace game
