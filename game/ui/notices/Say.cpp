/*
 * Gives each kind of message its fixed colour, sound and place. Lines go to HUDTextMediator and
 * boxes to PopFrameMediator; the forms that take an ID look the text up and call their string
 * form.
 */
#include "game/ui/notices/Say.hpp"

#include "game/core/Common.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/ui/notices/HUDTextMediator.hpp"
#include "game/ui/notices/PopFrameMediator.hpp"

namespace game {

bool Refuse(int32_t textID) {
    return Refuse(Common::GetText(textID));
}

// The constant result lets a check tell the reason and fail in one return statement. The sound is
// played even if the tip itself is dropped as an echo.
bool Refuse(const std::string& text) {
    constexpr int32_t Low = 1202; // AudioContent
    CMusicManager::GetInst().CreateUISound(Low);
    HUDTextMediator::GetInst().ShowTextTip(text, HUDTextMediator::Red);
    return false;
}

bool Succeed(int32_t textID) {
    return Succeed(Common::GetText(textID));
}

bool Succeed(const std::string& text) {
    HUDTextMediator::GetInst().ShowTextTip(text, HUDTextMediator::Green);
    return true;
}

void Say(int32_t textID) {
    Say(Common::GetText(textID));
}

void Say(const std::string& text) {
    HUDTextMediator::GetInst().ShowTextTip(text);
}

void Announce(const std::string& text) {
    PopFrameMediator::GetInst().SetPopFrameText(PopFrameType::singleOkButton, text);
}

} // namespace game
