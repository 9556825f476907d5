/*
 * Offers one mercenary for money and shows him in the same profile as a hired one. As he has no
 * record yet, Preview makes one from the table at level 1, and the profile reads it like any
 * other.
 */
#include "game/screens/offers/MercenaryGiftMediator.hpp"

#include "game/core/DEFINE.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/mercenaries/MercenaryShopMediator.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"

namespace game {

namespace {

// As it will be hired; never saved.
engine::Ref<MercenaryData> Preview(int32_t mercenaryID) {
    const MercenaryContent* const row = HolderManager::m_MercenaryHolder.GetStaticInfo(mercenaryID);
    const auto value = [](const IntList& column, size_t place) { return place < column.size() ? column[place] : 0; };
    if (!row) {
        return nullptr;
    }
    const auto data = engine::MakeShared<MercenaryData>();
    data->MercenaryID = mercenaryID;
    data->Level = 1;
    // Place 0 of a column is the value at the start and place 1 the rate: {120, 3} gives MaxHp 120
    // and HpRate 3. A missing place gives 0.
    data->MaxHp = value(row->Hp, 0);
    data->Attack = value(row->Attack, 0);
    data->Defence = value(row->Defence, 0);
    data->HpRate = value(row->Hp, 1);
    data->AttackRate = value(row->Attack, 1);
    data->DefenceRate = value(row->Defence, 1);
    return data;
}

} // namespace

void MercenaryGiftMediator::UpdatePanel() {
    BaseGiftMediator::UpdatePanel();
    m_profile.TurnToSkills();
    const ShopContent* const pack =
        ShowArticle(DEFINE::MERCENARY_GIFT_SHOP_ID, Texts::MercenaryPack, Texts::LegendOffersBlade, Texts::OnlyFor);
    // The mercenary's id is the first number of the pack's first entry, so both lists must have
    // something in them.
    if (pack && !pack->GetItem.empty() && !pack->GetItem.front().list.empty()) {
        m_profile.Show(Preview(pack->GetItem.front().list.front()), false);
    }
}

void MercenaryGiftMediator::GoBack() {
    Close();
    // The plain Open would lead back to this offer as long as it is not bought.
    MercenaryShopMediator::GetInst().OpenDirect();
}

void MercenaryGiftMediator::OnClickPay() {
    SDKManager::GetInst().Pay(DEFINE::MERCENARY_GIFT_SHOP_ID, [this] {
        if (IsOpen()) { // the answer may take its time
            BackToHub();
        }
    });
}

REGISTER_SCREEN(MercenaryGiftMediator);

} // namespace game
