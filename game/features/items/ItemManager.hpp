// The rules on items and equipment: what the hero carries and wears, how equipment is made, what using, forging, buying
// and selling does.
//
// It owns no items. The bag and what is worn are lists of AvatarDataManager::MyAvatarData; the depot and the money
// belong to the account. Each group below has a source file of its own, those of forge and shops in these rooms.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/save/ItemData.hpp"
#include "game/tables/Columns.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/Texts.hpp"

namespace game {

struct EquipSpecialContent;
struct ItemContent;
struct RandomEventContent;
struct SecretShopContent;
struct SponsorShopContent;
struct XilianContent;

// Where a piece is worn: its Pos while it is.
namespace eEquipPos {
enum Value : int32_t { Head = 1, Necklace = 2, Ring1 = 3, Ring2 = 4, Foot = 5, Hallows = 6 };
}

// What is not left to chance when a piece is made.
struct EquipWishes {
    bool forceMax = false;               // the best values, and the most attributes
    int32_t extraSkill = 0;              // EquipSpecialContent, or ExtraSkillContent of Hallows
    std::vector<uint8_t> attrTypes = {}; // eEquipAttr
};

class ItemManager : public SingletonObject<ItemManager> {
public:
    using Item = engine::Ref<ItemData>;
    using Attr = engine::Ref<ItemAttr>;
    using Items = std::vector<Item>;

    // --- the bag ---

    int32_t ExtraBagNum = 0; // more cells, for developers; never saved

    // Answers with the record that holds them now. Absent: money goes to the account, ids without a row nowhere, and
    // what comes from the record `gameDataStr` may be in the bag already.
    Item AddItem(int32_t itemID, int32_t num, const std::string& gameDataStr = {});
    Item AddItem(const Item& item); // joins a stack if it can, and then is no record of its own any more
    void AddEquip(const Item& equip);

    // From one stack: false, and nothing changes, when no single one holds so many.
    bool CostItem(int32_t itemID, int32_t num, bool bSave);
    void CostItem(const Item& item, int32_t num); // from this very record
    // From all stacks: everything, or nothing and false. The second takes a table's list of [item id, count].
    bool PayItem(int32_t itemID, int32_t num);
    bool PayItems(const IntListList& costs);
    void RemoveItem(const Item& item, bool bSave, bool deleteKey);

    int32_t GetItemNum(int32_t itemID) const;
    Item FindItem(int32_t itemID, const Items& exceptList = {}) const; // the first one, or an absent one
    Items GetShowItemList() const;                                     // what takes a cell: souls and the like do not
    static bool TakesCell(const ItemContent* row); // of the bag: potions and souls do not; without a row it is a piece
    int32_t GetMaxBagNum() const;
    bool IsBagFull(int32_t itemID) const; // for one such item; 0 asks for a free cell
    // The same the other way round, and the player is told (Texts) when it is full.
    bool HasRoom(int32_t itemID, int32_t refusal = Texts::BagIsFull) const;

    // --- making equipment; nothing made here is in the bag yet ---

    // The level is that of Hallows; other pieces have their row's, or grow with the hero.
    Item CreateEquip(uint8_t quality, int32_t equipID, int32_t nLevel, const EquipWishes& wishes = {}) const;
    // The best piece of that type (eEquipType) for a hero of that level which may turn up there.
    Item CreateEquip(int32_t equipType, uint8_t quality, int32_t nLevel, eDropBattleType::Value battleType) const;
    // Type and quality by luck; the hero's own counts.
    Item CreateEquipExtra(int32_t nLevel, int32_t extraLuck, int32_t extraQuality,
                          eDropBattleType::Value dropType) const;
    Item CreateDestinyEquip(int32_t nLevel) const;
    Item CreateSpecifiedEquip(int32_t equipID, uint8_t quality, int32_t level, int32_t extraSkill,
                              const std::vector<uint8_t>& attrTypes) const;
    static constexpr int32_t BeyondLevels = 1000; // of shards that are dropped or given so
    Item MapDropEquip(int32_t equipID, uint8_t quality) const;

    // An attribute's value is drawn between the factors min and max.
    struct AttrRange {
        double base;
        float min, max;
        double least; // what is counted in wholes is never nothing
        double Value(float factor) const { return std::max(base * factor, least); }
    };
    AttrRange GetAttrRange(uint8_t quality, int32_t attribute, int32_t nLevel, bool getMaxAttr) const;
    // Rolls a value, the first one also which attribute (eEquipAttr) of those that the type may have. Both answer with
    // the factor between min and max. allowPhyle: it may be one against a race.
    float GetRandomAttr(ItemAttr& attr, int32_t nLevel, uint8_t quality, uint8_t equipType, bool allowPhyle,
                        bool isMaxAttr) const;
    float GetSpecifiedAttr(ItemAttr& attr, int32_t nLevel, uint8_t quality, int32_t attribute, bool isMaxAttr) const;

