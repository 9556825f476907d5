// The light that plays around a relic. It goes with its owner.
#pragma once

#include "engine/scene/Object.hpp"

#include <cstdint>
#include <vector>

namespace game {

class RelicEffects {
public:
    RelicEffects() = default;
    RelicEffects(const RelicEffects&) = delete;
    ~RelicEffects() { Release(); }

    // Rows of ParticleContent; besides what plays already.
    void Play(engine::Object& relic, const std::vector<int32_t>& effects);
    void Release();

private:
    std::vector<uint32_t> m_playing; // by their numbers at CParticleManager
};

} // namespace game
