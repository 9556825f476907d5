// Every kind of widget in one screen, to try them out: a journey reaches it with "open panel_dev_widgets".
#include "engine/base/Text.hpp"
#include "game/ui/framework/CButton.hpp"
#include "game/ui/framework/CUIScrollView.hpp"
#include "game/ui/framework/HUDTextMediator.hpp"
#include "game/ui/framework/ResourceMediator.hpp"

namespace game {

namespace {

// The length that the list claims to have; only eight rows exist, and they are filled anew as it
// scrolls.
constexpr int Entries = 200;
constexpr int Cells = 10;

// One reusable row. The click handler reads the button's text at the moment of the click, so it is
// set once and still names the right entry after InitData has given the row another one.
class DevRow : public CBaseComponent {
public:
    explicit DevRow(CPanel& panel) : CBaseComponent(panel) {
        btn_row->SetClickDelegate([](CButton& row) { HUDTextMediator::GetInst().ShowTextTip(row.Text()); });
    }
    // The index counts from 0, the text from 1: index 0 shows "1 / 200".
    void InitData(int index) override { btn_row->SetText(engine::Concat(index + 1, " / ", Entries)); }

private:
    Bound<CButton> btn_row{this, "(Button)row"};
};

class DevWidgetsMediator : public ResourceMediator {
public:
    DevWidgetsMediator()
        : ResourceMediator("panel_dev_widgets", true, true, {"component_dev_row", "component_dev_cell"}) {}

    void AddEvent() override {
        ResourceMediator::AddEvent();
        btn_back->SetClickDelegate([this] { Close(); });
        btn_cancel->SetClickDelegate([this] { Close(); });
        btn_ok->SetClickDelegate([](CButton& button) { HUDTextMediator::GetInst().ShowTextTip(button.Text()); });
    }

    void UpdatePanel() override {
        ResourceMediator::UpdatePanel();
        // Starts from empty lists, so a repeated update does not pile up rows and cells.
        ClearLists();
        for (int i = 0; i < 8; ++i) {
            m_rows.push_back(std::make_unique<DevRow>(m_list->AddItem("component_dev_row")));
            // CUIScrollView::Init expects rows that show the first entries already, here 0 to 7.
            m_rows.back()->InitData(i);
        }
        CUIScrollView::Around(*m_list).Init(m_rows, Entries);
        for (int i = 0; i < Cells; ++i) {
            m_cells->AddItem("component_dev_cell");
        }
        // Once, after the last cell, since the grid can only place what it holds.
        m_cells->RepositionNow();
    }

    void Release() override {
        ResourceMediator::Release();
        ClearLists();
    }

private:
    void ClearLists() {
        // The rows go first: each refers to a panel that ClearItem takes back from the list.
        m_rows.clear();
        m_list->ClearItem();
        m_cells->ClearItem();
    }

    Bound<CButton> btn_back{this, "(Button)back"};
    Bound<CButton> btn_cancel{this, "(Button)cancel"};
    Bound<CButton> btn_ok{this, "(Button)ok"};
    Bound<CDynamicComponent> m_list{this, "(DynamicComponent)packitem"};
    Bound<CDynamicComponent> m_cells{this, "(DynamicComponent)weapon"};
    std::vector<std::unique_ptr<DevRow>> m_rows;
};

REGISTER_SCREEN(DevWidgetsMediator);

} // namespace

} // namespace game
