// The smith: holes and jewels, reforging, enchanting, splitting.
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/Luck.hpp"
#include "game/features/News.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/items/Gains.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

namespace {

// Takes 64 bits, so that callers can multiply levels and counts before the price is corrected.
int32_t SmithPrice(int64_t price) {
    return TarotManager::GetInst().CorrectPrice(price, eTarotEffectType::EquipStrengthPrice);
}

// --- what is left of split pieces ---

using Goods = engine::OrderedMap<int32_t, int64_t>; // item id and count

// Adds up counts of the same item. A list without both id and count, such as an empty one, is
// passed over.
void Collect(Goods& goods, const IntList& item) {
    if (item.size() >= 2) {
        goods[item[0]] += item[1];
    }
}

// SplitItem is certain; the extras come all together or not at all, on a single roll. The odds are
// in ten-thousandths: 2500 with a luck factor of 1 wins a quarter of the time, and 0 never wins.
void Split(Goods& goods, const XilianContent& row) {
    Collect(goods, row.SplitItem);
    const auto odds = static_cast<float>(row.ExtraOdds);
    if (LuckFactor(100) * odds > static_cast<float>(engine::Random::Below(10000))) {
        for (const auto& extra : row.ExtraItems) {
            Collect(goods, extra.list);
        }
    }
}

void Give(const Goods& goods) {
    for (const auto& [itemID, count] : goods) {
        GainItem(itemID, engine::ToInt32(count));
    }
}

} // namespace

bool ItemManager::IsWorkedOn(const ItemData& equip) {
    return equip.HasHole() != 0 || equip.ChongzhuNum() != 0 || equip.FumoNum() != 0;
}

// --- holes and jewels ---

int32_t ItemManager::GetHolePrice(const Item& equip) const {
    // For a piece of level 30 this is 60,000 before the correction; setting a jewel costs half of
    // it.
    return SmithPrice(int64_t{equip->EquipLevel()} * 2000);
}

int32_t ItemManager::GetInlayPrice(const Item& equip) const {
    return SmithPrice(int64_t{equip->EquipLevel()} * 1000);
}

int32_t ItemManager::GetRemovePrice(const Item& equip) const {
    return GetInlayPrice(equip);
}

bool ItemManager::MakeHole(const Item& equip) {
    const int32_t price = equip ? GetHolePrice(equip) : 0;
    // PayItem comes last because it takes the item: a check after it could refuse with the item
    // already gone. The gold has to be more than the price, not just equal to it.
    if (!equip || equip->HasHole() != 0 || Account().Gold() <= price ||
        !PayItem(DEFINE::EQUIP_STRENGTH_HOLE_ITEM_ID, 1)) {
        return false;
    }
    Player().AddGold(-int64_t{price}, true);
    equip->HasHole = 1;
    return true;
}

bool ItemManager::InlayJewel(const Item& equip, const Item& jewel) {
    const int32_t price = equip ? GetInlayPrice(equip) : 0;
    if (!equip || equip->HasHole() == 0 || equip->JewelID() != 0 || !jewel || jewel->Num() <= 0 ||
        Account().Gold() <= price) {
        return false;
    }
    Player().AddGold(-int64_t{price}, true);
    // The id is copied before CostItem, which may use up the last jewel of the stack.
    equip->JewelID = jewel->ItemID();
    CostItem(jewel, 1);
    MissionManager::GetInst().UpdateMission(eMissionType::JinglianEquip, 0);
    return true;
}

bool ItemManager::RemoveJewel(const Item& equip) {
    const int32_t price = equip ? GetRemovePrice(equip) : 0;
    // The jewel goes back into the bag as the last condition. If it cannot be added, it stays in
    // the piece and no gold is taken.
    if (!equip || equip->JewelID() == 0 || Account().Gold() <= price || !AddItem(equip->JewelID(), 1)) {
        return false;
    }
    Player().AddGold(-int64_t{price}, true);
    equip->JewelID = 0;
    return true;
}

// --- merging jewels ---

