/*
 * Raises collected monsters grade by grade and answers what a grade costs and gives. The hero's
 * record holds the grade reached; GetNextQuality and GetNeedNum turn it into the next step and its
 * price. QualityUp and ShowRedPoint both go through these two, so the hint and the purchase agree
 * on the price.
 */
#include "game/features/growth/CollectManager.hpp"

#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

int32_t CollectManager::GetQuality(int32_t collectID) {
    const auto monster = Hero().GetCollectData(collectID);
    return monster ? monster->Quality() : 0;
}

int32_t CollectManager::GetAttr(const CollectContent& monster, int32_t quality) {
    // Must stay in the order of the grades, because the grade minus one is the index: 1 reads
    // WhiteAttr, 7 reads RedAttr.
    constexpr int32_t CollectContent::*Bonuses[] = {
        &CollectContent::WhiteAttr, &CollectContent::GreenAttr,  &CollectContent::BlueAttr, &CollectContent::PurpleAttr,
        &CollectContent::GoldAttr,  &CollectContent::OrangeAttr, &CollectContent::RedAttr};
    const bool isGrade = quality >= eItemQuality::Normal && quality <= eItemQuality::Red;
    return isGrade ? monster.*Bonuses[quality - 1] : 0;
}

const CollectLockContent* CollectManager::GetPage(uint8_t race) {
    for (const auto& [key, page] : HolderManager::m_CollectLockHolder.GetDict()) {
        if (page.Race == race) {
            return &page;
        }
    }
    return nullptr;
}

int32_t CollectManager::GetNextQuality(int32_t quality) {
    return quality >= eItemQuality::Null && quality < eItemQuality::Red ? quality + 1 : 0;
}

int32_t CollectManager::GetNeedNum(int32_t quality, bool isBoss) {
    const bool isGrade = quality >= eItemQuality::Normal && quality <= eItemQuality::Red;
    // A normal monster costs 10, 20, 40 and so on up to 640 at grade 7, a boss 2 up to 128. The
    // range check also keeps the shift from being negative.
    return isGrade ? (isBoss ? 2 : 10) << (quality - 1) : 0; // twice as many each time
}

CollectManager::Raising CollectManager::QualityUp(int32_t collectID) {
    const CollectContent* const row = HolderManager::m_CollectHolder.GetStaticInfo(collectID);
    if (!row) {
        return Raising::Unknown;
    }
    const int32_t next = GetNextQuality(GetQuality(collectID));
    if (next == 0) {
        return Raising::Highest;
    }
    // Payment comes before any change, so a refusal leaves neither a new record nor a higher
    // grade.
    if (!ItemManager::GetInst().PayItem(row->ItemID, GetNeedNum(next, row->IsBoss))) {
        return Raising::TooFewSouls;
    }
    AvatarData& hero = Hero();
    // A monster that was never raised has no record yet; its first grade creates one.
    auto monster = hero.GetCollectData(collectID);
    if (!monster) {
        monster = hero.MakeRecord<CollectData>();
        monster->CollectID = collectID;
        hero.AddCollect(monster, true);
    }
    monster->Quality = next;
    Player().UpdateAvatarCard();
    return Raising::Done;
}

bool CollectManager::ShowRedPoint(uint8_t race) const {
    for (const auto& [key, row] : HolderManager::m_CollectHolder.GetDict()) {
        if (race != 0 && row.Race != race) {
            continue;
        }
        const int32_t next = GetNextQuality(GetQuality(key));
        if (next != 0 && ItemManager::GetInst().GetItemNum(row.ItemID) >= GetNeedNum(next, row.IsBoss)) {
            return true;
        }
    }
    return false;
}

} // namespace game
