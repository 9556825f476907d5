// Transmutation: three things from the bag become one, for gold. Three pieces of the same equipment become one of
// another quality, three items what a recipe (TransformContent) makes of them.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/save/ItemData.hpp"

namespace game {

struct TransformContent;

class TransformManager : public SingletonObject<TransformManager> {
public:
    using Item = engine::Ref<ItemData>;

    static constexpr int32_t TransformGold() { return 100000; }

    struct Result {
        // 0, or 1: too little gold, 2: not three things, 3: nothing comes of them, 4: the bag is full, 5: they are not
        // in the bag.
        int32_t errorCode = 0;
        Item item = {}; // in the bag already; absent when it is money
    };
    // One record may stand there several times, as often as it holds items.
    Result TransferItem(const std::vector<Item>& datas);
    // The same once more, with any stacks of these items. No equipment.
    Result MultiTransfer(const std::vector<int32_t>& itemList);
};

} // namespace game