int32_t ItemManager::GetHechengPrice(const Item& jewel) const {
    const ItemContent* const row = jewel ? HolderManager::m_ItemHolder.GetStaticInfo(jewel->ItemID()) : nullptr;
    const int32_t quality = row ? row->Quality : 0;
    // Only purple and gold jewels cost gold; others, and no jewel at all, give 0.
    return SmithPrice(quality == eItemQuality::Purple ? 50000 : quality == eItemQuality::Gold ? 200000 : 0);
}

int32_t ItemManager::GetHechengOdds(int32_t sum) const {
    constexpr int32_t Odds[] = {0, 5, 15, 23, 29, 35}; // by the number of jewels
    // Five jewels have the best base, 35 percent; more than five, like a negative number, give 0.
    const double base = sum >= 0 && std::cmp_less(sum, std::size(Odds)) ? Odds[sum] : 0;
    // The rune counts in hundredths of a percent, so 250 adds 2.5 to the odds.
    const auto rune = static_cast<float>(FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::JewelOddsAdd)) / 100;
    const double odds = base + TarotManager::GetInst().GetTarotAttr(base, eTarotEffectType::JewelOdds, true) + rune;
    return std::clamp(engine::ToInt32(odds), 0, 100);
}

// Returns -1 if nothing was done, 0 if the merge failed with gold, jewels and material spent, and
// otherwise the id of the new jewel.
int32_t ItemManager::HechengJewel(const Item& jewel, int32_t sum) {
    const int64_t price = int64_t{GetHechengPrice(jewel)} * sum;
    if (!jewel || sum <= 0 || jewel->Num() < sum || Account().Gold() <= price ||
        !PayItem(DEFINE::JEWEL_HECHENG_MATERIAL_ITEM_ID, sum)) {
        return -1;
    }
    // The better jewel has the next id. It is worked out before CostItem takes the old ones away.
    const int32_t betterID = jewel->ItemID() + 1;
    const bool isSuccess = engine::Random::Below(100) < GetHechengOdds(sum);
    Player().AddGold(-price, true);
    CostItem(jewel, sum);
    if (isSuccess) {
        AddItem(betterID, 1);
    }
    return isSuccess ? betterID : 0;
}

// --- reforging ---

const XilianContent* ItemManager::GetXilianContent(const Item& equip) const {
    // Finds the row of the same quality with the highest level that the piece reaches: with rows
    // for 1, 20 and 40, a piece of level 35 gets the one for 20. Null if none fits; `equip` itself
    // must not be null.
    const XilianContent* best = nullptr;
    for (const auto& [id, row] : HolderManager::m_XilianHolder.GetDict()) {
        if (row.Quality == equip->Quality() && row.Level <= equip->EquipLevel() &&
            row.Level > (best ? best->Level : 0)) {
            best = &row;
        }
    }
    return best;
}

int32_t ItemManager::GetChongzhuPrice(const Item& equip) const {
    constexpr int32_t Most = 100'000'000;
    // Each reforging makes the next one dearer. With a base price of 1000 the first costs 2000 and
    // the third 6000, before tarot and rune.
    const int64_t price = int64_t{GetBaseBuyPrice(equip)} * (int64_t{equip->ChongzhuNum()} + 1) * 2;
    const auto rune = static_cast<float>(FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::EquipRemakeCost));
    return std::clamp(engine::ToInt32((1 + rune / 10000) * static_cast<float>(SmithPrice(price))), 0, Most);
}

bool ItemManager::ChongzhuItem(const Item& equip, const Attr& attr) {
    // An enchanted piece can no longer be reforged, so reforging has to come first.
    if (!equip || !attr || equip->FumoNum() != 0) {
        return false;
    }
    const std::string reforged = equip->ChongzhuStr();
    const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(equip->ItemID());
    const XilianContent* const costs = GetXilianContent(equip);
    const int32_t price = GetChongzhuPrice(equip);
    // The first reforging is free to pick an attribute; from then on only the one kept in
    // ChongzhuStr is accepted. PayItems comes last, so that no material is lost to a refusal.
    if ((!reforged.empty() && reforged != attr->gameDataStr) || !row || !costs || Account().Gold() <= price ||
        !PayItems(costs->NeedItem)) {
        return false;
    }
    Player().AddGold(-price, true);
    equip->ChongzhuStr = attr->gameDataStr;
    GetRandomAttr(*attr, equip->EquipLevel(), equip->Quality(), row->EquipType, true, false);
    equip->ChongzhuNum += 1;
    MissionManager::GetInst().UpdateMission(eMissionType::XilianEquip, 0);
    UIManager::GetInst().Tell(News::ChongzhuSuccess, {attr});
    return true;
}

