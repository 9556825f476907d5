/*
 * Shows the rune stones that the hero's shop data holds and gets new ones for diamonds.
 * UpdatePanel and Refresh both end in InitData, which fills the rows from that data and lights all
 * of them if the draw was won. A refresh also starts a lock on its button, which Update keeps
 * going.
 */
#include "game/screens/runes/FuwenShopMediator.hpp"

#include "game/core/Common.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"

namespace game {

REGISTER_SCREEN(FuwenShopMediator);

// --- a stone ---

FuwenShopComponent::FuwenShopComponent(CPanel& panel, const engine::Ref<ItemData>& offer, bool isWon)
    : WidgetHolder(panel) {
    // A stone without a table row still gets a card, with no name and an empty icon name.
    const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(offer->ItemID());
    lab_itemName->SetText(row ? Common::GetText(row->Name) : "");
    UITool::LoadIconTexture(*tex_itemIcon, row ? row->m_icon : "", eResType::ItemOrEquip, true);
    // All cards get the Normal frame, whatever the table says of the stone.
    UITool::ShowQuality(*spr_quality, *tex_qualityBg, eItemQuality::Normal, UITool::QualityFrame::Card);
    ItemTipMediator::ShowWhileHeld(*btn_item, offer);
    // A glow that is already on the button goes first, so that only won stones are lit.
    btn_item->ReleaceParticle();
    if (isWon) {
        ShowGlow();
    }
}

void FuwenShopComponent::ShowGlow() {
    constexpr uint32_t Glow = 10001203;
    constexpr engine::Vector3 AroundCard{1.6f, 5.1f, 1};
    btn_item->CreateParticle(
        Glow, [](CUIEffectLoading& glow) { glow.EffectObj()->GetTransform().SetLocalScale(AroundCard); });
}

// --- the screen ---

void FuwenShopMediator::AddEvent() {
    ResourceMediator::AddEvent();
    btn_refresh->SetClickDelegate([this] { Refresh(); });
}

void FuwenShopMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    lab_refresh->SetText(Common::GetTextS(Texts::StonesForDiamonds, FuwenManager::GetRefreshCost()));
    // Opening the screen is no draw, so nothing is lit, even if these stones were won earlier.
    InitData(false);
}

void FuwenShopMediator::InitData(bool isWon) {
    const auto& shown = Hero().FuwenShopData();
    // A copy is sorted, so the order in the hero's data stays as it is: stones at Pos 2, 0, 1 are
    // shown as 0, 1, 2.
    std::vector<engine::Ref<ItemData>> offers(shown.begin(), shown.end());
    std::ranges::sort(offers, {}, [](const auto& offer) { return int32_t{offer->Pos()}; });
    m_shopItemList.Show(offers, isWon);
    ShowChild("nothing", offers.empty());
}

void FuwenShopMediator::Refresh() {
    // The price goes in as a negative change. On a refusal neither the stones nor the lock are
    // touched.
    if (Player().CheckDiamond(-FuwenManager::GetRefreshCost(), this, true)) {
        // RefreshShop runs before InitData is entered, so InitData already reads the new stones.
        InitData(FuwenManager::GetInst().RefreshShop());
        m_refreshLock.Start(*btn_refresh);
    }
}

void FuwenShopMediator::Update() {
    ResourceMediator::Update();
    m_refreshLock.Update(*btn_refresh);
}

} // namespace game
