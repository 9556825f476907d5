// Callbacks that run once, after some seconds of game time.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/core/Singleton.hpp"

#include <cstdint>
#include <functional>

namespace game {

class BrioCallBackManager : public SingletonObject<BrioCallBackManager> {
public:
    // Runs in the first update in which the time has passed; with 0 in the next one, paused or not. Returns the
    // callback's id, from 1 on, never used again.
    uint32_t AddCallBack(float seconds, std::function<void()> callback);
    void RemoveCallBack(uint32_t id); // one that has fallen due already still runs

    void Pause(bool pause); // holds those that wait now; later ones run on
    // Drops everything at the next update, what is added until then as well.
    void ClearCallBack() { m_bClear = true; }

    void Update(); // once a frame

private:
    struct BrioCallBack {
        std::function<void()> callback;
        double startTime = 0; // moves on while paused
        float delay = 0;
        bool paused = false;
    };

    engine::OrderedMap<uint32_t, BrioCallBack> m_CallBackDict;
    bool m_bClear = false;
    uint32_t m_uiCurrIndex = 0;
};

} // namespace game
