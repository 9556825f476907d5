/*
 * Keeps a character's attributes as doubles in one array and lets a table of rules decide how each
 * is rounded, limited and added. SetAttr clips against the limit that the card holds at that
 * moment, so limits have to be set first. Adding two cards goes through SetAttr as well and
 * therefore copies the left card's limits before it sums anything.
 */
#include "game/save/stCharacterCard.hpp"

#include "engine/base/Numbers.hpp"

namespace game {

using namespace EnumAttr;

namespace {

// Slots 0 to 66. Numbers without a rule inside this range, such as 20 to 24 or 40, keep the
// default one and so hold 0.
constexpr int32_t Count = ATTR_TOTAL_SKILL_LEVEL + 1;

enum class Kept { No, Int64, Int32, Float };
enum class Sum { No, Added, AddedFrom0 }; // when cards are added

struct Rule {
    Kept kept = Kept::No;
    Sum sum = Sum::No;
    int32_t limit = -1; // the attribute that holds it
};

constexpr std::array<Rule, Count> Rules = [] {
    std::array<Rule, Count> rules;
    const auto set = [&](int32_t first, int32_t last, Rule rule) {
        // Both ends are included, hence the + 1: ATTR_MAXMP to ATTR_INTELLIGENCE fills 1 to 6.
        std::fill(rules.begin() + first, rules.begin() + last + 1, rule);
    };
    set(ATTR_MAXHP, ATTR_MAXHP, {Kept::Int64, Sum::Added});
    set(ATTR_MAXMP, ATTR_INTELLIGENCE, {Kept::Int32, Sum::Added});
    set(ATTR_HITRATE, ATTR_HITRATE, {Kept::Float, Sum::Added});
    set(ATTR_DODGERATE, ATTR_DODGERATE, {Kept::Float, Sum::Added, ATTR_MAX_DODGE});
    set(ATTR_CRITRATE, ATTR_CRITRATE, {Kept::Float, Sum::Added, ATTR_MAX_BINGO});
    set(ATTR_SPEED, ATTR_SPEED, {Kept::Float, Sum::AddedFrom0, ATTR_MAX_MOVE_SPEED});
    set(ATTR_MPRECOVER_VALUE, ATTR_MPRECOVER_VALUE, {Kept::Int32, Sum::Added});
    set(ATTR_CRITHURT, ATTR_CRITHURT, {Kept::Float, Sum::Added});
    set(ATTR_HURTREDUCE, ATTR_HURTREDUCE, {Kept::Float, Sum::Added, ATTR_MAX_DAMAGE_REDUCE});
    set(ATTR_HURTADD, ATTR_HURTADD, {Kept::Float, Sum::Added});
    set(ATTR_SUCKBLOOD, ATTR_SUCKBLOOD, {Kept::Float, Sum::Added, ATTR_MAX_SUCK_BLOOD});
    set(ATTR_DAMAGERETURN, ATTR_DAMAGERETURN, {Kept::Float, Sum::Added, ATTR_MAX_DAMAGE_BACK});
    set(ATTR_CD_REDUCE, ATTR_CD_REDUCE, {Kept::Float, Sum::Added, ATTR_MAX_CD_REDUCE});
    set(ATTR_HPRECOVER_VALUE, ATTR_HPRECOVER_VALUE, {Kept::Int32, Sum::Added});
    set(ATTR_WALKSPEED, ATTR_WALKSPEED, {Kept::Float, Sum::AddedFrom0, ATTR_MAX_MOVE_SPEED});
    set(ATTR_ATTACKSPEED, ATTR_ATTACKSPEED, {Kept::Float, Sum::Added, ATTR_MAX_ATTACK_SPEED});
    set(ATTR_LUCK, ATTR_LUCK, {Kept::Int32, Sum::Added});
    set(ATTR_GETGOLD, ATTR_GETEXP, {Kept::Float, Sum::Added});
    set(ATTR_MAX_DODGE, ATTR_MAX_ATTACK_SPEED, {Kept::Float});
    set(ATTR_MAX_EXTRA_LEVEL, ATTR_MAX_BOOK_NUM, {Kept::Int32});
    set(ATTR_RENZU_REDUCE, ATTR_KUILEI_ADD, {Kept::Float, Sum::Added});
    set(ATTR_EXTRA_LEVEL, ATTR_EXTRA_SKILL_LEVEL, {Kept::Int32});
    set(ATTR_TOTAL_SKILL_LEVEL, ATTR_TOTAL_SKILL_LEVEL, {Kept::Int32, Sum::Added});
    return rules;
}();

double AsKept(double value, Kept kept) {
    switch (kept) {
    case Kept::Int64:
        return static_cast<double>(engine::Saturate<int64_t>(value));
    case Kept::Int32:
        return engine::ToInt32(value);
    case Kept::Float:
        return static_cast<float>(value);
    default:
        return 0;
    }
}

} // namespace

double stCharacterCard::GetAttr(int32_t attribute) const {
    return attribute >= 0 && attribute < Count ? m_values[static_cast<size_t>(attribute)] : 0;
}

void stCharacterCard::SetAttr(int32_t attribute, double value) {
    if (attribute < 0 || attribute >= Count) {
        return;
    }
    const Rule& rule = Rules[static_cast<size_t>(attribute)];
    if (rule.limit >= 0) {
        // With a limit of 0.75 a value of 0.9 becomes 0.75. A limit that was never set is 0 and
        // cuts every positive value to 0. A limit lowered later does not touch values already
        // stored.
        value = std::min(value, GetAttr(rule.limit));
    } else if (attribute >= ATTR_RENZU_REDUCE && attribute <= ATTR_KUILEI_REDUCE) {
        // The ten race reductions have no limit attribute but stop at 1: 0.6 and 0.6 add up to 1,
        // not 1.2. The matching ATTR_..._ADD values are not capped.
        value = std::min(value, 1.0);
    }
    m_values[static_cast<size_t>(attribute)] = AsKept(value, rule.kept);
}

bool stCharacterCard::IsAtLimit(int32_t attribute) const {
    const int32_t limit = attribute >= 0 && attribute < Count ? Rules[static_cast<size_t>(attribute)].limit : -1;
    // SetAttr cuts to exactly the limit, and both are stored as floats, so a value that was cut
    // compares as equal here.
    return limit >= 0 && GetAttr(attribute) >= GetAttr(limit);
}

stCharacterCard operator+(const stCharacterCard& left, const stCharacterCard& right) {
    stCharacterCard sum;
    // All limits of a new card are 0, so without this step every positive limited value would be
    // cut to 0. It also makes the order of the operands matter.
    for (int32_t limit = ATTR_MAX_DODGE; limit <= ATTR_MAX_ATTACK_SPEED; ++limit) {
        sum.SetAttr(limit, left.GetAttr(limit));
    }
    for (int32_t attribute = 0; attribute < Count; ++attribute) {
        const double value = left.GetAttr(attribute) + right.GetAttr(attribute);
        const Sum rule = Rules[static_cast<size_t>(attribute)].sum;
        // What has Sum::No is skipped: ATTR_EXTRA_LEVEL is 0 in the sum even if both cards have
        // it.
        if (rule == Sum::Added) {
            sum.SetAttr(attribute, value);
        } else if (rule == Sum::AddedFrom0) {
            // Slowing effects cannot push a speed below zero: 1 and -1.5 give 0, not -0.5.
            sum.SetAttr(attribute, std::max(value, 0.0));
        }
    }
    return sum;
}

} // namespace game
