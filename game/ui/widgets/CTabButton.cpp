/*
 * Binds the clicks and state changes of a tab to handlers that also receive the tab itself, so
 * that one function can serve several tabs.
 */
#include "game/ui/widgets/CTabButton.hpp"

#include "engine/ui/RecordTransform.hpp"
#include "game/ui/panels/CPanel.hpp"

namespace game {

REGISTER_ELEMENT(TabButton, CTabButton);

void CTabButton::SetClickDelegate(Handler<CTabButton&> clickDelegate, uint32_t uisoundid) {
    BindClick([this, handler = std::move(clickDelegate)] { handler(*this); }, uisoundid);
}

void CTabButton::SetStateChange(Handler<CTabButton&, bool> stateChange) {
    BindChange([this, handler = std::move(stateChange)](bool state) { handler(*this, state); });
}

} // namespace game
