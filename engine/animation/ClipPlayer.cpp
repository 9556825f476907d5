/*
 * Plays one clip at a time and writes its tracks to the objects they name. Play looks these
 * objects up once and shows the first pose; Advance then moves the time, shows the new pose and
 * tells the events it passed. m_objects runs parallel to the tracks of m_clip, so the two must
 * change together.
 */
#include "engine/animation/ClipPlayer.hpp"

#include "engine/scene/Object.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(ClipPlayer);

void ClipPlayer::Describe(Fields& fields) {
    fields.Add("clips", &ClipPlayer::m_clips);
    fields.Add("speed", &ClipPlayer::speed);
    fields.Add("playsByItself", &ClipPlayer::playsByItself);
}

void ClipPlayer::Add(Ref<Motion> clip) {
    // A replaced clip moves to the end: with a and b, adding a new a leaves b first, and Find
    // without a name then returns b. A clip that is playing goes on, as m_clip holds it.
    std::erase_if(m_clips, [&](const Ref<Motion>& other) { return !other || other->Name() == clip->Name(); });
    m_clips.push_back(std::move(clip));
}

Ref<Motion> ClipPlayer::Find(const std::string& name) const {
    for (const Ref<Motion>& clip : m_clips) {
        if (clip && (name.empty() || clip->Name() == name)) {
            return clip;
        }
    }
    return nullptr;
}

float ClipPlayer::Length(const std::string& name) const {
    const Ref<Motion> clip = Find(name);
    return clip ? clip->Length() : 0;
}

void ClipPlayer::Play(const std::string& name, float time) {
    const Ref<Motion> clip = Find(name);
    if (!clip) {
        return;
    }
    m_clip = clip;
    m_time = time;
    m_playing = true;
    m_objects.clear();
    for (const Motion::Track& track : clip->GetContent().tracks) {
        Object& self = GetObject();
        const bool isPath = track.object.find('/') != std::string::npos;
        // An absent object still takes its place in the list, so that index i stays that of track
        // i; Show skips it.
        m_objects.push_back(track.object.empty() ? &self
                            : isPath             ? self.Child(track.object)
                                                 : self.Descendant(track.object));
    }
    Show();
}

float ClipPlayer::Time() const {
    return m_clip ? m_clip->TimeWithin(m_time) : 0;
}

void ClipPlayer::OnEnable() {
    Listed::OnEnable();
    if (playsByItself) {
        Play();
    }
}

void ClipPlayer::Advance(float seconds) {
    if (!m_playing) {
        return;
    }
    const Ref<Motion> clip = m_clip;
    const float before = clip->InHours(m_time);
    m_time = before + seconds * speed;
    // Backwards the end is at 0, so such a clip has to be started from its length. m_playing falls
    // before the events are told: a listener that calls Play keeps its new clip running.
    if (!clip->Loops() && (speed < 0 ? m_time <= 0 : m_time >= clip->Length())) {
        m_playing = false;
    }
    Show();
    clip->TellEvents(GetObject(), before, m_time); // last: who hears them may end this
}

void ClipPlayer::Show() {
    const float time = Time();
    for (size_t i = 0; i < m_objects.size(); ++i) {
        if (!m_objects[i]) {
            continue;
        }
        const Motion::Track& track = m_clip->GetContent().tracks[i];
        Transform& transform = m_objects[i]->GetTransform();
        if (!track.position.Empty()) {
            transform.SetLocalPosition(track.position.At(time));
        }
        if (!track.rotation.Empty()) {
            transform.SetLocalRotation(track.rotation.At(time));
        }
        if (!track.scale.Empty()) {
            transform.SetLocalScale(track.scale.At(time));
        }
    }
}

} // namespace engine
