#include "game/ui/notices/WaitingMediator.hpp"

namespace game {

void WaitingMediator::AddEvent() {
    btn_close->SetClickDelegate([this] { Close(); }, 0, true);
}

void WaitingMediator::ResetLabelLanguage() {
    SetStaticLabel("(Label)info", 9000013);
}

} // namespace game
