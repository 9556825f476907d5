// The hook itself: it flies out with the clip of the object above it, catches the first actor in its way, and comes
// back with him or without. Who has thrown it decides what happens.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "game/core/time/FightClock.hpp"

#include <functional>

namespace engine {
class ClipPlayer;
}

namespace game {

enum class eHookState {
    None = 0,
    Put = 1, // on its way out
    HookEmpty = 2,
    HookBody = 3,
    PullEmpty = 4, // on its way back
    PullBody = 5,
    Finish = 6,
    Wait = 7,
};

class CHook final : public engine::Component {
public:
    void Init(); // it flies; forgets who listened
    eHookState HookState() const { return m_hookstate; }

    // Told what it touches on its way out, nothing when that is no actor; when it has missed; and at its end, with whom
    // it brings.
    std::function<void(CHook& hook, engine::Object* touched)> HookEvent;
    void EnterHookBody(engine::Object& caught); // it brings him along

    void OnUpdate() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    void Tell(engine::Object* touched);
    void PullBack(float fromTime);
    void Drag() const;
    void Arrive();

    engine::Ref<engine::Object> dragObj;
    engine::Ref<engine::ClipPlayer> mAnimation;
    eHookState m_hookstate = eHookState::None;
    FightTimer m_pTimer;
    float aniLength = 0;
    double fStratTime = 0;
};

} // namespace game
