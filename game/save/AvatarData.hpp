// One hero that the player has played, with all it owns and has learned.
//
// Only the hero being played is in memory: AvatarDataManager::MyAvatarData.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/save/HeroRecords.hpp"

namespace game {

class AvatarData : public BaseData {
    template <class T>
    using List = std::vector<engine::Ref<T>>;
    using Item = engine::Ref<game::ItemData>;
    using Skill = engine::Ref<game::SkillData>;
    using Offer = engine::Ref<game::SecretShopData>;
    using Mercenary = engine::Ref<MercenaryData>;
    using Exploration = engine::Ref<game::TanxianData>;
    using Monster = engine::Ref<game::CollectData>;

public:
    using BaseData::BaseData;
    static constexpr auto Kind = "herodata";
    void Load(); // the lists

    Saved<int32_t> PlayerID{this, "_playerid"};                            // PlayerContent
    Saved<int32_t> MainStoryID{this, "_mainstory"};                        // MainStoryContent
    Saved<std::vector<int32_t>> UnannouncedFeatures{this, "_unannounced"}; // OpenContent

    // The night and the tower's floor that the herald's board shows him, from 1 on; 0 until he has won or chosen one.
    Saved<int32_t> BoardNight{this, "_board_night", Sane::Count};
    Saved<int32_t> BoardFloor{this, "_board_floor", Sane::Count};
    Saved<int32_t> ClimbedFloor{this, "_climbed_floor", Sane::Count}; // the highest that he has won from there

    // --- growth ---

    Saved<int32_t> Level{this, "_level", Sane::Level};
    Saved<int32_t> Exp{this, "_exp", Sane::Count}; // within the level
    Saved<int32_t> ExtraLevel{this, "_extralevel", [](int32_t levels) { return std::min(levels, 100); }}; // on the cap
    Saved<int32_t> ExtraSkillLevel{this, "_extra_skilllevel", [](int32_t levels) { return std::min(levels, 50); }};
    Saved<int32_t> LeftSkillPoint{this, "_skillpoint"};
    Saved<int32_t> StrengthBookNum{this, "_strength_num", Sane::Count}; // books used
    Saved<int32_t> AgilityBookNum{this, "_agility_num", Sane::Count};
    Saved<int32_t> IntelligenceBookNum{this, "_intelligence_num", Sane::Count};

    // --- relics; the levels are ReliceTechContent ids ---

    Saved<int32_t> ReliceRedLevel{this, "_red_level", Sane::Count};
    Saved<int32_t> ReliceRedExp{this, "_red_exp", Sane::Count};
    Saved<int32_t> ReliceGreenLevel{this, "_green_level", Sane::Count};
    Saved<int32_t> ReliceGreenExp{this, "_green_exp", Sane::Count};
    Saved<int32_t> ReliceYellowLevel{this, "_yellow_level", Sane::Count};
    Saved<int32_t> ReliceYellowExp{this, "_yellow_exp", Sane::Count};

    // --- special weapon ---

    Saved<uint8_t> WeaponQuality{this, "_sw_quality"}; // 1 to 7
    Saved<int32_t> WeaponExp{this, "_sw_exp", Sane::Count};
    Saved<uint8_t> WeaponChallengeSuccess{this, "_sw_challenge"}; // the next grade's challenge is won

    // --- shops; times are seconds left, saved now and then by the timers ---

    Saved<int32_t> LeftShopRefreshTime{this, "_shop_time"};
    Saved<int32_t> LeftSkillRefreshTime{this, "_skillshop_time"};
    Saved<int32_t> LeftSecretShopTime{this, "_secret_shop_time"};              // until it closes
    Saved<int32_t> SecretRefreshNum{this, "_secret_refresh_num", Sane::Count}; // refreshes left
    Saved<int32_t> LeftMercenaryRefreshTime{this, "_mercenary_shop_time"};
    Saved<int32_t> RefreshMercenaryNum{this, "_refresh_mercenary_num", Sane::Count}; // paid since the last free one

    // --- mercenaries ---

    Saved<uint8_t> MercenaryFightPos{this, "_fight_pos"};  // slot of the one that fights; 255 for none
    Saved<uint8_t> IsBuyMercenary{this, "_mercenary_buy"}; // the pack was bought for this hero

    // --- lists ---
    // What changes a list saves it too, where it does not ask. Whoever changes much leaves `save` out and calls Save…()
    // at the end. Records are found by their prefix.

    // The bag. With `deleteKey` the item is gone for good.
    const List<game::ItemData>& ItemData() const { return m_itemData.records; }
    void AddItem(const Item& item, bool save);
    void RemoveItem(const Item& item, bool save, bool deleteKey);
    void SaveItem() { m_itemData.Save(false); }

    // What is worn. Taken off it goes back to the bag.
    const List<game::ItemData>& EquipData() const { return m_equipData.records; }
    bool IsEquip(const Item& item) const { return bool(m_equipData.Find(item->gameDataStr)); }
    void AddEquip(const Item& item, bool save) { m_equipData.Add(item, save); }
    void RemoveEquip(const Item& item) { m_equipData.Remove(item, Entries::Stay); }
    void SaveEquip() { m_equipData.Save(); }

    // The talent is one of them.
    const List<game::SkillData>& SkillData() const { return m_skillData.records; }
    void AddSkill(const Skill& skill, bool save); // unless it is known
    void RemoveSkill(const Skill& skill) { m_skillData.Remove(skill, Entries::Go); }
    void SaveSkill() { m_skillData.Save(); }

