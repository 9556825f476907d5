/*
 * Two buttons choose a language, and both pass through a question before anything changes. The
 * callback given to it switches the language first and then enters the login state, so that state
 * starts with the new language.
 */
#include "game/screens/title/ChangeLanguageMediator.hpp"

#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/CorePort.hpp"
#include "game/ui/notices/Ask.hpp"

namespace game {

void ChangeLanguageMediator::AddEvent() {
    btn_chinese->SetClickDelegate([this] { Ask(eLanguageType::SimpleChinese); });
    btn_english->SetClickDelegate([this] { Ask(eLanguageType::English); });
}

void ChangeLanguageMediator::ResetLabelLanguage() {
    SetStaticLabel("(Label)select", 9000014);
}

void ChangeLanguageMediator::Ask(eLanguageType language) {
    game::Ask(Common::GetText(2000030), [language] {
        CGameConfig::GetInst().ChangeLanguage(language);
        corePort.ClientMain.SetGameState(eGameState::Login);
    });
}

} // namespace game
