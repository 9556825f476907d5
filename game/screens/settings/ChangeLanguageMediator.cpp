/*
 * Offers two languages and, once the player agrees, stores the choice and sends the game to the
 * login state.
 */
#include "game/screens/settings/ChangeLanguageMediator.hpp"

#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/CorePort.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Ask.hpp"

namespace game {

void ChangeLanguageMediator::AddEvent() {
    btn_chinese->SetClickDelegate([this] { Ask(eLanguageType::SimpleChinese); });
    btn_english->SetClickDelegate([this] { Ask(eLanguageType::English); });
}

void ChangeLanguageMediator::ResetLabelLanguage() {
    SetStaticLabel("(Label)select", Texts::ChooseLanguage);
}

void ChangeLanguageMediator::Ask(eLanguageType language) {
    // The member Ask hides the free function of the same name, so the call needs game:: to reach
    // it.
    game::Ask(Common::GetText(Texts::AskToChangeLanguage), [language] {
        // Set before the change of state, so that the login screen comes up in the new language.
        CGameConfig::GetInst().ChangeLanguage(language);
        corePort.ClientMain.SetGameState(eGameState::Login);
    });
}

} // namespace game
