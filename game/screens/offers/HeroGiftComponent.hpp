// A hero in a pack.
#pragma once

#include "game/ui/widgets/CLabel.hpp"
#include "game/world/previews/AvatarLoading.hpp"

namespace game {

class HeroGiftComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "component_herogift";
    // An id without a row in the player table leaves the labels and the avatar as they are, so the
    // caller need not check the ids that it takes from a pack.
    HeroGiftComponent(CPanel& panel, int32_t playerID); // PlayerContent

private:
    Bound<CLabel> lab_price{this, "(Label)price"}; // alone
    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CLabel> lab_describe{this, "(Label)describe"};
    AvatarLoading avatarLoad{this, "(Texture)icon"};
};

} // namespace game
