/*
 * Lays reward cards out as a fan and moves them under the player's finger. Show filters the
 * rewards, makes enough cards for the visible width and starts their tweens; the end of the last
 * tween calls Settle, which turns dragging on. From then on a move of the view goes through
 * OnMoved, which first recycles cards and then poses the whole row anew. m_row and m_first belong
 * together: card i of the row shows m_itemList[m_first + i].
 */
#include "game/screens/shared/RewardStrip.hpp"

#include "engine/base/Text.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/ui/panels/UIManager.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Vector3;

namespace {

constexpr float Pitch = 175; // from card to card
constexpr float Back = 200;  // each stands so far behind the one before it
constexpr float Turn = 45;   // degrees

// An unknown id is logged and dropped here, so it takes up no place in the fan.
bool IsCard(const engine::Ref<ItemData>& item) {
    const bool known = IsEquipID(item->ItemID()) || IsItemID(item->ItemID());
    if (!known) {
        MyLog::LogError(engine::Concat("Error : have no this battle result item id:", item->ItemID()));
    }
    return known;
}

} // namespace

void RewardStrip::Show(const Items& items) {
    m_itemList.clear();
    std::ranges::copy_if(items, std::back_inserter(m_itemList), IsCard);
    m_cards.Clear();
    // The row holds bare pointers to the cards, so it must be emptied whenever m_cards is.
    m_row.clear();
    m_first = 0;
    CDynamicComponent& list = m_cards.List();
    if (!list.ElementObj()) {
        return;
    }

    list.DisableGrid();
    m_view = &CUIScrollView::Around(list);
    m_view->movement = engine::ScrollView::Movement::Horizontal;
    m_view->restrictWithinPanel = false;
    m_view->OnMove = [this] { OnMoved(); };
    m_view->StopSpring();
    // View and centring stay off until Settle, as a drag would pose the cards while their tweens
    // still move them.
    m_view->SetEnabled(false);
    m_middle = &list.ElementObj()->GetOrAdd<engine::CenterOnChild>();
    m_middle->SetEnabled(false);
    Common::SetPanelClip(m_view->GetPanel(), Vector3(0));

    // Two more than fit in full, so that the edges stay filled: a room of 1280 gives 7 + 2 = 9
    // cards.
    const int room = static_cast<int>(Room() / Pitch) + 2;
    for (int i = 0; i < std::min(room, static_cast<int>(m_itemList.size())); ++i) {
        m_row.push_back(&m_cards.Add());
        Fill(*m_row.back(), i);
    }
    // Both steps count the cards in m_row, so the row has to be complete before them.
    Balance();
    SpreadOut();
}

void RewardStrip::Show(const IntListList& rewards) {
    Items items;
    for (const auto& [reward] : rewards) {
        if (reward.size() < 2) {
            continue;
        }
        const auto& item = items.emplace_back(engine::MakeShared<ItemData>());
        const bool isEquip = IsEquipID(reward[0]);
        item->ItemID = reward[0];
        // The second number is the quality of equipment but the amount of anything else: a 4 means
        // one piece of quality 4, or four items of quality 0.
        item->Num = isEquip ? 1 : reward[1];
        item->Quality = static_cast<uint8_t>(isEquip ? reward[1] : 0);
    }
    Show(items);
}

void RewardStrip::Stop() {
    if (m_view) {
        m_view->SetCurrentMomentum(Vector3(0));
    }
}

float RewardStrip::Room() const {
    return std::min(UIManager::GetInst().GetScreenSize().x, m_view->GetPanel().ClipRegion().size.x);
}

void RewardStrip::Fill(BattleResultComponent& card, int index) {
    // The tap centres this card, whatever reward it shows by then, and does nothing until Settle
    // has turned the centring on.
    card.InitBattleResult(m_itemList[static_cast<size_t>(index)], [this, &card] {
        if (m_middle && m_middle->Enabled()) {
            m_middle->CenterOn(*card.Panel().ElementObj());
        }
    });
}

// --- where they stand ---

