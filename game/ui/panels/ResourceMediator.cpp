/*
 * Ties up to two counters, gold and diamonds, to their buttons and rolling numbers. AddEvent
 * prepares the shown ones through Start, and UpdatePanel then feeds them from the player's data. A
 * counter that is not shown has no number, and its setter passes over it, so callers may set both
 * amounts on any such screen.
 */
#include "game/ui/panels/ResourceMediator.hpp"

#include "game/ui/UIPort.hpp"
#include "game/ui/widgets/UIScrollNumber.hpp"

namespace game {

ResourceMediator::ResourceMediator(std::string name, bool ShowGold, bool ShowDiamond,
                                   std::vector<std::string> components)
    : BaseMediator(std::move(name), std::move(components)), m_gold{ShowGold,
                                                                   {this, "(Button)goldresouce", ShowGold},
                                                                   {}},
      m_diamond{ShowDiamond, {this, "(Button)diamondresouce", ShowDiamond}, {}} {}

void ResourceMediator::AddEvent() {
    BaseMediator::AddEvent();
    // The click goes through the virtual method, so a derived screen only has to override that.
    Start(m_gold, [this] { OnClickGold(); });
    Start(m_diamond, [this] { OnClickDiamond(); });
}

void ResourceMediator::Start(Counter& counter, Handler<> click) {
    if (counter.shown && counter.button) {
        counter.button->SetClickDelegate(std::move(click));
        counter.button->SetText("0");
        if (engine::Label* const label = counter.button->MyLabel()) {
            // Sits on the label's own object; GetOrAdd takes the existing one when AddEvent runs
            // again.
            counter.number = &label->GetObject().GetOrAdd<UIScrollNumber>();
        }
    }
}

void ResourceMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    SetGold(uiPort.ForverData.Gold());
    SetDiamond(uiPort.ForverData.Diamond());
}

void ResourceMediator::SetGold(int32_t goldNum) {
    if (m_gold.number) {
        m_gold.number->StartScroll(goldNum);
    }
}

void ResourceMediator::SetDiamond(int32_t diamondNum) {
    if (m_diamond.number) {
        m_diamond.number->StartScroll(diamondNum);
    }
}

void ResourceMediator::OnClickGold() {
    uiPort.RechargeMediator.OpenFromMediator(this, true);
}

void ResourceMediator::OnClickDiamond() {
    // An override of OnClickGold therefore changes the tap on diamonds as well.
    OnClickGold();
}

} // namespace game
