// One-time set-up of the engine.
#pragma once

#include "game/core/Singleton.hpp"

namespace game {

class LoginInit : public SingletonBehaviour<LoginInit> {
public:
    void OnWake() override; // never recorded: nobody looks it up

private:
    static void IgnoreLayerCollision();
};

} // namespace game
