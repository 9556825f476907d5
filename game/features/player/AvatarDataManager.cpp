// Entering a hero, and the battle.
#include "game/features/player/AvatarDataManager.hpp"

#include "engine/base/Log.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/HeroChange.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/features/shops/LotteryManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

void AvatarDataManager::LoadForverData() {
    // Load comes first because the timers below are set from the values it brings in.
    ForverData.Load();
    CTimerManager::GetInst().SetTarotLeftTime(ForverData.LeftTarotTime());
    CTimerManager::GetInst().SetLotteryTime(ForverData.LeftLotteryTime());
    CTimerManager::GetInst().SetTowerTime(ForverData.LeftTowerTime());
    CTimerManager::GetInst().SetForverTime(ForverData.LeftForverTime());
    CTimerManager::GetInst().SerSponsorShopLeftTime(ForverData.LeftSponsorShopTime());
}

// Makes the given hero the current one, new or loaded. A hero who is not unlocked or has no row is
// turned away before anything changes, so the current hero stays.
void AvatarDataManager::InitNewPlayerData(int32_t playerID) {
    const auto unlocked = ForverData.GetUnlockHeroData(playerID);
    if (!unlocked) {
        return;
    }
    const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(playerID);
    if (!row) {
        engine::Log::Error("AvatarDataManager: cannot enter hero ", playerID, ", which has no row");
        return;
    }

    // One whose record a damaged save has lost begins anew: without a prefix he would live in memory only.
    const bool isNew = unlocked->IsNewPlayer() == 1 || unlocked->HeroGameDataString().empty();
    if (isNew) {
        MakeHero(*row, *unlocked);
    } else {
        LoadAvatarData(unlocked->HeroGameDataString());
        // Set after loading, so that the id asked for holds over whatever the record brought.
        MyAvatarData->PlayerID = playerID;
        OpenManager::GetInst().InitOpenDict(false);
        // Has to follow the load: it compares the loaded bonuses with their limits and puts items
        // into this hero's bag.
        ReturnExcess();
        MercenaryManager::GetInst().CatchUp();
    }
    // LastChooseHero still names the hero before this one; the next line overwrites it, so the two
    // must not change places.
    ChangeHero(ForverData.LastChooseHero(), isNew);
    ForverData.LastChooseHero = playerID;
    // As the first night makes them. Younger heroes begin with it and with the first floor, whoever played before.
    constexpr int32_t Grown = 5;
    const bool isGrown = MyAvatarData->Level() >= Grown;
    const auto shown = [&](int32_t known, int32_t highest) { // others may have come far higher than this hero
        // The saved choice is one higher than the real one, and 0 means none yet. A choice of 4
        // with a highest of 10 shows 3, and a choice of 13 with a highest of 9 shows 9. Without a
        // choice a grown hero gets the highest and a young one 0.
        return known > 0 ? std::min(known - 1, highest) : isGrown ? highest : 0;
    };
    CurrProtectMode = shown(MyAvatarData->BoardNight(), ForverData.NextNight());
    CurrTowerLevel = shown(MyAvatarData->BoardFloor(), ForverData.TowerFloor());
    UpdateAvatarCard();
}

