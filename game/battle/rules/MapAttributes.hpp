// A map that is played for its races changes who fights on it.
#pragma once

namespace game {

class CBaseNpc;

// On its own numbers; some of a map works on its monsters or bosses, some on the hero.
void ApplyPhypleMap(CBaseNpc& npc);

} // namespace game
