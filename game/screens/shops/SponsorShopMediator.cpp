/*
 * Tells RareShopMediator what is special about this shop. The shelf reads the account's wares, not
 * those of one hero, and leaves prices, purchases and new wares to ItemManager. The overrides add
 * the first stocking, the countdown, the price of a refresh and the way back to another panel.
 */
#include "game/screens/shops/SponsorShopMediator.hpp"

#include "engine/store/Store.hpp"
#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/screens/shops/ShelfOf.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/Texts.hpp"

namespace game {

SponsorShopMediator::SponsorShopMediator()
    : RareShopMediator("panel_ui_sponsorshop", News::RefreshSponsorShop,
                       ShelfOf(
                           this, HolderManager::m_SponsorShopHolder,
                           []() -> const auto& { return Account().SponsorShopData(); }, &ItemManager::GetSponsorPrice,
                           &ItemManager::BuySponsorItem)) {}

void SponsorShopMediator::UpdatePanel() {
    constexpr const char* Stocked = "InitSponsorData"; // of the store: the first wares have come
    // The mark in the store makes this happen once: without it each update of the panel would ask
    // for other wares. It comes before the base class updates, so that the first visit already has
    // something to show.
    if (!engine::Store::Has(Stocked)) {
        ItemManager::GetInst().RefreshSponsorShop(true);
        engine::Store::SetInt(Stocked, 1);
    }
    RareShopMediator::UpdatePanel();
}

void SponsorShopMediator::GoBack() {
    Close();
    UIManager::GetInst().OpenMediator("panel_ui_firstrecharge"); // with the thanks that it showed
}

void SponsorShopMediator::Refresh() {
    ItemManager::GetInst().RefreshSponsorShop(false);
}

void SponsorShopMediator::ShowRefresh() {
    m_refresh.ShowPrice(Common::GetTextS(Texts::RefreshForDiamonds, RefreshPrice));
}

std::string SponsorShopMediator::TimeText() const {
    return Common::GetTextS(Texts::NextSponsorGoodsIn, Common::TimeToString(CTimerManager::GetInst().GetSponsorTime()));
}

REGISTER_SCREEN(SponsorShopMediator);

} // namespace game
