/*
 * Keeps a running mean of the frame rate as a number, a text and a colour. OnUpdate adds up the
 * rate of each frame by the real clock; Measure takes their mean and starts the sums over.
 */
#include "game/core/Fps.hpp"

#include "engine/base/Clock.hpp"
#include "engine/scene/Object.hpp"

#include <algorithm>
#include <cstdio>

namespace game {

REGISTER_COMPONENT(Fps);

engine::Color Fps::GetColor() const {
    if (m_rate >= 30) {
        return {0, 1, 0};
    }
    return m_rate > 10 ? engine::Color{1, 0, 0} : engine::Color{1, 0.92f, 0.016f};
}

void Fps::OnStart() {
    GetObject().SurviveSceneChanges();
    Repeat([this]() -> std::optional<float> {
        Measure();
        return frequency;
    });
}

void Fps::OnUpdate() {
    m_sum += 1 / engine::Clock::RealDelta();
    ++m_frames;
}

void Fps::Measure() {
    m_rate = m_sum / static_cast<float>(m_frames); // the first time "not a number"
    char text[64];
    // At most 39 digits, 10 decimals and the unit fit into 64.
    std::snprintf(text, sizeof(text), "%.*f FPS", std::clamp(nbDecimal, 0, 10), m_rate);
    m_text = text;
    m_sum = 0;
    m_frames = 0;
}

} // namespace game
