// A screen that shows the player's gold, diamonds or both: "(Button)goldresouce" and "(Button)diamondresouce". A tap on
// them leads to the shop for more.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"

namespace game {

class UIScrollNumber;

class ResourceMediator : public BaseMediator {
public:
    ResourceMediator(std::string name, bool ShowGold, bool ShowDiamond, std::vector<std::string> components = {});

    void AddEvent() override;
    void UpdatePanel() override;
    void SetGold(int32_t goldNum) override; // the numbers roll
    void SetDiamond(int32_t diamondNum) override;

protected:
    virtual void OnClickGold();
    virtual void OnClickDiamond();
    void SetGoldEnable(bool bEnable) { m_gold.button->EnabledEvent(bEnable); }
    void SetDiamondEnable(bool bEnable) { m_diamond.button->EnabledEvent(bEnable); }

private:
    struct Counter {
        bool shown;
        Bound<CButton> button;
        engine::Ref<UIScrollNumber> number;
    };
    static void Start(Counter& counter, Handler<> click);
    Counter m_gold;
    Counter m_diamond;
};

} // namespace game
