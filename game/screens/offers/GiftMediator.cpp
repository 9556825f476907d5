/*
 * Sells one pack at a time, chosen by the BuyGift value of the account. InitData does the choosing
 * and fills the panel; it runs when the panel is updated and again after a purchase, so the next
 * pack can take the place of the last.
 */
#include "game/screens/offers/GiftMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/player/Player.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"

namespace game {

namespace {

// By what was bought before (ForverData::BuyGift).
struct Pack {
    uint8_t buyGift;
    int32_t shopID;
    // The first of three text ids in a row; InitData uses this one and the next two.
    int32_t title;
};
constexpr Pack Packs[] = {{0, DEFINE::GIFT_FIRST_SHOP_ID, Texts::StarterPack},
                          {2, DEFINE::GIFT_SHOP_ID, Texts::TravellersPack}};

} // namespace

void GiftMediator::UpdatePanel() {
    BaseGiftMediator::UpdatePanel();
    InitData();
}

void GiftMediator::InitData() {
    const auto pack = std::ranges::find(Packs, Account().BuyGift(), &Pack::buyGift);
    // A BuyGift value other than 0 or 2 finds no pack, which leaves the id 0 and the list of goods
    // empty.
    m_nGiftID = pack == std::end(Packs) ? 0 : pack->shopID;
    const ShopContent* const article =
        m_nGiftID == 0 ? nullptr : ShowArticle(m_nGiftID, pack->title, pack->title + 1, pack->title + 2);
    m_goods.Show(article ? article->GetItem : IntListList());
    const bool endsFirstGift = m_nGiftID == DEFINE::GIFT_FIRST_SHOP_ID && Account().FirstRecharge() == 0;
    if (endsFirstGift) {
        // Must follow ShowArticle, which has just written the usual text into this label.
        lab_title2->SetText(Common::GetText(Texts::StarterPackInsteadOfGift));
    }
}

void GiftMediator::Close(CButton* source) {
    BaseGiftMediator::Close(source);
    m_goods.Stop();
}

void GiftMediator::OnClickPay() {
    // The id is copied into the handler, because InitData may change m_nGiftID before the answer
    // comes.
    SDKManager::GetInst().Pay(m_nGiftID, [this, giftID = m_nGiftID] { OnBought(giftID); });
}

void GiftMediator::OnBought(int32_t giftID) {
    if (giftID == DEFINE::GIFT_SHOP_ID) {
        Close();
    } else if (IsOpen()) {
        InitData();
    }
    BuyGiftCallback(giftID);
}

REGISTER_SCREEN(GiftMediator);

} // namespace game
