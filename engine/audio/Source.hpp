// Plays one clip at a time where its object stands. Whether it still plays follows from the clip's length and the
// clock, so rules that wait for a sound also work without a sound card.
#pragma once

#include "engine/audio/Clip.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"

namespace engine {

class Source final : public Component {
public:
    const Ref<Clip>& GetClip() const { return m_clip; }
    void SetClip(Ref<Clip> clip); // stops the old one
    float Volume() const { return m_volume; }
    void SetVolume(float volume); // 0 to 1
    bool Loops() const { return m_loops; }
    void SetLoops(bool loops); // when it no longer does, the present round is the last one
    // 0: heard the same everywhere. 1: softer with the distance from the listener.
    void SetSpatial(float spatial);

    void Play(); // from the beginning; not while it is switched off
    void Stop();
    bool Playing() const;
    float Loudness() const; // volume and distance together
    float Side() const;     // from where the listener hears it: -1 left, 0 ahead, 1 right

    void OnDisable() override;
    static void Describe(Fields& fields);

private:
    Ref<Clip> m_clip;
    float m_volume = 1;
    float m_spatial = 0;
    bool m_loops = false;
    double m_startedAt = -1; // real time; negative while it does not play
};

// The ears of the player, which look where their object looks. The last one that started running counts.
class Listener final : public Listed<Listener> {
public:
    static Listener* Current();
};

} // namespace engine
