/*
 * Closes the waiting panel when its button is tapped, and sets its label from the text table.
 */
#include "game/ui/notices/WaitingMediator.hpp"

#include "game/tables/Texts.hpp"

namespace game {

void WaitingMediator::AddEvent() {
    btn_close->SetClickDelegate([this] { Close(); }, 0, true);
}

void WaitingMediator::ResetLabelLanguage() {
    SetStaticLabel("(Label)info", Texts::OneMoment);
}

} // namespace game
