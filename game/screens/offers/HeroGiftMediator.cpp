#include "game/screens/offers/HeroGiftMediator.hpp"

#include "game/core/DEFINE.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

void HeroGiftMediator::UpdatePanel() {
    BaseGiftMediator::UpdatePanel();
    m_heroList.Clear();
    if (const ShopContent* const pack = ShowArticle(DEFINE::HERO_GIFT_SHOP_ID, 4900020, 4900021, 4900022)) {
        for (const auto& [goods] : pack->GetItem) {
            m_heroList.Add(goods.empty() ? 0 : goods.front());
        }
    }
    m_heroList.Done();
}

void HeroGiftMediator::OnClickPay() {
    SDKManager::GetInst().Pay(DEFINE::HERO_GIFT_SHOP_ID, [this] { Close(); });
}

REGISTER_SCREEN(HeroGiftMediator);

} // namespace game
