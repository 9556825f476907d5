// A place for a piece of equipment: one of the six on the hero's screen, or the card of what has dropped in a fight
// (DropItem).
#pragma once

#include "game/save/ItemData.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class EquipComponent : public WidgetHolder {
public:
    using Item = engine::Ref<ItemData>;
    static constexpr const char* Component = "(Button)equipcomponent";

    // eEquipPos, or 0 for a card. Of a worn piece a held finger shows the tip, and a double tap takes it off.
    EquipComponent(CPanel& panel, int32_t equipPos);

    void SetEquipInfo(const Item& item); // an absent one leaves the picture of what belongs there
    void Refresh();                      // what the hero wears there
    bool CheckBetter();                  // marks it while the bag holds something better
    void CreateParticle();               // something was put on
    void FadeOut(float delay, float seconds);

    int32_t EquipPos() const { return m_equipPos; }
    const Item& GetItemData() const { return m_itemData; }

private:
    void ShowEmpty();

    const int32_t m_equipPos;
    Item m_itemData;

    Bound<CButton> btn_equip{this, "(Button)equipcomponent"};
    Bound<CSprite> spr_quality{this, "(Sprite)equipqualityfloor"};
    Bound<CUITexture> tex_quality_bg{this, "(Texture)equipqualitybg"};
    Bound<CUITexture> tex_icon{this, "(Texture)equipicon"};
    Bound<CLabel> lab_equipLevel{this, "(Label)equipnumber"};
    Bound<CSprite> spr_defaultBg{this, "(Sprite)equipemptybg"};
    Bound<CUITexture> tex_jewel{this, "(Texture)jewel"};
    Bound<CSprite> spr_hole{this, "(Sprite)hole"};
    Bound<CSprite> spr_better{this, "(Sprite)better"};
};

} // namespace game
