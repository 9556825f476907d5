/*
 * Runs the shop screen, whose two tabs take turns in one list: packs for money and goods for
 * diamonds. OpenFromMediator notes the screen to return to, UpdatePanel pauses the fight and picks
 * a tab, and GoBack closes this screen before it brings the other one back. The pause taken in
 * UpdatePanel is given up in Close, so each way out has to pass through there.
 */
#include "game/screens/offers/RechargeMediator.hpp"

#include "engine/ui/Panel.hpp"
#include "game/features/player/Player.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/shared/PauseFight.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/ui/panels/AnchorCamera.hpp"

namespace game {

void RechargeMediator::OpenFromMediator(BaseMediator* from, bool close) {
    // With neither goods nor payment both tabs would be hidden, so the screen does not open at
    // all.
    if (!SellsGoods() && !SDKManager::GetInst().CanPay()) {
        return;
    }
    // Without a caller here, GoBack merely closes.
    m_fromMediator = close && from && from->IsOpen() ? from : nullptr; // it may have closed since the player was asked
    // Until then that screen stays: a story that begins meanwhile closes both, and brings it back.
    Open([this, wasOver = IsFightOver()] {
        // If the caller has closed or the fight has begun or ended since the request, this screen
        // no longer belongs here. It forgets the caller, so nothing is reopened later, and closes
        // itself.
        const bool hasGoneOn = m_fromMediator && !m_fromMediator->IsOpen();
        if (hasGoneOn || IsFightOver() != wasOver) {
            m_fromMediator = nullptr;
            Close();
        } else if (m_fromMediator) {
            m_fromMediator->Close();
        }
    });
}

void RechargeMediator::AddEvent() {
    ResourceMediator::AddEvent();
    SetGoldEnable(false); // they lead here
    SetDiamondEnable(false);
    tab_recharge->SetClickDelegate([this](auto&&...) { ShowPacks(); });
    tab_shop->SetClickDelegate([this](auto&&...) { ShowGoods(); });
    if (AnchorCamera* const camera = MyAnchorCamera()) {
        // Arrange measures the screen, so a new fit must run it again; a closed screen is skipped,
        // since opening it arranges the cards anyway.
        camera->onFit.Add(*this, "cards", [this] {
            if (IsOpen()) {
                Arrange();
            }
        });
    }
}

void RechargeMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    PauseFight(true, *this);
    const bool sellsDiamonds = SDKManager::GetInst().CanPay();
    tab_shop->SetActive(SellsGoods());
    tab_recharge->SetActive(sellsDiamonds);
    if (!sellsDiamonds) { // the only tab stands first
        tab_shop->ElementObj()->GetTransform().SetLocalPosition(
            tab_recharge->ElementObj()->GetTransform().LocalPosition());
    }
    (sellsDiamonds ? tab_recharge : tab_shop)->SetToggleValue(true);
    sellsDiamonds ? ShowPacks() : ShowGoods();
}

bool RechargeMediator::SellsGoods() {
    return Player().MyAvatarData != nullptr; // somebody is there to take them
}

void RechargeMediator::Arrange() {
    constexpr float Middle = -157.8f, Height = 456, Edge = 16; // of the list in its panel
    // Only one of the two rows is filled at a time, so the sum is the number of cards in the list.
    const auto cards = static_cast<float>(m_packs.size() + m_goods.size());
    const CDynamicComponent& list = m_packs.List();
    const float screen = UIManager::GetInst().GetScreenSize().x;
    // Three cards of 300 make 900, and with both edges a window of 932. Five would need 1532,
    // which a screen 1280 wide cuts to 1280.
    const float width = list.CDynamicUIGrid() ? cards * list.CDynamicUIGrid()->cellWidth : 0;
    spr_allbg->SetSpriteSize({screen, Height + 4});
    if (engine::Object* const window = FindChild("main/recharge")) {
        window->GetOrAdd<engine::Panel>().SetClipRegion({{0, Middle}, {std::min(width + 2 * Edge, screen), Height}});
    }
    // This serves the goods as well, for both rows fill the same list.
    m_packs.Done();
}

void RechargeMediator::SetDiamond(int32_t diamondNum) {
    ResourceMediator::SetDiamond(diamondNum);
    for (const auto& article : m_goods) {
        article->CheckPrice(diamondNum);
    }
}

// --- the two tabs ---

void RechargeMediator::ShowPacks() {
    // Both rows are emptied whichever tab was shown, or the other tab's cards would stay in the
    // shared list.
    m_goods.Clear();
    m_packs.Clear();
    for (const auto& [id, article] : HolderManager::m_ShopHolder.GetDict()) {
        if (article.ShopType == eDiamondShopType::Diamond) {
            m_packs.Add(article);
        }
    }
    Arrange();
}

void RechargeMediator::ShowGoods() {
    m_packs.Clear();
    m_goods.Clear();
    for (const auto& [id, article] : HolderManager::m_ShopHolder.GetDict()) {
        // This relies on the order of the enum. A kind added between these two would appear here
        // and need its own case in the card's HandOver.
        if (article.ShopType >= eDiamondShopType::Equip && article.ShopType <= eDiamondShopType::Item) {
            m_goods.Add(article);
        }
    }
    Arrange();
}

// --- the way back ---

void RechargeMediator::GoBack() {
    Close();
    // The exchange empties the field before the call, so one visit brings the caller back once.
    if (const auto from = std::exchange(m_fromMediator, nullptr)) {
        from->Return();
    }
}

void RechargeMediator::Close(CButton* source) {
    // Asked before the base class closes the screen; closing one that is not open must leave the
    // pause alone.
    const bool wasOpen = IsOpen();
    ResourceMediator::Close(source);
    if (wasOpen) {
        PauseFight(false, *this);
    }
}

REGISTER_SCREEN(RechargeMediator);

} // namespace game
