/*
 * Animates short-lived words by time, frame by frame. The base class collects the renderers below
 * it on waking and keeps one start time, from which Elapsed measures. Each kind's Reset first runs
 * the base one, which restarts that clock and full opacity, then sets its own size and state; its
 * OnUpdate plays the phases and finally calls callback. Reset shifts some kinds relative to where
 * they stand, so a word must be put in its place before Reset. Nothing here stops a finished word:
 * callback comes again with each update until its owner resets or removes it.
 */
#include "game/effects/words/Flywords.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "engine/scene/Object.hpp"

namespace game {

namespace {

constexpr float QuarterTurn = 1.5707964f;

// Fast at first, then slowing down: from 3 to 2 at half time gives about 2.29. The clamp makes a
// late frame end at `to` instead of swinging back.
float EaseOutSine(float from, float to, float part) {
    return from + (to - from) * std::sin(std::clamp(part, 0.0f, 1.0f) * QuarterTurn);
}

// Slow at first, then faster: from 1 to 0 at half time gives about 0.71.
float EaseInSine(float from, float to, float part) {
    return from + (to - from) * (1 - std::cos(std::clamp(part, 0.0f, 1.0f) * QuarterTurn));
}

} // namespace

// --- what all do ---

void Flyword_base::OnWake() {
    // Collected once, so quads added below the object later are reached by neither SetShown nor
    // SetAlpha.
    for (engine::Renderer* const renderer : GetObject().GetAllBelow<engine::Renderer>()) {
        m_mrs.emplace_back(renderer);
    }
}

void Flyword_base::SetShown(bool shown) {
    for (const engine::Ref<engine::Renderer>& renderer : m_mrs) {
        renderer->SetEnabled(shown);
    }
}

void Flyword_base::Reset() {
    BeginPhase();
    SetAlpha(1);
}

void Flyword_base::BeginPhase() {
    m_startTime = engine::Clock::GameTime();
}

float Flyword_base::Elapsed() const {
    return static_cast<float>(engine::Clock::GameTime() - m_startTime);
}

void Flyword_base::SetAlpha(float alpha) {
    for (const engine::Ref<engine::Renderer>& renderer : m_mrs) {
        renderer->SharedMaterial()->SetColor("_Color", {1, 1, 1, alpha});
    }
}

void Flyword_base::SetScale(float scale) {
    GetTransform().SetLocalScale(engine::Vector3(scale));
}

void Flyword_base::Move(engine::Vector3 way) {
    GetTransform().Move(way);
}

// --- damage ---

void Flyword_damage::Reset() {
    using engine::Random::Between;
    Flyword_base::Reset();
    const bool enemy = EnemyScale > 0;
    const float side = engine::Random::Below(2) == 0 ? -1.0f : 1.0f;
    m_horizontalSpeed = enemy ? 0 : side * Between(1.5f, 2.0f);
    m_verticalSpeed = enemy ? 1 : Between(1.0f, 1.5f);
    m_lastTime = enemy ? 1 : 0.6f;
    m_delay = enemy ? 0.8f : 0.5f;
    // Small enemies don't shrink the word: a scale of 0.5 gives 1, a scale of 3 gives 3.
    SetScale(enemy ? std::max(EnemyScale, 1.0f) : 1.2f);
    Move(enemy ? engine::Vector3(0, 0.5f, 0) : engine::Vector3(side * Between(0.0f, 0.2f), 1.3f, 0));
}

void Flyword_damage::OnUpdate() {
    const float seconds = engine::Clock::Delta();
    Move(engine::Vector3(m_horizontalSpeed, m_verticalSpeed, 0) * seconds);
    if (EnemyScale == 0) {
        // Gravity for the thrown word: with a starting speed of 1 to 1.5 it turns downwards after
        // 0.13 to 0.19 seconds.
        m_verticalSpeed -= 8 * seconds;
    }
    if (Elapsed() < m_delay) {
        return;
    }
    // The part counts from Reset, not from the end of the delay. At 0.5 of 0.6 seconds the alpha
    // thus starts at about 0.26 and falls to 0 from there.
    SetAlpha(EaseInSine(1, 0, Elapsed() / m_lastTime));
    if (Elapsed() >= m_lastTime) {
        callback();
    }
}

// --- critical hits and healing ---

void Flyword_settling::Reset() {
    Flyword_base::Reset();
    Move(engine::Vector3(-m_look.aside, m_look.up, 0));
    SetScale(m_look.from);
    m_state = Phase::Scale;
    m_alpha = 1;
}

void Flyword_settling::OnUpdate() {
    constexpr float Settle = 0.2f;
    constexpr float Wait = 0.2f;
    constexpr float Fade = 0.3f;
    const float seconds = engine::Clock::Delta();
    switch (m_state) {
    case Phase::Scale:
        SetScale(EaseOutSine(m_look.from, m_look.to, Elapsed() / Settle));
        if (Elapsed() >= Settle) {
            m_state = Phase::Stay;
            BeginPhase();
        }
        break;
    case Phase::Stay:
        if (Elapsed() >= Wait) {
            // No BeginPhase is needed here, because the fade counts down m_alpha by frame time and
            // doesn't ask Elapsed.
            m_state = Phase::FadeOut;
        }
        break;
    case Phase::FadeOut:
        m_alpha -= seconds / Fade;
        SetAlpha(m_alpha);
        Move(engine::Up * 2.0f * seconds);
        if (m_alpha <= 0) {
            callback();
        }
        break;
    }
}

void Flyword_crit::Reset() {
    Flyword_base::Reset();
    Move({-1, 1.2f, 0});
    SetScale(3.5f);
    m_state = Phase::ZoomOut;
}

void Flyword_crit::OnUpdate() {
    constexpr float Half = 0.5f; // seconds for either way
    constexpr float Wait = 0.2f;
    // Taken before the state changes below, so that one update ends at most one phase.
    const bool due = Elapsed() >= (m_state == Phase::Stay ? Wait : Half);
    if (m_state == Phase::ZoomOut) {
        SetScale(EaseOutSine(4, 2, Elapsed() / Half));
    } else if (m_state == Phase::ZoomIn) {
        SetScale(EaseInSine(2, 0, Elapsed() / Half));
    }
    if (due && m_state == Phase::ZoomIn) {
        callback();
    } else if (due) {
        // ZoomIn was dealt with above, so only ZoomOut and Stay get here. The whole takes about
        // 0.5 + 0.2 + 0.5 seconds.
        m_state = m_state == Phase::ZoomOut ? Phase::Stay : Phase::ZoomIn;
        BeginPhase();
    }
}

// --- dodges ---

void Flyword_miss::Reset() {
    Flyword_base::Reset();
    SetScale(1.5f);
    m_moves = false;
    m_alpha = 1;
}

void Flyword_miss::OnUpdate() {
    constexpr float Settle = 0.2f;
    constexpr float Wait = 0.2f;
    constexpr float Fade = 0.2f;
    const float seconds = engine::Clock::Delta();
    if (!m_moves) {
        SetScale(EaseOutSine(1.5f, 1, Elapsed() / Settle));
        if (Elapsed() >= Settle) {
            m_moves = true;
            BeginPhase();
        }
    } else if (Elapsed() >= Wait) {
        // Elapsed stays beyond Wait, as no new phase begins. Fading takes 0.2 seconds at a speed
        // of 5, so the word slides about one unit.
        m_alpha -= seconds / Fade;
        SetAlpha(m_alpha);
        Move(GetTransform().Right() * (-moveDir * 5 * seconds)); // it faces the camera
        if (m_alpha < 0) {
            callback();
        }
    }
}

} // namespace game
