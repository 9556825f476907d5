#pragma once

#include "engine/base/Math.hpp"

#include <vector>

namespace engine {

struct NavigationPath {
    enum class Status {
        Complete,
        Partial, // ends as near to the target as one can come
        Invalid  // start or target is nowhere near the mesh
    };
    Status status = Status::Invalid;
    std::vector<Vector3> corners; // from the start to the end, both included; none when it is invalid
};

} // namespace engine
