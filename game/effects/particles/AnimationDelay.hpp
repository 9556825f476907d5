// Lets what hangs below its object begin some seconds after it is shown: simple animations and particles.
#pragma once

#include "engine/scene/ComponentKind.hpp"

namespace game {

class AnimationDelay final : public engine::Component {
public:
    float DelayTime = 0; // seconds of game time
    float Speed = 1;     // a faster effect waits less
    bool StopUpdate = false;

    void ResetTime(); // hides everything and waits anew

    void OnStart() override;
    void OnEnable() override;
    void OnUpdate() override;
    static void Describe(engine::Fields& fields);

private:
    void Hold();

    bool m_started = false;
    double m_StartTime = 0;
};

} // namespace game
