// The things that were put into the wishing well, by their slots on the screen. Recipes read them in the order of
// numbered places: a thing takes the place that was emptied last, or a new one behind all others.
#pragma once

#include "game/save/ItemData.hpp"

#include <vector>

namespace game {

class TransformSlots {
public:
    using Item = engine::Ref<ItemData>;

    void Put(int slot, const Item& item); // a filled slot keeps what it has
    void Empty(int slot);
    void Clear();

    Item At(int slot) const;                  // absent when it is empty
    std::vector<Item> Before(int slot) const; // all in lower slots, in the order of their places

private:
    struct Place {
        int slot;
        Item item; // absent when it is free
    };
    std::vector<Place> m_places;
    std::vector<size_t> m_freeList;
};

} // namespace game
