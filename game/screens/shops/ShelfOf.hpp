#pragma once

#include "game/features/items/ItemManager.hpp"
#include "game/save/ShopOffer.hpp"
#include "game/screens/shops/DiamondWare.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

// A shelf with the offers of a list of the save, which are rows of the table. The manager knows their prices, and takes
// them off.
template <class Holder, class Offers, class Price>
DiamondShelf ShelfOf(BaseMediator* shop, const Holder& table, Offers offers, Price price,
                     void (ItemManager::*take)(int32_t pos)) {
    const auto rowOf = [&table](const ShopOffer& offer) { return table.GetStaticInfo(offer.ShopID()); };
    const auto find = [=](int32_t pos) -> const ShopOffer* {
        for (const auto& offer : offers()) {
            if (offer->ShopItemData() && offer->ShopItemData()->Pos() == pos && rowOf(*offer)) {
                return offer.Get();
            }
        }
        return nullptr;
    };
    const auto count = [=](const ShopOffer& offer) {
        const IntList& thing = rowOf(offer)->ItemList;
        return thing.size() > 1 ? thing[1] : 1;
    };
    const auto cost = [=](const ShopOffer& offer) {
        return (ItemManager::GetInst().*price)(rowOf(offer), offer.Level());
    };
    return {shop, find, cost, count, [=](int32_t pos) { (ItemManager::GetInst().*take)(pos); }};
}

} // namespace game
