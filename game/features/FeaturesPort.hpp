// What the rules outside battle ask of floors above them, by the class that answers. Whoever owns an operation fills
// its slot; until then nothing happens.
#pragma once

#include <cstdint>
#include <functional>

namespace game {

struct FeaturesPort {
    // The hero in a battle.
    struct {
        std::function<void()> UpdateEquipExtraSkill = [] {};                         // what is worn has changed
        std::function<void(int32_t skillUpID)> RemoveUnActiveSkill = [](int32_t) {}; // a passive one
        std::function<void(int32_t skillUpID, int32_t level)> AddUnActiveSkill = [](int32_t, int32_t) {};
    } Avatar;
};

inline FeaturesPort featuresPort;

} // namespace game
