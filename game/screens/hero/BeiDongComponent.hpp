// A place for a passive skill of the hero.
#pragma once

#include "game/save/HeroRecords.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class BeiDongComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "component_beidong";

    BeiDongComponent(CPanel& panel, const engine::Ref<SkillData>& skill); // maybe none

private:
    void ShowRareGlow();

    Bound<CUITexture> m_skillTexture{this, "(Texture)beidong"};
    Bound<CButton> btn_skill{this, "(Button)beidong"};
    Bound<CLabel> lab_level{this, "(Label)beidonglevel"};
};

} // namespace game
