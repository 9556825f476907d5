// Chinese or English. A change leads back to the title, where every screen is written anew.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"

namespace game {

enum class eLanguageType;

class ChangeLanguageMediator : public BaseMediator, public SingletonObject<ChangeLanguageMediator> {
public:
    ChangeLanguageMediator() : BaseMediator("panel_ui_changelanguage") {}

    void ResetLabelLanguage() override;
    void AddEvent() override;

private:
    void Ask(eLanguageType language);

    Bound<CButton> btn_chinese{this, "(Button)chinese"};
    Bound<CButton> btn_english{this, "(Button)english"};
};

} // namespace game
