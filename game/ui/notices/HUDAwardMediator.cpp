#include "game/ui/notices/HUDAwardMediator.hpp"

#include "engine/base/Log.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/ui/notices/HUDAwardComponent.hpp"

namespace game {

void HUDAwardMediator::ShowAward(int32_t itemID, uint8_t quality, int64_t number) {
    engine::Log::Info("Award: ", number, " of ", itemID, ", quality ", int32_t{quality});
    Open([=, this] {
        if (m_hudAward) {
            constexpr int32_t Harp = 1283; // AudioContent
            if (IsEmpty()) {
                CMusicManager::GetInst().CreateUISound(Harp);
            }
            CPanel& card = m_cards->AddItem("component_publicaward");
            HUDAwardComponent(card).SetItemInfo(itemID, quality, number);
            m_hudAward->Add(card);
        }
    });
}

bool HUDAwardMediator::IsEmpty() const {
    return m_cards->GetList().empty();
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
    if (m_hudAward) {
        m_hudAward->Clear();
    }
}

} // namespace game
