// A companion for money. Whoever has not bought it meets this offer on the way into the mercenary camp.
#pragma once

#include "game/screens/mercenaries/MercenaryProfile.hpp"
#include "game/screens/offers/BaseGiftMediator.hpp"

namespace game {

class MercenaryGiftMediator : public BaseGiftMediator, public SingletonObject<MercenaryGiftMediator> {
public:
    MercenaryGiftMediator() : BaseGiftMediator("panel_ui_mercenarygift") {}

    void UpdatePanel() override;

private:
    void GoBack() override; // into the camp
    void OnClickPay() override;

    MercenaryProfile m_profile{this};
};

} // namespace game
