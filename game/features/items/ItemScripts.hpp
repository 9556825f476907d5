// What items do when they are used, by the ScriptID of their row (eItemUseType). The table stands in the source file.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/tables/Columns.hpp"

namespace game {

struct ItemContent;

struct ItemUse {
    const ItemContent& row;
    engine::Ref<ItemData> item;
    int32_t num;

    // ScriptArg as a number, that number for all that are used, and "12~5$13~2" as {{12, 5}, {13, 2}}.
    int32_t Arg() const;
    int32_t Amount() const;
    std::vector<IntList> Lists() const;
};

struct ItemScript {
    enum Where {
        Anywhere,
        Alive,  // not by a dead hero
        Town,   // not in a battle
        Battle, // by a living hero
    };

    int32_t type;
    Where where;
    bool needsCell;                  // a free one in the bag
    bool (*run)(const ItemUse& use); // false when it was refused, or asks first: the item is not used up then
    int32_t (*inVain)(const ItemUse& use) = nullptr; // a text: why the hero gains nothing more by it; 0 while he does
};

const ItemScript* FindItemScript(int32_t type); // nullptr for those that do nothing
int32_t WhyInVain(const ItemUse& use);          // as above; whoever buys it is told before

} // namespace game
