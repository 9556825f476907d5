/*
 * Leads from the first loading to the login state. StartLoading and EndLoading hand the work to
 * the loading manager, while LoadingCompleted and SplashCompleted each set a flag and call
 * UpdateState, which goes on only when both are set.
 */
#include "game/core/CClientInitLoading.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "game/core/CLoadingManager.hpp"
#include "game/core/CMusicManager.hpp"
#include "game/core/CorePort.hpp"

namespace game {

namespace {

constexpr int Connections = 5;
constexpr int32_t TitleMusic = 801;
constexpr int32_t HeroChoosingStage = 100004;

} // namespace

void CClientInitLoading::StartLoading() {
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
    // Whichever report comes first returns here and the other goes on, so they may come in either
    // order.
    if (!m_loadCompleted || !m_slpashCompleted) {
        return;
    }
    engine::Log::Info("SetGameState login:", engine::Clock::RealTime());
    corePort.SetGameState(eGameState::Login);
    corePort.PreloadHUDText();
    CMusicManager::GetInst().CreateMusic(TitleMusic);
    corePort.InitTouchEffect();
    PreloadUIScene(HeroChoosingStage);
    corePort.LoadForverData();
}

} // namespace game
