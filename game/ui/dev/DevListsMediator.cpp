// A long list and a grid, to try them out: a journey reaches them with "open panel_dev_lists".
#include "engine/base/Text.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/notices/HUDTextMediator.hpp"
#include "game/ui/panels/ResourceMediator.hpp"
#include "game/ui/widgets/CButton.hpp"

#include <ranges>

namespace game {

namespace {

constexpr int Entries = 200;
constexpr int SeenRows = 8; // two more than can be seen
constexpr int Cells = 10;

// One row of the long list. InitData gives it the entry it stands for, counted from 0, so index 0
// reads "1 / 200".
class DevRow : public CBaseComponent {
public:
    explicit DevRow(CPanel& panel) : CBaseComponent(panel) {
        // The text is read at the moment of the click, so the tip names the entry the row shows
        // then.
        btn_row->SetClickDelegate([](CButton& row) { HUDTextMediator::GetInst().ShowTextTip(row.Text()); });
    }
    void InitData(int index) override { btn_row->SetText(engine::Concat(index + 1, " / ", Entries)); }

private:
    Bound<CButton> btn_row{this, "(Button)row"};
};

// Takes the number that Show passes along but does not use it; the cells look as their component
// has them.
class DevCell : public WidgetHolder {
public:
    DevCell(CPanel& panel, int) : WidgetHolder(panel) {}
};

class DevListsMediator : public ResourceMediator {
public:
    DevListsMediator() : ResourceMediator("panel_dev_lists", true, true) {}

    void UpdatePanel() override {
        ResourceMediator::UpdatePanel();
        // The list is told its full length and how many rows to work with, so 200 entries do not
        // ask for 200 rows.
        m_rows.ShowLong(Entries, SeenRows);
        // Ten cells, from the numbers 0 to 9.
        m_cells.Show(std::views::iota(0, Cells));
    }

private:
    Rows<DevRow> m_rows{this, "(DynamicComponent)packitem", "component_dev_row"};
    Rows<DevCell> m_cells{this, "(DynamicComponent)cells", "component_dev_cell"};
};

REGISTER_SCREEN(DevListsMediator);

} // namespace

} // namespace game
