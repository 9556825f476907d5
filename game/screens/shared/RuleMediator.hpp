// The rules of a challenge, of the errands, of the forge: a text to be read.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"

namespace game {

class RuleMediator : public BaseMediator, public SingletonObject<RuleMediator> {
public:
    RuleMediator() : BaseMediator("panel_ui_rule") {}

    void SetRule(const std::string& rule) { // opens it
        Open([this, rule] { lab_ruleContent->SetText(rule); });
    }
    void AddEvent() override { SetWayBack(*btn_ok); }

private:
    Bound<CButton> btn_ok{this, "(Button)ok"};
    Bound<CLabel> lab_ruleContent{this, "(Label)rulecontent"};
};

} // namespace game
