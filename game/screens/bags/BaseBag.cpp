/*
 * Keeps the items by their cells, so that the list can change without things jumping about.
 * UpdatePanel reads and sorts them anew; Refresh compares the current items with the places,
 * empties those whose item has gone and fills gaps with what came. Taps arrive from the cells
 * through OnItemClick and change the one choice, of which the owner hears by a handler. The owner
 * must call UpdatePanel on opening, since Refresh does nothing while there are no rows.
 */
#include "game/screens/bags/BaseBag.hpp"

#include "engine/base/Text.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/Touch.hpp"
#include "game/core/Common.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/PopFrameMediator.hpp"

#include <unordered_set>

namespace game {

namespace {

constexpr int FewestLines = 5; // seen also when there is nothing in them
constexpr int MostRows = 7;    // two more than can be seen

constexpr auto Cells = static_cast<size_t>(ItemComponent::Cells);

} // namespace

BaseBag::BaseBag(WidgetHolder* screen, std::function<Items()> getShowItemList, Handler<const Item&> selected,
                 Handler<const Item&> doubleClicked)
    : m_getShowItemList(std::move(getShowItemList)), m_onSelected(std::move(selected)),
      m_onDoubleClick(std::move(doubleClicked)), m_rows(screen, "(DynamicComponent)packitem", ItemComponent::Component),
      lab_bagNum(screen, "(Label)itemnum", false) {}

// --- what it lists ---

bool BaseBag::CompareItem(const Item& a, const Item& b) {
    // Both must be present. The places are therefore sorted only when freshly read, before any
    // gaps exist.
    const bool isItem = IsItemID(a->ItemID());
    if (isItem != IsItemID(b->ItemID())) {
        return isItem;
    }
    if (isItem) {
        return a->ItemID() < b->ItemID();
    }
    const auto worth = [](const Item& equip) {
        const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(equip->ItemID());
        return std::tuple(equip->Quality(), row ? row->UseLevel : 0, equip->ItemID() % 10000);
    };
    // Greater comes first: quality decides, then the level needed, then the last four digits of
    // the id. Level 40 stands before level 30 of the same quality, but after level 10 of a higher
    // one.
    return worth(a) > worth(b);
}

void BaseBag::UpdatePanel() {
    m_places = m_getShowItemList();
    std::ranges::stable_sort(m_places, CompareItem);
    m_selectLocks.clear();
    m_selected = {};
    ShowPlaces();
    m_onSelected({});
}

int BaseBag::LineCount() const {
    // Rounds up. With four cells, 20 places need 5 lines and 21 need 6; an empty bag still has 5.
    return std::max(static_cast<int>((m_places.size() + Cells - 1) / Cells), FewestLines);
}

void BaseBag::ShowPlaces() {
    // The rows are given the address of the places, so the vector has to stay the same object
    // while its contents change.
    m_rows.ShowLong(LineCount(), MostRows, {}, this, &m_places);
    UpdateBagNum();
}

void BaseBag::Refresh() {
    if (m_rows.empty()) {
        return; // the screen is closed
    }
    // With places A, B, gap and current items A, C, the number of A is struck off, B leaves its
    // cell and C takes it. Numbers still in the set after the loop belong to newcomers.
    const Items now = m_getShowItemList();
    std::unordered_set<uint64_t> isThere;
    for (const Item& item : now) {
        isThere.insert(item.Number());
    }
    std::vector<size_t> freed; // they are the first to be taken: a piece that is put on makes room for the old one
    std::vector<size_t> empty;
    for (size_t i = 0; i < m_places.size(); ++i) {
        if (!m_places[i]) {
            empty.push_back(i);
        } else if (isThere.erase(m_places[i].Number()) == 0) {
            m_places[i] = {};
            freed.push_back(i);
        }
    }
    freed.insert(freed.end(), empty.begin(), empty.end());

    const int lines = LineCount();
    auto place = freed.begin();
    for (const Item& item : now) {
        if (!isThere.contains(item.Number())) {
            continue;
        }
        if (place != freed.end()) {
            m_places[*place++] = item;
        } else {
            m_places.push_back(item);
        }
    }

    // New lines mean building the list again, which puts it at the top; the view is then moved
    // back by the difference. Places are never removed here, so the lines can only grow.
    if (LineCount() != lines) {
        CUIScrollView& view = CUIScrollView::Around(m_rows.List());
        const engine::Vector3 before = view.GetTransform().LocalPosition();
        ShowPlaces();
        view.MoveRelative(before - view.GetTransform().LocalPosition());
    }
    // After the places are filled, so that handlers of the lost choice find the new state.
    if (m_selected && !Has(m_selected)) {
        SelectItem({});
    }
    RefreshCells();
    UpdateBagNum();
}

bool BaseBag::Has(const Item& item) const {
    return std::ranges::find(m_places, item) != m_places.end();
}

void BaseBag::RefreshCells() {
    for (const auto& row : m_rows) {
        row->Refresh();
    }
}

void BaseBag::UpdateBagNum() {
    // Counts the whole bag, even where this list shows only a part of it. The number turns red
    // once the bag is full.
    const auto count = static_cast<int32_t>(ItemManager::GetInst().GetShowItemList().size());
    const int32_t most = ItemManager::GetInst().GetMaxBagNum();
    const std::string number = count < most ? engine::ToText(count) : InRed(count);
    lab_bagNum->SetText(engine::Concat(Common::GetText(Texts::ItemsInBag), number, " / ", most));
}

// --- what is chosen ---

void BaseBag::OnItemClick(const Item& item) {
    // The second tap counts only on the item already chosen; without a handler it just selects
    // again.
    if (m_onDoubleClick && IsSelected(item) && engine::Touch::Again()) {
        m_onDoubleClick(item);
        RefreshCells();
    } else {
        SelectItem(item);
    }
}

void BaseBag::SelectItem(const Item& item) {
    m_selected = item;
    m_onSelected(Item(item)); // who hears of it may choose another one
    RefreshCells();
}

void BaseBag::DeselectOutside() {
    // Perhaps about what is chosen; and the finger that answers has closed the question by now.
    const bool wasAsked = std::exchange(m_isAsked, PopFrameMediator::GetInst().IsOpen());
    if (!m_selected || wasAsked || !engine::Input::PointerWentUp()) {
        return;
    }
    // A tap that hits no object at all keeps the choice, as does one on anything named as a toggle
    // or button.
    const engine::Object* const touched = engine::EventCamera::Under(engine::Input::PointerPosition()).object;
    const auto is = [&](const char* kind) { return touched->Name().find(kind) != std::string::npos; };
    if (touched && !is("(Toggle)") && !is("(Button)")) {
        SelectItem({});
    }
}

void BaseBag::SetSelectLock(const Item& item, bool select) {
    // Removed first, so that marking an item twice leaves a single mark.
    std::erase(m_selectLocks, item);
    if (select) {
        m_selectLocks.push_back(item);
    }
    RefreshCells();
}

bool BaseBag::IsSelectLock(const Item& item) const {
    return std::ranges::find(m_selectLocks, item) != m_selectLocks.end();
}

void BaseBag::AskToLose(const Questions& questions, std::function<void(const Item&)> lose) {
    const Item item = m_selected;
    const int32_t question = item->Quality() >= eItemQuality::Cyan       ? questions.cyan
                             : item->Quality() == eItemQuality::Red      ? questions.red
                             : item->Quality() == eItemQuality::DarkGold ? questions.darkGold
                                                                         : 0;
    // The choice may have changed while the question stood; then nothing is lost.
    const auto agreed = [this, item, lose = std::move(lose)] {
        if (IsSelected(item)) {
            lose(item);
        }
    };
    if (question == 0) {
        AskToLoseWork({item}, agreed);
    } else {
        Ask(Common::GetText(question), agreed);
    }
}

// Calls lose at once when no piece was worked on, otherwise only after the player agrees. One such
// piece is enough to ask about them all.
void BaseBag::AskToLoseWork(const Items& items, std::function<void()> lose) {
    if (std::ranges::any_of(items, [](const Item& item) { return ItemManager::IsWorkedOn(*item); })) {
        Ask(Common::GetText(Texts::AskToLoseSmithsWork), std::move(lose));
    } else {
        lose();
    }
}

} // namespace game
