// The hero's skills, as a page of its screen: its talent, three active ones that grow by points, and six places for
// passive ones.
#pragma once

#include "game/screens/hero/BeiDongComponent.hpp"
#include "game/screens/hero/ZhuDongComponent.hpp"
#include "game/ui/lists/Rows.hpp"

namespace game {

struct SkillUpContent;

class SkillPanel {
public:
    explicit SkillPanel(WidgetHolder* screen);

    void AddEvent();
    void UpdatePanel();

private:
    using Skill = ZhuDongComponent::Skill;
    void ShowTalent(const SkillUpContent* row); // maybe none
    void UpdateSkillPoint();
    void AddLevel(const Skill& skill);
    void ResetActive();

    Bound<CUITexture> tex_tianfu;
    Bound<CButton> btn_tianfu;
    Rows<ZhuDongComponent> m_zhudongList;
    Rows<BeiDongComponent> m_beidongList;
    Bound<CLabel> lab_skillpoint;
    Bound<CButton> btn_resetZhudong;
    Bound<CButton> btn_resetBeidong;
};

} // namespace game
