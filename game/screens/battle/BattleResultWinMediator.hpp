// The battle is won: what it brought, as a fan of cards.
#pragma once

#include "game/screens/battle/BattleResultMediator.hpp"
#include "game/screens/shared/RewardStrip.hpp"

namespace game {

class BattleResultWinMediator : public BattleResultMediator, public SingletonObject<BattleResultWinMediator> {
public:
    BattleResultWinMediator();

    void Grant(); // once for each battle, before the screen opens

    void AddEvent() override;
    void UpdatePanel() override;
    void ResetLabelLanguage() override;
    void Close(CButton* source = nullptr) override;

private:
    void OnClickRefight() override;
    void OnClickNext();
    // The tower can be entered so many times a day. False while there is none left: one more is offered for diamonds.
    bool MayEnterTower();

    Bound<CButton> btn_next{this, "(Button)next"};
    RewardStrip m_rewards{this, "(DynamicComponent)victoryitemgrid"};
    RewardStrip::Items m_itemList;
};

} // namespace game
