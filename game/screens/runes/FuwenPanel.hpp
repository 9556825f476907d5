// Runes are made on this page of the hero's screen: three stones, one of each colour.
#pragma once

#include "game/screens/runes/FuwenInlayComponent.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/widgets/CLabel.hpp"

namespace game {

class FuwenPanel {
public:
    explicit FuwenPanel(WidgetHolder* screen);

    void AddEvent();
    void UpdatePanel(); // no stone lies there
    void CheckActive(); // what the stones make

private:
    void ShowRune(int32_t fuwenID);
    void OnClickActive();

    int32_t m_nCurrFuwenID = 0; // FuwenContent; 0 for none

    Rows<FuwenInlayComponent> m_fuwenList;
    Bound<CLabel> lab_attr;
    Bound<CButton> btn_active;
    Bound<CButton> btn_fuwen; // the record
};

} // namespace game
