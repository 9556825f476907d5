// Knows the loading step of the moment and performs the jumps between game states.
#pragma once

#include "game/core/GameState.hpp"
#include "game/core/Singleton.hpp"

#include <functional>
#include <memory>
#include <string>

namespace game {

class CLoadingBase;
struct stLoadInfo;

using JumpLoadingCallback = std::function<void()>;

class CLoadingManager : public SingletonObject<CLoadingManager> {
public:
    // Opens the batch; so many requests advance at a time. With bEnterLoading the game enters the state LOADING.
    void StartAddUrl(CLoadingBase& loading, int connections, bool bEnterLoading);
    void AddUrl(const std::shared_ptr<stLoadInfo>& info); // called by the load queue
    void EndAddUrl();

    void Update();  // once a frame
    void Release(); // forgets the batch; also from inside its own update

    float GetProgress() const; // 0 without a batch
    std::string CurrloadingType() const;

    // Changes the game's state through the callback: behind the loading screen, once that shows, or at once.
    void JumpTo(eGameState currState, eGameState nextState, JumpLoadingCallback callback, bool enterLoading);
    eGameState GetBeforeState() const { return m_beforeState; }
    bool IsUnderWay() const { return m_isUnderWay; } // from such a jump until the other place is there

private:
    void StartCallBack();

    CLoadingBase* m_LoadingBase = nullptr; // steps live as long as the program
    JumpLoadingCallback m_callback;
    eGameState m_beforeState = eGameState::None;
    bool m_enterLoading = true;
    bool m_isUnderWay = false;
};

} // namespace game
