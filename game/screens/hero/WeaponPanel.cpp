/*
 * Shows the hero's special weapon: its model, its experience towards the next grade, and what the
 * present and the next grade give. InitData works out everything but the model from two grade
 * rows, and takes a missing next row as the highest grade reached. UpdatePanel loads the model as
 * well, while a finished evolution calls InitData alone and keeps the model it has. Two views
 * share the page, and m_showsBonuses notes which one is up.
 */
#include "game/screens/hero/WeaponPanel.hpp"

#include "engine/base/Text.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/core/Common.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/features/News.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"

namespace game {

namespace {

// Null if the hero's row or the weapon's row is missing, so callers have to check.
const SpecialWeaponContent* Weapon() {
    const PlayerContent* const hero = HolderManager::m_PlayerHolder.GetStaticInfo(Hero().PlayerID());
    return hero ? HolderManager::m_SpecialWeaponHolder.GetStaticInfo(hero->SpecialWeaponID) : nullptr;
}

} // namespace

WeaponPanel::WeaponPanel(BaseMediator* screen)
    : m_screen(*screen), m_equipLoading(screen, "(Texture)weapon"), lab_name(screen, "(Label)weaponname"),
      bar_exp(screen, "(ProgressBar)weaponexp"), lab_exp(screen, "(Label)weaponexp"),
      lab_weaponSoulCollect(screen, "(Label)weaponsoulcollect"), lab_weaponTip(screen, "(Label)weapontip"),
      lab_weaponCondition(screen, "(Label)weaponcondition"),
      m_materials(screen, "(DynamicComponent)weaponmaterialcomponent", RemakeMaterial::Component),
      m_currAttr(screen, "(DynamicComponent)weapon_current_attr", BaseAttrComponent::Component),
      lab_nextAttr(screen, "(Label)nextweaponattr"),
      m_nextAttr(screen, "(DynamicComponent)weapon_next_attr", BaseAttrComponent::Component),
      btn_evolve(screen, "(Button)evolve"), btn_switch(screen, "(Button)switchweapon") {}

void WeaponPanel::AddEvent() {
    btn_evolve->SetClickDelegate([this] { OnClickEvolve(); });
    // Flips to the other view; InitData sets the view again each time it gets to its end.
    btn_switch->SetClickDelegate([this] { ShowBonuses(!m_showsBonuses); });
}

void WeaponPanel::UpdatePanel() {
    InitData();
    if (const SpecialWeaponContent* const weapon = Weapon()) {
        m_equipLoading.InitEquip(*weapon);
    }
}

void WeaponPanel::InitData() {
    const auto gradeOf = [](int32_t id) { return HolderManager::m_WeaponAttrHolder.GetStaticInfo(id); };
    const AvatarData& hero = Hero();
    const SpecialWeaponContent* const weapon = Weapon();
    const WeaponAttrContent* const now = gradeOf(WeaponManager::GetInst().GetCurrAttrID());
    const WeaponAttrContent* const next = gradeOf(WeaponManager::GetInst().GetNextWeaponAttrID());
    // Leaves before any widget is touched, so the page keeps what it showed.
    if (!weapon || !now) {
        return;
    }
    lab_name->SetText(InQualityColor(Common::GetText(weapon->NameID), hero.WeaponQuality()));
    // At its highest grade it takes no more.
    const int32_t needed = next ? std::max(next->NeedExp, 1) : 0;
    // With 150 of 200 the bar stands at 0.75, and at the highest grade it is full. While there is
    // a next grade, needed is at least 1, so a NeedExp of 0 cannot lead to a division by zero.
    bar_exp->SetValue(next ? static_cast<float>(hero.WeaponExp()) / static_cast<float>(needed) : 1);
    lab_exp->SetText(next ? engine::Concat(hero.WeaponExp(), " / ", needed) : "");

    // At the highest grade this stays false whatever the experience, which is what allows next to
    // be dereferenced for ShowEvolution below.
    const bool isFull = next && hero.WeaponExp() >= needed;
    btn_evolve->SetActive(isFull);
    lab_weaponSoulCollect->SetActive(!isFull);
    lab_weaponSoulCollect->SetText(Common::GetText(next ? Texts::WeaponGrows : Texts::WeaponAtHighestGrade));
    lab_weaponTip->ShowGroup(!isFull);
    lab_weaponCondition->ShowGroup(isFull);
    // Emptied even when the weapon is not full, or the materials of a step just taken would stay
    // after the evolution.
    m_materials.Clear();
    if (isFull) {
        ShowEvolution(*next);
    }

    SetAttr(m_currAttr, now, false);
    SetAttr(m_nextAttr, next, true);
    lab_nextAttr->SetActive(next != nullptr);
    btn_switch->SetActive(next != nullptr);
    // Without a next grade there is no growth to show, so the page opens on the bonuses and the
    // switch button is hidden. Otherwise it starts with the growth, also right after an evolution.
    ShowBonuses(!next);
}

void WeaponPanel::ShowEvolution(const WeaponAttrContent& next) {
    const bool isWon = Hero().WeaponChallengeSuccess() != 0;
    lab_weaponCondition->SetText(engine::Concat(
        Common::GetTextS(next.ChallengeDescribeID, next.ChallengeDescribeArg), " ",
        GreenOrRed(isWon, "(", Common::GetText(isWon ? Texts::WeaponStepDone : Texts::WeaponStepNotYet), ")")));
    for (const auto& material : next.MaterialList) {
        // The two numbers go to the row in their order; an entry of any other length is skipped.
        if (material.list.size() == 2) {
            m_materials.Add(material.list[0], material.list[1]);
        }
    }
    m_materials.Done();
    // Full experience makes the button visible, but it can be used only when the manager reports
    // that the weapon is ready.
    btn_evolve->SetUsable(WeaponManager::GetInst().IsCanEvolve() == WeaponManager::Readiness::Ready);
}

void WeaponPanel::SetAttr(Bonuses& list, const WeaponAttrContent* grade, bool bNext) {
    list.Clear();
    // A null grade goes through both loops with empty lists, so the list ends up cleared and
    // finished without a row.
    for (const auto& effect : grade ? grade->EffectList : IntListList()) {
        constexpr int32_t GivesAttributes = 1;
        // An effect {1, 500} leads to skill row 500, and its lines are fetched by that row's
        // SkillId. An effect with another first number, fewer than two numbers or an unknown row
        // adds nothing.
        const bool gives = effect.list.size() >= 2 && effect.list[0] == GivesAttributes;
        const SkillUpContent* const row =
            gives ? HolderManager::m_SkillUpHolder.GetStaticInfo(effect.list[1]) : nullptr;
        for (const std::string& line : row ? Common::GetTechStr(row->SkillId) : std::vector<std::string>()) {
            list.Add(bNext ? InGreen(line) : line);
        }
    }
    for (const int32_t text : grade ? grade->ExtraDescribeList : IntList()) {
        list.Add(Common::GetText(text));
    }
    list.Done();
}

void WeaponPanel::ShowBonuses(bool show) {
    m_showsBonuses = show;
    // The flags are opposites, so exactly one of the two groups is asked to show.
    for (const auto& [path, isShown] :
         {std::pair("center/weapon/base", !show), std::pair("center/weapon/attr", show)}) {
        m_screen.ShowChild(path, isShown);
    }
}

void WeaponPanel::OnClickEvolve() {
    constexpr uint32_t Flash = 70000114;
    constexpr int32_t Sound = 1303;
    // Any result but Done leaves the page, the sound and the fighter as they were.
    if (WeaponManager::GetInst().WeaponEvolve() != WeaponManager::Evolving::Done) {
        return;
    }
    // Without a bound model just the flash is left out; the sound and the updates still follow.
    if (engine::Object* const weapon = m_equipLoading.EquipBind()) {
        CParticleManager::GetInst().CreateBindEffect(Flash, *weapon);
    }
    CMusicManager::GetInst().CreateUISound(Sound);
    // Has to follow WeaponEvolve, as it reads the grades, quality and experience anew.
    InitData();
    Avatar::GetInst().UpdateActiveSkills(); // some are others now
    UIManager::GetInst().Tell(News::UpdateHpAndMp);
}

} // namespace game
