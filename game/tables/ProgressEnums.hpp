// Values that the tables of achievements, missions, unlocks and shops hold.
//
// Columns are plain numbers and compare with these as they are: row->ShopType == eDiamondShopType::Hero.
#pragma once

#include <cstdint>

namespace game {

namespace eAchieveType {
enum Value : int32_t {
    None = 0, ClearMode = 1, Level = 2, KillMonster = 3, KillElite = 4, KillLeader = 5, KillBoss = 6, Forver = 7
};
}

namespace eMissionType {
enum Value : int32_t {
    None = 0, ClearMode = 1, KillMonsterNum = 2, KillElite = 3, KillLeader = 4, KillBoss = 5, LuckyLottery = 6,
    JinglianEquip = 7, XilianEquip = 8, KillMonster = 9, Collect = 10
};
}

namespace eOpenType {
enum Value : int32_t {
    Tarot = 1001, Tiejiang = 1002, YongBing = 1003, SkillNpc = 1004, ShopNpc = 1005, GodRoad = 1006,
    ChallengeNpc = 1007, Mingyun = 1008, Box = 1009, Lottery = 1010, SecretShop = 1011, Tanxian = 1012, Collect = 1017
};
}

namespace eRandomEventType {
enum Value : int32_t {
    GetGold = 1, RandomItem = 2, CallBusinessman = 3, GetEquip = 4, ProtectHpUp = 5, ProtectDefenceUp = 6,
    ProtectHpRateUp = 7, GetDiamond = 8, Tanxian = 9
};
}

namespace eDiamondShopType {
enum Value : int32_t {
    Diamond = 1, Equip = 2, Skill = 3, Gold = 4, Item = 5, Hero = 6, Gift = 7, HeroGift = 8, MercenaryEmploy = 9,
    SpecialHeroGift = 10
};
}

} // namespace game
