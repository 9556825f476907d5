/*
 * Keeps the blur of the open screen and the one before it. CreateFastBlur swaps them and
 * CloseFastBlur just sets a flag; Update does the fading and releases what is finished or has lost
 * its camera.
 */
#include "game/effects/picture/ImageEffectManager.hpp"

#include "engine/base/Clock.hpp"

namespace game {

void ImageEffectManager::CreateFastBlur(engine::Camera& camera, int layer) {
    // Also turns a running fade-out back when the same camera asks again.
    m_closing = false;
    if (GetCamera() == &camera) {
        return; // what lies behind is the same
    }
    m_last = std::exchange(m_blur, std::make_unique<FastBlur>(camera, layer));
    // Without a picture it has nothing to show in the meantime.
    if (m_last && !m_last->IsTaken()) {
        m_last = nullptr;
    }
}

void ImageEffectManager::CloseFastBlur() {
    m_closing = true;
}

engine::Camera* ImageEffectManager::GetCamera() const {
    return m_blur ? m_blur->GetCamera() : nullptr;
}

void ImageEffectManager::Update() {
    constexpr float FadeSeconds = 0.25f; // real time
    // A frame of 0.05 s makes a step of 0.2, so a whole fade takes five of them.
    const float step = engine::Clock::RealDelta() / FadeSeconds;
    if (m_last && !m_last->IsThere()) {
        m_last = nullptr;
    }
    if (m_blur && (!m_blur->IsThere() || (m_closing && !m_blur->IsTaken()))) {
        m_blur = nullptr;
    }
    if (!m_blur) {
        m_last = nullptr;
        return;
    }
    if (!m_blur->IsTaken()) {
        return;
    }
    const bool isHidden = m_last && m_last->LiesOver(*m_blur); // then it is there at once, and the last one goes
    m_blur->Fade(isHidden ? 1 : m_closing ? -step : step);
    if (isHidden) {
        m_last->Fade(-step);
    }
    // A last one in front goes when it has faded out, one behind when the new one covers it.
    if (m_last && (isHidden ? m_last->Shown() == 0 : m_blur->Shown() == 1)) {
        m_last = nullptr;
    }
    if (m_closing && m_blur->Shown() == 0) {
        m_blur = nullptr;
    }
}

} // namespace game