// An even number has one card more on the right of the middle one: all of them move over.
void RewardStrip::Balance() {
    constexpr float Aside = 0.4f * Pitch; // less than half of it, as cards that stand farther behind look closer
    // With four cards PlaceOf gives -175, 0, 175 and 350, so the whole fan moves 70 to the left. A
    // list longer than the row is not moved.
    const bool allSeen = m_row.size() == m_itemList.size();
    engine::Transform& place = m_view->GetObject().Parent()->GetTransform();
    const Vector3 before = place.LocalPosition();
    place.SetLocalPosition({allSeen && m_row.size() % 2 == 0 ? -Aside : 0, before.y, before.z});
}

// The first fan has its middle at 0.
float RewardStrip::PlaceOf(int index) const {
    // The index counts rewards, not cards, and may lie beyond the row. With 9 cards the middle is
    // 4, so reward 0 stands at -700 and reward 9 at 875.
    const int middle = (static_cast<int>(m_row.size()) - 1) / 2;
    return static_cast<float>(index - middle) * Pitch;
}

// place is where the card stands in the list, fromMiddle how far that is from the middle once the
// drag is added. With 5 cards, one at 350 is 2 steps away: 400 back, turned by the full 45
// degrees, and 2 depths below the middle one.
void RewardStrip::Pose(BattleResultComponent& card, float place, float fromMiddle) const {
    const float steps = std::abs(fromMiddle) / Pitch;
    CPanel& panel = card.Panel();
    panel.SetLocalPosition({place, 0, steps * Back});
    panel.SetLocalRotation(engine::FromEuler({0, std::clamp(fromMiddle / Pitch, -1.0f, 1.0f) * Turn, 0}));
    panel.SetDepth(m_view->GetPanel().Depth() + static_cast<int>(m_row.size()) + 1 -
                   static_cast<int>(std::lround(steps)));
}

void RewardStrip::SpreadOut() {
    constexpr float Seconds = 0.2f;
    constexpr float Apart = 0.1f; // one pair after the other
    for (size_t i = 0; i < m_row.size(); ++i) {
        const float place = PlaceOf(static_cast<int>(i));
        // Posed at its goal first, so that the end of the tween can be read from the panel.
        Pose(*m_row[i], place, place);
        CPanel& panel = m_row[i]->Panel();
        const Vector3 end = panel.LocalPosition();
        // Starts in the middle, already at its final distance behind. A card at 350 waits 0.2
        // seconds and arrives after 0.4.
        panel.GetTweenPosition().Begin(panel.ElementObj(), {0, 0, end.z}, end, Seconds,
                                       std::abs(place) / Pitch * Apart);
    }
    // PlaceOf rounds the middle down, so no card stands farther out than the rightmost, and none
    // has a longer delay.
    if (!m_row.empty()) { // the last one to arrive
        m_row.back()->Panel().GetTweenPosition().SetFinishDelegate([this] { Settle(); });
    }
}

void RewardStrip::Settle() {
    m_view->SetEnabled(true);
    m_middle->SetEnabled(true);
}

// --- dragged ---

void RewardStrip::OnMoved() {
    if (m_cards.empty()) { // they went with their screen
        return;
    }
    // Must come before the posing: it changes m_first, and a refilled card still stands at its old
    // place.
    Recycle();
    const float shift = m_view->GetTransform().LocalPosition().x;
    for (size_t i = 0; i < m_row.size(); ++i) {
        const float place = PlaceOf(m_first + static_cast<int>(i));
        Pose(*m_row[i], place, place + shift);
    }
}

void RewardStrip::Recycle() {
    const float shift = m_view->GetTransform().LocalPosition().x;
    // Half the room and half a pitch: for a room of 1280, a card counts as gone once its centre is
    // more than 727.5 from the middle.
    const float edge = (Room() + Pitch) / 2;
    const int count = static_cast<int>(m_row.size());
    // A loop, as one fast move may pass several cards. The leftmost becomes the rightmost and
    // takes the reward after the last one shown: with m_first 0 and 9 cards, reward 9.
    while (m_first + count < std::ssize(m_itemList) && PlaceOf(m_first) + shift < -edge) {
        std::ranges::rotate(m_row, m_row.begin() + 1);
        Fill(*m_row.back(), m_first + count);
        ++m_first;
    }
    while (m_first > 0 && PlaceOf(m_first + count - 1) + shift > edge) {
        // Here m_first goes down before the filling, as the card that comes to the front shows the
        // reward just before the old first.
        --m_first;
        std::ranges::rotate(m_row, m_row.end() - 1);
        Fill(*m_row.front(), m_first);
    }
}

} // namespace game
