/*
 * Shows the offers as cards and lets the hero hire from them or have them replaced for gold.
 * InitData builds the cards, and each looks up its own offer by position. Gold changes go through
 * SetGold and only recolour prices, while a refresh, whether bought here or reported as news,
 * builds the cards anew.
 */
#include "game/ui/heroes/mercenaries/MercenaryShopMediator.hpp"

#include "engine/base/Numbers.hpp"
#include "game/core/Common.hpp"
#include "game/features/News.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/ui/framework/notices/HUDTextMediator.hpp"
#include "game/ui/framework/notices/PopFrameMediator.hpp"
#include "game/ui/heroes/mercenaries/MercenaryMediator.hpp"
#include "game/ui/meta/offers/MercenaryGiftMediator.hpp"

namespace game {

namespace {

constexpr int32_t Offers = 3;
constexpr size_t MostHired = 10;

// Searches by the stored position, not by the index in the list. A position without an offer gives
// null, which leaves its card empty.
engine::Ref<MercenaryData> OfferAt(int32_t pos) {
    for (const auto& offer : AvatarDataManager::GetInst().MyAvatarData->MercenaryShopData()) {
        if (offer->Pos() == pos) {
            return offer;
        }
    }
    return nullptr;
}

} // namespace

// --- a card ---

MercenaryShopComponent::MercenaryShopComponent(CPanel& panel, int32_t pos) : WidgetHolder(panel) {
    btn_buy->SetClickDelegate([this] { OnClickBuy(); });
    btn_buy->SetText(Common::GetText(3800004));
    // Shared by the button and the picture. It captures the card and not a mercenary, so it uses
    // the one on the card at the time of the tap.
    const auto look = [this] {
        MercenaryShopMediator::GetInst().Close();
        MercenaryMediator::GetInst().OpenFromShop(m_mercenaryData);
    };
    btn_mercenary->SetClickDelegate(look);
    tex_itemIcon->SetClickDelegate(look); // who drags the model turns it
    SetMercenaryInfo(OfferAt(pos));
}

void MercenaryShopComponent::SetMercenaryInfo(const engine::Ref<MercenaryData>& data) {
    const MercenaryContent* const row = MercenaryProfile::RowOf(data);
    // Data without a table row counts as nobody. Whoever finds m_mercenaryData set can therefore
    // rely on the row having been found.
    m_mercenaryData = row ? data : nullptr;
    btn_mercenary->SetActive(row != nullptr);
    if (!row) {
        // The model has its own loader, so hiding the button is not enough to let go of it.
        m_avatarLoading.Release();
        return;
    }
    lab_itemName->SetText(Common::GetText(row->Name));
    lab_itemName->SetColor(Common::GetQualityColor(row->Quality));
    // A new card has missed earlier calls of SetGold, so it compares its price with the present
    // gold itself.
    CheckPrice(AvatarDataManager::GetInst().ForverData.Gold());
    m_avatarLoading.CreatNpc(row->Key, NpcLoading::Mercenary);
}

void MercenaryShopComponent::CheckPrice(int32_t currGold) {
    if (!m_mercenaryData) {
        return;
    }
    const int32_t price = MercenaryManager::GetInst().GetEmployPrice(m_mercenaryData);
    // A price of 500 is red with 499 gold and plain with 500.
    lab_price->SetText(currGold < price ? engine::Concat("[ff2222]", price, "[-]") : std::to_string(price));
}

uint8_t MercenaryShopComponent::Quality() const {
    const MercenaryContent* const row = MercenaryProfile::RowOf(m_mercenaryData);
    return row ? row->Quality : 0;
}

void MercenaryShopComponent::OnClickBuy() {
    // The cost is passed as a negative change of gold. An empty card returns before a price is
    // asked for.
    if (!m_mercenaryData ||
        !AvatarDataManager::GetInst().CheckGold(-MercenaryManager::GetInst().GetEmployPrice(m_mercenaryData),
                                                &MercenaryShopMediator::GetInst())) {
        return;
    }
    // With ten hired, the eleventh is refused here, before EmployMercenary is called.
    if (AvatarDataManager::GetInst().MyAvatarData->MyMercenaryData().size() >= MostHired) {
        HUDTextMediator::GetInst().ShowTextTip(Common::GetText(3800002), HUDTextMediator::Red);
    } else if (MercenaryManager::GetInst().EmployMercenary(m_mercenaryData, true)) {
        // Emptying the card also clears its data, so another tap on it cannot hire the same one
        // again.
        SetMercenaryInfo(nullptr);
        HUDTextMediator::GetInst().ShowTextTip(Common::GetText(3800003), HUDTextMediator::Green);
    }
}

// --- the camp ---

void MercenaryShopMediator::Open(Handler<> callback) {
    // Any value but 1 leads to the gift screen, and the callback is then dropped. OpenDirect goes
    // past this check.
    if (AvatarDataManager::GetInst().MyAvatarData->IsBuyMercenary() == 1) {
        ResourceMediator::Open(std::move(callback));
    } else {
        MercenaryGiftMediator::GetInst().Open();
    }
}

void MercenaryShopMediator::AddEvent() {
    ResourceMediator::AddEvent();
    m_refresh.OnClick([this] { OnClickRefresh(); });
    btn_back->SetClickDelegate([this] { BackToHub(); });
}

void MercenaryShopMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    InitData();
}

