/*
 * Fills a drop-down list, selects an entry by its index and reports changes by the entry's text.
 * The engine's PopupList holds both the entries and the value, so SetItems has to come before
 * SetSelection.
 */
#include "game/ui/widgets/CPopupList.hpp"

#include "engine/ui/RecordTransform.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/panels/CPanel.hpp"

namespace game {

REGISTER_ELEMENT(PopupList, CPopupList);

using engine::PopupList;

void CPopupList::SetItems(const std::vector<std::string>& list) {
    if (PopupList* const popup = MyPopupList()) {
        popup->SetItems(list);
    }
}

std::vector<std::string> CPopupList::GetItem() const {
    const PopupList* const popup = MyPopupList();
    return popup ? popup->Items() : std::vector<std::string>();
}

void CPopupList::SetSelection(int index) {
    PopupList* const popup = MyPopupList();
    // An empty list is left quietly, whatever the index; the error below is for lists with
    // entries.
    if (!popup || popup->Items().empty()) {
        return;
    }
    // With three entries, 0 to 2 pass, while -1 and 3 are logged and leave the selection alone.
    if (index < 0 || index >= std::ssize(popup->Items())) {
        MyLog::LogError("CPopupList SetSelection 参数错误.");
        return;
    }
    // The choice is stored as text, so two equal entries have the same value.
    popup->SetValue(std::string(popup->Items()[index]));
}

void CPopupList::SetSelectionChange(Handler<CPopupList&, std::string> onSelectionChange) {
    if (PopupList* const popup = MyPopupList()) {
        popup->onChange.Add(*this, "",
                            [this, handler = std::move(onSelectionChange)] { handler(*this, MyPopupList()->Value()); });
    }
}

} // namespace game