    // Offers of the shops. A bought item goes to the bag; a bought skill is learned as a new record.
    const List<game::ItemData>& ShopData() const { return m_shopData.records; }
    void AddShopItem(const Item& item, bool save) { m_shopData.Add(item, save); }
    void RemoveShopItem(const Item& item) { m_shopData.Remove(item, Entries::Stay); }
    void ClearShopItem() { m_shopData.Clear(); }
    void SaveShopItem() { m_shopData.Save(); }

    const List<game::ItemData>& FuwenShopData() const { return m_fuwenShopData.records; }
    void AddFuwenShopItem(const Item& item, bool save) { m_fuwenShopData.Add(item, save); }
    void RemoveFuwenShopItem(const Item& item) { m_fuwenShopData.Remove(item, Entries::Stay); }
    void ClearFuwenShopItem() { m_fuwenShopData.Clear(); }
    void SaveFuwenShopItem() { m_fuwenShopData.Save(); }

    const List<game::SecretShopData>& SecretShopData() const { return m_secretShopData.records; }
    void AddSecretShopItem(const Offer& offer, bool save) { m_secretShopData.Add(offer, save); }
    void RemoveSecretShopItem(const Offer& offer) { m_secretShopData.Remove(offer, Entries::GoAlone); }
    void ClearSecretShopItem() { m_secretShopData.Clear(); }
    void SaveSecretShopItem() { m_secretShopData.Save(); }

    const List<game::SkillData>& SkillShopData() const { return m_skillShopData.records; }
    void AddShopSkill(const Skill& skill, bool save) { m_skillShopData.Add(skill, save); }
    void RemoveShopSkill(const Skill& skill) { m_skillShopData.Remove(skill, Entries::Go); }
    void ClearShopSkill() { m_skillShopData.Clear(); }
    void SaveShopSkill() { m_skillShopData.Save(); }

    // Hired ones, at most 10.
    const List<MercenaryData>& MyMercenaryData() const { return m_mercenaryData.records; }
    void AddMercenary(const Mercenary& mercenary, bool save) { m_mercenaryData.Add(mercenary, save); }
    void RemoveMercenary(const Mercenary& mercenary, bool save);
    void SaveMercenary() { m_mercenaryData.Save(); }

    // Those to be hired; hiring moves the record. Clearing saves nothing: new offers follow.
    const List<MercenaryData>& MercenaryShopData() const { return m_mercenaryShopData.records; }
    void AddMercenaryShop(const Mercenary& offer, bool save) { m_mercenaryShopData.Add(offer, save); }
    void RemoveMercenaryShop(const Mercenary& offer) { m_mercenaryShopData.Remove(offer, Entries::Stay); }
    void ClearMercenaryShop() { m_mercenaryShopData.Clear(false); }
    void SaveMercenaryShop() { m_mercenaryShopData.Save(); }

    const List<game::TanxianData>& TanxianData() const { return m_tanxianData.records; }
    Exploration GetTanxianData(int32_t tanxianID) const; // may be absent
    void AddTanxianItem(const Exploration& entry, bool save) { m_tanxianData.Add(entry, save); }
    void RemoveTanxianItem(const Exploration& entry) { m_tanxianData.Remove(entry, Entries::Go); }
    void ClearTanxianItem() { m_tanxianData.Clear(); }
    void SaveTanxianData() { m_tanxianData.Save(); }

    const List<game::CollectData>& CollectData() const { return m_collectData.records; }
    Monster GetCollectData(int32_t collectID) const; // may be absent
    void AddCollect(const Monster& monster, bool save) { m_collectData.Add(monster, save); }
    void SaveCollect() { m_collectData.Save(); }

    // --- runes, god road, lasting bonuses ---

    Saved<std::vector<int32_t>> FuwenList{this, "_fuwen"}; // active runes, FuwenContent
    void AddActiveFuwen(int32_t id);                       // once
    bool RemoveFuwen(int32_t id);                          // false when it was not active

    // Nodes (GodRoadContent) in the order in which they were reached, and whether each is learned. The first one always
    // is there.
    using GodRoad = engine::OrderedMap<int32_t, bool>;
    GodRoad GetGodRoadData() const;
    void SaveGodRoadData(const GodRoad& nodes);

    int32_t GetExtraAttr(int32_t attribute) const;       // eTechAttr; 0 when there is none
    void AddExtraAttr(int32_t attribute, int32_t value); // may be negative

    void deleteKey() override {} // a hero stays for good

private:
    RecordList<game::ItemData> m_itemData{this, "_item"};
    RecordList<game::ItemData> m_equipData{this, "_equip"};
    RecordList<game::SkillData> m_skillData{this, "_skill"};
    RecordList<game::ItemData> m_shopData{this, "_shop"};
    RecordList<game::ItemData> m_fuwenShopData{this, "_fuwenshop"};
    RecordList<game::SecretShopData> m_secretShopData{this, "_secretshop"};
    RecordList<game::SkillData> m_skillShopData{this, "_skillshop"};
    RecordList<MercenaryData> m_mercenaryData{this, "_mercenary"};
    RecordList<MercenaryData> m_mercenaryShopData{this, "_mercenary_shop"};
    RecordList<game::TanxianData> m_tanxianData{this, "_tanxian"};
    RecordList<game::CollectData> m_collectData{this, "_collect"};
    RecordList<AttrData> m_extraAttr{this, "_extraattr"};
    Saved<std::string> m_godRoadData{this, "_data"}; // "1001~1$1002~0$"
};

} // namespace game
