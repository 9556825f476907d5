/*
 * Queues awards and turns them into cards one at a time. ShowAward merges or appends a request and
 * opens the panel; ShowNext, tried on opening and again in each Update, takes the front of the
 * queue when its turn has come and hands the filled card to the HUDGameObject. AddEvent has to
 * find that object first, and until then awards just wait.
 */
#include "game/ui/notices/HUDAwardMediator.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/ui/notices/HUDAwardComponent.hpp"

namespace game {

void HUDAwardMediator::ShowAward(int32_t itemID, uint8_t quality, int64_t number) {
    engine::Log::Info("Award: ", number, " of ", itemID, ", quality ", int32_t{quality});
    // Gains and losses of one item stay apart: +5 and -3 give two cards, not one that reads "x2".
    const auto same = std::ranges::find_if(m_waiting, [&](const Award& each) {
        return each.itemID == itemID && each.quality == quality && (each.number < 0) == (number < 0);
    });
    if (same != m_waiting.end()) {
        same->number += number;
    } else {
        m_waiting.push_back({itemID, quality, number});
    }
    Open([this] { ShowNext(); });
}

void HUDAwardMediator::ShowNext() {
    constexpr int32_t Harp = 1283; // AudioContent
    constexpr double Apart = 0.3;  // seconds: there is room for five cards
    const double now = engine::Clock::RealTime();
    if (!m_hudAward || m_waiting.empty() || now < m_nextTurn) {
        return;
    }
    m_nextTurn = now + Apart;
    // Sounds only when no card is up, so a run of awards is heard once.
    if (m_cards->GetList().empty()) {
        CMusicManager::GetInst().CreateUISound(Harp);
    }
    const Award award = m_waiting.front();
    m_waiting.pop_front();
    CPanel& card = m_cards->AddItem("component_publicaward");
    HUDAwardComponent(card).SetItemInfo(award.itemID, award.quality, award.number);
    m_hudAward->Add(card);
}

void HUDAwardMediator::Update() {
    BaseMediator::Update();
    ShowNext();
}

bool HUDAwardMediator::IsEmpty() const {
    return m_waiting.empty() && m_cards->GetList().empty();
}

void HUDAwardMediator::AddEvent() {
    BaseMediator::AddEvent();
    if (!m_cards) {
        return;
    }
    m_hudAward = &m_cards->ElementObj()->GetOrAdd<HUDGameObject>();
    m_hudAward->ItemCDynamicComponent = &*m_cards;
}

void HUDAwardMediator::Release() {
    BaseMediator::Release();
    m_waiting.clear();
    // The first award after a release need not wait for the old turn.
    m_nextTurn = 0;
    if (m_hudAward) {
        m_hudAward->Clear();
    }
}

} // namespace game
