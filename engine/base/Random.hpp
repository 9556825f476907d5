// The one random generator. Seeded at start, so that a test can replay what happened.
#pragma once

#include "engine/base/Math.hpp"

#include <cstdint>

namespace engine::Random {

void Seed(uint64_t seed);

float Between(float lowest, float highest); // both ends included
int32_t Below(int32_t limit);               // 0 to limit - 1; 0 when the limit is not positive
int32_t Between(int32_t lowest, int32_t highest); // the highest excluded; the lowest when there is nothing between
Vector3 InUnitSphere();

// One of the elements of a list that is not empty.
template <class List>
auto& Pick(List& list) {
    return list[static_cast<size_t>(Below(static_cast<int32_t>(list.size())))];
}

} // namespace engine::Random
