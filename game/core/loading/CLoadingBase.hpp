// A loading step: a batch of asset requests that the game waits for.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/core/loading/LoadHelp.hpp"

#include <memory>
#include <string>

namespace game {

class CLoadingBase {
public:
    virtual ~CLoadingBase() = default;

    // While the batch is open, every request that newly enters the load queue belongs to it. Answers from caches and
    // requests that join others do not count.
    void StartAddUrl();
    void AddUrl(const std::shared_ptr<stLoadInfo>& info);
    void EndAddUrl();

    void UpdateProgress();                                        // once a frame
    virtual float GetProgress() const { return m_TotalProgress; } // 0 to 1, the mean of its requests

    virtual std::string Name() const = 0;

    // Assets kept in memory until the next jump through the loading screen.
    static void AddAsset(const std::string& path);
    static void ClearAssets();

protected:
    virtual void Loading() {} // once a frame while requests are open
    // In the frame after the last request was done. The records are empty by then: the next batch may be opened here,
    // on the same object.
    virtual void LoadingCompleted() {}
    virtual void Update() {}

private:
    enum class eLoadingState { None, AddUrl, Loading, Completed };

    engine::OrderedMap<std::string, std::shared_ptr<stLoadInfo>> m_rerquestList;
    eLoadingState m_state = eLoadingState::None;
    float m_TotalProgress = 0;
};

} // namespace game
