// A place for a rune stone of one colour. A tap lays in the next such stone of the bag.
#pragma once

#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class FuwenInlayComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "component_fuwen_inlay";

    // The quality of its stones: 1 red, 2 green, 3 blue.
    FuwenInlayComponent(CPanel& panel, int32_t fuwenType, const Handler<>& onChange);

    int32_t ItemID() const { return m_itemID; } // of the stone; 0 for none

private:
    void SetInfo(int32_t itemID);

    const int32_t m_fuwenType;
    int32_t m_itemID = 0;

    Bound<CButton> btn_fuwen{this, "(Button)fuwen"};
    Bound<CSprite> spr_quality{this, "(Sprite)qualitybg"};
    Bound<CSprite> spr_fuwenBg{this, "(Sprite)fuwenbg"};
    Bound<CUITexture> tex_fuwen{this, "(Texture)fuwen"};
};

} // namespace game
