/*
 * Sorts the hero's skills into a talent, active places and passive places, by the kind in their
 * table row and by their position. Spending a point only refreshes the active places and the count
 * of points, while taking points back or forgetting passives fills the whole page again. Changes
 * to active skills are made in SkillManager first and then passed on to the Avatar.
 */
#include "game/screens/hero/SkillPanel.hpp"

#include "engine/base/Text.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/News.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/screens/tips/SkillTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Ask.hpp"

namespace game {

namespace {

const SkillUpContent* RowOf(const SkillData& skill) {
    return HolderManager::m_SkillUpHolder.GetStaticInfo(skill.SkillUpID());
}

} // namespace

SkillPanel::SkillPanel(WidgetHolder* screen)
    : tex_tianfu(screen, "(Texture)tianfu"), btn_tianfu(screen, "(Button)tianfu"),
      m_zhudongList(screen, "(DynamicComponent)zhudongskill", ZhuDongComponent::Component),
      m_beidongList(screen, "(DynamicComponent)beidongskill", BeiDongComponent::Component),
      lab_skillpoint(screen, "(Label)skillpoint"), btn_resetZhudong(screen, "(Button)resetzhudong"),
      btn_resetBeidong(screen, "(Button)resetbeidong") {}

void SkillPanel::AddEvent() {
    btn_resetZhudong->SetClickDelegate(
        [this] { Ask(Common::GetText(Texts::AskToTakePointsBack), [this] { ResetActive(); }); });
    btn_resetBeidong->SetClickDelegate([this] {
        // Nothing is forgotten until the question is answered; the page is filled again after
        // that, and the news about life and mana goes out last.
        Ask(Common::GetText(Texts::AskToForgetPassives), [this] {
            SkillManager::GetInst().ForgetPassiveSkills();
            UpdatePanel();
            UIManager::GetInst().Tell(News::UpdateHpAndMp);
        });
    });
}

void SkillPanel::UpdatePanel() {
    // Indexed by position. A place without a skill keeps an empty reference, which both components
    // accept and show as blank.
    std::array<Skill, 3> active;
    std::array<Skill, DEFINE::MAX_BEIDONG_SKILL_NUM> passive;
    const SkillUpContent* talent = nullptr;
    for (const Skill& skill : Hero().SkillData()) {
        const SkillUpContent* const row = RowOf(*skill);
        // A negative position becomes a huge number here, so the one check against size() drops it
        // as well: -1 fails pos < 3 just as 3 does.
        const auto pos = static_cast<size_t>(skill->Pos());
        if (!row) {
            continue;
        }
        if (row->SkillType == eSkillUpType::TianFu) {
            talent = row;
        } else if (row->SkillType == eSkillUpType::Active && pos < active.size()) {
            active[pos] = skill;
        } else if (row->SkillType == eSkillUpType::UnActive && pos < passive.size()) {
            passive[pos] = skill;
        }
    }
    ShowTalent(talent);
    m_zhudongList.Show(active, Handler<const Skill&>([this](const Skill& skill) { AddLevel(skill); }));
    m_beidongList.Show(passive);
    UpdateSkillPoint();
}

void SkillPanel::ShowTalent(const SkillUpContent* row) {
    tex_tianfu->SetActive(row != nullptr);
    // Also called without a talent, so the button is given the empty row instead of keeping an
    // earlier one. The level is fixed at 1.
    SkillTipMediator::ShowWhileHeld(*btn_tianfu, row, 1, SkillTipMediator::Kind::HeroTalent);
    if (row) {
        UITool::LoadIconTexture(*tex_tianfu, row->SkillIcon, eResType::ItemOrEquip, true);
    }
}

void SkillPanel::UpdateSkillPoint() {
    lab_skillpoint->SetText(engine::Concat("X ", Hero().LeftSkillPoint()));
    // One spent point can change the other places too, since whether they can grow and the mark
    // for the highest level depend on the points left.
    for (const auto& skill : m_zhudongList) {
        skill->Refresh();
    }
}

void SkillPanel::AddLevel(const Skill& skill) {
    // An empty place hands over an empty skill, and the manager may refuse the point; in both
    // cases nothing is redrawn.
    if (skill && SkillManager::GetInst().AddLevel(*skill)) {
        Avatar::GetInst().UpdateActiveSkills();
        UpdateSkillPoint();
    }
}

void SkillPanel::ResetActive() {
    SkillManager::GetInst().ResetActiveSkills();
    // Comes after the reset, so that the fighter takes over the skills as they are now.
    Avatar::GetInst().UpdateActiveSkills();
    UpdatePanel();
}

} // namespace game
