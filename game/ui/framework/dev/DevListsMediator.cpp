// A long list and a grid, to try them out: a journey reaches them with "open panel_dev_lists".
#include "engine/base/Text.hpp"
#include "game/ui/framework/lists/CUIScrollView.hpp"
#include "game/ui/framework/notices/HUDTextMediator.hpp"
#include "game/ui/framework/screens/ResourceMediator.hpp"
#include "game/ui/framework/widgets/CButton.hpp"

namespace game {

namespace {

constexpr int Entries = 200;
// Enough to fill the window while a row that has left it is moved to the other end; the count does
// not depend on Entries.
constexpr int Rows = 8; // two more than can be seen
constexpr int Cells = 10;

// One row that stands for changing entries. Its click handler is set once and asks the button for
// its text when clicked, so it reports the entry that InitData wrote last.
class DevRow : public CBaseComponent {
public:
    explicit DevRow(CPanel& panel) : CBaseComponent(panel) {
        btn_row->SetClickDelegate([](CButton& row) { HUDTextMediator::GetInst().ShowTextTip(row.Text()); });
    }
    // Counts from 1 for the reader: index 199 shows "200 / 200".
    void InitData(int index) override { btn_row->SetText(engine::Concat(index + 1, " / ", Entries)); }

private:
    Bound<CButton> btn_row{this, "(Button)row"};
};

class DevListsMediator : public ResourceMediator {
public:
    DevListsMediator() : ResourceMediator("panel_dev_lists", true, true, {"component_dev_row", "component_dev_cell"}) {}

    void AddEvent() override {
        ResourceMediator::AddEvent();
        btn_back->SetClickDelegate([this] { Close(); });
    }

    void UpdatePanel() override {
        ResourceMediator::UpdatePanel();
        // An update may come again for the same screen, and AddItem only ever adds, so the old
        // rows and cells have to go first.
        ClearLists();
        for (int i = 0; i < Rows; ++i) {
            m_rows.push_back(std::make_unique<DevRow>(m_list->AddItem("component_dev_row")));
            // The scroll view takes for granted that the rows show entries 0 to 7 when it gets
            // them; later it calls InitData itself.
            m_rows.back()->InitData(i);
        }
        CUIScrollView::Around(*m_list).Init(m_rows, Entries);
        for (int i = 0; i < Cells; ++i) {
            m_cells->AddItem("component_dev_cell");
        }
        // Lays out all ten cells in one go after the last was added.
        m_cells->RepositionNow();
    }

    void Release() override {
        ResourceMediator::Release();
        ClearLists();
    }

private:
    void ClearLists() {
        // Before ClearItem, because the rows still refer to the panels that it takes back.
        m_rows.clear();
        m_list->ClearItem();
        m_cells->ClearItem();
    }

    Bound<CButton> btn_back{this, "(Button)back"};
    Bound<CDynamicComponent> m_list{this, "(DynamicComponent)packitem"};
    Bound<CDynamicComponent> m_cells{this, "(DynamicComponent)cells"};
    std::vector<std::unique_ptr<DevRow>> m_rows;
};

REGISTER_SCREEN(DevListsMediator);

} // namespace

} // namespace game
