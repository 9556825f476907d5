/*
 * Keeps the skills an actor can use and the state of its normal attack. The first normal attack it
 * is given lives apart in m_DefaultSkill, which steps along its chain of blows, while the others
 * sit in m_skillList, highest priority first. Lookups by FindInitiativeSkill see only that list;
 * the cooldown methods go through SkillOrBlow, which sees both. Update puts the chain back to its
 * first blow when the combo timer runs out.
 */
#include "game/battle/skills/ActorSkills.hpp"

#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

// AddSkill silently refuses ids below this. The field of the same name in SkillContent is
// something else: the first step of a chain.
constexpr uint32_t FirstSkillID = 10000000; // of those that are used

} // namespace

void ActorSkills::Begin() {
    m_comboTimer.Release();
    m_uiCurrUseSkillType = 0;
}

void ActorSkills::Update() {
    if (m_comboTimer.IsExpired(false)) {
        BreakNormalSkill(DefaultSkillID());
    }
}

void ActorSkills::Clear() {
    // With the list empty TakeSkillBack finds no skill, so nothing is paid back for one used
    // before.
    m_skillList.clear();
    m_DefaultSkill = nullptr;
}

// --- having them ---

void ActorSkills::AddSkill(uint32_t skillID, SkillupInfoPtr skillupInfo) {
    const SkillContent* const row = skillID >= FirstSkillID ? FindSkill(skillID) : nullptr;
    if (!row || FindInitiativeSkill(skillID)) {
        return;
    }
    auto skill = std::make_unique<CInitiativeSkill>(skillID, std::move(skillupInfo));
    if (row->SkillType == eSkillType::AttackType && !m_DefaultSkill) {
        // Only the first normal attack goes here; a later one with another id joins the list like
        // an ordinary skill.
        m_DefaultSkill = std::move(skill);
        m_uiCurrUseSkillType = skillID;
        return;
    }
    m_skillList.push_back(std::move(skill));
    // Stable, so among equal priorities the one that was added first stays ahead.
    std::ranges::stable_sort(m_skillList, std::greater(),
                             [](const auto& each) { return each->GetSkillInfo()->Priority; });
}

void ActorSkills::RemoveSkill(uint32_t skillID) {
    std::erase_if(m_skillList, [&](const auto& skill) { return skill->GetSkillID() == skillID; });
}

void ActorSkills::SetSkillLevel(uint32_t skillID, int32_t level) {
    if (CInitiativeSkill* const skill = FindInitiativeSkill(skillID)) {
        skill->SetLevel(level);
    }
}

CInitiativeSkill* ActorSkills::FindInitiativeSkill(uint32_t skillID) const {
    const auto found = std::ranges::find(m_skillList, skillID, [](const auto& skill) { return skill->GetSkillID(); });
    return found == m_skillList.end() ? nullptr : found->get();
}

// All steps of a chain share the level of the first one.
SkillupInfoPtr ActorSkills::GetSkillUpLoader(const SkillContent& skill) const {
    // An actor that acts for another asks that one, and so on down to whoever acts for himself. If
    // the user is gone or dead there is no level.
    if (const CBaseNpc* const user = m_npc.ActsFor(); user != &m_npc) {
        return user && !user->IsDead() ? user->Skills().GetSkillUpLoader(skill) : nullptr;
    }
    const CInitiativeSkill* const first =
        FindInitiativeSkill(static_cast<uint32_t>(skill.FirstSkillID != 0 ? skill.FirstSkillID : skill.Key));
    return first ? first->GetSkillUpInfo() : nullptr;
}

// --- the normal attack ---

uint32_t ActorSkills::DefaultSkillID() const {
    return m_DefaultSkill ? m_DefaultSkill->GetSkillID() : 0;
}

void ActorSkills::SetDefaultSkillID(uint32_t skillID) {
    if (m_DefaultSkill) {
        m_DefaultSkill->SetSkill(skillID);
    }
}

float ActorSkills::DefaultSkillCD() const {
    return m_DefaultSkill ? m_DefaultSkill->CD() : 0;
}

void ActorSkills::CountingNormalSkill() {
    m_comboTimer.SetTimer(4);
}

void ActorSkills::BreakNormalSkill(uint32_t skillID) {
    const SkillContent* const skill = FindSkill(skillID);
    // At the first blow there is nothing to reset, and the timer is left as it is.
    if (!skill || SkillManager::IsFirstSkill(*skill)) {
        return;
    }
    // Chains of other kinds have no default blow to put back; for them only the timer is released.
    if (skill->MultiSkillType == eMultiSkillType::NormalAtk) {
        SetDefaultSkillID(static_cast<uint32_t>(skill->FirstSkillID));
    }
    m_comboTimer.Release();
}

// --- rests ---

CInitiativeSkill* ActorSkills::SkillOrBlow(uint32_t skillID) const {
    return m_DefaultSkill && m_DefaultSkill->GetSkillID() == skillID ? m_DefaultSkill.get()
                                                                     : FindInitiativeSkill(skillID);
}

bool ActorSkills::IsSkillCD(uint32_t skillID, float seconds) {
    CInitiativeSkill* const skill = SkillOrBlow(skillID);
    if (!skill || skill->CD() != 0) {
        return false;
    }
    // Only the normal attack starts to rest here. The others are merely asked, and rest once
    // DoUseSkillEvent calls SetSkillCD.
    if (skill == m_DefaultSkill.get()) {
        skill->SetCD(seconds);
    }
    return true;
}

bool ActorSkills::SetSkillCD(uint32_t skillID, float seconds) {
    CInitiativeSkill* const skill = SkillOrBlow(skillID);
    if (!skill || skill->CD() != 0) {
        return false;
    }
    skill->SetCD(seconds);
    // The bar is told only for the hero's listed skills, in whole seconds: 7.6 is shown as 8,
    // while the skill itself rests 7.6.
    if (skill != m_DefaultSkill.get() && m_npc.NpcSort() == eNpcSort::Avatar) {
        battlePort.SkillBarMediator.SetSkillCD(skillID, static_cast<int32_t>(std::nearbyint(seconds)));
    }
    return true;
}

} // namespace game
