// The lucky wheel: twelve prizes round an arrow, which turns and stops at the one that is won.
#pragma once

#include "game/screens/days/LotteryPlace.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

class UIScrollNumber;

class LotteryMediator : public ResourceMediator, public SingletonObject<LotteryMediator> {
public:
    LotteryMediator() : ResourceMediator("panel_ui_lottery", false, true) {}

    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void OnNews(const std::string& news, const engine::Args& args) override;
    void SetDiamond(int32_t diamondNum) override; // won ones are not told before the arrow stops

private:
    void InitAwardList(); // what is left, and the price
    void OnStartClick();  // asks first when it takes diamonds
    void Spin();
    void Turn(const engine::Ref<ItemData>& prize);
    void TweenComplete(const engine::Ref<ItemData>& prize);
    float ArrowAngle() const; // 0 to 360

    std::vector<std::unique_ptr<LotteryPlace>> m_places;
    engine::Ref<ItemData> m_currPickData; // won, while the arrow turns
    engine::Ref<UIScrollNumber> lotteryUiScroll;

    Bound<CButton> lotteryOnce_button{this, "(Button)Once"};
    Bound<CLabel> onceCost_label{this, "(Label)lottery_one_cost"};
    Bound<CSprite> spr_money{this, "(Sprite)diamondOnce_icon"};
    Bound<CLabel> lab_lottery{this, "(Label)luckvalue"};
    Bound<CLabel> lab_resetTime{this, "(Label)rule"};
    Bound<CSprite> arraw{this, "(Sprite)arraw"};
};

} // namespace game
