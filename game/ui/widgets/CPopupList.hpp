// "(PopupList)": one choice of a list that opens at a tap.
#pragma once

#include "engine/ui/PopupList.hpp"
#include "game/ui/widgets/CElementBase.hpp"

namespace game {

class CPopupList final : public CElementBase {
public:
    void SetItems(const std::vector<std::string>& list);
    std::vector<std::string> GetItem() const;
    void SetSelection(int index);
    void SetSelectionChange(Handler<CPopupList&, std::string> onSelectionChange);

    engine::PopupList* MyPopupList() const { return Component(m_uiPopupList); }

private:
    mutable engine::Ref<engine::PopupList> m_uiPopupList;
};

} // namespace game
