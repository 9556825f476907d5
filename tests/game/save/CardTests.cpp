/*
 * Checks how a character card stores attributes, limits them and adds two cards. Values go in and
 * out as double, but each attribute keeps its own precision and bounds, and addition applies the
 * limits of the left card.
 */
#include "game/save/stCharacterCard.hpp"

#include <gtest/gtest.h>

using namespace game;
using namespace EnumAttr;

TEST(Card, KeepsEachAttributeInItsOwnWay) {
    const struct {
        int32_t attribute;
        double set;
        // Attack is cut towards zero and held at the largest 32-bit integer, while health keeps
        // 1e12. The dodge limit of 0.25 caps 0.5 but leaves -0.5 alone. Numbers that are out of
        // range or not stored read as 0.
        double kept;
    } cases[] = {
        {ATTR_ATTACK, 10.9, 10},
        {ATTR_ATTACK, -10.9, -10},
        {ATTR_ATTACK, 1e12, 2147483647},
        {ATTR_MAXHP, 1e12, 1e12},
        {ATTR_CRITHURT, 0.1, 0.1f},
        {ATTR_DODGERATE, 0.5, 0.25},
        {ATTR_DODGERATE, -0.5, -0.5},
        {ATTR_CRITRATE, 0.5, 0}, // its limit is not set
        {ATTR_RENZU_REDUCE, 1.5, 1},
        {ATTR_RENZU_ADD, 1.5, 1.5},
        {22, 1, 0},
        {ATTR_TRUE_DAMAGE, 1, 0},
        {ATTR_STRENGTH_USE_NUM, 1, 0},
        {ATTR_LUCKY_FRUIT, 1, 0},
        {-1, 1, 0},
        {1000, 1, 0},
    };
    stCharacterCard card;
    card.SetAttr(ATTR_MAX_DODGE, 0.25);
    for (const auto& each : cases) {
        card.SetAttr(each.attribute, each.set);
        EXPECT_EQ(card.GetAttr(each.attribute), each.kept) << each.attribute << " = " << each.set;
    }
}

TEST(Card, SumsHaveTheLimitsOfTheLeftOne) {
    const auto make = [](double limit, double speed) {
        stCharacterCard card;
        // The limit is set before the rate, as a rate without a limit is kept as 0.
        card.SetAttr(ATTR_MAX_BINGO, limit);
        card.SetAttr(ATTR_MAX_MOVE_SPEED, 2);
        card.SetAttr(ATTR_CRITRATE, 0.25);
        card.SetAttr(ATTR_SPEED, speed);
        card.SetAttr(ATTR_MAXHP, 5'000'000'000);
        for (const int32_t left : {ATTR_MAX_BOOK_NUM, ATTR_EXTRA_LEVEL, ATTR_TOTAL_SKILL_LEVEL}) {
            card.SetAttr(left, 3);
        }
        return card;
    };
    const stCharacterCard one = make(0.375, 1);
    const stCharacterCard other = make(1, -1.5);
    const stCharacterCard sum = one + other;
    // 0.25 + 0.25 is 0.5, capped at 0.375 by the left card; the other way round the limit is 1.
    // Speed 1 - 1.5 is negative and becomes 0.
    EXPECT_EQ(sum.GetAttr(ATTR_CRITRATE), 0.375);
    EXPECT_EQ((other + one).GetAttr(ATTR_CRITRATE), 0.5);
    EXPECT_EQ(sum.GetAttr(ATTR_SPEED), 0);
    EXPECT_EQ(sum.GetAttr(ATTR_MAXHP), 1e10);
    EXPECT_EQ(sum.GetAttr(ATTR_MAX_BOOK_NUM) + sum.GetAttr(ATTR_EXTRA_LEVEL), 0);
    EXPECT_EQ(sum.GetAttr(ATTR_TOTAL_SKILL_LEVEL), 6);
}
