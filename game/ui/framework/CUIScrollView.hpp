// Shows a list of any length with a handful of rows: those that leave the window at one end come back at the other and
// show what belongs there (CBaseComponent::InitData).
#pragma once

#include "engine/ui/ScrollView.hpp"
#include "game/ui/framework/CBaseComponent.hpp"
#include "game/ui/framework/CDynamicComponent.hpp"

#include <set>

namespace game {

struct ScrollLook {
    engine::ScrollView::Movement moveMent = engine::ScrollView::Movement::Vertical;
    // Asks for more entries when the last one is reached; 0: never. Each page is asked for once.
    int prePageNumber = 0;
    bool isRank = false;      // not beyond the thousandth
    bool show3DStyle = false; // a row of cards that turn away to both sides; horizontal only
};

class CUIScrollView final : public engine::ScrollView {
public:
    // The scroll view that the layout puts round a list; it becomes one of this kind.
    static CUIScrollView& Around(CDynamicComponent& list);

    // The rows are the list's, `itemIntervalValue` apart, and show the first entries already.
    void Init(const std::vector<engine::Ref<CBaseComponent>>& rows, int totalNumber, int itemIntervalValue,
              ScrollLook look = {});
    void RefreshTotalNumber(int totalNumber) { m_totalCount = totalNumber; }

    Handler<> OnMove;
    Handler<int> OnMoveNextPage; // from 1 on

    void CenterOnFirst(engine::Vector3 position);
    bool IsCenter(const engine::Object& row) const;
    engine::Object* CenterObj() const { return m_center.Get(); } // of the 3D style

    void MoveRelative(engine::Vector3 relative) override;
    void AdjustSpring(engine::Vector3 relative) override;

private:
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
    engine::Ref<engine::Object> m_center;
};

} // namespace game
