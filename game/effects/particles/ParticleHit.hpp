// What a projectile tells its skill on the way.
#pragma once

#include <cstdint>
#include <functional>

namespace game {

enum class eChaseState {
    None = 0,       // it chases nobody
    CheckState = 1, // looks for a target
    ChaseState = 2, // has one
};

// `targetIndex`: of the actor that was hit; 0: nobody.
using ParticleHitCallback = std::function<void(uint32_t particleIndex, uint32_t targetIndex, uint32_t skillLoaderKey,
                                               eChaseState chaseState, bool byScript)>;

struct CParticleHitInfo {
    uint32_t skillLoaderKey = 0; // SkillContent
    ParticleHitCallback hitCallback;
    bool byScript = false; // told from link to link of a chain; it strikes as its thrower's own all the same

    void Report(uint32_t particleIndex, uint32_t targetIndex, eChaseState chaseState) const {
        if (hitCallback) {
            hitCallback(particleIndex, targetIndex, skillLoaderKey, chaseState, byScript);
        }
    }
};

} // namespace game