// The managers take record numbers and random numbers: their order here is part of what a new hero gets.
void AvatarDataManager::MakeHero(const PlayerContent& row, UnLockheroData& unlocked) {
    MyAvatarData = ForverData.MakeRecord<AvatarData>();
    AvatarData& hero = *MyAvatarData;
    // This string is the link to the hero's record: InitNewPlayerData loads him by it the next
    // time and takes him for new while it is empty.
    unlocked.HeroGameDataString = hero.gameDataStr;
    unlocked.IsNewPlayer = 0;
    unlocked.HeroLevel = 1;
    hero.PlayerID = row.Key;
    hero.Level = 1;
    hero.MercenaryFightPos = 255;
    // Holds for the first hero alone, since MakeAccount sets the mark itself. Later heroes leave
    // the shared values as they are.
    if (ForverData.FirstLogined() == 0) {
        MakeAccount();
    }

    const auto learn = [&](int32_t skillUpID, int32_t level, int32_t pos) {
        const auto skill = hero.MakeRecord<SkillData>();
        skill->SkillUpID = skillUpID;
        skill->Level = level;
        skill->Pos = pos;
        hero.AddSkill(skill, true);
    };
    int32_t slot = 0;
    // The skills of the row take the positions 0, 1, 2 and so on in its order, at level 0. The
    // Tianfu after them begins at level 1 and stands outside these positions, at -1.
    for (const int32_t skillUpID : row.SkillList) {
        learn(skillUpID, 0, slot++);
    }
    learn(row.Tianfu, 1, -1);

    ItemManager::GetInst().AddItem(DEFINE::ITEM_HP, 1);
    ItemManager::GetInst().AddItem(DEFINE::ITEM_MP, 1);
    ItemManager::GetInst().RefreshShop(true);
    SkillManager::GetInst().RefreshShop(true);
    MercenaryManager::GetInst().RefreshMercenary(true);
    // The timer belongs to the manager and not to the hero, so the old time would otherwise run on
    // for the new one.
    CTimerManager::GetInst().SerSecretShopLeftTime(0); // that of the hero before it
    hero.MainStoryID = DEFINE::MAIN_STORY_ID;
    hero.WeaponQuality = 1;
    if (OpenManager::GetInst().IsOpen(eOpenType::YongBing)) {
        // This second refresh draws again, so taking it out would change what a new hero gets.
        MercenaryManager::GetInst().RefreshMercenary(true);
    }
    OpenManager::GetInst().InitOpenDict(true);
}

// What the first hero of all brings to the player.
void AvatarDataManager::MakeAccount() {
    TarotManager::GetInst().CreateTarot();
    LotteryManager::GetInst().ClearLottery();
    CTimerManager::GetInst().SetTowerTime(14400);
    CTimerManager::GetInst().SetForverTime(21600);
    ForverData.TowerNum = DEFINE::TOWER_NUM_EVERYDAY;
    ForverData.TowerBuyNum = 0;
    ForverData.LeftAdvertisingNum = DEFINE::MAX_ADVERTISING_NUM;
    ForverData.ResetForver = 0;
    MissionManager::GetInst().RefreshMissionEveryday();
    LotteryManager::GetInst().InitLotteryEveryday();
    AddGold(10000, false);
    // Marks the shared values as made. Without it the next new hero would reset them and add the
    // gold again.
    ForverData.FirstLogined = 1;
}

void AvatarDataManager::LoadAvatarData(const std::string& gameDataStr) {
    // The string selects the record, and Load fills the fresh object from it. The timers have to
    // come after that, as they are set from the loaded fields.
    MyAvatarData = engine::MakeShared<AvatarData>(gameDataStr);
    MyAvatarData->Load();
    CTimerManager::GetInst().SetShopLeftTime(MyAvatarData->LeftShopRefreshTime());
    CTimerManager::GetInst().SetMercenaryShopLeftTime(MyAvatarData->LeftMercenaryRefreshTime());
    CTimerManager::GetInst().SerSecretShopLeftTime(MyAvatarData->LeftSecretShopTime());
    SkillManager::GetInst().SetLeftTime(MyAvatarData->LeftSkillRefreshTime());
}

