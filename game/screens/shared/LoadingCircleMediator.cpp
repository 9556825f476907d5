/*
 * Opens the waiting panel with or without its circle. Both ways go through Begin, which notes the
 * time, and Update compares against it each frame to decide whether the circle shows yet.
 */
#include "game/screens/shared/LoadingCircleMediator.hpp"

#include "engine/base/Clock.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/GameState.hpp"

namespace game {

void LoadingCircleMediator::Open(Handler<> callback) {
    Begin(true, std::move(callback));
}

void LoadingCircleMediator::OpenNoSprite() {
    Begin(false, {});
}

void LoadingCircleMediator::Begin(bool bShowSprite, Handler<> callback) {
    // Opening it again while open doesn't restart the wait, but the newer bShowSprite counts.
    if (!IsOpen()) {
        m_circle->SetActive(false);
        m_openTime = engine::Clock::RealTime();
    }
    m_bShowSprite = bShowSprite;
    BaseMediator::Open(std::move(callback));
}

void LoadingCircleMediator::UpdatePanel() {
    // During a running fight the base update is skipped; once the fight is over it happens again.
    const bool fighting = GetCurrentState() == eGameState::Battle && !BattleScene::GetInst().IsGameOver();
    if (!fighting) {
        BaseMediator::UpdatePanel();
    }
}

void LoadingCircleMediator::Update() {
    constexpr double Patience = 0.5; // seconds
    m_circle->SetActive(m_bShowSprite && engine::Clock::RealTime() - m_openTime >= Patience);
    if (engine::Object* const circle = m_circle->ElementObj()) {
        // One turn a second: a quarter second gives -90. Taking the remainder before narrowing to
        // float keeps the turn smooth at large clock values.
        const auto angle = static_cast<float>(std::fmod(engine::Clock::RealTime(), 1.0) * -360);
        circle->GetTransform().SetLocalRotation(engine::FromEuler({0, 0, angle}));
    }
}

} // namespace game
