// News from the makers, over the title.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"

namespace game {

class SystemNoticeMediator : public BaseMediator, public SingletonObject<SystemNoticeMediator> {
public:
    SystemNoticeMediator() : BaseMediator("panel_ui_systemnotice") {}

    // Opens with it, but only on the title and when there is any. "@" is a line break.
    void UpdateNotice(const std::string& notice);

    void ResetLabelLanguage() override;
    void AddEvent() override;

private:
    void ShowNotice();

    Bound<CLabel> _labContent{this, "(Label)content"};
    Bound<CButton> _btnClose{this, "(Button)fanhui"};

    std::string mNoticeText;
};

} // namespace game
