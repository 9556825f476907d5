// The mercenary camp: three to choose from, and new faces for gold or every three hours.
#pragma once

#include "game/save/HeroRecords.hpp"
#include "game/screens/shops/GoldShop.hpp"
#include "game/world/previews/NpcLoading.hpp"

namespace game {

// One who can be hired. The card is empty once he is.
class MercenaryShopComponent : public WidgetHolder {
public:
    MercenaryShopComponent(CPanel& panel, int32_t pos); // of the offer
    void SetMercenaryInfo(const engine::Ref<MercenaryData>& data);
    void CheckPrice(int32_t currGold); // red while it is too high
    uint8_t Quality() const;           // 0 without anybody

private:
    void OnClickBuy();

    Bound<CLabel> lab_itemName{this, "(Label)name"};
    Bound<CLabel> lab_price{this, "(Label)price"};
    Bound<CButton> btn_buy{this, "(Button)buy"};
    Bound<CButton> btn_mercenary{this, "(Button)mercenary"};
    Bound<CUITexture> tex_itemIcon{this, "(Texture)icon"};
    NpcLoading m_avatarLoading{this, "(Texture)icon"};
    engine::Ref<MercenaryData> m_mercenaryData;
};

class MercenaryShopMediator : public GoldShop<MercenaryShopComponent>, public SingletonObject<MercenaryShopMediator> {
public:
    MercenaryShopMediator();

    void Open(Handler<> callback = {}) override; // behind the offer of a companion, until the hero has bought that one
    using GoldShop::Open;
    void OpenDirect() { GoldShop::Open(); }

private:
    int32_t RefreshPrice() const override;
    void BuyRefresh(int32_t price) override;
    int32_t Warning() const override;
    std::string TimeText() const override;
};

} // namespace game
