// The battle is lost: why, and one way to grow stronger. Where there is still something to win, a hero who can pay for
// it may rise again on the spot. Until then the world loses its colours.
#pragma once

#include "game/effects/picture/PictureEffects.hpp"
#include "game/screens/battle/BattleResultMediator.hpp"

namespace game {

class BattleResultLoseMediator : public BattleResultMediator, public SingletonObject<BattleResultLoseMediator> {
public:
    BattleResultLoseMediator();

    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void Release() override;

private:
    void GoBack() override;
    void OnClickRelive();
    void ShowPrice(); // diamonds, or an advert
    void ShowReason();
    static std::string WhatNow(bool mayRelive);
    static int32_t Advice(); // a text

    engine::Ref<GrayEffect> m_world;

    Bound<CButton> btn_relive{this, "(Button)relive"};
    Bound<CLabel> lab_relive{this, "(Label)reliveprice"};
    Bound<CLabel> lab_advice{this, "(Label)advice"};
    Bound<CButton> btn_retry{this, "(Button)retry"}; // instead of the small one, while nothing else stands there
};

} // namespace game
