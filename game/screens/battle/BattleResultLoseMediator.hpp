// The battle is lost. Where there is still something to win, the hero may rise again on the spot.
#pragma once

#include "game/screens/battle/BattleResultMediator.hpp"

namespace game {

class BattleResultLoseMediator : public BattleResultMediator, public SingletonObject<BattleResultLoseMediator> {
public:
    BattleResultLoseMediator();

    void AddEvent() override;
    void UpdatePanel() override;

private:
    void OnClickExit() override;
    void OnClickRelive();
    void ShowPrice(); // diamonds, or an advert

    Bound<CButton> btn_relive{this, "(Button)relive"};
    Bound<CLabel> lab_relive{this, "(Label)reliveprice"};
};

} // namespace game
