// The areas that skills strike, on the ground. Bodies count from their edge where nothing else is said.
#pragma once

#include "engine/base/Math.hpp"

namespace game {

struct SkillContent;
struct UseSkillInfo;

} // namespace game

namespace game::Areas {

struct Place { // of who strikes
    engine::Vector3 position{0};
    engine::Vector3 forward{0, 0, 1};
    float radius = 0;
};
struct Spot { // of who may be struck
    engine::Vector3 position{0};
    float radius = 0;
};

bool IsInArc(const Place& from, float fullDegrees, float distance, const Spot& who);
bool IsBehind(const Place& who, engine::Vector3 position);
bool IsInCircle(engine::Vector3 centre, float radius, const Spot& who);
// From the middle of its near side on.
bool IsInRect(engine::Vector3 start, engine::Vector3 direction, float length, float width, const Spot& who);

// As the skill's row says. `info`: where it is aimed, for those that need it.
bool IsHurt(const SkillContent& skill, const Place& from, const Spot& who, const UseSkillInfo* info);

} // namespace game::Areas
