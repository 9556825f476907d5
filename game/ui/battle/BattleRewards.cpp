/*
 * Pays out the rewards of a finished challenge and writes down the progress it brings. Grant
 * counts the mission, decides whether the challenge pays, lets GiveAll hand out the goods, and
 * then calls Record for the account's counters. Each reward passes through Give or GiveEquip,
 * which change the player's belongings at once; the returned list tells what was given, for
 * showing. Payment comes before Record, because the rule for escorts reads battle data that Record
 * is about to change.
 */
#include "game/ui/battle/BattleRewards.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/features/progress/TanxianManager.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "game/ui/framework/notices/HUDAwardMediator.hpp"

namespace game::BattleRewards {

namespace {

using Item = engine::Ref<ItemData>;
using Items = std::vector<Item>;

AvatarDataManager& Player() {
    return AvatarDataManager::GetInst();
}

// --- one reward ---

Item AsCard(int32_t itemID, int32_t count) {
    // A stand-alone ItemData with an id and a number. It describes what was given and is not
    // itself put among the player's items.
    const Item card = engine::MakeShared<ItemData>();
    card->ItemID = itemID;
    card->Num = count;
    return card;
}

// The quality is clamped before it is narrowed to a byte, since 300 would otherwise wrap to 44.
// When no equipment can be made, nothing is announced or added and the answer is null.
Item GiveEquip(int32_t equipID, int32_t quality, int32_t level) {
    const auto possible = static_cast<uint8_t>(std::clamp<int32_t>(quality, eItemQuality::Normal, eItemQuality::Cyan));
    const Item equip = ItemManager::GetInst().CreateEquip(possible, equipID, level);
    if (equip) {
        HUDAwardMediator::GetInst().ShowAward(equipID, equip->Quality(), 1);
        ItemManager::GetInst().AddEquip(equip);
    }
    return equip;
}

// Absent for ids that are no reward.
Item Give(int32_t id, int32_t amount) {
    // Equipment has to be sorted out first: its second number is no count, and the piece takes the
    // avatar's present level.
    if (IsEquipID(id)) { // their amount is a quality
        return GiveEquip(id, amount, Player().MyAvatarData->Level());
    }
    if (!IsItemID(id)) {
        return {};
    }
    // Experience, diamonds and gold are totals of the player and have their own Add methods. Other
    // ids are announced and added as items here. In both cases the answer is a card with the same
    // id and number.
    switch (static_cast<uint32_t>(id)) {
    case DEFINE::ITEM_EXP:
        Player().AddExp(amount, true);
        break;
    case DEFINE::ITEM_DIAM:
        Player().AddDiamond(amount, true);
        break;
    case DEFINE::ITEM_GOLD:
        Player().AddGold(amount, true);
        break;
    default:
        HUDAwardMediator::GetInst().ShowAward(id, 0, amount);
        ItemManager::GetInst().AddItem(id, amount);
    }
    return AsCard(id, amount);
}

// --- those of a challenge ---

Items GiveDestiny(const ChallengeContent& challenge) {
    // Equipment from these challenges gets this fixed level, where Give uses the avatar's.
    constexpr int32_t Level = 1000;
    Items given;
    // Without entries there is no index to draw, so this must come before the random choice.
    if (challenge.FirstAward.empty()) {
        return given;
    }
    const auto& chosen = challenge.FirstAward[static_cast<size_t>(
        engine::Random::Below(static_cast<int32_t>(challenge.FirstAward.size())))].list;
    const int32_t more = FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::ExtraDenstyEquip);
    // One entry is drawn, and the effect repeats that same entry: with 0 extra there is one piece,
    // with 2 there are three, each created separately. The size is tested before the id and
    // quality are read, so a shorter entry gives nothing.
    for (int32_t i = 0; i <= more && chosen.size() >= 2; ++i) {
        given.push_back(GiveEquip(chosen[0], chosen[1], Level));
    }
    return given;
}

Items GiveAll(const ChallengeContent& challenge) {
    if (challenge.BattleType == eBattleType::Destiny) {
        return GiveDestiny(challenge);
    }
    // In ten-thousandths on top of the whole: 500 adds five percent. Outside the tower it is 0,
    // which leaves the amounts as the table has them.
    const int32_t bonus = challenge.BattleType == eBattleType::Tower
                              ? FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::TowerItemNum)
                              : 0;
    Items given;
    for (const auto& award : challenge.FirstAward) {
        if (award.list.size() >= 2) {
            // Worked out in 64 bits so that the product cannot overflow, then rounded up. An
            // amount of 3 with a bonus of 500 makes 31500, and (31500 + 9999) / 10000 is 4;
            // without a bonus it is 39999 / 10000, so still 3.
            const int64_t tenThousandths = int64_t{award.list[1]} * (10'000 + bonus);
            given.push_back(Give(award.list[0], engine::ToInt32((tenThousandths + 9'999) / 10'000)));
        }
    }
    return given;
}

// --- progress ---

void RecordTower(int32_t challengeID) {
    constexpr int32_t First = DEFINE::CHALLENGE_TOWER_ID;
    ForverData& account = Player().ForverData;
    const int32_t cleared = account.TowerFloor();
    // With 4 floors cleared, ids from First + 4 on raise the count, and by one at most; repeating
    // a lower floor leaves it alone. The count also stays when the table has no First + 5, so it
    // does not run past the last floor.
    if (challengeID >= First + cleared && HolderManager::m_ChallengeHolder.Contains(First + cleared + 1)) {
        account.TowerFloor += 1;
    }
    // One is taken off whether or not the floor was new.
    account.TowerNum += -1;
    account.SetChallengeSuccess(challengeID);
}

void RecordExploration(int32_t challengeID) {
    if (const auto& exploration = TanxianManager::GetInst().CurrTanxianData()) {
        Player().MyAvatarData->RemoveTanxianItem(exploration);
    }
    WeaponManager::GetInst().CheckChallengeSuccess(challengeID);
}

// Goes by the battle type the caller passed, while GiveAll goes by the one in the table. Types
// without a case leave no trace here.
void Record(int32_t battleType, int32_t challengeID) {
    ForverData& account = Player().ForverData;
    switch (battleType) {
    case eBattleType::Protect:
        account.SetChallengeSuccess(challengeID);
        break;
    case eBattleType::Tower:
        RecordTower(challengeID);
        break;
    case eBattleType::Forver:
        account.ForverFloor = 0;
        AchieveManager::GetInst().UpdateAchieve(eAchieveType::Forver, 1000);
        break;
    case eBattleType::Destiny:
        // Raises the difficulty and then falls through on purpose, since these challenges also end
        // an exploration.
        account.ForverDifficulty += 1;
        [[fallthrough]];
    case eBattleType::Challenge:
    case eBattleType::PhypleMap:
        RecordExploration(challengeID);
        break;
    default:
        break;
    }
}

} // namespace

Items Grant(int32_t battleType, int32_t challengeID) {
    MissionManager::GetInst().UpdateMission(eMissionType::ClearMode, challengeID);
    const ChallengeContent* const challenge = HolderManager::m_ChallengeHolder.GetStaticInfo(challengeID);
    // An escort is rewarded the first time only.
    const bool isPaid = challenge && battleType != eBattleType::None &&
                        (battleType != eBattleType::Protect ||
                         Player().ForverData.GetBattleData(challengeID)->First() == 1);
    Items given = isPaid ? GiveAll(*challenge) : Items();
    // Give answers with null for ids that are no reward, and GiveEquip when nothing was made;
    // callers get a list without such gaps.
    std::erase(given, nullptr);
    // Also runs when nothing was paid, so a repeated escort still counts as a success.
    Record(battleType, challengeID);
    AchieveManager::GetInst().UpdateAchieve(eAchieveType::ClearMode, challengeID);
    return given;
}

} // namespace game::BattleRewards