void MercenaryShopMediator::InitData() {
    // Cleared first, as this runs at each update of the panel and after each refresh; otherwise
    // three more cards would be added each time.
    m_mercenaryList.Clear();
    for (int32_t pos = 0; pos < Offers; ++pos) {
        m_mercenaryList.Add(pos);
    }
    m_mercenaryList.Done();
    m_refresh.ShowPrice(Common::GetTextS(2000200, MercenaryManager::GetInst().GetRefreshGold()));
}

void MercenaryShopMediator::SetGold(int32_t goldNum) {
    ResourceMediator::SetGold(goldNum);
    // The cards stay and only their price text changes, so no model has to be loaded again.
    for (const auto& card : m_mercenaryList) {
        card->CheckPrice(goldNum);
    }
}

void MercenaryShopMediator::OnNews(const std::string& news, const engine::Args& /*args*/) {
    if (news == News::RefreshMercenary) {
        InitData();
    }
}

void MercenaryShopMediator::OnClickRefresh() {
    constexpr uint8_t Precious = 5;
    // Asks before a mercenary of quality 5 or more is replaced. Cards of those already hired
    // report 0 and cause no question.
    const bool losesSomebody =
        std::ranges::any_of(m_mercenaryList, [](const auto& card) { return card->Quality() >= Precious; });
    if (!losesSomebody) {
        Refresh();
        return;
    }
    PopFrameMediator::GetInst().SetPopFrameText(PopFrameType::okCancelButton, Common::GetText(3800005),
                                                [this](auto click) {
                                                    if (click == PopFrameMediator::clickOk) {
                                                        Refresh();
                                                    }
                                                });
}

void MercenaryShopMediator::Refresh() {
    MercenaryManager& mercenaries = MercenaryManager::GetInst();
    // Gold is checked first, so RefreshMercenary is not called when it is short. The cards and the
    // button's rest change only after both have succeeded.
    if (AvatarDataManager::GetInst().CheckGold(-mercenaries.GetRefreshGold(), this) &&
        mercenaries.RefreshMercenary(false)) {
        InitData();
        m_refresh.Rest();
    }
}

void MercenaryShopMediator::Update() {
    ResourceMediator::Update();
    // Written anew at each update, since the time left keeps running.
    m_refresh.Update(Common::GetText(3800006) +
                     Common::TimeToString(CTimerManager::GetInst().GetLeftMercenaryLeftTime()));
}

REGISTER_SCREEN(MercenaryShopMediator);

} // namespace game
