// A ware: its picture, name and price. Who holds a finger on it is told more. Sold, the card says so.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class BaseShopComponent : public engine::Referable, public WidgetHolder {
public:
    using Item = engine::Ref<ItemData>;

protected:
    explicit BaseShopComponent(CPanel& panel);
    virtual ~BaseShopComponent() = default;
    virtual bool HasRoom() const = 0; // in the bag, for the offer; otherwise the player is told
    virtual void OnClickBuy() = 0;

    void SetItemInfo(const Item& data, int32_t multi); // so many of it
    void ShowPrice(int64_t price, int64_t money);      // red while it is too high
    const Item& Offer() const { return m_itemData; }   // absent once it is sold

private:
    void OnTap(); // whoever would gain nothing by it is asked first

    Bound<CLabel> lab_itemName{this, "(Label)name"};
    Bound<CLabel> lab_level{this, "(Label)level"};
    Bound<CLabel> lab_price{this, "(Label)price"};
    Bound<CLabel> lab_num{this, "(Label)num"};
    Bound<CSprite> spr_quality{this, "(Sprite)cardframe"};
    Bound<CUITexture> tex_itemIcon{this, "(Texture)icon"};
    Bound<CUITexture> tex_qualityBg{this, "(Texture)cardbg"};
    Bound<CButton> btn_buy{this, "(Button)buy"};
    Bound<CButton> btn_item{this, "(Button)shopitem"};
    Item m_itemData;
};

} // namespace game
