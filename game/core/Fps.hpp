// Measures the frame rate, for developers: put it on an object of its own.
#pragma once

#include "engine/base/Math.hpp"
#include "game/core/Singleton.hpp"

#include <string>

namespace game {

class Fps : public SingletonBehaviour<Fps> {
public:
    float frequency = 0.5f; // seconds of game time between measurements
    int nbDecimal = 1;      // 0 to 10

    float CurrFPS() const { return m_rate; } // 0 before the first measurement
    const std::string& Text() const { return m_text; }
    engine::Color GetColor() const; // green from 30 on, red above 10, yellow below

    void OnStart() override;
    void OnUpdate() override;

private:
    void Measure();

    float m_sum = 0; // of the rates of single frames
    int m_frames = 0;
    float m_rate = 0;
    std::string m_text;
};

} // namespace game
