// The relic that floats beside a hero, wherever the hero is shown: in the town, in battles, in screens. It goes with
// its owner.
#pragma once

#include "engine/scene/Object.hpp"
#include "game/core/objects/CObject.hpp"

#include <memory>
#include <vector>

namespace game {

class ReliceLoad : public engine::Referable {
public:
    ~ReliceLoad() override { Release(); }

    void ReloadRelice(int32_t reliceID, engine::Object& hero); // ReliceContent; 0: none. Instead of the last one
    void Release();

private:
    void Carry(engine::Object& relic, engine::Object& hero, const std::vector<int32_t>& effects);

    std::unique_ptr<CObject> m_pReliceObj;
    std::vector<uint32_t> m_effects; // by their numbers at CParticleManager
};

} // namespace game
