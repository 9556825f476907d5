// A shop with three offers for gold:
//
//     class ShopMediator : public GoldShop<ShopComponent>, public SingletonObject<ShopMediator> {
//
// A card is made with its panel and its place, finds the offer there itself, and colours the price in CheckPrice.
#pragma once

#include "game/features/player/Player.hpp"
#include "game/screens/shops/ShopScreen.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/panels/LatestRequest.hpp"

namespace game {

template <class Card>
class GoldShop : public ShopScreen {
public:
    void SetGold(int32_t goldNum) override {
        ShopScreen::SetGold(goldNum);
        for (const auto& card : m_cards) {
            card->CheckPrice(goldNum);
        }
        ShowRefreshPrice();
    }

protected:
    GoldShop(std::string name, std::string restocked, const std::string& grid, std::string component)
        : ShopScreen(std::move(name), For::Gold, std::move(restocked)), m_cards(this, grid, std::move(component)) {}

    virtual int32_t RefreshPrice() const = 0;
    virtual void BuyRefresh(int32_t price) = 0;   // other offers; the player has so much
    virtual int32_t Warning() const { return 0; } // a text that asks first, when something precious would go

    Rows<Card> m_cards;

private:
    void InitData() override {
        constexpr int32_t Offers = 3;
        m_question.Cancel(); // what it would have given up has gone
        m_cards.Clear();
        for (int32_t pos = 0; pos < Offers; ++pos) {
            m_cards.Add(pos);
        }
        m_cards.Done();
        ShowRefreshPrice();
    }
    void ShowRefreshPrice() { m_refresh.ShowPrice(Common::GetTextS(Texts::RefreshForGold, RefreshPrice())); }
    void OnClickRefresh() override {
        if (const int32_t warning = Warning(); warning == 0) {
            Refresh();
        } else {
            Ask(Common::GetText(warning), [this, number = m_question.Begin()] {
                if (m_question.IsLatest(number)) {
                    Refresh();
                }
            });
        }
    }
    void Refresh() {
        const int32_t price = RefreshPrice();
        if (Player().CheckGold(-price, this)) {
            BuyRefresh(price);
            InitData();
            m_refresh.Rest();
        }
    }

    LatestRequest m_question; // whether to give up what is there
};

} // namespace game
