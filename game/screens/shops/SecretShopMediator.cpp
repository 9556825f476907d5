/*
 * Runs the stranger's shop on top of RareShopMediator, with offers from the hero's save and a
 * limited number of refreshes. His departure is noticed in two ways: by the time left when the
 * panel is updated, and by news while it is open. Both lead back to the hub.
 */
#include "game/screens/shops/SecretShopMediator.hpp"

#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/screens/shops/ShelfOf.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/Texts.hpp"

namespace game {

// The list is fetched anew at each call, so the shelf follows the save as it is then.
SecretShopMediator::SecretShopMediator()
    : RareShopMediator("panel_ui_secretshop", "",
                       ShelfOf(
                           this, HolderManager::m_SecretShopHolder,
                           []() -> const auto& { return Hero().SecretShopData(); }, &ItemManager::GetSecretPrice,
                           &ItemManager::BuySecretItem)) {}

void SecretShopMediator::UpdatePanel() {
    RareShopMediator::UpdatePanel();
    if (CTimerManager::GetInst().GetSecretShopLeftTime() <= 0) { // he left while the player was buying diamonds
        BackToHub();
    }
}

void SecretShopMediator::Refresh() {
    ItemManager::GetInst().RefreshSecretShop(false);
    // RareShopMediator calls InitData after this, and through it ShowRefresh, so the player sees
    // the lowered number at once.
    Hero().SecretRefreshNum += -1;
}

void SecretShopMediator::ShowRefresh() {
    const int32_t left = Hero().SecretRefreshNum();
    // With none left, button and price both disappear.
    m_refresh.SetActive(left > 0);
    m_refresh.ShowPrice(Common::GetTextS(Texts::RefreshSomeTimes, RefreshPrice, left));
}

void SecretShopMediator::OnNews(const std::string& news, const engine::Args& args) {
    RareShopMediator::OnNews(news, args);
    if (news == News::CloseSecretShop) {
        BackToHub();
    }
}

// ShopScreen::Update asks for this at each update, which makes it a running countdown.
std::string SecretShopMediator::TimeText() const {
    return Common::GetTextS(Texts::StrangerLeavesIn,
                            Common::TimeToString(CTimerManager::GetInst().GetSecretShopLeftTime()));
}

REGISTER_SCREEN(SecretShopMediator);

} // namespace game