// Lasting bonuses have limits. What lies above comes back as the items that gave it.
void AvatarDataManager::ReturnExcess() {
    using namespace DEFINE;
    constexpr int32_t MostLuck = MAX_LUCKY_FRUIT_NUM * LUCKY_FRUIT_LUCK_NUM;
    // These limits match those in FindLasting of ItemScripts.cpp, which stops further items once
    // they are reached.
    constexpr struct {
        int32_t bonus;
        int32_t limit;
        int32_t itemID;
        int32_t perItem;
        bool roundUp;
    } Limits[] = {
        {eTechAttr::TECH_ATTR_LUCK_VALUE, MostLuck, ITEM_LUCKY_FRUIT_ID, LUCKY_FRUIT_LUCK_NUM, true},
        {eTechAttr::TECH_ATTR_STRENGTH_VALUE, MAX_CHICKEN_NUM, ITEM_CHICKEN_ID, 1, false},
        {eTechAttr::TECH_ATTR_AGILITY_VALUE, MAX_CHICKEN_NUM, ITEM_CHICKEN_ID, 1, false},
        {eTechAttr::TECH_ATTR_INTELLIGENCE_VALUE, MAX_CHICKEN_NUM, ITEM_CHICKEN_ID, 1, false},
        {eTechAttr::TECH_ATTR_MAXHP_VALUE, MAX_BLOOD_HP, ITEM_DROGRAN_BLOOD_ID, DROGRAN_BLOOD_HP_NUM, false},
    };
    for (const auto& each : Limits) {
        const int32_t excess = MyAvatarData->GetExtraAttr(each.bonus) - each.limit;
        if (excess > 0) {
            // The bonus falls by the whole excess, even where the items do not make up for it.
            // That brings it down to the limit, so the next load finds nothing more to return.
            MyAvatarData->AddExtraAttr(each.bonus, -excess);
            // With 2 luck for a fruit, an excess of 5 returns 2 fruits and a third for the rest.
            // Without roundUp the rest is lost: with 100 health for an item, an excess of 250
            // returns 2, and one of 50 returns none.
            const int32_t items = excess / each.perItem + (each.roundUp && excess % each.perItem != 0);
            if (items > 0) {
                ItemManager::GetInst().AddItem(each.itemID, items);
            }
        }
    }
}

void AvatarDataManager::ShowProtectMode(int32_t mode) {
    CurrProtectMode = mode;
    if (MyAvatarData) {
        // Stored one higher so that 0 can mean that nothing was chosen: mode 0 is kept as 1.
        // InitNewPlayerData takes the 1 off again. Without a hero the choice lasts for the session
        // alone.
        MyAvatarData->BoardNight = mode + 1;
    }
}

void AvatarDataManager::ShowTowerLevel(int32_t level) {
    CurrTowerLevel = level;
    if (MyAvatarData) {
        // The same shift by one as for the night, undone in the same place.
        MyAvatarData->BoardFloor = level + 1;
    }
}

bool AvatarDataManager::IsHeroLocked(int32_t playerID) const {
    const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(playerID);
    // A hero without a row or without an unlock condition counts as open, whatever the save says.
    return row && row->UnLockCondition != eUnlockHeroType::None && ForverData.IsHeroLocked(playerID);
}

void AvatarDataManager::SetCurrMapAttr(const engine::Ref<ItemData>& map) {
    const bool isItem = map && IsItemID(map->ItemID()); // and no equipment
    const ItemContent* const row = isItem ? HolderManager::m_ItemHolder.GetStaticInfo(map->ItemID()) : nullptr;
    // Null, equipment and maps whose ExtraArg names no skill row end here, and the values of the
    // map before remain in force.
    if (!row || !HolderManager::m_SkillUpHolder.GetStaticInfo(row->ExtraArg)) {
        return;
    }
    CurrPhypleMapItemID = map->ItemID();
    // Needed because the loop adds to what is there; the attributes of the last map would
    // otherwise count again.
    CurrPhypleMapData.Clear();
    CurrPhypleDoubleBoss = false;
    for (int32_t i = 0; i < map->ItemAttrCount(); ++i) {
        const int32_t key = map->GetItemAttr(i)->Key();
        // Attributes with the same key add up: 3 and 4 make 7.
        CurrPhypleMapData[key] += map->GetItemAttr(i)->Value();
        const MapBuffContent* const buff = HolderManager::m_MapBuffHolder.GetStaticInfo(key);
        // One such attribute is enough, and later ones do not clear the mark. A key without a row
        // changes nothing.
        CurrPhypleDoubleBoss |= buff && buff->AttrType == eMapAttr::DoubleBoss;
    }
}

} // namespace game