// --- enchanting ---

int32_t ItemManager::GetFumoMaterial(int32_t equipID) const {
    // Only these four types can be enchanted. All others, and pieces without a row, give 0, which
    // FumoEquip answers with NotThisType.
    constexpr std::pair<int32_t, int32_t> Materials[] = {
        {eEquipType::Head, DEFINE::EQUIP_FUMO_HEAD_ITEM_ID},
        {eEquipType::Foot, DEFINE::EQUIP_FUMO_SHOE_ITEM_ID},
        {eEquipType::Ring, DEFINE::EQUIP_FUMO_RING_ITEM_ID},
        {eEquipType::Necklace, DEFINE::EQUIP_FUMO_NECK_ITEM_ID},
    };
    const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(equipID);
    for (const auto& [equipType, itemID] : Materials) {
        if (row && row->EquipType == equipType) {
            return itemID;
        }
    }
    return 0;
}

int32_t ItemManager::GetFumoPrice() const {
    return SmithPrice(1'000'000);
}

// Nothing is taken before all checks have passed, and the first that fails decides the answer.
ItemManager::Enchanting ItemManager::FumoEquip(const Item& equip) {
    if (!equip) {
        return Enchanting::NoPiece;
    }
    const int32_t material = GetFumoMaterial(equip->ItemID());
    const int32_t price = GetFumoPrice();
    if (material == 0) {
        return Enchanting::NotThisType;
    }
    if (GetItemNum(material) <= 0) {
        return Enchanting::NoMaterial;
    }
    if (equip->FumoNum() >= DEFINE::MAX_FUMO_NUM) {
        return Enchanting::OftenEnough;
    }
    // Gold equal to the price is enough here, whereas MakeHole and InlayJewel want more than the
    // price.
    if (Account().Gold() < price) {
        return Enchanting::TooLittleGold;
    }
    PayItem(material, 1);
    Player().AddGold(-price, true);
    for (int32_t i = 0; i < equip->ItemAttrCount(); ++i) {
        const Attr attr = equip->GetItemAttr(i);
        // Works on the value as it stands, so repeated enchanting compounds: if the constant were
        // 0.1, 100 would become 110 and then 121.
        attr->Value = attr->Value() * (1 + DEFINE::EQUIP_FUMO_VALUE);
    }
    equip->FumoNum = static_cast<uint8_t>(equip->FumoNum() + 1);
    MissionManager::GetInst().UpdateMission(eMissionType::JinglianEquip, 0);
    UIManager::GetInst().Tell(News::FumoSuccess);
    return Enchanting::Done;
}

// --- splitting ---

bool ItemManager::SplitEquip(const Item& equip, bool save) {
    if (!equip) {
        return false;
    }
    // The row is looked up before the piece is removed, since what it leaves depends on its
    // quality and level.
    if (const XilianContent* const row = GetXilianContent(equip)) {
        RemoveItem(equip, save, true);
        Goods goods;
        Split(goods, *row);
        Give(goods);
    }
    return true;
}

void ItemManager::MultiSplit(const Items& equips) {
    // All pieces share one sum, so an item that three of them leave twice each is given once, as
    // 6. RemoveItem is told not to save; SaveItem does it once at the end, after the goods are
    // given.
    Goods goods;
    for (const Item& equip : equips) {
        if (const XilianContent* const row = GetXilianContent(equip)) {
            RemoveItem(equip, false, true);
            Split(goods, *row);
        }
    }
    Give(goods);
    Hero().SaveItem();
}

} // namespace game
