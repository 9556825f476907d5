// Thanks for support: for the first pack that was bought, for a thousand points of support, and for every five
// thousand. A point is worth a diamond.
#pragma once

#include "game/screens/offers/BaseGiftMediator.hpp"
#include "game/screens/shared/RewardStrip.hpp"

namespace game {

enum class eRechargeType { FirstRecharge, TotalPay, FateFruit };

class FirstRechargeMediator : public BaseGiftMediator, public SingletonObject<FirstRechargeMediator> {
public:
    FirstRechargeMediator() : BaseGiftMediator("panel_ui_firstrecharge") {}

    void Open(eRechargeType type);
    using BaseMediator::Open;              // what it showed last
    static bool Waits(eRechargeType type); // it has been earned, and can be claimed

    void AddEvent() override;
    void UpdatePanel() override;
    void OpenEffect() override { BlurBehind(); }
    void Close(CButton* source = nullptr) override;

private:
    void ShowState();       // how far the player is
    bool IsClaimed() const; // for good
    void MarkClaimed();
    void GetAward();
    void OnClickPay() override;

    Bound<CButton> btn_sponsor{this, "(Button)sponsor"};
    Bound<CLabel> lab_totalPay{this, "(Label)totalpay"};
    RewardStrip m_rewards{this, "(DynamicComponent)victoryitemgrid"};
    eRechargeType m_rechargeType{};
};

} // namespace game
