// What the recharge screen sells: a card for each article of the shop table.
#pragma once

#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

struct ShopContent;

class ArticleCard : public WidgetHolder {
protected:
    ArticleCard(CPanel& panel, const ShopContent& article, Handler<> buy);

    const ShopContent& m_article;
    Bound<CLabel> lab_name{this, "(Label)rechargegiftbagname"};
    Bound<CLabel> lab_price{this, "(Label)needpaid"};
    Bound<CUITexture> tex_icon{this, "(Texture)aboxofdiamond"};

private:
    Bound<CUITexture> tex_background{this, "(Texture)background2"};
    Bound<CButton> btn_buy{this, "(Button)rechargegiftbag"};
};

// Diamonds, for money.
class RechargeComponent : public ArticleCard {
public:
    RechargeComponent(CPanel& panel, const ShopContent& article);

private:
    Bound<CLabel> lab_extraItem{this, "(Label)extraitem"};
};

// Something for diamonds.
class DiamondShopComponent : public engine::Referable, public ArticleCard {
public:
    DiamondShopComponent(CPanel& panel, const ShopContent& article);
    void CheckPrice(int32_t diamonds); // red when there are too few

private:
    void OnClickBuy();
    bool MayHave() const;      // the player is told why not, before he buys diamonds for it
    std::string Doubt() const; // a question for whoever would gain nothing by it; otherwise empty
    void Buy();
    bool HandOver() const; // false when nothing came of it
    int32_t Goods(size_t place) const;

    Bound<CLabel> lab_describe{this, "(Label)describe"};
    Bound<CSprite> spr_skillbg{this, "(Sprite)skillbg"};
};

} // namespace game
