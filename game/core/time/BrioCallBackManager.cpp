/*
 * Holds callbacks by id until their delay has passed, then runs them from Update. Adding, removing
 * and pausing act on the map at once, while clearing waits for the next Update, which then runs no
 * callback.
 */
#include "game/core/time/BrioCallBackManager.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/base/Clock.hpp"

#include <algorithm>

namespace game {

uint32_t BrioCallBackManager::AddCallBack(float seconds, std::function<void()> callback) {
    m_CallBackDict.Add(++m_uiCurrIndex, {std::move(callback), engine::Clock::GameTime(), seconds});
    return m_uiCurrIndex;
}

void BrioCallBackManager::RemoveCallBack(uint32_t id) {
    m_CallBackDict.Remove(id);
}

void BrioCallBackManager::Pause(bool pause) {
    for (auto& [id, waiting] : m_CallBackDict) {
        waiting.paused = pause;
    }
}

void BrioCallBackManager::Update() {
    if (m_bClear) {
        m_bClear = false;
        m_CallBackDict.Clear();
        return;
    }

    const double now = engine::Clock::GameTime();
    std::vector<uint32_t> due;
    for (auto& [id, waiting] : m_CallBackDict) {
        if (waiting.paused) {
            // Start and now move on together, so the time waited stands still. The limit at now
            // keeps that time from going below 0, so a delay of 0 falls due even while paused.
            waiting.startTime = std::min(waiting.startTime + engine::Clock::Delta(), now);
        }
        if (now - waiting.startTime >= waiting.delay) {
            due.push_back(id);
        }
    }

    // Out of the map before any of them runs: they may add, remove and clear, and none may run twice.
    std::vector<std::function<void()>> callbacks;
    for (const uint32_t id : due) {
        callbacks.push_back(std::move(m_CallBackDict.Find(id)->callback));
        m_CallBackDict.Remove(id);
    }
    // What a callback adds here waits for the next update at the earliest.
    for (const std::function<void()>& callback : callbacks) {
        engine::Guarded(callback);
    }
}

} // namespace game
