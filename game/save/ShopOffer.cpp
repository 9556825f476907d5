/*
 * Ties an offer to its item through a saved prefix, from which the constructor makes the item
 * again.
 */
#include "game/save/ShopOffer.hpp"

namespace game {

ShopOffer::ShopOffer(std::string prefix, const char* idSuffix, const char* itemSuffix)
    : BaseData(std::move(prefix)), ShopID(this, idSuffix), m_itemPrefix(this, itemSuffix) {
    if (const std::string item = m_itemPrefix(); !item.empty()) {
        m_shopItemData = engine::MakeShared<ItemData>(item);
    }
}

void ShopOffer::SetShopItemData(const engine::Ref<ItemData>& item) {
    m_shopItemData = item;
    // Without an item the prefix becomes empty, and the constructor then makes none.
    m_itemPrefix = item ? item->gameDataStr : "";
}

void ShopOffer::deleteKey() {
    if (m_shopItemData) {
        m_shopItemData->deleteKey();
    }
    BaseData::deleteKey();
}

} // namespace game
