// The smith's bench for holes and jewels. On one tab a piece of equipment gets its hole, on the next a jewel is set
// into it, on the last it is taken out again.
#pragma once

#include "game/screens/forge/ForgeBags.hpp"
#include "game/screens/forge/HoleComponent.hpp"
#include "game/screens/shared/RemakeMaterial.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

class HoleMediator : public ResourceMediator, public SingletonObject<HoleMediator> {
public:
    HoleMediator() : ResourceMediator("panel_ui_hole", true, true) {}

    void AddEvent() override;
    void UpdatePanel() override;
    void SetGold(int32_t goldNum) override;
    void OnNews(const std::string& news, const engine::Args& args) override;
    void GoBack() override;

private:
    using Item = engine::Ref<ItemData>;
    enum eHolePageType { Hole = 0, Inlay = 1, Remove = 2 };
    struct Tab;
    const Tab& CurrentTab() const;
    void ShowPage(eHolePageType page);

    // What was tapped in the bag; the bench may refuse it.
    void SetSelectItem(const Item& item);
    int32_t Refusal(const ItemData& equip) const; // a text, or 0
    void SetSelectJewel(const Item& jewel);
    void ShowItem(const Item& item); // or nothing
    void ShowJewel(const Item& jewel);

    void CheckMaterialEnough();
    int32_t Price() const;
    void OnClickHole();

    eHolePageType m_currPageType = Hole;
    Item m_selectItem;
    Item m_selectJewel;

    BaseBag m_holeBagPanel{this, ForgeBags::EquipmentAndJewels, [this](const Item& item) {
                               if (item) {
                                   IsEquipID(item->ItemID()) ? SetSelectItem(item) : SetSelectJewel(item);
                               }
                           }};
    Rows<HoleComponent> m_holeComponent[3]{{this, "(DynamicComponent)holecomponent", HoleComponent::Component},
                                           {this, "(DynamicComponent)inlaycomponent", HoleComponent::Component},
                                           {this, "(DynamicComponent)removecomponent", HoleComponent::Component}};
    Rows<RemakeMaterial> m_materialList{this, "(DynamicComponent)material_component", RemakeMaterial::Component};
    Bound<CCheckbox> m_tabs[3]{{this, "(Toggle)hole"}, {this, "(Toggle)inlay"}, {this, "(Toggle)remove"}};
    Bound<CUITexture> tex_jewelBg{this, "(Texture)jewelbg"}; // a tap takes the jewel back
    Bound<CUITexture> tex_jewel{this, "(Texture)jewel"};
    Bound<CButton> btn_hole{this, "(Button)hole"};
    Bound<CSprite> spr_price{this, "(Sprite)price"};
    Bound<CLabel> lab_price{this, "(Label)price"};
    Bound<CLabel> lab_tip{this, "(Label)tip"};
};

} // namespace game
