// Shows a list of any length with a handful of rows: those that leave the window at one end come back at the other and
// show what belongs there (CBaseComponent::InitData). A "scroll" of the layout is one of these.
//
// Rows::ShowLong fills it.
#pragma once

#include "engine/ui/ScrollView.hpp"
#include "game/ui/lists/CDynamicComponent.hpp"
#include "game/ui/widgets/CBaseComponent.hpp"

#include <set>

namespace game {

struct ScrollLook {
    // Asks for more entries when the last one is reached; 0: never. Each page is asked for once.
    int prePageNumber = 0;
    bool isRank = false;      // not beyond the thousandth
    bool show3DStyle = false; // a row of cards that turn away to both sides; horizontal only
};

class CUIScrollView final : public engine::ScrollView {
public:
    // Added when the layout has none round the list.
    static CUIScrollView& Around(CDynamicComponent& list);

    // Goes to the beginning of the list. The rows show the first entries already and are a cell of the grid apart.
    template <class Row>
    void Init(const std::vector<std::unique_ptr<Row>>& rows, int totalNumber, ScrollLook look = {}) {
        m_rows.clear();
        for (const std::unique_ptr<Row>& row : rows) {
            if (row->UiObject()) { // its layout may be missing
                m_rows.emplace_back(row.get());
            }
        }
        Begin(totalNumber, look);
    }
    void RefreshTotalNumber(int totalNumber) { m_totalCount = totalNumber; }

    Handler<> OnMove;
    Handler<int> OnMoveNextPage; // from 1 on

    void CenterOnFirst(engine::Vector3 position);

    void MoveRelative(engine::Vector3 relative) override;
    void AdjustSpring(engine::Vector3 relative) override;
    engine::Bounds ContentBounds() const override; // with all entries that have no row now

private:
    void Begin(int totalNumber, ScrollLook look);
    void CheckScrollView(engine::Vector3 relative);
    float PlaceOf(const CBaseComponent& row) const;
    float FromMiddle(const CBaseComponent& row) const;
    float Edge() const;
    void Put(CBaseComponent& row, float place);
    void MoveForward();
    void MoveBack();
    void AskForNextPage(int last);
    void TurnCards();

    std::vector<engine::Ref<CBaseComponent>> m_rows;
    ScrollLook m_look;
    float m_interval = 1;
    int m_totalCount = 0;
    std::set<int> m_askedPages;
    engine::Ref<engine::Object> m_grid;
};

} // namespace game
