/*
 * Samples keyed values over time and tells the events that a playing passes. The constructor
 * tidies the keys once, and At relies on it: as many values as times, times in order, rotations on
 * the short way. Players keep a running time that may lie beyond the clip's end. InHours keeps it
 * small and TimeWithin maps it into the clip, while WayAt and TellEvents take it unmapped, to see
 * how often a loop went round.
 */
#include "engine/animation/Motion.hpp"

#include "engine/scene/Object.hpp"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

const AssetKind motions("motion", &Motion::Read);

// Without matching times and values nothing can be sampled, so all keys go. Wrong slopes cost only
// themselves: 3 keys need 6, and with any other number At goes straight from key to key.
template <class T>
void KeepWhole(Motion::Keys<T>& keys) {
    const size_t count = keys.times.size();
    if (keys.values.size() != count || !std::is_sorted(keys.times.begin(), keys.times.end())) {
        keys = {};
    } else if (keys.slopes.size() != count * 2) {
        keys.slopes.clear();
    }
}

// A rotation and its negative are the same: from key to key it shall take the short way.
void TurnTheShortWay(Motion::Keys<Quaternion>& keys) {
    // Goes forwards, so each key is compared with a neighbour that has already been turned. The
    // slopes of a negated key change sign with it, or the curve would leave it the wrong way; key
    // 2 owns slopes 4 and 5.
    for (size_t i = 1; i < keys.values.size(); ++i) {
        if (glm::dot(keys.values[i - 1], keys.values[i]) < 0) {
            keys.values[i] = -keys.values[i];
            for (size_t side = i * 2; side < std::min(i * 2 + 2, keys.slopes.size()); ++side) {
                keys.slopes[side] = -keys.slopes[side];
            }
        }
    }
}

template <class T>
Motion::Keys<T> ReadKeys(ByteReader& bytes) {
    Motion::Keys<T> keys;
    keys.times = bytes.GetList<float>();
    keys.values = bytes.GetList<T>();
    keys.slopes = bytes.GetList<T>();
    return keys;
}

template <class T>
void WriteKeys(ByteWriter& writer, const Motion::Keys<T>& keys) {
    writer.PutList(keys.times);
    writer.PutList(keys.values);
    writer.PutList(keys.slopes);
}

} // namespace

template <class T>
T Motion::Keys<T>::At(float time) const {
    // Finds the first key later than `time`. Two keys at the same time thus make a jump to the
    // later one, and `length` below is never 0. There must be at least one key, so callers ask
    // Empty() first.
    const size_t next = static_cast<size_t>(std::upper_bound(times.begin(), times.end(), time) - times.begin());
    if (next == 0 || next == times.size()) {
        return values[next == 0 ? 0 : next - 1];
    }
    const T &from = values[next - 1], &to = values[next];
    // With keys of 10 at 1 s and 20 at 3 s, 1.5 s gives a part of 0.25 and, without slopes, 12.5.
    const float length = times[next] - times[next - 1], part = (time - times[next - 1]) / length;
    if (slopes.empty()) {
        return from * (1 - part) + to * part;
    }
    const float rest = 1 - part;
    // A cubic Hermite curve. The slopes used are the one leaving the earlier key and the one
    // arriving at the later key; they are per second, so the length of the gap scales them.
    return from * (rest * rest * (1 + 2 * part)) + to * (part * part * (1 + 2 * rest)) +
           slopes[next * 2 - 1] * (part * rest * rest * length) - slopes[next * 2] * (part * part * rest * length);
}
// At is defined here, out of sight of the other files that call it; another type of key needs a
// line of its own.
template struct Motion::Keys<Vector3>;
template struct Motion::Keys<Quaternion>;

Motion::Motion(Content content) : m_content(std::move(content)) {
    // std::clamp in TimeWithin needs an upper bound that is not below 0.
    m_content.length = std::max(m_content.length, 0.0f);
    for (Track& track : m_content.tracks) {
        KeepWhole(track.position);
        KeepWhole(track.rotation);
        KeepWhole(track.scale);
        TurnTheShortWay(track.rotation);
    }
    KeepWhole(m_content.way);
}

