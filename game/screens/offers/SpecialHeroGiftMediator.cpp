/*
 * Shows one fixed shop article, with its contents sorted into heroes and items, and sells it
 * through the SDK.
 */
#include "game/screens/offers/SpecialHeroGiftMediator.hpp"

#include "game/core/DEFINE.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"

namespace game {

void SpecialHeroGiftMediator::UpdatePanel() {
    BaseGiftMediator::UpdatePanel();
    // Emptied first, or a second update would show everything twice.
    m_heroList.Clear();
    m_itemList.Clear();
    if (const ShopContent* const pack = ShowArticle(DEFINE::SPECIIAL_HERO_GIFT_SHOP_ID, Texts::GrandPack,
                                                    Texts::HeroesAndLuck, Texts::GrandPackOnlyFor)) {
        for (const auto& [goods] : pack->GetItem) {
            // Only the first number of each entry is used, as the ID that decides the row.
            const int32_t id = goods.empty() ? 0 : goods.front();
            if (IsItemID(id)) {
                m_itemList.Add(id);
            } else {
                m_heroList.Add(id);
            }
        }
    }
    // Both rows are finished even when no article was found.
    m_heroList.Done();
    m_itemList.Done();
}

void SpecialHeroGiftMediator::OnClickPay() {
    SDKManager::GetInst().Pay(DEFINE::SPECIIAL_HERO_GIFT_SHOP_ID, [this] { Close(); });
}

REGISTER_SCREEN(SpecialHeroGiftMediator);

} // namespace game
