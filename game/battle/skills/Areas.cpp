/*
 * Decides whether a body lies within the area that a skill strikes. IsHurt picks the shape by the
 * row's SkillRange, reads sizes and offsets by position from RangeArgs and hands them to the shape
 * tests, which keep no state. The area starts from the striker's place and facing, or from the
 * aimed point in `info`. A row with too few arguments, or no `info` where it is needed, strikes
 * nobody.
 */
#include "game/battle/skills/Areas.hpp"

#include "game/battle/skills/Commands.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game::Areas {

namespace {

using engine::Vector3;

Vector3 Flat(Vector3 vector) {
    return {vector.x, 0, vector.z};
}

// A side of who strikes: which sides a code admits.
enum eGrabDirection { UpRightDir = 1, UpLeftDir = 2, BottomLeftDir = 3, BottomRightDir = 4, UpDir = 12, DownDir = 34 };

// By angle and distance in space, bounds included and without the body's size.
bool IsInComplexArc(const Place& from, const FloatList& args, const Spot& who) {
    const Vector3 way = who.position - from.position;
    // With forward (0, 0, 1) this axis is (1, 0, 0), so positive is to the right. A body exactly
    // on the line passes for either side.
    const float right = glm::dot(way, Vector3(from.forward.z, 0, -from.forward.x));
    const float ahead = glm::dot(way, Flat(from.forward));
    const int code = static_cast<int>(args[0]);
    const bool left = code == UpLeftDir || code == BottomRightDir;
    const bool rightOnly = code == UpRightDir || code == BottomLeftDir; // the rear ones are named the other way round
    const bool front = code == UpRightDir || code == UpLeftDir || code == UpDir;
    const bool rear = code == BottomLeftDir || code == BottomRightDir || code == DownDir;
    if ((left && right > 0) || (rightOnly && right < 0) || (front && ahead < 0) || (rear && ahead > 0)) {
        return false;
    }
    const float angle = engine::Angle(from.forward, way);
    const float distance = glm::length(way);
    // Arguments 1 and 2 are the largest and smallest angle, 3 and 4 the farthest and nearest
    // distance.
    return angle >= args[2] && angle <= args[1] && distance >= args[4] && distance <= args[3];
}

} // namespace

bool IsInArc(const Place& from, float fullDegrees, float distance, const Spot& who) {
    const Vector3 way = Flat(who.position - from.position);
    // Half the angle counts to either side: 90 reaches 45 left and 45 right. A body on the very
    // same spot has no direction, so it is inside whatever the angle.
    return glm::length(way) <= who.radius + distance + from.radius &&
           (way == Vector3(0) || engine::Angle(Flat(from.forward), way) <= fullDegrees / 2);
}

bool IsBehind(const Place& who, Vector3 position) {
    return glm::dot(position - who.position, who.forward) < 0;
}

bool IsInCircle(Vector3 centre, float radius, const Spot& who) {
    return glm::length(Flat(who.position - centre)) <= radius + who.radius;
}

bool IsInRect(Vector3 start, Vector3 direction, float length, float width, const Spot& who) {
    const Vector3 way = Flat(who.position - start);
    const Vector3 ahead = engine::Normalized(Flat(direction));
    const float along = glm::dot(way, ahead);
    const float aside = glm::length(way - ahead * along);
    // The body's radius widens the far end and the sides, not the near side: with length 4, width
    // 2 and radius 0.5 the centre may lie 0 to 4.5 ahead and up to 1.5 aside.
    return along >= 0 && along <= std::abs(length) + who.radius && aside <= std::abs(width) / 2 + who.radius;
}

bool IsHurt(const SkillContent& skill, const Place& from, const Spot& who, const UseSkillInfo* info) {
    const FloatList& args = skill.RangeArgs;
    const auto arg = [&](size_t place) { return place < args.size() ? args[place] : 0; };
    const Vector3 ahead = from.forward;
    const Vector3 left{-ahead.z, 0, ahead.x};
    const auto aimed = [&](size_t radius) {
        return info && args.size() > radius && IsInCircle(info->specifiedPoint, args[radius], who);
    };
    switch (skill.SkillRange) {
    case eSkillRange::Arc:
        return args.size() >= 2 && IsInArc(from, args[0], args[1], who);
    case eSkillRange::MagicCircle:
    case eSkillRange::SingleTaget:
        return args.size() >= 3 && IsInCircle(from.position + ahead * args[0] + left * args[1], args[2], who);
    case eSkillRange::Rect:
        // A negative length turns the area to the rear, and IsInRect takes its absolute value.
        // Offsets left out of the row count as 0.
        return args.size() >= 2 && IsInRect(from.position + left * arg(2) + ahead * arg(3),
                                            args[0] > 0 ? ahead : -ahead, args[0], args[1], who);
    case eSkillRange::FlyParticleAoe:
    case eSkillRange::TargetCircle:
    case eSkillRange::RandomPoint:
        return aimed(0);
    case eSkillRange::RandomCircle:
        return aimed(3);
    case eSkillRange::ComplexArc:
        return args.size() >= 5 && IsInComplexArc(from, args, who);
    case eSkillRange::RandomRect:
        // The aimed point is the middle: with length 6 the near side lies 3 before it, provided
        // `toward` has length 1.
        return info && args.size() >= 5 &&
               IsInRect(info->specifiedPoint - info->toward * std::abs(args[3]) / 2.0f, info->toward, args[3], args[4],
                        who);
    default:
        return false; // struck by what flies to it, or without any area
    }
}

} // namespace game::Areas
