/*
 * Holds back the clips and particles below an object until a wait is over, then starts them
 * together. Hold stops them and ResetTime hides the children and notes the time; OnUpdate compares
 * the clock with that and ends the wait. StopUpdate is the switch between the two: false while
 * waiting, true once they have begun.
 */
#include "game/effects/particles/AnimationDelay.hpp"

#include "engine/animation/ClipPlayer.hpp"
#include "engine/base/Clock.hpp"
#include "engine/render/ParticleSystem.hpp"

namespace game {

REGISTER_COMPONENT(AnimationDelay);

using engine::ClipPlayer;
using engine::ParticleSystem;

void AnimationDelay::OnStart() {
    m_started = true;
    Hold();
}

// Does nothing until OnStart has run, which does the first Hold itself.
void AnimationDelay::OnEnable() {
    if (m_started) {
        Hold();
    }
}

void AnimationDelay::Hold() {
    for (ClipPlayer* const clips : GetObject().GetAllBelow<ClipPlayer>()) {
        clips->Stop();
        // Otherwise a clip could begin by itself when its object is shown again.
        clips->playsByItself = false;
    }
    for (ParticleSystem* const layer : GetObject().GetAllBelow<ParticleSystem>()) {
        layer->Stop();
    }
    if (!StopUpdate) {
        ResetTime();
    }
}

void AnimationDelay::ResetTime() {
    m_StartTime = engine::Clock::GameTime();
    StopUpdate = false;
    // Only the children are switched off: this object has to stay active, or OnUpdate would no
    // longer count the wait.
    for (const auto& child : GetObject().Children()) {
        child->SetActive(false);
    }
}

void AnimationDelay::OnUpdate() {
    // A delay of 2 at a speed of 2 waits 1 second.
    if (StopUpdate || engine::Clock::GameTime() - m_StartTime < static_cast<double>(DelayTime / Speed)) {
        return;
    }
    StopUpdate = true;
    for (const auto& child : GetObject().Children()) {
        child->SetActive(true);
    }
    for (ClipPlayer* const clips : GetObject().GetAllBelow<ClipPlayer>()) {
        clips->Play();
    }
    for (ParticleSystem* const layer : GetObject().GetAllBelow<ParticleSystem>()) {
        layer->Play();
    }
}

void AnimationDelay::Describe(engine::Fields& fields) {
    fields.Add("delay", &AnimationDelay::DelayTime);
}

} // namespace game
