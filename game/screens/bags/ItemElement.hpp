// The cells of a bag. A row of four is what lists are made of; BaseBag fills them and hears their taps.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/ui/widgets/CBaseComponent.hpp"
#include "game/ui/widgets/CCheckbox.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class BaseBag;

class ItemElement : public WidgetHolder {
public:
    using Item = engine::Ref<ItemData>;

    ItemElement(CPanel& row, BaseBag* bag, int number); // 1 to 4

    void SetItemElement(const Item& item); // again after each change of the item or the bag's choice
    const Item& GetItem() const { return m_item; }

private:
    void ShowNumber();
    void SetChecked(bool checked, bool atOnce);
    void SetSeen(); // it is no news any more

    BaseBag& m_packMediator;
    Item m_item;
    bool m_checked = false;

    const std::string m_number;
    Bound<CCheckbox> itemCheckBox{this, "(Toggle)item" + m_number};
    Bound<CSprite> itemCheckMark{this, "(Sprite)itemcheckmark" + m_number};
    Bound<CSprite> itemquality{this, "(Sprite)itemqualityfloor" + m_number};
    Bound<CUITexture> itemqualitybg{this, "(Texture)itemqualitybg" + m_number};
    Bound<CUITexture> itemTexture{this, "(Texture)itemicon" + m_number}; // its parent holds all that is on the cell
    Bound<CLabel> itemNumber{this, "(Label)itemnumber" + m_number};
    Bound<CSprite> itemNew{this, "(Sprite)newtips" + m_number};
    Bound<CUITexture> tex_jewel{this, "(Texture)jewel" + m_number};
    Bound<CSprite> spr_hole{this, "(Sprite)hole" + m_number};
    Bound<CSprite> spr_locked{this, "(Sprite)lock" + m_number};
    Bound<CSprite> spr_selectLock{this, "(Sprite)select" + m_number};
    Bound<CSprite> spr_cd{this, "(Sprite)itemcd" + m_number};
};

class ItemComponent : public CBaseComponent {
public:
    static constexpr const char* Component = "component_item";
    static constexpr int Cells = 4;

    // Shows what lies in the places; those behind the last one are empty.
    using Places = std::vector<ItemElement::Item>;
    ItemComponent(CPanel& panel, BaseBag* bag, const Places* places);

    void InitData(int row) override;
    void Refresh() { InitData(m_row); }

private:
    const Places& m_places;
    int m_row = 0;
    ItemElement m_itemList[Cells];
};

} // namespace game
