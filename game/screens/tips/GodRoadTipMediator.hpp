// What a lamp of the God Road gives, asks and costs, while a finger rests on it.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

// Declares the singleton panel that shows one lamp's row while a widget is held; callers pass the
// row, and ShowCost is the private step for its last part.
struct GodRoadContent;

class GodRoadTipMediator : public BaseMediator, public SingletonObject<GodRoadTipMediator> {
public:
    GodRoadTipMediator() : BaseMediator("panel_ui_godroadtips") {}

    // Keeps a reference to the row, not a copy, so pass one that lives as long as the widget's
    // callbacks.
    static void ShowWhileHeld(CTouchable& widget, const GodRoadContent& road);
    void SetRoadInfo(const GodRoadContent& road);

private:
    void ShowCost(int32_t count);

    Bound<CSprite> spr_tipsBg{this, "(Sprite)tipsbg"};
    Bound<CSprite> spr_icon{this, "(Sprite)icon"};
    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CLabel> lab_describe{this, "(Label)describe"};
    Bound<CLabel> lab_condition{this, "(Label)condition"};
    Bound<CLabel> lab_cost{this, "(Label)cost"};
    Bound<CLabel> lab_costNum{this, "(Label)costcum"};
    Bound<CUITexture> tex_costItem{this, "(Texture)costicon"};
};

} // namespace game
