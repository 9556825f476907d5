// Bodies and joints that let a skeleton fall.
#pragma once

#include <functional>

namespace engine {

class Object;

namespace Ragdoll {

// Gives the first bone and every one below it that is long enough a part: an inactive object below the bone, called
// like it, with a RigidBody that carries the bone, a CapsuleCollider and a Joint to the next part above. `isBone` tells
// bones from what only hangs on them. The skeleton falls while its parts are active; nothing else may pose it then.
// A second time nothing happens.
void Build(Object& firstBone, const std::function<bool(const Object&)>& isBone);

} // namespace Ragdoll

} // namespace engine
