// The smith's bench for attributes: one of a piece is reforged for a new value, or all are enchanted.
#pragma once

#include "game/screens/forge/BlackSmithBagPanel.hpp"
#include "game/screens/forge/HoleComponent.hpp"
#include "game/screens/forge/RemakeAttr.hpp"
#include "game/screens/shared/RemakeMaterial.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

// Keeps the choice a player makes at a bench with two ways of working, and redraws the screen
// around it. A piece tapped in the bag panel is handed to SetSelectItem, and m_remakeType, which
// starts as Chongzhu, tells which of the two tabs is open. The piece and the attribute are held as
// references, and either may be empty, so code that uses them has to allow for that.
class EquipRemakeMediator : public ResourceMediator, public SingletonObject<EquipRemakeMediator> {
public:
    EquipRemakeMediator() : ResourceMediator("panel_ui_xilian", true, true) {}

    void AddEvent() override;
    void UpdatePanel() override;
    void ResetLabelLanguage() override;
    void SetGold(int32_t goldNum) override;
    void OnNews(const std::string& news, const engine::Args& args) override;
    void GoBack() override;

private:
    using Item = engine::Ref<ItemData>;
    using Attribute = engine::Ref<ItemAttr>;
    enum class eEquipRemakeType { Chongzhu = 0, Fumo = 1 };
    void ShowTab(eEquipRemakeType tab);

    void SetSelectItem(const Item& item); // or nothing
    void ShowAttributes();
    bool MayReforge(const ItemAttr& attr) const;
    void SetectChongzhuAttr(const Attribute& attr); // or none

    void CheckMaterialEnough();
    int32_t Refusal() const; // a text: what is missing before any work can begin, or 0
    int32_t Price() const;
    void OnClickRemake();
    void ChongzhuSuccess(const Attribute& attr);
    void FumoSuccess();

    eEquipRemakeType m_remakeType = eEquipRemakeType::Chongzhu;
    Item m_selectItem;
    Attribute m_selectAttr;

    BlackSmithBagPanel m_BlackSmithPanel{this, [this](const Item& item) { SetSelectItem(item); }};
    Rows<HoleComponent> m_holeComponent{this, "(DynamicComponent)xiliancomponent", HoleComponent::Component};
    // Both attribute lists are bound to the same path, attr_component, and differ in the kind of
    // row they build. A change to one has to reckon with rows of the other in the same spot.
    Rows<ChongzhuAttr> m_chongzhuAttrList{this, "(DynamicComponent)attr_component", ChongzhuAttr::Component};
    Rows<FumoAttr> m_fumoAttrList{this, "(DynamicComponent)attr_component", FumoAttr::Component};
    Rows<RemakeMaterial> m_materialList{this, "(DynamicComponent)material_component", RemakeMaterial::Component};
    // The paths are the panel's names and don't follow the members: checkbox_chongzhu sits on the
    // toggle fumo, while checkbox_fumo sits on zengfu. Going by the member's name in the panel
    // leads to the other tab.
    Bound<CCheckbox> checkbox_chongzhu{this, "(Toggle)fumo"};
    Bound<CCheckbox> checkbox_fumo{this, "(Toggle)zengfu"};
    Bound<CButton> btn_remake{this, "(Button)xilian"};
    Bound<CLabel> lab_chongzhuTip{this, "(Label)fumotip"};
    Bound<CSprite> spr_price{this, "(Sprite)price"};
    Bound<CLabel> lab_price{this, "(Label)price"};
};

} // namespace game
