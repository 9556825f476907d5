// What a skill does and costs, now and one level on, while a finger rests on it:
//
//     SkillTipMediator::ShowWhileHeld(*btn_skill, row, skill->Level());
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class CTouchable;
struct SkillContent;
struct SkillUpContent;

class SkillTipMediator : public BaseMediator, public SingletonObject<SkillTipMediator> {
public:
    enum class Kind { Skill, HeroTalent, MercenarySkill, MercenaryTalent }; // mercenaries never learn a next level

    SkillTipMediator() : BaseMediator("panel_ui_skilltips") {}

    // Nothing without a row.
    static void ShowWhileHeld(CTouchable& widget, const SkillUpContent* skill, int32_t nLevel, Kind kind = Kind::Skill);
    static void ShowWhileHeld(CTouchable& widget, const SkillContent* skill); // an active one of a mercenary

    void SetSkillInfo(const SkillUpContent* skill, int32_t nLevel, Kind kind);
    void SetSkillInfo(const SkillContent* skill);

private:
    void ShowIcon(const std::string& icon); // of an active skill
    void ShowPassiveIcon(const std::string& icon, Kind kind);
    static void ShowCost(CLabel& label, const SkillUpContent& skill, int32_t nLevel);
    // Headings and descriptions, one under the other; without `next` there is no next level. Then it places the card.
    void Describe(bool hasHeading, const std::string& now, const std::string& next);

    Bound<CSprite> spr_background{this, "(Sprite)tipsbg"};
    Bound<CSprite> spr_skillBg{this, "(Sprite)skillbg"};
    Bound<CUITexture> tex_skillIcon{this, "(Texture)skillicon"};
    Bound<CLabel> lab_skillName{this, "(Label)name"};
    Bound<CLabel> lab_skillType{this, "(Label)type"};
    Bound<CLabel> lab_currLevel{this, "(Label)currlevel"};
    Bound<CLabel> lab_currDes{this, "(Label)currdes"};
    Bound<CLabel> lab_currmp{this, "(Label)currmp"};
    Bound<CLabel> lab_nextLevel{this, "(Label)nextlevel"};
    Bound<CLabel> lab_nextDes{this, "(Label)nextdes"};
    Bound<CLabel> lab_nextmp{this, "(Label)nextmp"};
};

} // namespace game
