// A curve through keys with tangents (cubic Hermite). Before the first and behind the last key it stays level.
#pragma once

#include <vector>

namespace engine {

class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        float inTangent = 0;  // slope just before the key
        float outTangent = 0; // slope just behind it; an infinite slope keeps the value until the next key
        bool operator==(const Key&) const = default;
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys); // in any order

    static Curve Line(float fromTime, float fromValue, float toTime, float toValue);

    float At(float time) const; // 0 without keys
    void Add(Key key);
    const std::vector<Key>& Keys() const { return m_keys; }
    float Length() const { return m_keys.empty() ? 0 : m_keys.back().time; }
    bool operator==(const Curve&) const = default;

private:
    std::vector<Key> m_keys; // by time
};

} // namespace engine
