// What maps carry into their battles, and the events of fate.
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/core/Common.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/items/Gains.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/TanxianManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

namespace Random = engine::Random;

namespace {

// --- maps ---

constexpr uint8_t Reward = 1; // BuffOrDebuff: grows with the weight of all that was drawn

// The record is filled before it is handed to the map. RandomMap calls SaveItemAttr once, after
// the last attribute.
void AddAttr(ItemData& map, int32_t key, double value) {
    const auto attr = map.MakeRecord<ItemAttr>();
    attr->Key = key;
    attr->Value = value;
    map.AddItemAttr(attr, false);
}

// One of a group's rows by their odds. Those with the highest keys come first.
const MapBuffContent& Draw(std::vector<const MapBuffContent*> rows) {
    // The vector came by value, so sorting leaves the caller's list as it was. The result refers
    // to a row of the holder, not to this copy, and stays valid after the return.
    std::ranges::sort(rows, std::greater(), &MapBuffContent::Key);
    int64_t left = Random::Below(10000);
    for (const MapBuffContent* const row : rows) {
        // With odds of 3000 and 2000, a draw of 4000 passes the first row, leaves 1000 and takes
        // the second.
        if (left <= row->Odds) {
            return *row;
        }
        left -= row->Odds;
    }
    // Reached when the odds add up to less than the draw: with 3000 and 2000, a draw of 7000 falls
    // to the row with the highest key. The rows must not be empty, which RollBuffs checks before
    // it calls.
    return *rows.front();
}

// Answers with the weight.
float Roll(ItemData& map, const MapBuffContent& row) {
    // AttrArgs holds the lowest value and the limit; one that is not there counts as 0. Without a
    // limit the attribute gets the lowest value as it stands and the full AddWeights.
    const int32_t lowest = row.AttrArgs.empty() ? 0 : row.AttrArgs[0];
    const int32_t limit = row.AttrArgs.size() < 2 ? 0 : row.AttrArgs[1];
    if (limit == 0) {
        AddAttr(map, row.Key, lowest);
        return static_cast<float>(row.AddWeights);
    }
    const int32_t value = Random::Between(lowest, limit);
    AddAttr(map, row.Key, value);
    // The weight follows the share of the limit that was reached: 30 of 40 with AddWeights 20
    // gives 600 / 40 = 15.
    return static_cast<float>(int64_t{value} * row.AddWeights) / static_cast<float>(limit);
}

// At most one of each group. A group whose rows all ask for a better map wastes the draw.
float RollBuffs(ItemData& map, uint8_t quality) {
    engine::OrderedMap<uint8_t, std::vector<const MapBuffContent*>> groups;
    for (const auto& [key, row] : HolderManager::m_MapBuffHolder.GetDict()) {
        if (row.BuffOrDebuff != Reward) {
            // The group is entered before the quality check, so it can be picked even when it
            // stays empty.
            auto& group = groups[row.Group];
            if (row.MinQuality <= quality) {
                group.push_back(&row);
            }
        }
    }
    // Quality 3, if inside the range, means 4 draws. A quality outside it gets none, and so a
    // weight of 0.
    const int32_t draws = quality >= eItemQuality::Normal && quality <= eItemQuality::Red ? quality + 1 : 0;
    float weight = 0;
    for (int32_t i = 0; i < draws && !groups.Empty(); ++i) {
        const auto left = groups.Keys();
        const uint8_t group = Random::Pick(left);
        // An empty group is not removed and can waste a later draw too. One that gave a row is
        // removed, after the last use of the reference to its rows.
        if (const auto& rows = groups[group]; !rows.empty()) {
            weight += Roll(map, Draw(rows));
            groups.Remove(group);
        }
    }
    return weight;
}

void AddRewards(ItemData& map, uint8_t quality, float weight) {
    for (const auto& [key, row] : HolderManager::m_MapBuffHolder.GetDict()) {
        if (row.BuffOrDebuff != Reward) {
            continue;
        }
        if (row.AttrType == eMapAttr::DropItemRate || row.AttrType == eMapAttr::DropSoulRate) {
            // The cube makes quality count for much: weight 10 gives 80 at quality 2 and 270 at
            // quality 3. With a weight of 0 the attribute is still added, with value 0.
            AddAttr(map, key, weight * static_cast<float>(quality * quality * quality));
        } else if ((row.AttrType == eMapAttr::DropItemNum || row.AttrType == eMapAttr::DropSoulNum) &&
                   row.NeedWeights > 0 && weight >= static_cast<float>(row.NeedWeights)) {
            // Whole multiples count: weight 25 with NeedWeights 10 gives 2. The condition above
            // keeps out a division by zero and an attribute of value 0.
            AddAttr(map, key, std::trunc(weight / static_cast<float>(row.NeedWeights)));
        }
    }
}

// --- events ---

int32_t ArgAt(const RandomEventContent& content, size_t list, size_t place = 0) {
    // A place that the row does not have reads as 0, so callers can ask for arguments that a row
    // leaves out.
    const IntListList& args = content.EventArgs;
    return list < args.size() && place < args[list].list.size() ? args[list].list[place] : 0;
}

// The 1 is added so that highest itself can come up.
int32_t DrawAmount(int32_t lowest, int32_t highest) {
    return Random::Between(lowest, highest + 1);
}

void GetRandomItem(const RandomEventContent& content) {
    // The first list holds the ids to pick from, the second and third the lowest and highest
    // number: {{12, 13}, {1}, {3}} gives one to three of item 12 or 13. Without ids the event ends
    // with no gain.
    if (content.EventArgs.empty() || content.EventArgs[0].list.empty()) {
        return;
    }
    const int32_t num = DrawAmount(ArgAt(content, 1), ArgAt(content, 2));
    const int32_t itemID = Random::Pick(content.EventArgs[0].list);
    GainItem(itemID, num);
    if (const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID)) {
        Announce(Common::GetTextS(Texts::FoundItems, num, Common::GetText(row->Name)));
    }
}

