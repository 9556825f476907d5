/*
 * Works out from the clock and the listener's place whether a source still plays, how loud it is
 * and from which side it comes. Play notes a start time and hands the source to Speakers, which
 * asks for these answers again at its updates and drops the voice once the source no longer plays.
 */
#include "engine/audio/Source.hpp"

#include "engine/audio/Speakers.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Object.hpp"

namespace engine {

namespace {

// Metres from the listener: up to here at full volume, from there on silent.
constexpr float Near = 5;
constexpr float Far = 45;

REGISTER_COMPONENT(Source);
REGISTER_COMPONENT(Listener);

} // namespace

void Source::SetClip(Ref<Clip> clip) {
    Stop();
    m_clip = std::move(clip);
}

void Source::SetVolume(float volume) {
    m_volume = std::clamp(volume, 0.0f, 1.0f);
}

void Source::SetLoops(bool loops) {
    if (m_loops && !loops && Playing()) {
        const double length = static_cast<double>(m_clip->Length());
        // Moves the start to that of the present round: with a length of 10, a start at 100 and
        // the time 125, it becomes 120, so the sound ends at 130.
        m_startedAt += std::floor((Clock::RealTime() - m_startedAt) / length) * length;
    }
    m_loops = loops;
}

void Source::SetSpatial(float spatial) {
    m_spatial = std::clamp(spatial, 0.0f, 1.0f);
}

void Source::Play() {
    Stop();
    if (m_clip && Running()) {
        m_startedAt = Clock::RealTime();
        Speakers::Play(*this);
    }
}

void Source::Stop() {
    m_startedAt = -1;
}

bool Source::Playing() const {
    return m_startedAt >= 0 && (m_loops || Clock::RealTime() - m_startedAt < static_cast<double>(m_clip->Length()));
}

float Source::Loudness() const {
    const Listener* const listener = Listener::Current();
    const float distance = listener ? glm::distance(listener->GetTransform().Position(), GetTransform().Position()) : 0;
    // At 25 metres the clamp gives 0.5; with spatial 0.5 that leaves 0.75 of the volume. Without a
    // listener the distance is 0, so nothing is lost.
    return m_volume * Lerp(1, std::clamp((Far - distance) / (Far - Near), 0.0f, 1.0f), m_spatial);
}

float Source::Side() const {
    constexpr float Widest = 0.8f; // no ear is ever deaf
    const Listener* const listener = Listener::Current();
    if (!listener) {
        return 0;
    }
    const Transform& ears = listener->GetTransform();
    const Vector3 way = GetTransform().Position() - ears.Position();
    // This also avoids dividing by zero. A fully spatial source 2.5 metres to the right gives 2.5
    // / 5 * 0.8 = 0.4.
    const float distance = std::max(glm::length(way), Near); // what is close is heard by both
    return std::clamp(glm::dot(way, ears.Rotation() * Right) / distance, -1.0f, 1.0f) * Widest * m_spatial;
}

void Source::OnDisable() {
    Stop();
}

void Source::Describe(Fields& fields) {
    fields.Add("clip", &Source::m_clip);
    fields.Add("volume", &Source::m_volume);
    fields.Add("spatial", &Source::m_spatial);
    fields.Add("loops", &Source::m_loops);
}

Listener* Listener::Current() {
    return AllRunning().empty() ? nullptr : AllRunning().back();
}

} // namespace engine