    // --- wearing it ---

    Item GetEquip(int32_t equipPos) const; // absent when nothing is worn there
    // Tells the player why not. What was worn there goes back to the bag.
    bool DoEquip(const Item& item, int32_t equipPos);
    bool UnEquip(const Item& item);         // the bag may be full
    Item GetBetter(int32_t equipPos) const; // that the hero could wear there, from the bag; absent without one
    bool HasBetter() const;                 // for any place

    // What all worn pieces give together.
    std::map<int32_t, double> GetEquipAttrValue() const; // eEquipAttr
    int32_t EquipSpecialAddLevel() const;                // to every skill; suits count
    int32_t EquipSpecialAddDrop() const;
    std::vector<int32_t> EquipSpecialSkillList() const;              // SkillUpContent
    std::vector<const EquipSpecialContent*> GetSuitSpecials() const; // of the suits that are complete
    int32_t EquipSpecialReplaceSkill(int32_t skillUpID) const;       // what the hero uses instead, or the same

    // --- using it ---

    // False when it was not used, and the player was told why. Some ask first: they are used up when he agrees.
    bool UseItem(const Item& item, int32_t num);

    // --- the smith (room forge); prices are gold ---

    static bool IsWorkedOn(const ItemData& equip); // he drilled, reforged or enchanted it
    int32_t GetHolePrice(const Item& equip) const;
    int32_t GetInlayPrice(const Item& equip) const; // of a jewel
    int32_t GetRemovePrice(const Item& equip) const;
    // False: something was missing, and nothing has changed.
    bool MakeHole(const Item& equip);
    bool InlayJewel(const Item& equip, const Item& jewel); // into an empty hole
    bool RemoveJewel(const Item& equip);                   // back into the bag

    const XilianContent* GetXilianContent(const Item& equip) const; // what reforging and splitting it takes and gives
    int32_t GetChongzhuPrice(const Item& equip) const;
    bool ChongzhuItem(const Item& equip, const Attr& attr); // reforges one attribute, always the same one
    int32_t GetFumoMaterial(int32_t equipID) const;         // 0 for what cannot be enchanted
    int32_t GetFumoPrice() const;
    enum class Enchanting {
        Done = 0,
        NotThisType = -1,
        NoMaterial = -2,
        TooLittleGold = -3,
        NoPiece = -4,
        OftenEnough = -5,
    };
    Enchanting FumoEquip(const Item& equip);

    bool SplitEquip(const Item& equip, bool save);
    void MultiSplit(const Items& equips);
    int32_t GetHechengPrice(const Item& jewel) const; // for each jewel that is put in
    int32_t GetHechengOdds(int32_t sum) const;        // percent, by the number of jewels
    // Merges so many of one stack. Answers with the better jewel that came of them, 0 when they broke, or -1 when
    // something is missing.
    int32_t HechengJewel(const Item& jewel, int32_t sum);

    // --- shops (room shops) ---

    // Makes new offers. The gold shop's countdown starts anew when the refresh is automatic, the others' when asked.
    void RefreshShop(bool automatic);
    void RefreshSecretShop(bool resetTime);
    void RefreshSponsorShop(bool resetTime);
    Item RandomCreateItem(int32_t level) const; // something to use, or an absent one
    // Take the offer off the shelf. Whoever calls has paid, and gives it to the hero.
    void BuyItem(int32_t pos);
    void BuySecretItem(int32_t pos);
    void BuySponsorItem(int32_t pos);

    int32_t GetBaseBuyPrice(const Item& item) const;
    int32_t BuyPrice(const Item& item) const; // gold
    int32_t GetRefreshGold() const;           // of the gold and the skill shop
    // Diamonds, by the level of the hero whom the ware was made for; 0 stands for the one who looks.
    int32_t GetSecretPrice(const SecretShopContent* content, int32_t level) const;
    int32_t GetSponsorPrice(const SponsorShopContent* content, int32_t level) const;
    int32_t SellPrice(const Item& item) const;      // of one
    int64_t SellItem(const Item& item, bool bSave); // the whole stack; the caller adds the gold

    // --- the depot, which all heroes share: pages of 16 places ---

    int32_t GetDepotEmptyPos(int32_t page, int32_t itemID) const; // -1 when nothing of it fits there
    void GetInItem(const Item& item, int32_t pos);                // from the bag
    void GetOutItem(const Item& item);                            // back to it
    int32_t GetDepotPagePrice() const;                            // diamonds, of the next page

    // --- maps and random events ---

    void RandomMap(const Item& item); // rolls a map's attributes (MapBuffContent); nothing for other items
    void RandomEvent(const RandomEventContent& content);

private:
    void Take(Item stack, int32_t num, bool save);
    // Worn skills may turn one of the hero's into another.
    void ReplaceEquipSpecial(const ItemData& equip);
    void RevertEquipSpecial(const ItemData& equip);
};

} // namespace game
