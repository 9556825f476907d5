// The tip of an item or a piece of equipment, while a finger rests on it:
//
//     ItemTipMediator::ShowWhileHeld(*btn_item, m_itemData);
//
// Beside a piece of equipment stand those that the hero wears there.
#pragma once

#include "game/screens/tips/BaseItemTip.hpp"

namespace game {

class CTouchable;

class ItemTipMediator : public BaseItemTip, public SingletonObject<ItemTipMediator> {
public:
    ItemTipMediator() : BaseItemTip("panel_ui_itemtips") {}

    // The widget may be given another item later in the same way. What is worn itself is compared with nothing.
    static void ShowWhileHeld(CTouchable& widget, const Item& item, bool ShowCompare = true);

    // What tables promise: so many of an item, or a piece of equipment of that quality.
    static void ShowWhileHeld(CTouchable& widget, int32_t itemID, int32_t number);

    void SetItemInfo(const Item& item, bool ShowCompare);
    static void CloseAll(); // those beside it as well

private:
    // What the hero wears in the places for such a piece, and where its cards stand.
    struct Worn {
        Item left, right;
        int leftIndex = 0, rightIndex = 0;
        bool isRing = false;
    };
    static Worn FindWorn(const EquipContent& row);
};

// What is worn, with a caption that says so.
class WornItemTip : public BaseItemTip {
public:
    using BaseItemTip::Place;
    void SetItemInfo(const Item& worn, const Place& place, const std::string& caption);

protected:
    using BaseItemTip::BaseItemTip;

private:
    Bound<CLabel> lab_hasEquip{this, "(Label)hasequip"};
};

class ItemTipsLeftMediator : public WornItemTip, public SingletonObject<ItemTipsLeftMediator> {
public:
    ItemTipsLeftMediator() : WornItemTip("panel_ui_itemtips_left") {}
};

class ItemTipsRightMediator : public WornItemTip, public SingletonObject<ItemTipsRightMediator> {
public:
    ItemTipsRightMediator() : WornItemTip("panel_ui_itemtips_right") {}
};

} // namespace game
