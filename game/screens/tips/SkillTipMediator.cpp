/*
 * Fills the one skill card that a held finger brings up and sizes it to its text. Both
 * ShowWhileHeld calls hand the widget a pair of callbacks, one that fills and one that closes; the
 * filling goes through SetSkillInfo, which picks icon, name and cost and leaves the stacking to
 * Describe. The card is a shared instance, so whatever one skill sets, another must set again or
 * clear, or traces of the last skill stay visible.
 */
#include "game/screens/tips/SkillTipMediator.hpp"

#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/screens/tips/TipComponents.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/widgets/CTouchable.hpp"

namespace game {

using engine::Concat;

// --- who opens it ---

void SkillTipMediator::ShowWhileHeld(CTouchable& widget, const SkillUpContent* skill, int32_t nLevel, Kind kind) {
    // Row pointer, level and kind are copied here. The row must outlive the widget's use of it,
    // and a skill that gains a level needs a new call, or the tip keeps showing the old one.
    widget.HoldForTip([=] { GetInst().SetSkillInfo(skill, nLevel, kind); }, [] { GetInst().Close(); });
}

void SkillTipMediator::ShowWhileHeld(CTouchable& widget, const SkillContent* skill) {
    widget.HoldForTip([=] { GetInst().SetSkillInfo(skill); }, [] { GetInst().Close(); });
}

void SkillTipMediator::SetSkillInfo(const SkillUpContent* skill, int32_t nLevel, Kind kind) {
    if (!skill) {
        return;
    }
    Open([=, this] {
        const bool isActive = skill->SkillType == eSkillUpType::Active;
        // A skill whose highest level is 1 gets neither a level behind its name nor a heading, and
        // the same goes for mercenary skills whatever their row says.
        const bool hasLevels = skill->SkillMostLevel != 1 && kind != Kind::MercenarySkill;
        const bool hasNext = hasLevels && SkillManager::HasNextLevel(*skill, nLevel);
        if (isActive) {
            ShowIcon(skill->SkillIcon);
        } else {
            ShowPassiveIcon(skill->SkillIcon, kind);
        }
        lab_skillName->SetText(Common::GetText(skill->SkillName) + (hasLevels ? Concat(" Lv ", nLevel) : ""));
        ShowCost(*lab_currmp, *skill, nLevel);
        // Level 0 counts as unpaid in ShowCost, which empties the label; Describe does not hide
        // this one.
        ShowCost(*lab_nextmp, *skill, hasNext ? nLevel + 1 : 0);
        Describe(hasLevels, SkillManager::GetSkillDesArgs(*skill, nLevel),
                 hasNext ? SkillManager::GetSkillDesArgs(*skill, nLevel + 1) : "");
    });
}

void SkillTipMediator::SetSkillInfo(const SkillContent* skill) {
    if (!skill) {
        return;
    }
    Open([=, this] {
        ShowIcon(skill->Icon);
        lab_skillName->SetText(Common::GetText(skill->SkillName));
        // ShowCost may have left this label blue or red for an earlier skill, so white has to be
        // set again.
        lab_currmp->SetColor({1, 1, 1, 1});
        lab_currmp->SetText(Concat("CD:", skill->CD));
        lab_nextmp->SetText("");
        Describe(true, Common::GetText(skill->Describe), "");
    });
}

// --- its parts ---

void SkillTipMediator::ShowIcon(const std::string& icon) {
    lab_skillType->SetText(Common::GetText(Texts::ActiveSkill));
    // A hero talent shown before may have switched the frame off and a passive skill may have
    // enlarged the icon, so frame and size are both set anew.
    spr_skillBg->SetActive(true);
    spr_skillBg->SetSprite("frame_skill");
    tex_skillIcon->SetSize({70, 70});
    UITool::LoadIconTexture(*tex_skillIcon, icon, eResType::Skill, true);
}

void SkillTipMediator::ShowPassiveIcon(const std::string& icon, Kind kind) {
    // Both talents share the caption, but a mercenary's is drawn like a passive skill, round and
    // 90 wide; the hero's has no frame and takes its icon from the item pictures.
    const bool isTalent = kind == Kind::HeroTalent || kind == Kind::MercenaryTalent;
    lab_skillType->SetText(Common::GetText(isTalent ? Texts::Talent : Texts::PassiveSkill));
    const bool isHeroTalent = kind == Kind::HeroTalent;
    spr_skillBg->SetActive(!isHeroTalent);
    if (isHeroTalent) {
        tex_skillIcon->SetSize({70, 70});
        UITool::LoadIconTexture(*tex_skillIcon, icon, eResType::ItemOrEquip, true);
    } else {
        spr_skillBg->SetSprite("btn_headfloor_big");
        tex_skillIcon->SetSize({90, 90});
        UITool::LoadShieldIcon(*tex_skillIcon, icon, eResType::Skill, eShieldHeadIconType::Round);
    }
}

void SkillTipMediator::ShowCost(CLabel& label, const SkillUpContent& skill, int32_t nLevel) {
    using namespace eSkillUpCostType;
    // CostValue needs two entries, the cost at level 1 and the rise per level. The cost type is
    // tested as a range, so this relies on the order of the enum's values.
    const bool isPaid = skill.SkillType == eSkillUpType::Active && nLevel > 0 && skill.CostValue.size() >= 2 &&
                        skill.CostType >= MpValue && skill.CostType <= MaxHp;
    if (!isPaid) {
        label.SetText("");
        return;
    }
    const bool isMp = skill.CostType <= MaxMp;
    label.SetColor(isMp ? engine::Color{0, 171 / 255.0f, 1, 1} : engine::Color{1, 35 / 255.0f, 35 / 255.0f, 1});
    // With CostValue {20, 5}, level 3 costs 20 + 5 * 2 = 30.
    label.SetText(Concat(isMp ? "Mp: " : "Hp: ", skill.CostValue[0] + skill.CostValue[1] * (nLevel - 1)));
}

void SkillTipMediator::Describe(bool hasHeading, const std::string& now, const std::string& next) {
    constexpr float HeadHeight = 122;
    const bool hasNext = !next.empty();
    for (CLabel* const label : {&*lab_nextLevel, &*lab_nextDes}) {
        label->SetActive(hasNext);
    }
    lab_currLevel->SetText(hasHeading ? Common::GetText(Texts::ThisLevel) : "");
    lab_currDes->SetText(now);
    lab_nextLevel->SetText(Common::GetText(Texts::NextLevel));
    lab_nextDes->SetText(next);

    // Starts below the head with icon and name. With a heading 20 high and a text 40 high it grows
    // from 122 to 144 and then to 196, which makes a card 204 high.
    float height = HeadHeight;
    if (hasHeading) {
        Stack(*lab_currLevel, height, 2);
    }
    Stack(*lab_currDes, height, 12);
    if (hasNext) {
        // The next cost shares its line with the next heading, so it is stacked on a copy and
        // leaves the running height alone.
        float beside = height;
        Stack(*lab_nextmp, beside, 0);
        Stack(*lab_nextLevel, height, 2);
        Stack(*lab_nextDes, height, 12);
    }

    // Placing needs the final size, so this comes after the last label is stacked. The width stays
    // as it was.
    const engine::Vector2 size(spr_background->GetSpriteSize().x, std::trunc(height) + 8);
    spr_background->SetSpriteSize(size);
    Panel()->SetLocalPosition(Common::GetTipsPos(size.x, size.y, 0));
}

} // namespace game
