// "Busy": a circle that turns until somebody closes it. What is done within half a second shows none.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CSprite.hpp"

namespace game {

class LoadingCircleMediator : public BaseMediator, public SingletonObject<LoadingCircleMediator> {
public:
    LoadingCircleMediator() : BaseMediator("panel_ui_loading_circle") {}

    void Open(Handler<> callback = {}) override;
    void OpenNoSprite(); // only keeps fingers away: for waits that are over at once
    using BaseMediator::Open;

    void UpdatePanel() override;
    void Update() override;

private:
    void Begin(bool bShowSprite, Handler<> callback);

    Bound<CSprite> m_circle{this, "(Sprite)circle"};
    double m_openTime = 0; // real time, which also runs while the game stands still
    bool m_bShowSprite = true;
};

} // namespace game
