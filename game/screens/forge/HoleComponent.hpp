// The piece of equipment that is being worked on at the forge. A tap takes it back.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class HoleComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "component_holeitem";

    HoleComponent(CPanel& panel, Handler<> onTap);

    void SetItem(const engine::Ref<ItemData>& item); // or an absent one
    void CreateParticle();                           // it has worked

private:
    Bound<CUITexture> tex_bg{this, "(Texture)griditem"};
    Bound<CUITexture> tex_item{this, "(Texture)currItem"};
    Bound<CUITexture> tex_jewel{this, "(Texture)jewel"};
    Bound<CSprite> spr_hole{this, "(Sprite)hole"};
};

} // namespace game
