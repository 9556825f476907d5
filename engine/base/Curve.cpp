/*
 * Evaluates a curve by finding the two keys around a time and blending their values and slopes.
 * The constructor and Add both keep the keys sorted by time, which the binary search in At relies
 * on.
 */
#include "engine/base/Curve.hpp"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

bool Earlier(const Curve::Key& left, const Curve::Key& right) {
    return left.time < right.time;
}

} // namespace

Curve::Curve(std::vector<Key> keys) : m_keys(std::move(keys)) {
    // Keys of equal time keep their given order, and Add puts a new one behind its equals; At then
    // starts from the last of them.
    std::stable_sort(m_keys.begin(), m_keys.end(), Earlier);
}

Curve Curve::Line(float fromTime, float fromValue, float toTime, float toValue) {
    const float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return Curve({{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}});
}

void Curve::Add(Key key) {
    m_keys.insert(std::upper_bound(m_keys.begin(), m_keys.end(), key, Earlier), key);
}

float Curve::At(float time) const {
    if (m_keys.empty()) {
        return 0;
    }
    const auto next = std::upper_bound(m_keys.begin(), m_keys.end(), Key{time}, Earlier);
    if (next == m_keys.begin()) {
        return m_keys.front().value;
    }
    if (next == m_keys.end()) {
        return m_keys.back().value;
    }
    const Key& from = *(next - 1);
    const Key& to = *next;
    // An infinite slope would spoil the sum below, so such a stretch is a step.
    if (std::isinf(from.outTangent) || std::isinf(to.inTangent)) {
        return from.value;
    }
    const float length = to.time - from.time;
    // Here from.time <= time < to.time, so the length is above 0 and t stays below 1. At t = 0.5
    // the values weigh 0.5 each, the slopes 0.125 and -0.125 times the length.
    const float t = (time - from.time) / length, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * from.outTangent * length +
           (-2 * t3 + 3 * t2) * to.value + (t3 - t2) * to.inTangent * length;
}

} // namespace engine
