/*
 * Runs the depot screen: it forwards set-up, labels and news to the bag panel and looks after the
 * page buttons itself. A tap on an open page goes through RefreshPage, which fills the panel and
 * then restyles all buttons; a tap on a locked one offers to buy a page. Account().DepotPage
 * decides what is locked, m_nCurrPage what is shown.
 */
#include "game/screens/bags/DepotMediator.hpp"

#include "game/core/Common.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Ask.hpp"

namespace game {

REGISTER_SCREEN(DepotMediator);

void DepotMediator::AddEvent() {
    ResourceMediator::AddEvent();
    m_depotPanel.AddEvent();
    for (int32_t page = 0; page < Pages; ++page) {
        // The page is captured by value, so each button keeps its own number after the loop has
        // moved on.
        m_depotPages[page].button->SetClickDelegate([this, page] { OnClickPage(page); });
    }
}

void DepotMediator::ResetLabelLanguage() {
    ResourceMediator::ResetLabelLanguage();
    m_depotPanel.ResetLabelLanguage();
}

void DepotMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    m_depotPanel.UpdatePanel();
    // Coming back to the screen keeps the page that was open; a fresh visit starts at the first.
    RefreshPage(IsReturning() ? m_nCurrPage : 0);
}

void DepotMediator::OnNews(const std::string& /*news*/, const engine::Args& /*args*/) {
    m_depotPanel.RefreshAll();
}

// --- pages ---

void DepotMediator::RefreshPage(int32_t page) {
    m_nCurrPage = page;
    m_depotPanel.ShowPage(page);
    RefreshPageState();
}

void DepotMediator::RefreshPageState() {
    for (int32_t page = 0; page < Pages; ++page) {
        const auto& [button, lock] = m_depotPages[page];
        // DepotPage holds the index of the last open page, not a count: at 2, pages 0 to 2 are
        // open and page 3 is locked.
        const bool isLocked = Account().DepotPage() < page;
        if (engine::Sprite* const frame = button->MySprite()) {
            frame->SetPictureName(page == m_nCurrPage ? "floor_cardclass_gold" : "floor_cardclass_silve");
        }
        button->SetGrayscale(isLocked);
        button->SetText(isLocked ? "" : std::to_string(page + 1));
        lock->SetActive(isLocked);
    }
}

void DepotMediator::OnClickPage(int32_t page) {
    if (Account().DepotPage() < page) {
        BuyPage();
    } else if (page != m_nCurrPage) {
        RefreshPage(page);
    }
}

// The next one, whichever was tapped.
void DepotMediator::BuyPage() {
    // Captured by the answer below, so the price that is charged is the one that was asked.
    const int32_t price = ItemManager::GetInst().GetDepotPagePrice();
    Ask(Common::GetTextS(Texts::AskToAddPage, price), [this, price] {
        // The page is added only when the payment reports success; the buttons are then redrawn
        // without leaving the current page.
        if (PayDiamonds(price, this)) {
            Account().DepotPage = static_cast<uint8_t>(Account().DepotPage() + 1);
            RefreshPageState();
        }
    });
}

} // namespace game
