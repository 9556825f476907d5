// The bag on the hero's screen, with its buttons: sort, sell, salvage, lock, and use or put on. The screen hands on its
// own calls of the same names.
#pragma once

#include "game/screens/bags/BaseBag.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/widgets/RefreshLock.hpp"

#include <optional>

namespace game {

class BagPanel final : public BaseBag {
public:
    explicit BagPanel(WidgetHolder* screen);

    void AddEvent();
    void ResetLabelLanguage();
    void Update(); // a tap beside everything takes the choice back

private:
    void ShowButtons(); // those for what is chosen
    void SetLockText();

    void OnClickSell();
    void Sell(const Item& item);
    void OnClickLock();

    bool UseItem(bool byButton); // or puts it on; false when that was refused, or is asked first
    bool Use(const Item& item, bool byButton);
    void OnPressUse(bool pressed);
    void Equip(const Item& equip);
    int32_t PosFor(const Item& equip) const; // eEquipPos; 0 for what cannot be worn

    bool m_bLeftRingPos = false; // which ring makes room when two are worn
    // What is used as long as the button is held, though a second finger chooses something else. An absent item: it is
    // still held, but no more can be used.
    std::optional<Item> m_held;
    RefreshLock m_useLock{1, Texts::Use};

    Bound<CButton> btn_sort;
    Bound<CButton> btn_sell; // sells what is chosen, else by quality
    Bound<CButton> btn_multiSplit;
    Bound<CButton> btn_lock;
    Bound<CButton> btn_useOrEquip;
};

} // namespace game
