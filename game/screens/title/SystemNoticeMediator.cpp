/*
 * Shows a notice over the title: the text is kept in a member because the panel fills its label
 * only after opening.
 */
#include "game/screens/title/SystemNoticeMediator.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/ScrollView.hpp"
#include "game/core/GameState.hpp"
#include "game/tables/Texts.hpp"

namespace game {

void SystemNoticeMediator::UpdateNotice(const std::string& notice) {
    if (GetCurrentState() == eGameState::Login && !notice.empty()) {
        mNoticeText = engine::Replaced(notice, "@", "\n");
        Open([this] { ShowNotice(); });
    }
}

void SystemNoticeMediator::AddEvent() {
    SetWayBack(*_btnClose);
}

void SystemNoticeMediator::ResetLabelLanguage() {
    SetStaticLabel("(Label)title2", Texts::News);
    SetStaticLabel("(Label)fanhuitip", Texts::AllRight);
}

void SystemNoticeMediator::ShowNotice() {
    _labContent->SetText(mNoticeText);
    if (const engine::Object* const label = _labContent->ElementObj()) {
        if (auto* const view = label->GetAbove<engine::ScrollView>()) {
            // Done after the new text is set, so that a notice starts from its beginning even if
            // the last one was scrolled.
            view->ResetPosition();
        }
    }
}

} // namespace game
