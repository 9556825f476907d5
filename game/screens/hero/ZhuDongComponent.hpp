// An active skill of the hero, with the button that spends a point on it.
#pragma once

#include "game/save/HeroRecords.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class ZhuDongComponent : public WidgetHolder {
public:
    using Skill = engine::Ref<SkillData>;
    static constexpr const char* Component = "component_zhudong";

    ZhuDongComponent(CPanel& panel, const Skill& skill, const Handler<const Skill&>& onAddLevel); // maybe none
    void Refresh(); // its level or the points have changed

private:
    const Skill m_skillData;

    Bound<CUITexture> m_skillTexture{this, "(Texture)zhudong"};
    Bound<CButton> btn_skill{this, "(Button)zhudong"};
    Bound<CButton> btn_addlevel{this, "(Button)addlevel"};
    Bound<CLabel> lab_level{this, "(Label)zhudonglevel"};
    Bound<CLabel> lab_unlock{this, "(Label)zhudonglevelnotenough"};
};

} // namespace game
