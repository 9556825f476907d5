// What a day of the calendar gives: so many of an item, a piece of equipment, or a hero.
#pragma once

#include "game/screens/challenges/ChallengeAward.hpp"
#include "game/screens/days/BaseSign.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CUITexture.hpp"
#include "game/world/previews/AvatarLoading.hpp"

namespace game {

// Card for a number of one item. The award stands in a list of its own, and the button is greyed
// for a signed day, both when built and at each UpdateState.
class ItemSignComponent : public BaseSign {
public:
    // The same name is the template for AddItem and the key of btn_sign, so a change must suit
    // both uses.
    static constexpr const char* Component = "(Button)component_sign";
    ItemSignComponent(CPanel& panel, eSignInState state, const SignInContent& day);
    void UpdateState() override;

private:
    void Give(int32_t itemID, int32_t count) override;

    Bound<CButton> btn_sign{this, Component};
    Rows<ChallengeAward> m_awardComponent{this, "(DynamicComponent2)awardlist", ChallengeAward::Component};
};

// Card for equipment. The second number of the award is a quality here, and the count is one put
// through the bonus.
class EquipSignComponent : public BaseSign {
public:
    static constexpr const char* Component = "component_secondday";
    EquipSignComponent(CPanel& panel, eSignInState state, const SignInContent& day);

private:
    void Give(int32_t equipID, int32_t quality) override;

    Bound<CButton> btn_item{this, "(Button)sign"};
    Bound<CSprite> spr_frame{this, "(Sprite)frame"};
    Bound<CUITexture> tex_bg{this, "(Texture)background"};
    Bound<CUITexture> tex_icon{this, "(Texture)icon"};
    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CLabel> lab_count{this, "(Label)count"};
};

// Card for a hero, who is unlocked once; an account that has him already gets the award of the day
// before instead.
class HeroSignComponent : public BaseSign {
public:
    static constexpr const char* Component = "component_signhero";
    HeroSignComponent(CPanel& panel, eSignInState state, const SignInContent& day);

private:
    void Give(int32_t playerID, int32_t count) override;

    Bound<CButton> btn_sign{this, "(Button)sign"};
    Bound<CUITexture> tex_icon{this, "(Texture)icon"};
    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CLabel> lab_describe{this, "(Label)describe"};
    // Bound to the same texture as tex_icon, which takes the taps.
    AvatarLoading avatarLoad{this, "(Texture)icon"};
};

} // namespace game
