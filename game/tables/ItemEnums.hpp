// Values that the tables of items, equipment and what the hero improves with them hold.
//
// Columns are plain numbers and compare with these as they are: row->Sort == eItemType::Map.
#pragma once

#include <cstdint>

namespace game {

// Which of the two tables an item's id belongs to.
constexpr bool IsEquipID(int32_t id) {
    // Both ends count: 39999999 is equipment, 40000000 is not.
    return id >= 30'000'000 && id <= 39'999'999; // EquipContent
}
// The two ranges do not overlap, and an id outside both, such as 0, gets nullptr from ItemRow and
// EquipRow alike.
constexpr bool IsItemID(int32_t id) {
    return id >= 40'000'000 && id <= 49'999'999; // ItemContent
}

// Attributes of a piece of equipment.
namespace eEquipAttr {
// A plain enum inside a namespace converts to a number without a cast, yet its names stay apart
// from equal names in other groups. The numbers must match those stored in the tables, so existing
// ones cannot be renumbered.
enum Value : int32_t {
    ATTR_MIN = 0, ATTR_MAXHP = 1, ATTR_MAXMP = 2, ATTR_DEFENSE = 3, ATTR_STRENGTH = 4, ATTR_AGILITY = 5,
    ATTR_INTELLIGENCE = 6, ATTR_DODGERATE = 7, ATTR_MPRECOVER = 8, ATTR_HURTREDUCE = 9, ATTR_DAMAGERETURN = 10,
    // The REDUCE values 14 to 23 and the ADD values 31 to 40 run in the same order, 17 apart:
    // ATTR_EMO_REDUCE is 20 and ATTR_EMO_ADD is 37. Keep both runs in step.
    ATTR_HPRECOVER = 11, ATTR_LUCK = 12, ATTR_SPEED = 13, ATTR_RENZU_REDUCE = 14, ATTR_JINGLING_REDUCE = 15,
    ATTR_AIREN_REDUCE = 16, ATTR_SHOUREN_REDUCE = 17, ATTR_WANGLING_REDUCE = 18, ATTR_CHONGZU_REDUCE = 19,
    ATTR_EMO_REDUCE = 20, ATTR_LONGZU_REDUCE = 21, ATTR_BIANYI_REDUCE = 22, ATTR_KUILEI_REDUCE = 23, ATTR_ATTACK = 24,
    ATTR_CRITRATE = 25, ATTR_CRITHURT = 26, ATTR_HURTADD = 27, ATTR_SUCKBLOOD = 28, ATTR_CD_REDUCE = 29,
    ATTR_ATTACKSPEED = 30, ATTR_RENZU_ADD = 31, ATTR_JINGLING_ADD = 32, ATTR_AIREN_ADD = 33, ATTR_SHOUREN_ADD = 34,
    ATTR_WANGLING_ADD = 35, ATTR_CHONGZU_ADD = 36, ATTR_EMO_ADD = 37, ATTR_LONGZU_ADD = 38, ATTR_BIANYI_ADD = 39,
    // The PERCENT values have no fixed distance to their plain forms: MAXHP goes from 1 to 44, but
    // ATTACK from 24 to 46.
    ATTR_KUILEI_ADD = 40, ATTR_GETGOLD = 41, ATTR_GETEXP = 42, ATTR_SKILLLEVEL = 43, ATTR_MAXHP_PERCENT = 44,
    ATTR_MAXMP_PERCENT = 45, ATTR_ATTACK_PERCENT = 46, ATTR_DEFENCE_PERCENT = 47, ATTR_STRENGTH_PERCENT = 48,
    ATTR_AGILITY_PERCENT = 49, ATTR_INTELLIGENCE_PERCENT = 50, ATTR_HPRECOVER_PERCENT = 51, ATTR_MPRECOVER_PERCENT = 52,
    // One past the last attribute, 52; a new attribute has to move it up.
    ATTR_MAX = 53
};
}

// Bits of EquipContent::DropType.
namespace eDropBattleType {
// Values combine, so test them with &: 5 is NormalBattle and Shop, and == Shop would miss it.
// NotDrop has no bit and needs == 0.
enum Value : int32_t { NotDrop = 0, NormalBattle = 1, PhypleBattle = 2, Shop = 4 };
}

namespace eEquipSpecialType {
// The kind decides how SpecialArgs is laid out, so check it before indexing that list.
enum Value : int32_t { SkillLevel = 1, SkillReplace = 2, DropNum = 3, ExtraSkillUp = 9, EachRedEquipExtra = 10 };
}

namespace eEquipType {
enum Value : int32_t { None = 0, Head = 2, Foot = 3, Ring = 4, Necklace = 5, Hallows = 6 };
}

namespace eFuwenType {
enum Value : int32_t {
    SkilLevel = 1, EquipAttrAdd = 2, LotteryMoneyCost = 3, MissionExpAdd = 4, TowerItemNum = 5, ChallengeNum = 8,
    // The ExtraDrop order differs from the attributes above: Shouzu precedes Airen here, so no
    // fixed offset links the two groups.
    MercenaryMaxStar = 9, MissionLotteryMoneyAdd = 10, FuwenShopLevel = 11, RenzuExtraDrop = 12, JinglingExtraDrop = 13,
    ShouzuExtraDrop = 14, AirenExtraDrop = 15, WanglingExtraDrop = 16, ChongzuExtraDrop = 17, LongzuExtraDrop = 18,
    EmoExtraDrop = 19, TianshiExtraDrop = 20, BianyiExtraDrop = 21, KuileiExtraDrop = 22, ExtraDenstyEquip = 24,
    SignAwardAdd = 25, EquipRemakeCost = 26, JewelOddsAdd = 27, MercenaryShopLegend = 28, MaxBagNum = 29, SnowJoke = 30,
    ItemDropRate = 31, SecretShopRefreshNum = 32, RedMonster = 33, WeaponSoulAdd = 34, EquipMaxAttr = 35, GrowAttr = 36,
    MaxLevel = 37, ForverChallengeNum = 38
};
}

namespace eGodRoadExtraType {
// SkillLevel is 7 here but 1 in eEquipSpecialType; a column compared with the wrong group still
// compiles.
enum Value : int32_t {
    DoubleMiss = 1, EnemyDebuffTime = 2, SelfBuffTime = 3, SelfDebuffTime = 4, SummonTime = 5, Relice = 6,
    SkillLevel = 7
};
}

namespace eItemQuality {
// Values rise with quality, so rows can be compared by order: above Gold (5) means DarkGold, Red
// or Cyan.
enum Value : int32_t {
    Null = 0, Normal = 1, Green = 2, Blue = 3, Purple = 4, Gold = 5, DarkGold = 6, Red = 7, Cyan = 8
};
}

namespace eItemType {
enum Value : int32_t {
    None = 0, ConsumeItem = 1, DiamoneItem = 2, OtherItem = 3, SneceItem = 4, Fuwen = 5, Soul = 6, UsedItem = 9,
    Map = 10, Books = 16
};
}

// What using an item does.
namespace eItemUseType {
// Stored in ItemContent::ScriptID; the form of ScriptArg depends on it. The numbers 6, 7 and 13
// have no name here.
enum Value : int32_t {
    None = 0, AddHP = 1, AddPower = 2, SliverChest = 3, GoldChest = 4, MysteryChest = 5, AddExp = 8, DropItem = 9,
    AddStrength = 10, AddAgility = 11, AddIntelligence = 12, ForgetSkill = 14, MaxLevel = 15, MaxSkillLevel = 16,
    FateBook = 17, CallScriptBattleAll = 18, CallScriptBattleRandom = 19, LearnSkill = 20, ResetPubNum = 21,
    PhypleMap = 22, GetAllItem = 23, RandomAttr = 24, RamdomInItemDict = 25, RandomMercenary = 26, CallAllScript = 27,
    WeaponExp = 28, ExtraDrop = 29, LevelUp = 30
};
}

namespace eReliceFullType {
enum Value : int32_t { SkillUpID = 1, BooksDouble = 2, ExtraSummonAttr = 3, DamageReturn = 4 };
}

namespace eTarotEffectType {
// Random is a placeholder: the effect applied is the first value of the list drawn from
// EffectArgs. Numbering jumps from 29 to 100, so the values do not suit a dense array index.
enum Value : int32_t {
    GetGold = 1, GetExp = 2, Attack = 3, Defence = 4, Binggo = 5, BinggoDamage = 6, HurtReduce = 7, HurtAdd = 8,
    Dodge = 9, HpRecover = 10, MpRecover = 11, SuckBlood = 12, DamageReturn = 13, CdReduce = 14, Strength = 15,
    Agility = 16, Intelligence = 17, Lucky = 18, AttackSpeed = 19, MoveSpeed = 20, AddSkillLevel = 21,
    RefreshPrice = 22, DropNum = 23, MonsterMoveSpeed = 24, MonsterAttack = 25, MonsterDefence = 26,
    MonsterAttackSpeed = 27, ItemDropRate = 28, Random = 29, MonsterPoison = 100, MonsterHP = 101, MonsterAddHP = 102,
    JewelOdds = 103, EquipStrengthPrice = 104, SkillLearnPrice = 105, ShopItemPrice = 106, SoldierPrice = 107,
    LotteryPrice = 108
};
}

namespace eTriggerType {
enum Value : int32_t { None = 0, attack = 1, defence = 2 };
}

} // namespace game
