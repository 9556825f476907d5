// Plays simple clips on its object and what is below: a lid that opens, a hook that flies out and back. What a clip
// does not move stays as it is, and everything stays where the clip has left it.
#pragma once

#include "engine/animation/Motion.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"
#include "engine/scene/Object.hpp"

#include <string>
#include <vector>

namespace engine {

class ClipPlayer final : public Listed<ClipPlayer> {
public:
    // Clips are found by their names. An empty name means the first one.
    const std::vector<Ref<Motion>>& Clips() const { return m_clips; }
    void Add(Ref<Motion> clip); // instead of one of the same name
    Ref<Motion> Find(const std::string& name = {}) const;
    float Length(const std::string& name = {}) const; // seconds, at speed 1; 0 when there is none

    float speed = 1;           // negative: backwards
    bool playsByItself = true; // the first clip, whenever this begins to run

    void Play(const std::string& name = {}, float time = 0); // from that second of the clip on
    void Stop() { m_playing = false; }
    bool Playing() const { return m_playing; } // no longer when a clip that does not loop has ended
    float Time() const;                        // where it is, in seconds of the clip

    void OnEnable() override;
    static void Describe(Fields& fields);

private:
    friend class AnimationWork;
    void Advance(float seconds);
    void Show();

    std::vector<Ref<Motion>> m_clips;
    Ref<Motion> m_clip;                 // that was played last
    std::vector<Ref<Object>> m_objects; // that its tracks move
    float m_time = 0;
    bool m_playing = false;
};

} // namespace engine
