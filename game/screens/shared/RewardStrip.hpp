// Rewards as a fan of cards that is dragged sideways. The one in the middle stands in front and faces the player.
//
//     class GiftMediator : public BaseMediator {
//         void UpdatePanel() override { …; m_rewards.Show(goods); }
//         RewardStrip m_rewards{this, "(DynamicComponent)victoryitemgrid"};
//
// The grid stands in a panel of its own, which moves with it, and the panel in an object in the middle of the screen.
// There are only as many cards as it has room for: those that leave it at one side come back at the other with the next
// reward.
#pragma once

#include "game/screens/shared/BattleResultComponent.hpp"
#include "game/tables/Columns.hpp"
#include "game/ui/lists/Rows.hpp"

#include <deque>

namespace game {

class RewardStrip {
public:
    using Items = std::vector<engine::Ref<ItemData>>;

    RewardStrip(WidgetHolder* screen, const std::string& gridKey)
        : m_cards(screen, gridKey, BattleResultComponent::Component) {}

    void Show(const Items& items);
    void Show(const IntListList& rewards); // of a table: an item and how many, or equipment and its quality
    void Stop(); // the screen closes: what was flicked does not glide on when it is shown again

private:
    void Balance();
    void SpreadOut();
    void Settle(); // it may be dragged now
    void OnMoved();
    void Recycle();
    void Fill(BattleResultComponent& card, int index);
    void Pose(BattleResultComponent& card, float place, float fromMiddle) const;
    float PlaceOf(int index) const;
    float Room() const;

    Rows<BattleResultComponent> m_cards;
    engine::Ref<CUIScrollView> m_view;
    engine::Ref<engine::CenterOnChild> m_middle;
    Items m_itemList;
    std::deque<BattleResultComponent*> m_row; // the cards from left to right…
    int m_first = 0;                          // …and the reward on the leftmost
};

} // namespace game
