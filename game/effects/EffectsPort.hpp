// What effects ask of floors above them, by the class that answers. Whoever owns an operation fills its slot; until
// then nothing happens.
#pragma once

#include <cstdint>
#include <functional>

namespace game {

class EffectTarget;

struct EffectsPort {
    struct {
        std::function<EffectTarget*(uint32_t index)> GetNpc = [](uint32_t) { return nullptr; }; // who fights here
    } BattleScene;
};

inline EffectsPort effectsPort;

} // namespace game
