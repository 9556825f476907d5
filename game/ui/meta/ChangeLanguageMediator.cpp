/*
 * Offers two languages and, once the player agrees, switches to the chosen one and sends the game
 * to its login state.
 */
#include "game/ui/meta/ChangeLanguageMediator.hpp"

#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/CorePort.hpp"
#include "game/ui/framework/notices/PopFrameMediator.hpp"

namespace game {

void ChangeLanguageMediator::AddEvent() {
    btn_chinese->SetClickDelegate([this] { Ask(eLanguageType::SimpleChinese); });
    btn_english->SetClickDelegate([this] { Ask(eLanguageType::English); });
    btn_close->SetClickDelegate([this] { Close(); });
}

void ChangeLanguageMediator::ResetLabelLanguage() {
    SetStaticLabel("(Label)select", 9000014);
}

void ChangeLanguageMediator::Ask(eLanguageType language) {
    // The answer may come after this call has returned, so language is copied into the callback.
    // Any answer but OK leaves language and game state as they are.
    const auto answered = [language](PopFrameMediator::ClickType click) {
        if (click == PopFrameMediator::clickOk) {
            CGameConfig::GetInst().ChangeLanguage(language);
            corePort.ClientMain.SetGameState(eGameState::Login);
        }
    };
    PopFrameMediator::GetInst().SetPopFrameText(PopFrameType::okCancelButton, Common::GetText(2000030), answered);
}

} // namespace game
