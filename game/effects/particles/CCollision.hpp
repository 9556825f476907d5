// Tells a projectile what comes into the box of its object.
#pragma once

#include "engine/physics/Collider.hpp"

#include <functional>

namespace game {

class CCollision final : public engine::Component {
public:
    std::function<void(engine::Collider& target, engine::Collider& mine)> Callback;

    void OnTriggerEnter(engine::Collider& other) override;
};

} // namespace game
