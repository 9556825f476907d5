// A platform that carries somebody along a way, once. While a fight is paused it stands still.
#pragma once

#include "engine/scene/Object.hpp"

#include <vector>

namespace game {

class PlatformMove final : public engine::Component {
public:
    engine::Ref<engine::Object> StartObj, EndObj;
    std::vector<engine::Ref<engine::Object>> WayPoint; // between them; hidden
    float Speed = 10;                                  // metres a second

    // He is told "EnterPlatform"; it leaves a second later. At the end all that stand below the platform's first child
    // are told "LeavePlatform".
    void EnterPlatform(engine::Object& passenger);
    void GoAhead();

    void OnStart() override;
    void OnLateUpdate() override;
    static void Describe(engine::Fields& fields);

private:
    void Arrive();

    std::vector<engine::Vector3> m_way;
    size_t m_next = 1;    // where it goes
    double m_entered = 0; // FightClock
    enum class ePlatformState { StartWait, PassengerEnter, GoAhead, EndWait } m_state = ePlatformState::StartWait;
};

// Before a platform, as its child: the first hero who comes is told "PrepareEnter".
class PlatformTrigger final : public engine::Component {
public:
    void OnWake() override;
    void OnTriggerEnter(engine::Collider& other) override;
};

} // namespace game