void GetRandomEquip(uint8_t quality) {
    const int32_t type = Random::Between(eEquipType::Head, eEquipType::Hallows + 1);
    const int32_t level = Hero().Level();
    const auto equip = ItemManager::GetInst().CreateEquip(type, quality, level, eDropBattleType::Shop);
    GainEquip(equip);
    if (const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(equip->ItemID())) {
        // The colour follows the quality of the finished piece, not the one that was asked for.
        Announce(Common::GetTextS(Texts::FoundEquipment, InQualityColor(Common::GetText(row->Name), equip->Quality())));
    }
}

// The merchant of the secret shop comes to the town.
void CallMerchant() {
    Hero().SecretRefreshNum = FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::SecretShopRefreshNum);
    ItemManager::GetInst().RefreshSecretShop(true);
    featuresPort.CHomeNpc.CreateHomeNpc();
    Announce(Common::GetText(Texts::StrangerHasCome));
}

} // namespace

// Rolls a map once: one that already has attributes is left alone, as are other items and null.
void ItemManager::RandomMap(const Item& item) {
    const ItemContent* const row = item ? ItemRow(item->ItemID()) : nullptr;
    if (row && row->Sort == eItemType::Map && item->ItemAttrCount() == 0) {
        // RollBuffs is an argument and so runs first: its attributes go in before the rewards,
        // which need its weight.
        AddRewards(*item, row->Quality, RollBuffs(*item, row->Quality));
        item->SaveItemAttr();
    }
}

void ItemManager::RandomEvent(const RandomEventContent& content) {
    // Called by the gold and diamond cases alone, so the other events do not read their first list
    // as a range.
    const auto drawAmount = [&] { return DrawAmount(ArgAt(content, 0, 0), ArgAt(content, 0, 1)); };
    switch (content.EventType) {
    case eRandomEventType::GetGold: {
        const int32_t gold = drawAmount();
        Player().AddGold(gold, true);
        Announce(Common::GetTextS(Texts::FoundGold, gold));
        break;
    }
    case eRandomEventType::GetDiamond: {
        const int32_t diamonds = drawAmount();
        Player().AddDiamond(diamonds, true);
        Announce(Common::GetTextS(Texts::FoundDiamonds, diamonds));
        break;
    }
    case eRandomEventType::RandomItem:
        GetRandomItem(content);
        break;
    case eRandomEventType::GetEquip:
        GetRandomEquip(static_cast<uint8_t>(ArgAt(content, 0)));
        break;
    case eRandomEventType::CallBusinessman:
        CallMerchant();
        break;
    case eRandomEventType::Tanxian:
        TanxianManager::GetInst().AddTanxianData(ArgAt(content, 0));
        Announce(Common::GetTextS(Texts::FoundTrail, TanxianManager::GetTanxianName(ArgAt(content, 0))));
        break;
    default: // the others give nothing
        break;
    }
}

} // namespace game
