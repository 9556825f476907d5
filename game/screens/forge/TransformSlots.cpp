/*
 * Keeps each thing with its slot number in a list of places, and reuses freed places from the end
 * of the free list.
 */
#include "game/screens/forge/TransformSlots.hpp"

namespace game {

void TransformSlots::Put(int slot, const Item& item) {
    if (At(slot)) {
        return;
    }
    if (m_freeList.empty()) {
        m_places.push_back({slot, item});
    } else {
        m_places[m_freeList.back()] = {slot, item};
        m_freeList.pop_back();
    }
}

// The place stays in the list, so the indexes on the free list remain valid.
void TransformSlots::Empty(int slot) {
    for (size_t i = 0; i < m_places.size(); ++i) {
        if (m_places[i].item && m_places[i].slot == slot) {
            m_places[i].item = {};
            m_freeList.push_back(i);
        }
    }
}

void TransformSlots::Clear() {
    m_places.clear();
    m_freeList.clear();
}

TransformSlots::Item TransformSlots::At(int slot) const {
    const auto found =
        std::ranges::find_if(m_places, [slot](const Place& place) { return place.item && place.slot == slot; });
    return found == m_places.end() ? Item() : found->item;
}

// Not sorted by slot: fill 0, 1, 2, empty 0 and then 1, and refill 0 and 1; slot 1 now comes
// first.
std::vector<TransformSlots::Item> TransformSlots::Before(int slot) const {
    std::vector<Item> items;
    for (const Place& place : m_places) {
        if (place.item && place.slot < slot) {
            items.push_back(place.item);
        }
    }
    return items;
}

} // namespace game
