// Values that the tables of heroes, monsters, mercenaries and pets hold.
//
// Columns are plain numbers and compare with these as they are: row->PhyleType == ePhyleType::God.
#pragma once

#include <cstdint>

namespace game {

namespace eMercenaryShopType {
// The namespace keeps names such as None apart while the plain enum still converts to an integer,
// so a uint8_t column like ShopType compares without a cast; an enum class would not.
enum Value : int32_t { Shop = 0, Make = 1, ByFuwen = 2 };
}

// Attributes that skill upgrades add to (TechContent).
namespace eTechAttr {
// Value and percent pairs put the value first, and a TechContent column picks between them by its
// mode. Livevaluemax {2, 50} at level 3 adds 50 × 3 = 150 ten-thousandths to
// TECH_ATTR_MAXHP_PERCENT; {1, 50} adds a flat 150 to TECH_ATTR_MAXHP_VALUE.
enum Value : int32_t {
    TECH_ATTR_MAXHP_VALUE = 0, TECH_ATTR_MAXHP_PERCENT = 1, TECH_ATTR_MAXMP_VALUE = 2, TECH_ATTR_MAXMP_PERCENT = 3,
    TECH_ATTR_ATTACK_VALUE = 4, TECH_ATTR_ATTACK_PERCENT = 5, TECH_ATTR_DEFENCE_VALUE = 6,
    TECH_ATTR_DEFENCE_PERCENT = 7, TECH_ATTR_HITRATE_PERCENT = 8, TECH_ATTR_DODGE_PERCENT = 9,
    TECH_ATTR_BINGO_PERCENT = 10, TECH_ATTR_MOVESPEED_PERCENT = 11, TECH_ATTR_HPSECONDRATE_VALUE = 12,
    TECH_ATTR_HPSECONDRATE_PERCENT = 13, TECH_ATTR_MPSECONDRATE_VALUE = 14, TECH_ATTR_MPSECONDRATE_PERCENT = 15,
    TECH_ATTR_BINGO_DAMAGE_PERCENT = 16, TECH_ATTR_DAMAGE_REDUCE_PERCENT = 17, TECH_ATTR_DAMAGE_ADD_PERCENT = 18,
    TECH_ATTR_SUCK_BLOOD_PERCENT = 19, TECH_ATTR_DAMAGE_BACK_PERCENT = 20, TECH_ATTR_CD_REDUCE_PERCENT = 21,
    TECH_ATTR_STRENGTH_VALUE = 22, TECH_ATTR_STRENGTH_PERCENT = 23, TECH_ATTR_AGILITY_VALUE = 24,
    TECH_ATTR_AGILITY_PERCENT = 25, TECH_ATTR_INTELLIGENCE_VALUE = 26, TECH_ATTR_INTELLIGENCE_PERCENT = 27,
    TECH_ATTR_LUCK_VALUE = 28, TECH_ATTR_LUCK_PERCENT = 29, TECH_ATTR_ATTACKSPEED_PERCENT = 30, TECH_ATTR_GETEXP = 31,
    TECH_ATTR_GETGOLD = 32, TECH_ATTR_MAX_DODGE_PERCENT = 33, TECH_ATTR_MAX_BINGO_PERCENT = 34,
    TECH_ATTR_MAX_DAMAGE_REDUCE_PERCENT = 35, TECH_ATTR_MAX_SUCK_BLOOD_PERCENT = 36,
    TECH_ATTR_MAX_CD_REDUCE_PERCENT = 37, TECH_ATTR_MAX_MOVE_SPEED_PERCENT = 38, TECH_ATTR_MAX_DAMAGE_BACK_PERCENT = 39,
    TECH_ATTR_MAX_ATTACK_SPEED_PERCENT = 40, TECH_ATTR_MAX_BOOK_NUM = 41, TECH_ATTR_FINAL_ATTACK_PERCENT = 42,
    TECH_ATTR_FINAL_DEFENCE_PERCENT = 43, TECH_ATTR_FINALE_BINGO_DAMAGE_PERCENT = 44,
    TECH_ATTR_FINAL_DAMAGE_ADD_PERCENT = 45
};
}

namespace eAttrType {
// Numbering starts at 1, so an AttrType left at zero matches no kind.
enum Value : int32_t { HelpfulBuff = 1, DownsideBuff = 2, AddValue = 3, ReduceValue = 4 };
}

// The first number of AttrContent's lists: what the second one is.
namespace eAttrMode {
// TechContent numbers its modes the other way round. Here {1, 500} is 5 percent and {2, 500} a
// flat 500; in a TechContent column {1, 500} is the flat one.
enum Value : int32_t { Percent = 1, Flat = 2 };
}

namespace eJobType {
// Equals the last digit of the hero id: 1003 mod 10 = 3 is a Wizard. Ids ending in 7, 8 or 9 match
// no job.
enum Value : int32_t { Error = 0, Assassin = 1, Warrior = 2, Wizard = 3, HolyKnight = 4, Traveler = 5, Hunter = 6 };
}

namespace ePetSkillType {
enum Value : int32_t { None = 0, Atttack = 1, Behit = 2, Roll = 3 };
}

// Races.
namespace ePhyleType {
// Monsters and mercenaries share these numbers in uint8_t columns, so values must stay below 256.
enum Value : int32_t {
    None = 0, Renzu = 1, Jingling = 2, Airen = 3, Shouren = 4, Wangling = 5, Chongzu = 6, Emo = 7, Jixie = 8,
    Longzu = 9, Tuteng = 10, Bianyi = 11, Kuilei = 12, God = 13
};
}

// How an actor treats its default target.
namespace DefaultType {
// Stands as text behind the "~" of DefaultTargetTag, not in a numeric column of its own.
enum Value : int32_t { Normal = 0, Lock = 1 };
}

namespace eExtraAICondition {
enum Value : int32_t { None = 0, Hp = 1, FindEnemy = 2, Dead = 3, Born = 4, AppointSkillAttack = 5, TotalDamage = 6 };
}

namespace eExtraAIEvent {
enum Value : int32_t {
    UseSkill = 1, Escape = 2, Talk = 3, Shapeshift = 4, Trigger = 5, AddBuff = 6, BossRamble = 7, BossSneer = 8,
    BossWeakness = 9, Scared = 10, DelBuff = 11, UseScript = 12
};
}

namespace eMonsterNature {
enum Value : int32_t { Passive = 0, Active = 1 };
}

namespace eUnlockHeroType {
// The value also decides how UnLockArg is read, so changing one in a row means checking the other.
enum Value : int32_t { None = 0, Achieve = 1, Diamond = 2, Sponsor = 3, Signin = 4, Pay = 5 };
}

} // namespace game
