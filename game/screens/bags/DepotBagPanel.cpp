/*
 * Shows one page of the depot beside the bag and moves the chosen thing from one side to the
 * other. ShowPage copies the page's places into m_stored and builds rows that keep pointing at
 * that vector; later refreshes refill it and redraw the same rows. Buttons and the bag's own move
 * callback all end in Move, which picks the direction by asking IsStored.
 */
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/bags/DepotMediator.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

DepotBagPanel::DepotBagPanel(WidgetHolder* screen)
    : BaseBag(
          screen, [] { return ItemManager::GetInst().GetShowItemList(); }, [this] { ShowButtons(); },
          [this](const Item& item) { Move(item); }),
      m_depotList(screen, "(DynamicComponent)depot", ItemComponent::Component), btn_getin(screen, "(Button)getin"),
      btn_getout(screen, "(Button)getout") {}

void DepotBagPanel::AddEvent() {
    btn_getin->SetClickDelegate([this] { Move(Selected()); });
    btn_getout->SetClickDelegate([this] { Move(Selected()); });
}

void DepotBagPanel::ResetLabelLanguage() {
    btn_getin->SetText(Common::GetText(Texts::Store));
    btn_getout->SetText(Common::GetText(Texts::TakeOut));
}

// --- the page ---

void DepotBagPanel::ShowPage(int32_t page) {
    m_page = page;
    // Read before the rows are made, since InitData fills their cells from m_stored at once.
    ReadPage();
    m_depotList.Clear();
    for (int row = 0; row < DEFINE::DEPOT_NUM_PER_PAGE / ItemComponent::Cells; ++row) {
        m_depotList.Add(this, &m_stored).InitData(row);
    }
    m_depotList.Done(ScrollTo::Nowhere);
    // A choice from the bag survives the change of page, so it can still be stored on the new one.
    if (IsStored(Selected())) {
        SelectItem({}); // it is on another page
    }
}

void DepotBagPanel::ReadPage() {
    m_stored.clear();
    for (int32_t i = 0; i < DEFINE::DEPOT_NUM_PER_PAGE; ++i) {
        // Places are numbered through all pages: with sixteen to a page, the fourth place (i = 3)
        // of page 2 is 35.
        const int32_t pos = m_page * DEFINE::DEPOT_NUM_PER_PAGE + i;
        m_stored.push_back(Account().GetDepotItem(pos));
    }
}

void DepotBagPanel::RefreshAll() {
    // The rows refer to m_stored itself, so it must be refilled before they are redrawn.
    ReadPage();
    Refresh();
}

void DepotBagPanel::RefreshCells() {
    BaseBag::RefreshCells();
    for (const auto& row : m_depotList) {
        row->Refresh();
    }
}

bool DepotBagPanel::IsStored(const Item& item) const {
    // The place alone proves nothing, as a thing in the bag has a Pos too; the record found there
    // must be this very one. A null item counts as not stored.
    return item && Account().GetDepotItem(item->Pos()) == item;
}

void DepotBagPanel::ShowButtons() {
    btn_getin->SetActive(Selected() && !IsStored(Selected()));
    btn_getout->SetActive(IsStored(Selected()));
}

// --- moving ---

void DepotBagPanel::Move(const Item& item) {
    IsStored(item) ? GetOut(item) : GetIn(item);
}

void DepotBagPanel::GetIn(const Item& item) {
    // The item must not be null here; ShowButtons keeps the button hidden while nothing is chosen.
    const ItemContent* const row = ItemRow(item->ItemID());
    const int32_t pos = ItemManager::GetInst().GetDepotEmptyPos(m_page, item->ItemID());
    // A negative place means that this page has no room. It is tested first, so a full page is
    // reported even for a thing that cannot be stored.
    if (pos < 0) {
        Refuse(Texts::PageIsFull);
    } else if (row && row->CanSave == 0) {
        Refuse(Texts::CannotBeStored);
    } else {
        ItemManager::GetInst().GetInItem(Item(item), pos);
    }
}

void DepotBagPanel::GetOut(const Item& item) {
    if (ItemManager::GetInst().HasRoom(item->ItemID(), Texts::CannotCarryMore)) {
        ItemManager::GetInst().GetOutItem(Item(item));
        SelectItem({}); // equipment is the same record on both sides
    }
}

} // namespace game
