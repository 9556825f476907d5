/*
 * Scrolls a long list with a few rows: a row that leaves the window at one end is put behind the
 * other end and filled with the entry for that place. Begin sets the number of entries and the
 * spacing. Each move then goes through CheckScrollView, which sorts the rows, reuses them and
 * updates the bounds. A row's entry follows from its place alone, so the spacing has to match the
 * grid's.
 */
#include "game/ui/lists/CUIScrollView.hpp"

#include "engine/ui/Panel.hpp"
#include "engine/ui/Touch.hpp"

namespace game {

REGISTER_COMPONENT(CUIScrollView);

using engine::Vector3;

// Takes a view that is already above the grid, so repeated calls do not stack views. The list
// needs its object, and without a view above it the grid's parent gets one.
CUIScrollView& CUIScrollView::Around(CDynamicComponent& list) {
    engine::Object& grid = *list.ElementObj();
    auto* const known = grid.GetAbove<CUIScrollView>();
    CUIScrollView& view = known ? *known : grid.Parent()->Add<CUIScrollView>();
    view.m_grid = &grid;
    return view;
}

void CUIScrollView::Begin(int totalNumber, ScrollLook look) {
    m_totalCount = totalNumber;
    m_look = look;
    // A list begun anew may ask for the same pages again.
    m_askedPages.clear();
    if (auto* const grid = m_grid ? m_grid->Get<engine::Grid>() : nullptr) {
        // At least 1, because places are divided by it to get an index.
        m_interval = std::max(movement == Movement::Horizontal ? grid->cellWidth : grid->cellHeight, 1.0f);
        grid->Reposition();
    }
    ResetPosition();
}

engine::Bounds CUIScrollView::ContentBounds() const {
    engine::Bounds bounds = ScrollView::ContentBounds();
    std::vector<float> places;
    for (const engine::Ref<CBaseComponent>& row : m_rows) {
        if (row) {
            places.push_back(PlaceOf(*row));
        }
    }
    if (places.empty()) {
        return bounds; // a plain scroll view
    }
    const auto [first, last] = std::ranges::minmax(places);
    // Entries without a row still count for the bounds. With 20 entries 100 apart and rows from
    // 300 to 800, 1100 is added behind the rows and 300 before them.
    const float behind = std::max(static_cast<float>(m_totalCount - 1) * m_interval - last, 0.0f);
    const bool sideways = movement == Movement::Horizontal;
    bounds.Include(bounds.Min() - (sideways ? Vector3(first, 0, 0) : Vector3(0, behind, 0)));
    bounds.Include(bounds.Max() + (sideways ? Vector3(behind, 0, 0) : Vector3(0, first, 0)));
    return bounds;
}

// --- moving ---

void CUIScrollView::MoveRelative(Vector3 relative) {
    ScrollView::MoveRelative(relative);
    CheckScrollView(relative);
}

void CUIScrollView::AdjustSpring(Vector3 relative) {
    ScrollView::AdjustSpring(relative);
    CheckScrollView(relative);
}

void CUIScrollView::CenterOnFirst(Vector3 position) {
    // Goes through MoveRelative, so the rows are reused on the way as in a drag.
    MoveRelative(position - GetTransform().LocalPosition());
}

// --- reusing rows ---

// Along the list, from its first entry on.
float CUIScrollView::PlaceOf(const CBaseComponent& row) const {
    const Vector3 place = row.LocalPosition();
    return movement == Movement::Horizontal ? place.x : -place.y;
}

// How far behind the middle of the window.
float CUIScrollView::FromMiddle(const CBaseComponent& row) const {
    const Vector3 place = m_grid->GetTransform().LocalPosition() + row.LocalPosition();
    const engine::Vector2 middle = GetPanel().FinalClipRegion().centre;
    return movement == Movement::Horizontal ? place.x - middle.x : middle.y - place.y;
}

void CUIScrollView::Put(CBaseComponent& row, float place) {
    row.SetLocalPosition(movement == Movement::Horizontal ? Vector3(place, 0, 0) : Vector3(0, -place, 0));
    // Rounded, since places are floats: 299.99 at a spacing of 100 is entry 3, where cutting off
    // would give 2.
    row.InitData(static_cast<int>(std::lround(place / m_interval)));
    if (const engine::Object* const object = row.UiObject()) {
        engine::Touch::LetGo(*object); // a finger on it means the entry that was there
    }
}

void CUIScrollView::CheckScrollView(Vector3 relative) {
    // Rows that are gone are dropped first, as the steps below dereference each one.
    std::erase(m_rows, nullptr);
    if (!m_rows.empty() && m_grid) {
        // The moves below take the front for the first place and the back for the last.
        std::ranges::stable_sort(m_rows, {}, [this](const auto& row) { return PlaceOf(*row); });
        // Positive towards the end of the list: its content then moves up, or left when it is
        // horizontal.
        const float step = movement == Movement::Horizontal ? -relative.x : relative.y;
        if (step > 0) {
            MoveForward();
        } else if (step < 0) {
            MoveBack();
        }
        if (m_look.show3DStyle && movement == Movement::Horizontal) {
            TurnCards();
        }
        // The bounds depend on where the rows are, which may just have changed.
        ContentChanged();
    }
    OnMove();
}

// Half the window and half a row: beyond that a row cannot be seen.
float CUIScrollView::Edge() const {
    const engine::Vector2 size = GetPanel().ClipRegion().size;
    // A window of 600 with rows of 100 gives 350 from the middle.
    return ((movement == Movement::Horizontal ? size.x : size.y) + m_interval) / 2;
}

// With rows at 0 to 700 and a spacing of 100, the one at 0 goes to 800 and shows entry 8. The loop
// repeats this, as one fast move can push several rows out.
void CUIScrollView::MoveForward() {
    while (FromMiddle(*m_rows.front()) <= -Edge()) {
        const float last = PlaceOf(*m_rows.back());
        const int index = static_cast<int>(std::lround(last / m_interval));
        // Asked before the check for the end, since the last loaded entry is the one that calls
        // for more.
        AskForNextPage(index);
        if (index >= m_totalCount - 1 || (m_look.isRank && index >= 1000)) {
            return;
        }
        std::ranges::rotate(m_rows, m_rows.begin() + 1);
        Put(*m_rows.back(), last + m_interval);
    }
}

void CUIScrollView::MoveBack() {
    while (FromMiddle(*m_rows.back()) >= Edge()) {
        const float first = PlaceOf(*m_rows.front());
        // The first entry is at 0, and half a spacing allows for rounding. Without this stop a row
        // would be given a negative index.
        if (first < m_interval / 2) {
            return;
        }
        std::ranges::rotate(m_rows, m_rows.end() - 1);
        Put(*m_rows.front(), first - m_interval);
    }
}

void CUIScrollView::AskForNextPage(int last) {
    const int perPage = m_look.prePageNumber;
    // Asks only when the last page is full. With 10 per page and 20 entries, the last index 19
    // ends a page and page 3 is asked for; with 25 entries there is nothing more to ask.
    if (perPage > 0 && last == m_totalCount - 1 && last % perPage == perPage - 1) {
        const int page = m_totalCount / perPage + 1;
        // The loop comes by here again while the answer is awaited, so each page number is
        // remembered.
        if (m_askedPages.insert(page).second) {
            OnMoveNextPage(page);
        }
    }
}

// --- the row of cards ---

void CUIScrollView::TurnCards() {
    // Depth rises from card to card while they get nearer to the middle and falls behind it, so
    // the middle card lies on top. Distances of 330, 165, 0 and 165 give 1, 2, 3 and 2 above the
    // base. This relies on the rows being sorted by place.
    int depth = GetPanel().Depth() + 10;
    float previous = std::numeric_limits<float>::max();
    for (const engine::Ref<CBaseComponent>& row : m_rows) {
        engine::Panel* const panel = row->UiPanel();
        if (!panel) {
            continue;
        }
        const float away = std::abs(FromMiddle(*row));
        Vector3 place = row->LocalPosition();
        // A card 165 from the middle gets a z of 300, and one in the middle stays at 0.
        place.z = away / 165 * 300;
        row->SetLocalPosition(place);
        // Half a spacing away turns a card by 15 degrees; from a whole one on it stays at 30.
        row->SetEulerAngles({0, -std::min(30.0f, away / m_interval * 30), 0});
        depth += away < previous ? 1 : -1;
        panel->SetDepth(depth);
        previous = away;
    }
}

} // namespace game
