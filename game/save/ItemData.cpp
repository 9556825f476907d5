/*
 * An item's attributes are read while it is constructed, and its sorting and clearing work
 * directly on that list.
 */
#include "game/save/ItemData.hpp"

namespace game {

ItemData::ItemData(std::string prefix) : BaseData(std::move(prefix)) {
    // These records come from the save, so adding them must not write the list again.
    m_attributes.Load([this](const auto& attribute) { AddItemAttr(attribute, false); });
}

engine::Ref<ItemAttr> ItemData::GetItemAttr(int32_t index) const {
    return index >= 0 && index < ItemAttrCount() ? m_attributes.records[static_cast<size_t>(index)] : nullptr;
}

void ItemData::SortItemAttr(const std::function<bool(const ItemAttr&, const ItemAttr&)>& isBefore) {
    // Attributes that compare equal keep their order.
    std::ranges::stable_sort(m_attributes.records,
                             [&](const auto& left, const auto& right) { return isBefore(*left, *right); });
}

void ItemData::ClearItemAttr() {
    m_attributes.records.clear();
    SaveItemAttr();
}

} // namespace game
