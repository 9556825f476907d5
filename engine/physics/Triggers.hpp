// Who is inside which trigger. Characters and what belongs to a rigid body are noticed; two things that never move are
// not. Nobody hears that something left by being switched off, and whatever is switched on enters anew.
#pragma once

#include "engine/scene/Component.hpp"

namespace engine {

class Triggers {
public:
    // After each step: who has come, stayed and gone. Or only what this body has met.
    static void Tell(const Object* body = nullptr);
    static void Forget(Collider& collider);

    // Calls a hook on the collider's object and on that of its body.
    static void Notify(Collider& hearer, Collider& other, void (Component::*hook)(Collider&));
};

} // namespace engine
