// The player's things in a long list, four in a row, of which one can be chosen. A screen whose layout has a "bag" has
// one as a member:
//
//     class JewelMediator : public ResourceMediator {
//         void UpdatePanel() override { …; m_bag.UpdatePanel(); }
//         void OnNews(const std::string&, const engine::Args&) override { m_bag.Refresh(); }
//         BaseBag m_bag{this, ForgeBags::Jewels, [this](const auto& jewel) { SelectJewel(jewel); }};
//
// It names "component_item" by itself, and empties itself when the screen has gone.
#pragma once

#include "game/screens/bags/ItemElement.hpp"
#include "game/ui/lists/Rows.hpp"

#include <functional>

namespace game {

class BaseBag {
public:
    using Item = engine::Ref<ItemData>;
    using Items = std::vector<Item>;

    // What it lists, and who hears of taps: `selected` of each single one, and with an absent item when nothing is
    // chosen any more; `doubleClicked` of a second quick one.
    BaseBag(WidgetHolder* screen, std::function<Items()> getShowItemList, Handler<const Item&> selected = {},
            Handler<const Item&> doubleClicked = {});
    BaseBag(const BaseBag&) = delete;
    virtual ~BaseBag() = default;

    void UpdatePanel(); // sorted, from the top, with nothing chosen: when the screen opens
    // After anything may have changed. What has gone leaves an empty place, and what came takes one; all else stays
    // where it is.
    void Refresh();

    const Item& Selected() const { return m_selected; } // absent when nothing is
    bool IsSelected(const Item& item) const { return item && item == m_selected; }
    void SelectItem(const Item& item); // or an absent one
    void DeselectOutside();            // every frame, where a tap beside all cells and buttons takes the choice back

    // A mark of its own: the item is in use on the screen. Gone when the screen opens again.
    void SetSelectLock(const Item& item, bool select);
    bool IsSelectLock(const Item& item) const;

    // Asks first where a piece among them would take work of the smith with it.
    static void AskToLoseWork(const Items& items, std::function<void()> lose);

    // The order of all bags: items by their ids, then equipment, the best first.
    static bool CompareItem(const Item& a, const Item& b);

    void OnItemClick(const Item& item); // from the cells

protected:
    virtual void RefreshCells(); // those of the list
    // Asks before a piece above gold is lost, by a text for each quality: dark gold, red, cyan; and before one that the
    // smith has worked on. Others go at once.
    struct Questions {
        int32_t darkGold, red, cyan;
    };
    void AskToLose(const Questions& questions, std::function<void(const Item&)> lose); // the chosen one

private:
    void ShowPlaces(); // from the top
    int LineCount() const;
    bool Has(const Item& item) const;
    void UpdateBagNum();

    std::function<Items()> m_getShowItemList;
    Handler<const Item&> m_onSelected;
    Handler<const Item&> m_onDoubleClick;

    Items m_places; // by their cells; absent ones are empty
    Item m_selected;
    bool m_isAsked = false; // the player, in the last frame
    Items m_selectLocks;

    Rows<ItemComponent> m_rows;
    Bound<CLabel> lab_bagNum;
};

} // namespace game
