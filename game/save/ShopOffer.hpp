// What the secret and the sponsor shop offer: a row of the shop's table and the item made for it.
#pragma once

#include "game/save/ItemData.hpp"

namespace game {

class ShopOffer : public BaseData {
public:
    Saved<int32_t> ShopID;
    Saved<int32_t> Level{this, "_for_level", Sane::Level}; // of the hero whom it was made for

    const engine::Ref<ItemData>& ShopItemData() const { return m_shopItemData; } // may be absent
    void SetShopItemData(const engine::Ref<ItemData>& item);

    void deleteKey() override; // with the item's
    bool IsLost() const override { return m_shopItemData && m_shopItemData->IsLost(); }

protected:
    ShopOffer(std::string prefix, const char* idSuffix, const char* itemSuffix); // reads its item

private:
    Saved<std::string> m_itemPrefix;
    engine::Ref<ItemData> m_shopItemData;
};

} // namespace game
