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

    enum class Error {
        None = 0,
        TooLittleGold = 1,
        NotThree = 2,
        NothingComesOfIt = 3,
        BagIsFull = 4,
        NotInBag = 5,
    };
    struct Result {
        Error errorCode = Error::None;
        Item item = {}; // in the bag already; absent when it is money
    };
    static bool Takes(const std::vector<Item>& datas); // some recipe is made of them
    // One record may stand there several times, as often as it holds items.
    Result TransferItem(const std::vector<Item>& datas);
    // The same once more, with any stacks of these items. No equipment.
    Result MultiTransfer(const std::vector<int32_t>& itemList);
    // How often bag and purse have enough for these, the first time included; 1 if they cannot be transmuted again.
    int32_t CountTransfers(const std::vector<Item>& datas) const;
};

} // namespace game
