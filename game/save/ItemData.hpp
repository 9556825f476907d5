// One item or piece of equipment, in whatever list it lies: bag, worn, depot, shop or lottery.
#pragma once

#include "game/save/RecordList.hpp"

#include <functional>

namespace game {

struct ItemAttr : BaseData {
    using BaseData::BaseData;
    static constexpr auto Kind = "itemattr";

    Saved<int32_t> Key{this, "_key"}; // eEquipAttr; of a map item a MapBuffContent id
    Saved<double> Value{this, "_value"};
};

class ItemData : public BaseData {
public:
    static constexpr auto Kind = "item";
    explicit ItemData(std::string prefix = {}); // reads its attributes

    Saved<int32_t> ItemID{this, "_itemid"}; // 30000000 to 39999999 EquipContent, 40000000 to 49999999 ItemContent
    Saved<int32_t> Num{this, "_num", Sane::Count};
    Saved<uint8_t> Quality{this, "_quality", Reading::UntilKnown}; // eItemQuality
    Saved<int32_t> Pos{this, "_pos"};                              // in the list that holds it
    Saved<uint8_t> IsLocked{this, "_has_locked"};                  // by the player: not to be sold or split

    // Equipment only.
    Saved<int32_t> EquipLevel{this, "_equiplevel", Sane::Level};
    Saved<int32_t> ExtraSkill{this, "_extraskill"}; // special effects; 0 for none
    Saved<int32_t> ExtraSkill2{this, "_extraskill2"};
    Saved<uint8_t> FumoNum{this, "_has_fumo"};                  // times enchanted
    Saved<int32_t> ChongzhuNum{this, "_fumo_num", Sane::Count}; // times reforged
    Saved<std::string> ChongzhuStr{this, "_fumo"};              // prefix of the attribute that reforging changes
    Saved<uint8_t> HasHole{this, "_has_hole"};                  // for a jewel
    Saved<int32_t> JewelID{this, "_jewel"};                     // in the hole; 0 for none

    // Never saved.
    float CD = 0; // seconds until it can be used again
    bool IsNew = false;

    int32_t ItemAttrCount() const { return static_cast<int32_t>(m_attributes.records.size()); }
    engine::Ref<ItemAttr> GetItemAttr(int32_t index) const; // absent outside the list
    engine::Ref<ItemAttr> GetItemAttr(const std::string& prefix) const { return m_attributes.Find(prefix); }
    void AddItemAttr(const engine::Ref<ItemAttr>& attribute, bool save) { m_attributes.Add(attribute, save); }
    void SortItemAttr(const std::function<bool(const ItemAttr&, const ItemAttr&)>& isBefore); // not saved
    void ClearItemAttr();
    void SaveItemAttr() { m_attributes.Save(); }

    bool IsLost() const override { return ItemID() == 0; }

private:
    RecordList<ItemAttr> m_attributes{this, "_attr"};
};

} // namespace game
