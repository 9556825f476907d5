// What monsters leave on the ground. It springs up, falls, and flies to the hero when he comes near; then it is his.
#pragma once

#include "engine/base/Math.hpp"
#include "game/core/Singleton.hpp"

#include <cstdint>

namespace game {

class CDropObjectManager : public SingletonObject<CDropObjectManager> {
public:
    void Init();   // a battle begins
    void Update(); // once a frame
    void Release();

    // Nothing for an id that is neither equipment nor an item.
    void CreateDropObject(int32_t itemID, int32_t count, engine::Vector3 position);
};

} // namespace game
