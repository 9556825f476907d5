/*
 * Animates a stack of cards by real time. Add enters a card with its start time; OnUpdate ages
 * each one through Move, drops the finished and then stacks the rest. Delete and Clear hand cards
 * back to ItemCDynamicComponent, which the user of this component sets before adding any.
 */
#include "game/ui/notices/HUDGameObject.hpp"

#include "engine/base/Clock.hpp"
#include "engine/ui/Panel.hpp"
#include "game/ui/panels/CPanel.hpp"

namespace game {

REGISTER_COMPONENT(HUDGameObject);

namespace {

constexpr size_t MostCards = 20;
constexpr float SmallestScale = 0.001f;

} // namespace

void HUDGameObject::Add(CPanel& card, float stayDuration, float size) {
    // Place 0 is the card whose movement started first, so that one makes room.
    if (m_list.size() >= MostCards) {
        Delete(0);
    }
    if (!card.ElementObj()) {
        return;
    }
    auto& panel = card.ElementObj()->GetOrAdd<engine::Panel>(); // to fade as a whole
    if (const engine::Panel* const screen = engine::Panel::Above(GetObject())) {
        panel.SetDepth(screen->Depth());
    }
    const double now = engine::Clock::RealTime();
    card.SetLocalScale(engine::Vector3(SmallestScale));
    m_list.push_back({&card, now, now + stayDuration, size});
    // A card with a long stay can start to move later than one added after it. The stable sort
    // keeps equal starts in the order of adding.
    std::ranges::stable_sort(m_list, {}, &Entry::movementStart);
}

void HUDGameObject::Delete(size_t place) {
    // Copied, because the erase destroys the entry whose card is still to be handed back.
    const Entry entry = m_list[place];
    m_list.erase(m_list.begin() + static_cast<ptrdiff_t>(place));
    if (ItemCDynamicComponent) {
        ItemCDynamicComponent->RemoveItem(entry.card.Get());
    }
}

void HUDGameObject::Clear() {
    m_list.clear();
    if (ItemCDynamicComponent) {
        ItemCDynamicComponent->ClearItem();
    }
}

void HUDGameObject::OnUpdate() {
    // Backwards, so that a Delete does not shift the places still to be visited.
    for (size_t i = m_list.size(); i-- > 0;) {
        if (!Move(m_list[i])) {
            Delete(i);
        }
    }
    // The newest card lies lowest.
    float rise = 0;
    for (size_t i = m_list.size(); i-- > 0;) {
        const Entry& entry = m_list[i];
        // A card keeps its own height unless a newer one pushes it up: above a new card at 0, with
        // size 50 and scale 1.3, it lies at 65 or higher.
        rise = std::max(rise, entry.offset);
        entry.card->SetLocalPosition({0, rise, 0});
        rise += std::nearbyint(entry.card->LocalScale().y * entry.size);
    }
}

bool HUDGameObject::Move(Entry& entry) const {
    const double now = engine::Clock::RealTime();
    // Negative during the stay, so the card cannot run out before it has started to move.
    const auto moved = static_cast<float>(now - entry.movementStart);
    if (!entry.card || moved > std::max({offsetCurve.Length(), alphaCurve.Length(), scaleCurve.Length()})) {
        return false;
    }
    entry.offset = offsetCurve.At(moved);
    entry.card->SetPanelAlpha(alphaCurve.At(moved));
    // Counted from the adding, so a card grows to its size even while it stays.
    const float scale = std::max(scaleCurve.At(static_cast<float>(now - entry.time)), SmallestScale);
    entry.card->SetLocalScale(engine::Vector3(scale));
    return true;
}

void HUDGameObject::Describe(engine::Fields& fields) {
    fields.Add("offset", &HUDGameObject::offsetCurve);
    fields.Add("alpha", &HUDGameObject::alphaCurve);
    fields.Add("scale", &HUDGameObject::scaleCurve);
}

} // namespace game
