// A material that a step at the forge takes: how much there is, and how much it takes. A finger that rests on it reads
// what it is.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class RemakeMaterial : public WidgetHolder {
public:
    static constexpr const char* Component = "component_xilian_material";

    RemakeMaterial(CPanel& panel, int32_t itemID, int32_t num);

    void UpdateMaxNum(); // reads again how much there is
    bool IsEnough() const { return m_maxNum >= m_needNum; }

private:
    const int32_t m_itemID;
    const int32_t m_needNum;
    int32_t m_maxNum = 0;

    Bound<CUITexture> tex_item{this, "(Texture)itemicon"};
    Bound<CUITexture> tex_qualityBg{this, "(Texture)qualitybg"};
    Bound<CSprite> spr_quality{this, "(Sprite)itemqualityfloor"};
    Bound<CLabel> lab_num{this, "(Label)itemnumber"};
    Bound<CButton> btn_tip{this, "(Button)tip"};
};

} // namespace game
