// The relic that floats beside a hero, wherever the hero is shown: in the town, in battles, in screens. It goes with
// its owner.
#pragma once

#include "game/core/objects/CObject.hpp"
#include "game/effects/relics/RelicEffects.hpp"

#include <memory>

namespace game {

class ReliceLoad {
public:
    void ReloadRelice(int32_t reliceID, engine::Object& hero); // ReliceContent; 0: none. Instead of the last one
    void Release();

private:
    static void Carry(engine::Object& relic, engine::Object& hero);

    std::unique_ptr<CObject> m_pReliceObj;
    RelicEffects m_effects;
};

} // namespace game
