/*
 * Moves an object along curves built once from a list of keys. Starting a path converts its points
 * to the parent's space and fills one curve per coordinate, and each update reads them at the time
 * passed. At the end of the path the component removes itself and calls back.
 */
#include "game/effects/camera/AddAnimation.hpp"

#include "engine/base/Clock.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

using engine::Vector3;

void AddAnimation::PlayAnimation(Vector3 target, float seconds, float slope, std::function<void()> callback) {
    if (const std::function<void()> last = std::exchange(m_callBack, std::move(callback))) {
        last();
    }
    PlayAnimation({{0, GetTransform().Position()}, {seconds, target}}, false, slope);
}

void AddAnimation::PlayAnimation(const std::vector<Key>& path, bool turns, float slope) {
    // Stop also calls back here, so whoever waits for the end hears of it.
    if (path.size() < 2) {
        MyLog::Log("Path[] length must greater than one");
        Stop();
        return;
    }
    const engine::Object* const parent = GetObject().Parent();
    // Converted once at the start, so the path goes along when the parent moves later.
    const auto local = [&](Vector3 point) { return parent ? parent->GetTransform().ToLocal(point) : point; };
    const auto pace = [&](size_t from) {
        const float seconds = path[from + 1].time - path[from].time;
        // The mean speed between two keys. Keys at the same time give 0 instead of a division by
        // zero.
        return seconds > 0 ? (local(path[from + 1].position) - local(path[from].position)) / seconds : Vector3(0);
    };
    m_position = {};
    m_rotation = {};
    m_time = 0;
    engine::Quaternion last = engine::NoRotation;
    for (size_t i = 0; i < path.size(); ++i) {
        const Vector3 before = i > 0 ? pace(i - 1) : Vector3(0);
        const Vector3 behind = i + 1 < path.size() ? pace(i) : Vector3(0);
        // An end key has one neighbour, so going 10 units in 2 seconds with a slope of 1 gives 5
        // at both ends, an even pace. Between speeds of 2 and 4, a slope of 0.5 gives their mean,
        // 3.
        const Vector3 tangent = slope * (before + behind);
        const Vector3 place = local(path[i].position);
        for (int axis = 0; axis < 3; ++axis) {
            m_position[static_cast<size_t>(axis)].Add({path[i].time, place[axis], tangent[axis], tangent[axis]});
        }
        if (turns) {
            const engine::Quaternion world = engine::FromEuler(path[i].angles);
            engine::Quaternion turn = parent ? glm::inverse(parent->GetTransform().Rotation()) * world : world;
            // A quaternion and its negative are the same rotation, but the parts are blended one
            // by one, so the sign nearer to the last key is taken.
            turn = glm::dot(turn, last) < 0 ? -turn : turn; // the short way round
            last = turn;
            for (int part = 0; part < 4; ++part) {
                m_rotation[static_cast<size_t>(part)].Add({path[i].time, turn[part]});
            }
        }
    }
}

void AddAnimation::OnUpdate() {
    const auto& [x, y, z] = m_position;
    if (x.Keys().empty()) {
        return;
    }
    m_time += engine::Clock::Delta();
    GetTransform().SetLocalPosition({x.At(m_time), y.At(m_time), z.At(m_time)});
    if (!m_rotation[0].Keys().empty()) {
        engine::Quaternion turn;
        for (int part = 0; part < 4; ++part) {
            turn[part] = m_rotation[static_cast<size_t>(part)].At(m_time);
        }
        // Parts blended separately do not keep the length 1 that a rotation needs.
        GetTransform().SetLocalRotation(engine::Normalized(turn));
    }
    if (m_time >= x.Length()) {
        Stop();
    }
}

void AddAnimation::Stop() {
    // Taken out of the member first, because the component is gone after DestroyNow. From there on
    // only the local copy may be used.
    const std::function<void()> callback = std::exchange(m_callBack, {});
    DestroyNow();
    if (callback) {
        callback();
    }
}

} // namespace game
