// One clip: how objects move over a time, and what is told on the way.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"

#include <string>
#include <vector>

namespace engine {

class Object;

class Motion final : public Asset {
public:
    // Values at points in time. Before the first one and behind the last one they stay.
    template <class T>
    struct Keys {
        std::vector<float> times; // seconds, rising
        std::vector<T> values;
        std::vector<T> slopes; // a second; two a key, arriving and leaving. None at all: straight from key to key
        bool Empty() const { return times.empty(); }
        T At(float time) const; // rotations are not normalised
    };
    struct Track {
        std::string object;     // a name or a path "a/b" below the object that plays it; empty: that object itself
        Keys<Vector3> position; // all relative to its parent
        Keys<Quaternion> rotation;
        Keys<Vector3> scale;
    };
    // Tells the object that plays it: Object::Tell(message, argument).
    struct Event {
        float time = 0;
        std::string message;
        int32_t argument = 0;
    };
    struct Content {
        float length = 0; // seconds
        bool loops = false;
        std::vector<Track> tracks;
        Keys<Vector3> way; // over the ground, for animators with root motion
        std::vector<Event> events;
    };

    explicit Motion(Content content); // lists that do not fit together are left out
    const Content& GetContent() const { return m_content; }
    float Length() const { return m_content.length; }
    bool Loops() const { return m_content.loops; }

    float TimeWithin(float time) const; // of a playing that may have begun anew many times, or ended
    float InHours(float time) const;    // the same of a loop, however many weeks it lasts: frames have to count
    Vector3 WayAt(float time) const;    // since that playing began
    void TellEvents(Object& player, float from, float to) const; // `from` included, `to` not

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const Content& content);

private:
    Content m_content;
};

} // namespace engine
