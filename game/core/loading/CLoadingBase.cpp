/*
 * Takes a batch through the states AddUrl, Loading and Completed and back to None. Opening and
 * closing the batch set the first two, UpdateProgress the others, one call apart.
 */
#include "game/core/loading/CLoadingBase.hpp"

#include <algorithm>
#include <vector>

namespace game {

namespace {

std::vector<std::string> preloaded;

} // namespace

void CLoadingBase::StartAddUrl() {
    m_state = eLoadingState::AddUrl;
    m_TotalProgress = 0;
}

void CLoadingBase::AddUrl(const std::shared_ptr<stLoadInfo>& info) {
    // Outside an open batch a request is ignored here: it still loads, but nobody waits for it.
    if (m_state == eLoadingState::AddUrl) {
        m_rerquestList.Add(info->originPath, info);
    }
}

void CLoadingBase::EndAddUrl() {
    m_state = eLoadingState::Loading;
    UpdateProgress();
}

void CLoadingBase::UpdateProgress() {
    if (m_state == eLoadingState::Completed) {
        // Reset before the call: done afterwards, it would wipe a batch that LoadingCompleted has
        // just opened.
        m_state = eLoadingState::None;
        m_rerquestList.Clear();
        LoadingCompleted();
    } else if (m_state == eLoadingState::Loading) {
        float sum = 0;
        for (const auto& [path, info] : m_rerquestList) {
            sum += info->progress;
        }
        const float count = static_cast<float>(m_rerquestList.Size());
        // An empty batch counts as done, which also avoids 0 / 0. Progress values of 1, 0.5 and 0
        // give 0.5.
        m_TotalProgress = count == 0 ? 1 : sum / count;
        if (m_TotalProgress >= 1) {
            m_state = eLoadingState::Completed;
            if (count == 0) {
                return;
            }
        } else {
            Loading();
        }
    }
    Update();
}

void CLoadingBase::AddAsset(const std::string& path) {
    LoadHelp::LoadObject("", path, LoadPriority::Normal, nullptr, false, true);
    if (std::find(preloaded.begin(), preloaded.end(), path) == preloaded.end()) {
        preloaded.push_back(path);
    }
}

void CLoadingBase::ClearAssets() {
    for (const std::string& path : std::exchange(preloaded, {})) {
        LoadHelp::RemoveObject(path, true);
    }
}

} // namespace game
