/*
 * Keeps the hero's runes: it makes them from stones, clears them again, adds up their effects and
 * runs a shop that offers such stones. The table Kinds steers both CheckFuwenEffect, which
 * combines the active runes of a type, and GetFuwenDescribe, which writes one rune's text. Making,
 * clearing and refreshing the shop each check or take the price before the hero's data changes.
 * The shop itself depends on the runes, since an active one can raise the level of its offers.
 */
#include "game/features/growth/FuwenManager.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"

namespace game {

using namespace eFuwenType;

namespace {

// What several active runes of a kind give together, and how a rune's own number is written.
enum class Total { Sum, Last, One };
enum class Number { None, Plus, Minus, PlusPercent, Percent, Plain };

// Ties an effect type to its way of adding up and its way of being written. A type without an
// entry counts as no effect and has no description.
struct Kind {
    int32_t type;
    Total total;
    Number number;
};

// In the order of their texts.
constexpr Kind Kinds[] = {
    {SkilLevel, Total::Sum, Number::Plus},
    {EquipAttrAdd, Total::Sum, Number::PlusPercent},
    {LotteryMoneyCost, Total::Sum, Number::Minus},
    {MissionExpAdd, Total::Sum, Number::PlusPercent},
    {TowerItemNum, Total::Sum, Number::PlusPercent},
    {ChallengeNum, Total::Sum, Number::Plus},
    {MercenaryMaxStar, Total::Sum, Number::Plus},
    {MissionLotteryMoneyAdd, Total::Sum, Number::Plus},
    {FuwenShopLevel, Total::Sum, Number::Plus},
    {RenzuExtraDrop, Total::Last, Number::None},
    {JinglingExtraDrop, Total::Last, Number::None},
    {ShouzuExtraDrop, Total::Last, Number::None},
    {AirenExtraDrop, Total::Last, Number::None},
    {WanglingExtraDrop, Total::Last, Number::None},
    {ChongzuExtraDrop, Total::Last, Number::None},
    {LongzuExtraDrop, Total::Last, Number::None},
    {EmoExtraDrop, Total::Last, Number::None},
    {TianshiExtraDrop, Total::Last, Number::None},
    {BianyiExtraDrop, Total::Last, Number::None},
    {KuileiExtraDrop, Total::Last, Number::None},
    {ExtraDenstyEquip, Total::Sum, Number::Plus},
    {SignAwardAdd, Total::Sum, Number::PlusPercent},
    {EquipRemakeCost, Total::Sum, Number::Percent},
    {JewelOddsAdd, Total::Sum, Number::PlusPercent},
    {MercenaryShopLegend, Total::Sum, Number::None},
    {MaxBagNum, Total::Sum, Number::Plus},
    {SnowJoke, Total::One, Number::None},
    {ItemDropRate, Total::Sum, Number::PlusPercent},
    {SecretShopRefreshNum, Total::Sum, Number::Plus},
    {RedMonster, Total::One, Number::None},
    {WeaponSoulAdd, Total::Sum, Number::Plus},
    {EquipMaxAttr, Total::Last, Number::None},
    {GrowAttr, Total::Sum, Number::Percent},
    {MaxLevel, Total::Sum, Number::Plain},
    {ForverChallengeNum, Total::Sum, Number::Plain},
};

// The pointer leads into Kinds itself; GetFuwenDescribe relies on that to work out the position of
// the entry.
const Kind* FindKind(int32_t type) {
    const auto* const found = std::ranges::find(Kinds, type, &Kind::type);
    return found == std::end(Kinds) ? nullptr : found;
}

// The percent forms take hundredths of a percent, so 250 means 2.5%. Minus writes its own sign and
// drops that of the argument: both 20 and -20 become " - 20". The absolute value is taken in 64
// bits, because the lowest int32_t has no positive counterpart in 32.
std::string Written(int32_t argument, Number number) {
    const float hundredth = static_cast<float>(argument) / 100;
    switch (number) {
    case Number::Plus:
        return engine::Concat(" + ", argument);
    case Number::Minus:
        return engine::Concat(" - ", std::abs(int64_t{argument}));
    case Number::PlusPercent:
        return engine::Concat(" + ", hundredth, "%");
    case Number::Percent:
        return engine::Concat(hundredth, "%");
    case Number::Plain:
        return engine::ToText(argument);
    default:
        return {};
    }
}

const FuwenContent* RowOf(int32_t fuwenID) {
    return HolderManager::m_FuwenHolder.GetStaticInfo(fuwenID);
}

std::vector<int32_t> StonesOf(const FuwenContent& row) {
    return {row.RedItemID, row.GreenItemID, row.BlueItemID};
}

bool Contains(const std::vector<int32_t>& list, int32_t value) {
    return std::ranges::find(list, value) != list.end();
}

} // namespace

int32_t FuwenManager::CheckFuwenEffect(int32_t type) const {
    const Kind* const kind = FindKind(type);
    const auto& hero = Player().MyAvatarData;
    // Asked before there is a hero, the answer is simply 0.
    if (!kind || !hero) {
        return 0;
    }
    int64_t value = 0;
    for (const int32_t id : hero->FuwenList()) {
        const FuwenContent* const row = RowOf(id);
        if (row && row->EffectType == type) {
            // Two active runes with 5 and 10, in that order, give 15 as Sum, 10 as Last and 1 as
            // One. For Last the order of FuwenList decides.
            value = kind->total == Total::Sum    ? value + row->EffectArg
                    : kind->total == Total::Last ? row->EffectArg
                                                 : 1;
        }
    }
    return engine::ToInt32(value);
}

// --- making and clearing them ---

int32_t FuwenManager::CheckActive(const std::vector<int32_t>& stones) const {
    // The given stones may be more than a rune needs, as only their presence is tested. Among
    // several possible runes the first in the table's order is returned.
    const std::vector<int32_t> active = Hero().FuwenList();
    for (const auto& [id, row] : HolderManager::m_FuwenHolder.GetDict()) {
        if (!Contains(active, id) &&
            std::ranges::all_of(StonesOf(row), [&](int32_t stone) { return Contains(stones, stone); })) {
            return id;
        }
    }
    return 0;
}

bool FuwenManager::ActiveFuwen(int32_t fuwenID) {
    const FuwenContent* const row = RowOf(fuwenID);
    // Checked before paying, so that no stones are spent on a rune that is already active.
    if (!row || Contains(Hero().FuwenList(), fuwenID)) {
        return false;
    }
    IntListList stones;
    for (const int32_t stone : StonesOf(*row)) {
        // One entry per stone, as item ID and number.
        stones.push_back({{stone, 1}});
    }
    if (!ItemManager::GetInst().PayItems(stones)) {
        return false;
    }
    Hero().AddActiveFuwen(fuwenID);
    Player().UpdateAvatarCard();
    return true;
}

// The price is 80 plus the average of 2 to the power of each stone's last two digits. Stones that
// end in 02, 02 and 04 give (4 + 4 + 16) / 3 = 8, so 88 diamonds. The 80 is added in 64 bits, so a
// large average cannot overflow the sum.
int32_t FuwenManager::GetClearCost(int32_t fuwenID) const {
    const FuwenContent* const row = RowOf(fuwenID);
    if (!row) {
        return 0;
    }
    float sum = 0;
    for (const int32_t stone : StonesOf(*row)) {
        sum += std::exp2(static_cast<float>(stone % 100)); // the rarer, the higher its last digits
    }
    return engine::ToInt32(80 + int64_t{engine::ToInt32(sum / 3)});
}

FuwenManager::Clearing FuwenManager::ClearFuwen(int32_t fuwenID) {
    const FuwenContent* const row = RowOf(fuwenID);
    if (!row) {
        return Clearing::NotActive;
    }
    const int32_t cost = GetClearCost(fuwenID);
    if (Account().Diamond() < cost) {
        return Clearing::TooFewDiamonds;
    }
    // Removal decides whether the rune was active, so it must come before the refund; otherwise
    // stones would be handed out for a rune the hero does not have.
    if (!Hero().RemoveFuwen(fuwenID)) {
        return Clearing::NotActive;
    }
    for (const int32_t stone : StonesOf(*row)) {
        ItemManager::GetInst().AddItem(stone, 1);
    }
    Player().AddDiamond(-cost, false);
    Player().UpdateAvatarCard();
    return Clearing::Done;
}

void FuwenManager::ForceActiveEquipFuwen() {
    const auto& hero = Player().MyAvatarData;
    for (const auto& [id, row] : HolderManager::m_FuwenHolder.GetDict()) {
        // Goes by the effect type and not by fixed IDs, so a new table row of this type is
        // included without a change here.
        if (hero && row.EffectType == EquipAttrAdd) {
            hero->AddActiveFuwen(id);
        }
    }
}

// --- the screen ---

int32_t FuwenManager::GetNextFuwen(uint8_t quality, int32_t currItemID) const {
    // Both hold the smallest ID found so far, with 0 for none yet: first among all fitting stones,
    // next among those above currItemID. With 11, 14 and 18 in the bag, 14 leads to 18, and 18
    // leads round to 11.
    int32_t first = 0;
    int32_t next = 0;
    const auto takeSmaller = [](int32_t& least, int32_t id) { least = least == 0 ? id : std::min(least, id); };
    for (const auto& item : Hero().ItemData()) {
        const int32_t id = item->ItemID();
        const ItemContent* const row = IsEquipID(id) ? nullptr : HolderManager::m_ItemHolder.GetStaticInfo(id);
        if (row && row->Sort == eItemType::Fuwen && row->Quality == quality) {
            takeSmaller(first, id);
            if (id > currItemID) {
                takeSmaller(next, id);
            }
        }
    }
    return next != 0 ? next : first;
}

std::string FuwenManager::GetFuwenDescribe(int32_t fuwenID) const {
    const FuwenContent* const row = RowOf(fuwenID);
    const Kind* const kind = row ? FindKind(row->EffectType) : nullptr;
    if (!kind) {
        return {};
    }
    // The place in Kinds is the offset of the text: the third entry, LotteryMoneyCost, has the
    // text FirstRune + 2. Inserting or moving an entry therefore shifts the texts of those after
    // it.
    const auto textID = static_cast<int32_t>(Texts::FirstRune + (kind - Kinds));
    return kind->number == Number::None ? Common::GetText(textID)
                                        : Common::GetTextS(textID, Written(row->EffectArg, kind->number));
}

// --- the shop ---

bool FuwenManager::RefreshShop() {
    // False here means that nothing was bought, yet a paid refresh without three equal qualities
    // returns false as well. A caller cannot tell the two apart by the result.
    if (!Player().MyAvatarData || !Player().AddDiamond(-GetRefreshCost(), false)) {
        return false;
    }
    AvatarData& hero = Hero();
    hero.ClearFuwenShopItem();

    // Runes widen the choice only upwards: with an effect of 2 the highest level rises by 2, while
    // the lowest stays 3.
    const int32_t highest = DEFINE::MAX_FUWEN_SHOP_ITEM_LEVEL + CheckFuwenEffect(FuwenShopLevel);
    std::vector<const ItemContent*> stones;
    for (const auto& [id, row] : HolderManager::m_ItemHolder.GetDict()) {
        if (row.Sort == eItemType::Fuwen && row.Level >= 3 && row.Level <= highest) {
            stones.push_back(&row);
        }
    }
    // The search below takes the first stone that fits, so the highest levels must come first to
    // get their chance before the common ones.
    std::ranges::stable_sort(stones, std::greater(), &ItemContent::Level);

    int32_t drawn[3];
    for (int32_t pos = 0; pos < 3; ++pos) {
        const int32_t quality = drawn[pos] = engine::Random::Between(1, 4);
        const int32_t chance = engine::Random::Below(10000);
        // One number is drawn for the whole place. If a level 5 stone has an ExtraArg of 499 and a
        // level 4 stone of the same quality 1999, draws up to 499 give the first and 500 to 1999
        // the second. Higher draws go on to lower levels or leave the place empty.
        const auto fits = [&](const ItemContent* row) { return row->Quality == quality && row->ExtraArg >= chance; };
        const auto stone = std::ranges::find_if(stones, fits);
        if (stone != stones.end()) {
            const auto offer = hero.MakeRecord<ItemData>();
            offer->ItemID = (*stone)->Key;
            offer->Num = 1;
            offer->Pos = pos;
            offer->IsNew = true;
            hero.AddFuwenShopItem(offer, true);
        }
    }
    // Compares the drawn qualities: 2, 2, 2 wins the offers, 2, 2, 3 does not.
    if (drawn[0] != drawn[1] || drawn[1] != drawn[2]) {
        return false;
    }
    for (const auto& offer : hero.FuwenShopData()) {
        ItemManager::GetInst().AddItem(offer->ItemID(), 1); // the offer itself stays on the shelf
        HUDAwardMediator::GetInst().ShowAward(offer->ItemID(), 1, 1);
    }
    return true;
}

} // namespace game
