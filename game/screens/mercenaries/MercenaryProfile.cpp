/*
 * Fills the part of a screen that tells who a mercenary is, from his record and his table row
 * together. Show looks up the row first and changes nothing without one; then it sets name, race
 * and growth grades and passes on to the attributes, the skills and the model. The record gives
 * the rates and the attribute card, while the row gives texts, quality, skills and the model's id.
 * The widgets belong to the screen that is passed to the constructor.
 */
#include "game/screens/mercenaries/MercenaryProfile.hpp"

#include "game/core/Common.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/screens/tips/SkillTipMediator.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"

namespace game {

MercenaryZhudongSkill::MercenaryZhudongSkill(CPanel& panel, int32_t skillID) : WidgetHolder(panel) {
    // One such row is made for each id in ActiveSkillList. An id without a table row leaves the
    // icon unloaded and the button without a tip.
    if (const SkillContent* const row = HolderManager::m_SkillHolder.GetStaticInfo(skillID)) {
        UITool::LoadIconTexture(*m_skillTexture, row->Icon, eResType::Skill, true);
        SkillTipMediator::ShowWhileHeld(*btn_skill, row);
    }
}

MercenaryProfile::MercenaryProfile(WidgetHolder* screen)
    : lab_name(screen, "(Label)name"), lab_phyle(screen, "(Label)phyle"), spr_hpRate(screen, "(Sprite)hprate"),
      spr_attackRate(screen, "(Sprite)attackrate"), spr_defenceRate(screen, "(Sprite)defencerate"),
      btn_tianfu(screen, "(Button)tianfu"), tex_tianfu(screen, "(Texture)tianfu"), check_attr(screen, "(Toggle)attr"),
      check_skill(screen, "(Toggle)skill"), m_attrs(screen, "(DynamicComponent)detailgrid", DetailComponent::Component),
      m_active(screen, "(DynamicComponent)zhudongskill", "component_mercenary_zhudong"),
      m_avatarLoading(screen, "(Texture)model") {}

const MercenaryContent* MercenaryProfile::RowOf(const engine::Ref<MercenaryData>& data) {
    // Callers need a single test: no record and a record whose id is not in the table both come
    // back as nullptr.
    return data ? HolderManager::m_MercenaryHolder.GetStaticInfo(data->MercenaryID()) : nullptr;
}

void MercenaryProfile::TurnToSkills() {
    check_attr->SetMayBeNone(false);
    check_skill->SetMayBeNone(false);
    check_skill->SetIsChecked(true);
}

void MercenaryProfile::Show(const engine::Ref<MercenaryData>& data, bool ofHero) {
    const MercenaryContent* const row = RowOf(data);
    if (!row) {
        return;
    }
    lab_name->SetText(Common::GetText(row->Name));
    lab_name->SetColor(Common::GetQualityColor(row->Quality));
    lab_phyle->SetText(Common::GetText(Texts::Race) + ": " + Common::GetPhyleString(row->PhyleType));
    // Grades a rate against the second number of its table column. For a column of {120, 3} the
    // sprite is chosen by the record's rate and 3; a column with fewer than two numbers is graded
    // against 1.
    const auto grade = [](CSprite& sprite, double rate, const IntList& column) {
        sprite.SetSprite(MercenaryManager::GetRateSprite(rate, column.size() > 1 ? column[1] : 1));
    };
    grade(*spr_hpRate, data->HpRate(), row->Hp);
    grade(*spr_attackRate, data->AttackRate(), row->Attack);
    grade(*spr_defenceRate, data->DefenceRate(), row->Defence);
    ShowAttrs(data, ofHero);
    ShowSkills(*row);
    // The model is built anew only for another mercenary or when none is there. The second test is
    // needed because Release leaves m_mercenaryID as it is, so the same mercenary shown after it
    // would otherwise count as already there. The exchange stands first so that the new id is
    // stored in either case.
    if (std::exchange(m_mercenaryID, row->Key) != row->Key || !m_avatarLoading.Model()) {
        m_avatarLoading.CreatNpc(row->Key, NpcLoading::Mercenary);
    }
}

void MercenaryProfile::ShowAttrs(const engine::Ref<MercenaryData>& data, bool ofHero) {
    using enum EnumAttr::Value;
    const stCharacterCard card = MercenaryManager::GetInst().GetCard(data, ofHero);
    m_attrs.Clear();
    // The order here is the order of the rows. An attribute of 0 gets its row too, so the grid has
    // the same length for everybody.
    for (const int32_t attribute : {ATTR_MAXHP, ATTR_ATTACK, ATTR_DEFENSE, ATTR_CRITRATE, ATTR_CRITHURT, ATTR_DODGERATE,
                                    ATTR_SPEED, ATTR_ATTACKSPEED, ATTR_HPRECOVER_VALUE, ATTR_HURTREDUCE, ATTR_HURTADD,
                                    ATTR_DAMAGERETURN, ATTR_SUCKBLOOD, ATTR_GETEXP}) {
        m_attrs.Add(attribute, card.GetAttr(attribute)).SetScale(0.9f);
    }
    m_attrs.Done();
}

void MercenaryProfile::ShowSkills(const MercenaryContent& row) {
    if (const SkillUpContent* const talent = HolderManager::m_SkillUpHolder.GetStaticInfo(row.PhyleSkill)) {
        UITool::LoadShieldIcon(*tex_tianfu, talent->SkillIcon, eResType::Skill, eShieldHeadIconType{});
        SkillTipMediator::ShowWhileHeld(*btn_tianfu, talent, 1, SkillTipMediator::Kind::MercenaryTalent);
    }
    m_active.Show(row.ActiveSkillList);
}

} // namespace game
