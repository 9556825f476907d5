/*
 * Runs the camp where mercenaries are hired for gold, on top of the general GoldShop. Each card
 * takes the record at its position in the hero's shop data and keeps it until it is hired or
 * replaced. Prices, hiring and the refresh go through MercenaryManager, so the cards and the
 * screen only ask and show. On the way in, Open may send the player to the gift offer instead, and
 * that offer leads back through OpenDirect.
 */
#include "game/screens/mercenaries/MercenaryShopMediator.hpp"

#include "engine/base/Numbers.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/News.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/mercenaries/MercenaryMediator.hpp"
#include "game/screens/offers/MercenaryGiftMediator.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

// --- a card ---

MercenaryShopComponent::MercenaryShopComponent(CPanel& panel, int32_t pos) : WidgetHolder(panel) {
    btn_buy->SetClickDelegate([this] { OnClickBuy(); });
    btn_buy->SetText(Common::GetText(Texts::Hire));
    // Shared by the button and the model. It reads m_mercenaryData at the time of the touch, so it
    // follows whoever stands on the card by then.
    const auto look = [this] {
        MercenaryShopMediator::GetInst().Close();
        MercenaryMediator::GetInst().OpenFromShop(m_mercenaryData);
    };
    btn_mercenary->SetClickDelegate(look);
    tex_itemIcon->SetClickDelegate(look); // who drags the model turns it
    SetMercenaryInfo(RecordAt(Hero().MercenaryShopData(), pos));
}

void MercenaryShopComponent::SetMercenaryInfo(const engine::Ref<MercenaryData>& data) {
    const MercenaryContent* const row = MercenaryProfile::RowOf(data);
    // A record without a table row is dropped like an absent one. From here on a set
    // m_mercenaryData means that there is a row, and the other methods need only test the record.
    m_mercenaryData = row ? data : nullptr;
    btn_mercenary->SetActive(row != nullptr);
    if (!row) {
        m_avatarLoading.Release();
        return;
    }
    lab_itemName->SetText(Common::GetText(row->Name));
    lab_itemName->SetColor(Common::GetQualityColor(row->Quality));
    // Has to come after m_mercenaryData is set, since CheckPrice reads the price from it and does
    // nothing without it.
    CheckPrice(Account().Gold());
    m_avatarLoading.CreatNpc(row->Key, NpcLoading::Mercenary);
}

void MercenaryShopComponent::CheckPrice(int32_t currGold) {
    if (!m_mercenaryData) {
        return;
    }
    UITool::ShowPrice(*lab_price, MercenaryManager::GetInst().GetEmployPrice(m_mercenaryData), currGold);
}

uint8_t MercenaryShopComponent::Quality() const {
    const MercenaryContent* const row = MercenaryProfile::RowOf(m_mercenaryData);
    return row ? row->Quality : 0;
}

void MercenaryShopComponent::OnClickBuy() {
    if (!m_mercenaryData) {
        return;
    }
    MercenaryManager& mercenaries = MercenaryManager::GetInst();
    // The steps depend on each other: a full troop ends it before any gold is asked for, and
    // EmployMercenary is reached only if CheckGold agrees. The price is passed as a negative
    // number because it is a loss of gold.
    if (Hero().MyMercenaryData().size() >= DEFINE::MAX_MERCENARY_NUM) { // before he trades diamonds for the gold
        Refuse(Texts::TenMercenariesAlready);
    } else if (Player().CheckGold(-mercenaries.GetEmployPrice(m_mercenaryData), &MercenaryShopMediator::GetInst()) &&
               mercenaries.EmployMercenary(m_mercenaryData, true)) {
        // Only a hiring that went through empties the card. After a refusal the mercenary stays on
        // offer.
        SetMercenaryInfo(nullptr);
        Succeed(Texts::MercenaryHired);
    }
}

// --- the camp ---

MercenaryShopMediator::MercenaryShopMediator()
    : GoldShop("panel_ui_mercenaryshop", News::RefreshMercenary, "(DynamicComponent)mercenary", "component_mercenary") {
}

void MercenaryShopMediator::Open(Handler<> callback) {
    // The offer comes first only while the companion has not been bought and the platform can take
    // payments. Without payments the offer would be of no use, so the camp opens at once.
    if (Hero().IsBuyMercenary() == 1 || !SDKManager::GetInst().CanPay()) {
        GoldShop::Open(std::move(callback));
    } else {
        MercenaryGiftMediator::GetInst().Open();
    }
}

int32_t MercenaryShopMediator::RefreshPrice() const {
    return MercenaryManager::GetInst().GetRefreshGold();
}

void MercenaryShopMediator::BuyRefresh(int32_t /*price*/) {
    // The price passed in is left unused, and the manager works with its own.
    MercenaryManager::GetInst().RefreshMercenary(false); // takes it itself
}

int32_t MercenaryShopMediator::Warning() const {
    constexpr uint8_t Precious = 5;
    // An empty card has quality 0 and so never counts. With qualities 3, 5 and 0 the player is
    // asked before the refresh; once the one of quality 5 is hired, the cards read 3, 0 and 0 and
    // the result is 0, which means no question.
    const bool losesSomebody =
        std::ranges::any_of(m_cards, [](const auto& card) { return card->Quality() >= Precious; });
    return losesSomebody ? Texts::AskToLoseRareMercenary : 0;
}

std::string MercenaryShopMediator::TimeText() const {
    return Common::GetTextS(Texts::NewFacesIn,
                            Common::TimeToString(CTimerManager::GetInst().GetLeftMercenaryLeftTime()));
}

REGISTER_SCREEN(MercenaryShopMediator);

} // namespace game
