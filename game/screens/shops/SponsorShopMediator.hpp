// Rare wares for those who support the game, for diamonds. All heroes share them; every hour others come.
#pragma once

#include "game/screens/shops/RareShopMediator.hpp"

namespace game {

class SponsorShopMediator : public RareShopMediator, public SingletonObject<SponsorShopMediator> {
public:
    SponsorShopMediator();

    void UpdatePanel() override;

private:
    void GoBack() override;
    void Refresh() override;
    void ShowRefresh() override;
    std::string TimeText() const override;
};

} // namespace game
