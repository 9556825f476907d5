// A potion at hand in a fight.
#pragma once

#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class CUseItem : public WidgetHolder {
public:
    CUseItem(CPanel& panel, int32_t itemID);
    void Refresh(); // how many there are
    void ShowCD();  // every frame
    void OnClickItem();
    bool CanBeTouched() const;

private:
    Bound<CButton> btn_item{this, "(Button)item"};
    Bound<CLabel> lab_num{this, "(Label)num"};
    Bound<CUITexture> tex_icon{this, "(Texture)icon"};
    Bound<CSprite> spr_cd{this, "(Sprite)itemcd"};
    int32_t m_itemID;
};

} // namespace game
