/*
 * Checks the order in which TransformSlots lists its items. A place is separate from a slot
 * number: emptied places are handed out again, the latest first.
 */
#include "game/screens/forge/TransformSlots.hpp"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

constexpr int Result = 3;

class TransformSlotsTests : public testing::Test {
protected:
    void Put(int slot, int32_t itemID) {
        const auto item = engine::MakeShared<ItemData>();
        item->ItemID = itemID;
        slots.Put(slot, item);
    }
    // The ids come in order of place, without the result.
    std::vector<int32_t> Materials() const {
        std::vector<int32_t> ids;
        for (const auto& item : slots.Before(Result)) {
            ids.push_back(item->ItemID());
        }
        return ids;
    }

    TransformSlots slots;
};

} // namespace

TEST_F(TransformSlotsTests, WhatIsPutInLaterTakesThePlaceThatWasEmptiedLast) {
    Put(0, 10);
    Put(1, 11);
    Put(2, 12);
    EXPECT_THAT(Materials(), ElementsAre(10, 11, 12));

    slots.Empty(1);
    slots.Empty(0);
    slots.Empty(0); // it is empty already
    Put(0, 20);
    Put(1, 21);
    EXPECT_THAT(Materials(), ElementsAre(20, 21, 12));
    // Place 1 is emptied last, so 30 goes there from slot 0, and 31 gets place 0.
    slots.Empty(0);
    slots.Empty(1);
    Put(0, 30);
    Put(1, 31);
    EXPECT_THAT(Materials(), ElementsAre(31, 30, 12));
    Put(1, 40); // it is taken
    EXPECT_EQ(slots.At(1)->ItemID(), 31);
}

TEST_F(TransformSlotsTests, TheResultTakesAPlaceButIsNoMaterial) {
    for (int slot = 0; slot < Result; ++slot) {
        Put(slot, 10 + slot);
    }
    for (int slot = 0; slot < Result; ++slot) {
        slots.Empty(slot);
    }
    // The result takes place 2 and 20 takes place 1. Emptying the result frees place 2 for 21,
    // which leaves place 0 for 22.
    Put(Result, 99);
    Put(0, 20);
    slots.Empty(Result);
    Put(1, 21);
    Put(2, 22);
    EXPECT_THAT(Materials(), ElementsAre(22, 20, 21));

    slots.Clear();
    Put(1, 31);
    Put(0, 30);
    EXPECT_THAT(Materials(), ElementsAre(31, 30));
}
