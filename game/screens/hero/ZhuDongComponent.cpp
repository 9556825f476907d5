/*
 * Shows one active skill place and offers the button that makes it grow. A click or a held press
 * only calls the handler its owner gave; the place itself changes when Refresh is called and reads
 * level, points and table row again.
 */
#include "game/screens/hero/ZhuDongComponent.hpp"

#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/screens/tips/SkillTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"

namespace game {

ZhuDongComponent::ZhuDongComponent(CPanel& panel, const Skill& skill, const Handler<const Skill&>& onAddLevel)
    : WidgetHolder(panel), m_skillData(skill) {
    // Skill and handler are captured as copies, so the button can still use them when the
    // constructor's arguments are gone.
    btn_addlevel->SetClickDelegate([=] { onAddLevel(skill); });
    btn_addlevel->SetDurationPressDelegate([=](CButton&, bool pressed) {
        if (pressed) {
            onAddLevel(skill);
        }
    });
    btn_addlevel->SetPressTime(0.2f, 0.1f);
    Refresh();
}

void ZhuDongComponent::Refresh() {
    const SkillUpContent* const row =
        m_skillData ? HolderManager::m_SkillUpHolder.GetStaticInfo(m_skillData->SkillUpID()) : nullptr;
    // The level without extras. At 0 the icon is grey and the level label hidden, though the tip
    // still gets a level to describe.
    const int32_t level = row ? m_skillData->Level() : 0;
    // As it works in a fight; one that is not learned as it will with its first point.
    const int32_t shownLevel = row ? std::min(Player().GetExtraLevel(std::max(level, 1)), row->MaxLevel) : 0;
    const bool isTooHigh = row && Hero().Level() < row->NeedLevel;
    const bool canGrow = row && SkillManager::GetInst().CanAddLevel(*m_skillData);
    // Found by elimination: the hero's level suffices and points are left, yet the skill cannot
    // grow. With no points left the mark stays away.
    const bool isAtMost = row && !isTooHigh && !canGrow && Hero().LeftSkillPoint() > 0;
    m_skillTexture->SetActive(row != nullptr);
    m_skillTexture->SetGrayscale(level <= 0);
    lab_level->SetActive(level > 0);
    lab_level->SetText(engine::Concat("LV ", shownLevel));
    lab_unlock->SetActive(isTooHigh || isAtMost);
    btn_addlevel->SetActive(canGrow);
    SkillTipMediator::ShowWhileHeld(*btn_skill, row, shownLevel);
    if (row) {
        lab_unlock->SetText(isAtMost ? MaxMark() : Common::GetTextS(Texts::FromLevel, row->NeedLevel));
        UITool::LoadIconTexture(*m_skillTexture, row->SkillIcon, eResType::Skill, true);
    }
}

} // namespace game
