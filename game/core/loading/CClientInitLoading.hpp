// The loading step of the start: the tables are read while the splash shows, and the title comes when both are done.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/core/loading/CLoadingCommon.hpp"

namespace game {

class CClientInitLoading : public CLoadingCommon, public SingletonObject<CClientInitLoading> {
public:
    void StartLoading(); // what is requested from here on…
    void EndLoading();   // …to here is waited for
    void SplashCompleted();

    std::string Name() const override { return "CClientInitLoading"; }

protected:
    void LoadingCompleted() override;

private:
    void UpdateState();

    bool m_loadCompleted = false;
    bool m_slpashCompleted = false;
};

} // namespace game
