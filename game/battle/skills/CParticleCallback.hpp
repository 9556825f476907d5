// Turns what projectiles reach into hits of who has sent them.
#pragma once

#include "game/effects/particles/ParticleHit.hpp"

namespace game {

class CBaseNpc;

namespace CParticleCallback {

// For an effect that this actor sends out with a skill.
CParticleHitInfo HitInfo(CBaseNpc& npc, uint32_t skillID, bool byScript);

} // namespace CParticleCallback

} // namespace game
