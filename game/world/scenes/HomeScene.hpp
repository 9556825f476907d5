// The town between battles.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/world/scenes/CBaseScene.hpp"

namespace game {

class HomeScene : public CBaseScene, public SingletonObject<HomeScene> {
public:
    engine::Vector3 GetBornPosition() const; // where the player comes in
};

} // namespace game
