/*
 * Fills one passive skill place when it is built: the skill's table row decides whether the icon,
 * level and tip have anything to show, and a missing skill or row leaves the place blank. It has
 * no refresh of its own, so a changed skill needs the place to be built again.
 */
#include "game/screens/hero/BeiDongComponent.hpp"

#include "engine/base/Text.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/tips/SkillTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"

namespace game {

namespace {

// The upper end is left out: 910000 and 919999 count as rare, 920000 does not.
bool IsRare(int32_t skillUpID) {
    return skillUpID >= 910000 && skillUpID < 920000;
}

} // namespace

BeiDongComponent::BeiDongComponent(CPanel& panel, const engine::Ref<SkillData>& skill) : WidgetHolder(panel) {
    const SkillUpContent* const row =
        skill ? HolderManager::m_SkillUpHolder.GetStaticInfo(skill->SkillUpID()) : nullptr;
    const int32_t shownLevel = row ? Player().GetExtraLevel(skill->Level()) : 0;
    m_skillTexture->ReleaceParticle();
    m_skillTexture->SetActive(row != nullptr);
    lab_level->SetText(row ? engine::Concat("LV ", shownLevel) : "");
    SkillTipMediator::ShowWhileHeld(*btn_skill, row, shownLevel);
    if (row) {
        UITool::LoadShieldIcon(*m_skillTexture, row->SkillIcon, eResType::Skill, eShieldHeadIconType::Round);
        if (IsRare(row->Key)) {
            ShowRareGlow();
        }
    }
}

void BeiDongComponent::ShowRareGlow() {
    constexpr uint32_t Glow = 10000603;
    // One depth below the icon, to draw behind it. The number is copied into the callback, which
    // stays valid if it runs after this method has returned.
    const int behind = m_skillTexture->Depth() - 1;
    m_skillTexture->CreateParticle(Glow, [behind](CUIEffectLoading& glow) { glow.SetDepth(behind); });
}

} // namespace game
