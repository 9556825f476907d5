/*
 * Waits for two things in either order, the batch of requests and the splash, and then switches to
 * the login state. Each end sets its flag and calls UpdateState, which goes on when it finds both
 * set.
 */
#include "game/core/loading/CClientInitLoading.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/CLoadingManager.hpp"

namespace game {

void CClientInitLoading::StartLoading() {
    // Up to five requests advance at a time; the false leaves the game's state alone meanwhile.
    constexpr int Connections = 5;
    CLoadingManager::GetInst().StartAddUrl(*this, Connections, false);
}

void CClientInitLoading::EndLoading() {
    CLoadingManager::GetInst().EndAddUrl();
}

void CClientInitLoading::LoadingCompleted() {
    engine::Log::Info("LoadingCompleted:", engine::Clock::RealTime());
    m_loadCompleted = true;
    UpdateState();
}

void CClientInitLoading::SplashCompleted() {
    m_slpashCompleted = true;
    UpdateState();
}

void CClientInitLoading::UpdateState() {
    if (!m_loadCompleted || !m_slpashCompleted) {
        return;
    }
    engine::Log::Info("SetGameState login:", engine::Clock::RealTime());
    corePort.ClientMain.SetGameState(eGameState::Login);
    corePort.HUDTextMediator.PreloadUI();
    corePort.TouchEffect2.Init();
    PreloadUIScene(DEFINE::UI_SCENE_CREATE_ROLE);
    corePort.AvatarDataManager.LoadForverData();
}

} // namespace game
