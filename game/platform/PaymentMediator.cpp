/*
 * Shows one payment at a time and passes the player's choice to the callback given with it. Ask
 * stores both, and the buttons and the way back end in Answer.
 */
#include "game/platform/PaymentMediator.hpp"

namespace game {

using Outcome = DesktopHost::Outcome;

void PaymentMediator::Ask(const PaymentFields& payment, std::function<void(Outcome)> answer) {
    m_payment = payment;
    m_answer = std::move(answer);
    if (IsOpen()) {
        // An open window only needs the new texts.
        UpdatePanel();
    } else {
        Open();
    }
}

void PaymentMediator::AddEvent() {
    m_backdrop->SetClickDelegate({}, 0, true, false); // fills the screen
    m_approve->SetClickDelegate([this] { Answer(Outcome::Approve); });
    SetWayBack(*m_decline);
    m_silent->SetClickDelegate([this] { Answer(Outcome::Silent); });
    m_lost->SetClickDelegate([this] { Answer(Outcome::Lost); });
}

void PaymentMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    m_product->SetText(m_payment.name);
    m_price->SetText(m_payment.price);
}

void PaymentMediator::Answer(Outcome outcome) {
    Close();
    // m_answer is emptied before the call, so the callback may itself call Ask without losing its
    // new callback.
    if (const auto answer = std::exchange(m_answer, nullptr)) { // once, however fast the finger is
        answer(outcome);
    }
}

} // namespace game
