/*
 * Shows a pack of heroes with one card for each entry, and closes itself when the payment is
 * reported.
 */
#include "game/screens/offers/HeroGiftMediator.hpp"

#include "game/core/DEFINE.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"

namespace game {

void HeroGiftMediator::UpdatePanel() {
    BaseGiftMediator::UpdatePanel();
    m_heroList.Clear();
    if (const ShopContent* const pack =
            ShowArticle(DEFINE::HERO_GIFT_SHOP_ID, Texts::HeroPack, Texts::NewCompanionsAreWaiting, Texts::OnlyFor)) {
        for (const auto& [goods] : pack->GetItem) {
            // The first number of an entry is the hero's id; an empty entry passes 0.
            m_heroList.Add(goods.empty() ? 0 : goods.front());
        }
    }
    // Reached without a pack too, which leaves the list empty.
    m_heroList.Done();
}

void HeroGiftMediator::OnClickPay() {
    SDKManager::GetInst().Pay(DEFINE::HERO_GIFT_SHOP_ID, [this] { Close(); });
}

REGISTER_SCREEN(HeroGiftMediator);

} // namespace game
