/*
 * Passes the reports of the load queue and the frame updates on to the current loading step, and
 * does nothing without one. For a jump it stores the callback, which runs at once or when the
 * loading screen reports back.
 */
#include "game/core/loading/CLoadingManager.hpp"

#include "game/core/CorePort.hpp"
#include "game/core/loading/CLoadingBase.hpp"

namespace game {

void CLoadingManager::StartAddUrl(CLoadingBase& loading, int connections, bool bEnterLoading) {
    m_LoadingBase = &loading;
    // The batch opens before the state changes, so that requests made during the switch already
    // belong to it.
    loading.StartAddUrl();
    if (bEnterLoading && GetCurrentState() != eGameState::LOADING) {
        corePort.ClientMain.SetGameState(eGameState::LOADING);
    }
    LoadHelp::ConnectNum = connections;
}

void CLoadingManager::AddUrl(const std::shared_ptr<stLoadInfo>& info) {
    if (m_LoadingBase) {
        m_LoadingBase->AddUrl(info);
    }
}

void CLoadingManager::EndAddUrl() {
    if (m_LoadingBase) {
        m_LoadingBase->EndAddUrl();
    }
}

void CLoadingManager::Update() {
    if (m_LoadingBase) {
        m_LoadingBase->UpdateProgress();
    }
}

void CLoadingManager::Release() {
    m_LoadingBase = nullptr;
    m_isUnderWay = false;
}

float CLoadingManager::GetProgress() const {
    return m_LoadingBase ? m_LoadingBase->GetProgress() : 0;
}

std::string CLoadingManager::CurrloadingType() const {
    return m_LoadingBase ? m_LoadingBase->Name() : "";
}

void CLoadingManager::JumpTo(eGameState currState, eGameState, JumpLoadingCallback callback, bool enterLoading) {
    m_callback = std::move(callback);
    m_beforeState = currState;
    m_enterLoading = enterLoading;
    if (!enterLoading) {
        StartCallBack();
        return;
    }
    m_isUnderWay = true;
    // Comes before the callback can run, so what the next place preloads is not swept away with
    // the old assets.
    CLoadingBase::ClearAssets();
    corePort.MainMediator.OpenLoadingScreen([this] { StartCallBack(); });
}

void CLoadingManager::StartCallBack() {
    // A copy, because the callback may start another jump and so replace m_callback while it runs.
    if (const JumpLoadingCallback callback = m_callback) {
        callback();
    }
    if (m_enterLoading) {
        LoadHelp::RemoveAllHeadAndItemIcon("");
    }
}

} // namespace game