float Motion::TimeWithin(float time) const {
    if (!Loops() || Length() == 0) {
        return std::clamp(time, 0.0f, Length());
    }
    // Rounding down also serves times before 0: in a loop of 2 s, 5 becomes 1 and -0.5 becomes
    // 1.5.
    return time - std::floor(time / Length()) * Length();
}

float Motion::InHours(float time) const {
    constexpr float Hour = 3600;
    // After a week a float moves in steps of 1/16 s, and short frames would be lost. A loop of 2 s
    // at 3601 s goes on from 3 s: the same point of the clip, and still past its first round.
    return Loops() && Length() > 0 && time > Hour ? Length() + TimeWithin(time) : time; // it was played through
}

Vector3 Motion::WayAt(float time) const {
    if (m_content.way.Empty()) {
        return Vector3(0);
    }
    const float within = TimeWithin(time);
    const float rounds = Loops() && Length() > 0 ? std::round((time - within) / Length()) : 0;
    // Whole rounds are added, so a step across the seam does not jump back. In a loop of 2 s that
    // goes evenly from 0 to 3, 5 s gives 1.5 + 3 * 2 = 7.5.
    return m_content.way.At(within) + (m_content.way.At(Length()) - m_content.way.At(0)) * rounds;
}

// Frames that follow each other share a border, and it belongs to the later one, so an event is
// not told twice. Nothing is told when `to` is not after `from`, as in backward playing. The
// caller must keep this clip alive, since a message can make the player drop it.
void Motion::TellEvents(Object& player, float from, float to) const {
    const Ref<Object> alive = &player;
    // An infinite step ends the inner loop after one turn, so a clip that does not loop tells each
    // event at most once.
    const float step = Loops() && Length() > 0 ? Length() : std::numeric_limits<float>::infinity();
    for (const Event& event : m_content.events) {
        float time = event.time;
        if (time < from && step < from - time) { // not one by one through all that is long over
            // Lands in the last round at or before `from`: for an event at 0.5 s in a loop of 2 s
            // and `from` at 100, it goes to 98.5, and the loop below steps on to 100.5.
            time += std::floor((from - time) / step) * step;
        }
        for (; time < to && alive; time += step) {
            if (time >= from) {
                alive->Tell(event.message, event.argument);
            }
        }
    }
}

Ref<Asset> Motion::Read(ByteReader& bytes, AssetLinks&) {
    Content content;
    content.length = bytes.Get<float>();
    content.loops = bytes.GetBool();
    // Ten words a track: one for the name and one for each of its nine lists.
    content.tracks.resize(bytes.GetCount(10 * sizeof(uint32_t)));
    for (Track& track : content.tracks) {
        track.object = bytes.GetText();
        track.position = ReadKeys<Vector3>(bytes);
        track.rotation = ReadKeys<Quaternion>(bytes);
        track.scale = ReadKeys<Vector3>(bytes);
    }
    content.way = ReadKeys<Vector3>(bytes);
    content.events.resize(bytes.GetCount(3 * sizeof(uint32_t)));
    for (Event& event : content.events) {
        event.time = bytes.Get<float>();
        event.message = bytes.GetText();
        event.argument = bytes.Get<int32_t>();
    }
    // A length that is not a number has to be refused here, because the constructor's std::max
    // would let it through.
    return bytes.Failed() || !std::isfinite(content.length) ? nullptr : MakeShared<Motion>(std::move(content));
}

Bytes Motion::Write(const Content& content) {
    ByteWriter writer;
    writer.Put(content.length);
    writer.Put(content.loops);
    writer.Put(static_cast<uint32_t>(content.tracks.size()));
    for (const Track& track : content.tracks) {
        writer.PutText(track.object);
        WriteKeys(writer, track.position);
        WriteKeys(writer, track.rotation);
        WriteKeys(writer, track.scale);
    }
    WriteKeys(writer, content.way);
    writer.Put(static_cast<uint32_t>(content.events.size()));
    for (const Event& event : content.events) {
        writer.Put(event.time);
        writer.PutText(event.message);
        writer.Put(event.argument);
    }
    return writer.Take();
}

} // namespace engine
