/*
 * One 64-bit state feeds all draws: Next steps and mixes it, and the public functions scale its
 * upper bits to their range. The same seed and order of calls give the same values.
 */
#include "engine/base/Random.hpp"

namespace engine::Random {

namespace {

uint64_t state = 0x9E3779B97F4A7C15u;

// A full-period 64-bit generator with a mixing step (SplitMix64).
uint64_t Next() {
    state += 0x9E3779B97F4A7C15u;
    uint64_t mixed = state;
    mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9u;
    mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EBu;
    return mixed ^ mixed >> 31;
}

} // namespace

void Seed(uint64_t seed) {
    state = seed;
}

float Between(float lowest, float highest) {
    constexpr double Steps = (1 << 24) - 1;
    // The upper 24 bits, 0 to 16777215, over their largest value, so the part can be exactly 1.
    const double part = static_cast<double>(Next() >> 40) / Steps;
    return static_cast<float>(lowest + (static_cast<double>(highest) - lowest) * part);
}

int32_t Below(int32_t limit) {
    if (limit <= 0) {
        return 0;
    }
    // Multiplying scales 32 random bits without a division: 0x80000000 with limit 10 gives 5.
    return static_cast<int32_t>((Next() >> 32) * static_cast<uint64_t>(limit) >> 32);
}

int32_t Between(int32_t lowest, int32_t highest) {
    // In 64 bits, as two int32_t can lie further apart than an int32_t holds.
    const int64_t range = static_cast<int64_t>(highest) - lowest;
    if (range <= 0) {
        return lowest;
    }
    return static_cast<int32_t>(lowest + static_cast<int64_t>((Next() >> 32) * static_cast<uint64_t>(range) >> 32));
}

Vector3 InUnitSphere() {
    for (;;) {
        const Vector3 point(Between(-1.0f, 1.0f), Between(-1.0f, 1.0f), Between(-1.0f, 1.0f));
        // Points in the cube's corners are drawn again, which keeps the rest evenly spread.
        if (glm::dot(point, point) <= 1) {
            return point;
        }
    }
}

} // namespace engine::Random
