// The storehouse, which all heroes share: a page of sixteen places beside the hero's bag. Things go over by a button or
// a double tap; more pages can be bought.
#pragma once

#include "game/screens/bags/BaseBag.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

// The bag, and the page beside it: one thing of both can be chosen.
class DepotBagPanel final : public BaseBag {
public:
    explicit DepotBagPanel(WidgetHolder* screen);

    void AddEvent();
    void ResetLabelLanguage();
    void ShowPage(int32_t page); // from 0 on
    void RefreshAll();           // both sides

private:
    void RefreshCells() override;
    void ReadPage();
    void ShowButtons();
    bool IsStored(const Item& item) const; // otherwise it is in the bag
    void Move(const Item& item);           // to the other side
    void GetIn(const Item& item);
    void GetOut(const Item& item);

    int32_t m_page = 0;
    Items m_stored; // by their places
    Rows<ItemComponent> m_depotList;
    Bound<CButton> btn_getin;
    Bound<CButton> btn_getout;
};

class DepotMediator : public ResourceMediator, public SingletonObject<DepotMediator> {
public:
    static constexpr int32_t Pages = 10;

    DepotMediator() : ResourceMediator("panel_ui_depot", true, true) {}

    void AddEvent() override;
    void UpdatePanel() override;
    void ResetLabelLanguage() override;
    void OnNews(const std::string& news, const engine::Args& args) override;

private:
    void RefreshPage(int32_t page);
    void RefreshPageState();
    void OnClickPage(int32_t page);
    void BuyPage();

    int32_t m_nCurrPage = 0; // from 0 on
    DepotBagPanel m_depotPanel{this};

    struct DepotPage {
        Bound<CButton> button;
        Bound<CSprite> lock;
    };
    DepotPage Page(int number) {
        return {{this, "(Button)page" + std::to_string(number)}, {this, "(Sprite)lock" + std::to_string(number)}};
    }
    DepotPage m_depotPages[Pages]{Page(1), Page(2), Page(3), Page(4), Page(5),
                                  Page(6), Page(7), Page(8), Page(9), Page(10)};
};

} // namespace game
