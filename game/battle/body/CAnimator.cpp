/*
 * Plays named clips and calls back when one that does not loop is over. PlayAction notes the
 * request and its time; Update waits until the animator has reached the clip, reads its length and
 * compares it with the fight time passed. What is asked of a disabled animator waits in m_missed
 * until SetEnabled plays it.
 */
#include "game/battle/body/CAnimator.hpp"

#include "engine/animation/Animator.hpp"
#include "engine/base/Clock.hpp"
#include "engine/scene/Template.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

CAnimator::CAnimator(engine::Animator* animator) : m_pAnimator(animator) {}

bool CAnimator::Enabled() const {
    return m_pAnimator && m_pAnimator->Enabled();
}

void CAnimator::SetEnabled(bool enabled) {
    if (m_pAnimator) {
        m_pAnimator->SetEnabled(enabled);
    }
    // Taken out before the call, because PlayAction clears m_missed and would otherwise destroy
    // the function while it runs.
    if (const auto missed = Enabled() ? std::exchange(m_missed, {}) : nullptr) {
        missed();
    }
}

float CAnimator::Speed() const {
    return Enabled() ? m_pAnimator->speed : 0;
}

void CAnimator::SetSpeed(float speed) {
    if (Enabled()) {
        m_pAnimator->speed = speed;
    }
}

void CAnimator::PlayAction(const std::string& name, float speed, bool repeat, std::function<void()> finished,
                           float fade) {
    if (!Enabled()) {
        m_missed = [=, this] { PlayAction(name, speed, repeat, finished, fade); };
        return;
    }
    m_missed = {};
    m_bEmptyAction = name.empty() || name == "0";
    // Returns before anything is stored: the clip under way keeps its speed and its callback, and
    // the new `finished` is dropped.
    if (m_bEmptyAction || (!repeat && name == m_szAniName)) {
        return;
    }
    m_pAnimator->CrossFade(name, fade);
    m_szAniName = name;
    m_speed = speed;
    m_startTime = FightClock::Now();
    m_bStartPlay = false;
    m_playFinished = std::move(finished);
    SetSpeed(speed);
}

float CAnimator::ActionTime() const {
    if (m_bEmptyAction) {
        return 0;
    }
    // A clip of 2 seconds at speed 2 takes 1. The lower bound keeps speed 0 from dividing by zero
    // and gives 200 instead. A later SetSpeed does not alter the result.
    return m_bStartPlay ? m_originalLength / std::max(m_speed, 0.01f) : -1;
}

void CAnimator::Update() {
    if (!Enabled()) {
        return;
    }
    // During the cross-fade the animator may not be in the new state yet, and its length would be
    // that of the old clip.
    if (!m_bStartPlay && m_pAnimator->State() == m_szAniName) {
        m_bStartPlay = true;
        m_originalLength = m_pAnimator->Length();
    }
    const float length = ActionTime();
    if (m_pAnimator->Loops() || !m_playFinished || m_startTime == -1 || length == -1) {
        return;
    }
    if (static_cast<double>(length) <= FightClock::Now() - m_startTime) {
        // Both are cleared before the call, so the callback may itself start the next clip without
        // its request being wiped out.
        m_startTime = -1;
        std::exchange(m_playFinished, {})();
    }
}

engine::Animator* TakeClips(engine::Object& body, const engine::Ref<engine::Referable>& file, const std::string& path) {
    const engine::Ref<engine::Template> source = file.As<engine::Template>();
    const auto* const clips = source ? source->Root().Get<engine::Animator>() : nullptr;
    if (!clips) {
        MyLog::LogError(" can not find animator source: " + path);
        return nullptr;
    }
    auto& animator = body.GetOrAdd<engine::Animator>();
    animator.SetController(clips->GetController());
    animator.SetEnabled(true);
    return &animator;
}

} // namespace game
