// The mercenary camp: three to choose from, and new faces for gold or every three hours.
#pragma once

#include "game/save/HeroRecords.hpp"
#include "game/ui/framework/lists/Rows.hpp"
#include "game/ui/framework/screens/ResourceMediator.hpp"
#include "game/ui/meta/shops/RefreshButton.hpp"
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

class MercenaryShopMediator : public ResourceMediator, public SingletonObject<MercenaryShopMediator> {
public:
    MercenaryShopMediator() : ResourceMediator("panel_ui_mercenaryshop", true, false) {}

    void Open(Handler<> callback = {}) override; // behind the offer of a companion, until the hero has bought that one
    using ResourceMediator::Open;
    void OpenDirect() { ResourceMediator::Open(); }

    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void SetGold(int32_t goldNum) override;
    void OnNews(const std::string& news, const engine::Args& args) override;

private:
    void InitData();
    void OnClickRefresh();
    void Refresh();

    Bound<CButton> btn_back{this, "(Button)back"};
    Rows<MercenaryShopComponent> m_mercenaryList{this, "(DynamicComponent)mercenary", "component_mercenary"};
    RefreshButton m_refresh{this};
};

} // namespace game
