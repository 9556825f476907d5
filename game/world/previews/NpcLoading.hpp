// Shows a monster, a mercenary or one of the town's people, with what it holds.
#pragma once

#include "game/world/previews/BodyLoading.hpp"

namespace game {

class NpcLoading final : public BodyLoading {
public:
    using BodyLoading::BodyLoading;

    enum eKind { HomeNPC = 0, Mercenary = 1, Monster = 2 };
    void CreatNpc(int32_t id, eKind kind); // a row of the table of the kind
};

} // namespace game
