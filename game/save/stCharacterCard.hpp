// The numbers of one character: hero, mercenary, monster, whoever fights. A plain value, copied freely.
#pragma once

#include <array>
#include <cstdint>

namespace game {

// Rates and factors are fractions: 0.05 is 5 %, a speed of 1 is the normal one.
namespace EnumAttr {
enum Value : int32_t {
    ATTR_MAXHP = 0,
    ATTR_MAXMP = 1,
    ATTR_ATTACK = 2,
    ATTR_DEFENSE = 3,
    ATTR_STRENGTH = 4,
    ATTR_AGILITY = 5,
    ATTR_INTELLIGENCE = 6,
    ATTR_HITRATE = 7, // set against the target's dodge rate
    ATTR_DODGERATE = 8,
    ATTR_CRITRATE = 9,
    ATTR_SPEED = 10,           // running
    ATTR_MPRECOVER_VALUE = 11, // a second
    ATTR_CRITHURT = 12,        // on top of a normal hit
    ATTR_HURTREDUCE = 13,
    ATTR_HURTADD = 14,
    ATTR_SUCKBLOOD = 15,    // of the damage dealt
    ATTR_DAMAGERETURN = 16, // of the damage taken
    ATTR_CD_REDUCE = 17,
    ATTR_HPRECOVER_VALUE = 18, // a second
    ATTR_WALKSPEED = 19,
    ATTR_ATTACKSPEED = 25,
    ATTR_LUCK = 26,
    ATTR_GETGOLD = 27, // on top of what is found
    ATTR_GETEXP = 28,

    // Limits, to be set before what they limit.
    ATTR_MAX_DODGE = 29,
    ATTR_MAX_BINGO = 30, // critical hits
    ATTR_MAX_DAMAGE_REDUCE = 31,
    ATTR_MAX_SUCK_BLOOD = 32,
    ATTR_MAX_CD_REDUCE = 33,
    ATTR_MAX_MOVE_SPEED = 34, // running and walking
    ATTR_MAX_DAMAGE_BACK = 35,
    ATTR_MAX_ATTACK_SPEED = 36,
    ATTR_MAX_EXTRA_LEVEL = 37, // these three limit nothing in the card
    ATTR_MAX_EXTRA_SKILL_LEVEL = 38,
    ATTR_MAX_BOOK_NUM = 39,

    ATTR_TRUE_DAMAGE = 40, // not kept

    // Damage taken from and dealt to monsters of a race.
    ATTR_RENZU_REDUCE = 41,
    ATTR_JINGLING_REDUCE = 42,
    ATTR_AIREN_REDUCE = 43,
    ATTR_SHOUREN_REDUCE = 44,
    ATTR_WANGLING_REDUCE = 45,
    ATTR_CHONGZU_REDUCE = 46,
    ATTR_EMO_REDUCE = 47,
    ATTR_LONGZU_REDUCE = 48,
    ATTR_BIANYI_REDUCE = 49,
    ATTR_KUILEI_REDUCE = 50,
    ATTR_RENZU_ADD = 51,
    ATTR_JINGLING_ADD = 52,
    ATTR_AIREN_ADD = 53,
    ATTR_SHOUREN_ADD = 54,
    ATTR_WANGLING_ADD = 55,
    ATTR_CHONGZU_ADD = 56,
    ATTR_EMO_ADD = 57,
    ATTR_LONGZU_ADD = 58,
    ATTR_BIANYI_ADD = 59,
    ATTR_KUILEI_ADD = 60,

    ATTR_EXTRA_LEVEL = 61,
    ATTR_EXTRA_SKILL_LEVEL = 62,

    // Not kept: rows of the screen that shows the hero's details.
    ATTR_STRENGTH_USE_NUM = 63,
    ATTR_AGILITY_USE_NUM = 64,
    ATTR_INTELLIGENCE_USE_NUM = 65,
    ATTR_TOTAL_SKILL_LEVEL = 66, // kept: added to the level of every skill
    ATTR_CHICKEN_STRENGTH = 67,
    ATTR_CHICKEN_AGILITY = 68,
    ATTR_CHICKEN_INTELLIGENCE = 69,
    ATTR_DROGRAN_BLOOD = 70,
    ATTR_LUCKY_FRUIT = 71,
};
}

class stCharacterCard {
public:
    double GetAttr(int32_t attribute) const; // EnumAttr; 0 for what is not kept
    // Whole numbers lose their fraction, and what has a limit stays below it. Nothing happens to what is not kept.
    void SetAttr(int32_t attribute, double value);
    bool IsAtLimit(int32_t attribute) const; // more of it would be cut off

    // The limits are those of the left card. Levels and what is marked as limiting nothing are not added.
    friend stCharacterCard operator+(const stCharacterCard& left, const stCharacterCard& right);

    bool operator==(const stCharacterCard&) const = default;

private:
    std::array<double, EnumAttr::ATTR_TOTAL_SKILL_LEVEL + 1> m_values{};
};

} // namespace game
