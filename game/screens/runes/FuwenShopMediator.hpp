// The standing stone in the town shows three rune stones once it has been woken. New ones cost diamonds; three of one
// colour are the hero's.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/ResourceMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"
#include "game/ui/widgets/RefreshLock.hpp"

namespace game {

class FuwenShopComponent : public WidgetHolder {
public:
    // It is lit when it has become the hero's.
    FuwenShopComponent(CPanel& panel, const engine::Ref<ItemData>& offer, bool isWon);

private:
    void ShowGlow();

    Bound<CLabel> lab_itemName{this, "(Label)name"};
    Bound<CSprite> spr_quality{this, "(Sprite)cardframe"};
    Bound<CUITexture> tex_itemIcon{this, "(Texture)icon"};
    Bound<CUITexture> tex_qualityBg{this, "(Texture)cardbg"};
    Bound<CButton> btn_item{this, "(Button)shopitem"};
};

class FuwenShopMediator : public ResourceMediator, public SingletonObject<FuwenShopMediator> {
public:
    FuwenShopMediator() : ResourceMediator("panel_ui_fuwenshop", false, true) {}

    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;

private:
    void InitData(bool isWon);
    void Refresh();

    RefreshLock m_refreshLock;
    Rows<FuwenShopComponent> m_shopItemList{this, "(DynamicComponent)shop", "component_fuwenshopitem"};
    Bound<CLabel> lab_refresh{this, "(Label)tip"};
    Bound<CButton> btn_refresh{this, "(Button)refresh"};
};

} // namespace game
