/*
 * Picks from the hero's things those a bench can use, as lists for its bag. The public functions
 * differ in the test they hand to Those, which walks the hero's items and keeps the matches in
 * their order.
 */
#include "game/screens/forge/ForgeBags.hpp"

#include "game/features/player/Player.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"

namespace game::ForgeBags {

namespace {

// The test is a plain function pointer, so a lambda passed here can't capture anything.
BaseBag::Items Those(bool (*belong)(const ItemData&)) {
    BaseBag::Items items;
    std::ranges::copy_if(Hero().ItemData(), std::back_inserter(items), [&](const auto& item) { return belong(*item); });
    return items;
}

// An item without a table row counts as None, which spares the callers a null check.
int32_t SortOf(const ItemData& item) { // eItemType
    const ItemContent* const row = ItemRow(item.ItemID());
    return row ? int32_t{row->Sort} : int32_t{eItemType::None};
}

bool IsEquipment(const ItemData& item) {
    return IsEquipID(item.ItemID());
}

bool IsJewel(const ItemData& item) {
    return SortOf(item) == eItemType::DiamoneItem;
}

} // namespace

BaseBag::Items Equipment() {
    return Those(IsEquipment);
}

BaseBag::Items EquipmentAndJewels() {
    return Those([](const ItemData& item) { return IsEquipment(item) || IsJewel(item); });
}

BaseBag::Items Jewels() {
    return Those(IsJewel);
}

BaseBag::Items ForTransmutation() {
    return Those([](const ItemData& item) {
        const int32_t sort = SortOf(item);
        // Equipment is accepted by its ID before its sort matters. For the rest, None is ruled out
        // too, so an item missing from the table stays off the list.
        return IsEquipment(item) ||
               (sort != eItemType::None && sort != eItemType::ConsumeItem && sort != eItemType::Soul);
    });
}

} // namespace game::ForgeBags
