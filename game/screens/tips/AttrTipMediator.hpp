// What an attribute does and where it is capped, while a finger rests on it.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

namespace game {

class CTouchable;

class AttrTipMediator : public BaseMediator, public SingletonObject<AttrTipMediator> {
public:
    AttrTipMediator() : BaseMediator("panel_ui_attrtips") {}

    // EnumAttr; the cap as text, or nothing.
    static void ShowWhileHeld(CTouchable& widget, int32_t attribute, const std::string& cap = {});
    void SetAttrInfo(int32_t attribute, const std::string& cap);

private:
    Bound<CSprite> spr_tipsBg{this, "(Sprite)tipsbg"};
    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CLabel> lab_des{this, "(Label)currdes"};
};

} // namespace game
