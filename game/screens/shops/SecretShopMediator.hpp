// A stranger in the town sells three rare wares for diamonds, and leaves after an hour.
#pragma once

#include "game/screens/shops/RareShopMediator.hpp"

namespace game {

class SecretShopMediator : public RareShopMediator, public SingletonObject<SecretShopMediator> {
public:
    SecretShopMediator();

    void UpdatePanel() override;
    void OnNews(const std::string& news, const engine::Args& args) override;

private:
    void Refresh() override;
    void ShowRefresh() override;
    std::string TimeText() const override;
};

} // namespace game
