// Some of what settings and account keep is one hero's alone: what becomes of equipment that he finds, whether he
// fights without companions, and how far he came in the nights and on the Endless Road. While another hero is played it
// waits with its owner.
#pragma once

#include <cstdint>

namespace game {

// After a hero was entered, or made: `before` was played last, or 0 for nobody.
void ChangeHero(int32_t before, bool isNew);

} // namespace game
