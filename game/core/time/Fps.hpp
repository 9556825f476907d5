// Shows the frame rate in the corner, over everything else. For developers: put it on an object of its own.
#pragma once

#include "engine/base/Math.hpp"
#include "game/core/Singleton.hpp"

namespace engine {
class Label;
}

namespace game {

class Fps : public SingletonBehaviour<Fps> {
public:
    float frequency = 0.5f;  // seconds of game time between measurements
    int nbDecimal = 1;       // 0 to 10
    bool updateColor = true; // green from 30 on, yellow above 10, red below; else white

    float CurrFPS() const { return m_rate; } // 0 before the first measurement

    void OnStart() override;
    void OnUpdate() override;

private:
    void Measure();

    engine::Ref<engine::Label> m_label;
    float m_sum = 0; // of the rates of single frames
    int m_frames = 0;
    float m_rate = 0;
};

} // namespace game
