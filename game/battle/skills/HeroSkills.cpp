// Skills that the hero brings along: those it uses, and passive ones from all that it has grown in.
#include "engine/base/Random.hpp"
#include "engine/base/Text.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/rules/MapAttributes.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

// Gathers the passive skills from what the hero has learned, from active god roads, relics and
// equipment. Skills of type Active are left to ActiveSkills and UpdateActiveSkills.
void Avatar::CollectSkills() {
    const AvatarData& hero = Hero();
    for (const auto& skill : hero.SkillData()) {
        const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(skill->SkillUpID());
        if (row && row->SkillType != eSkillUpType::Active) {
            Passives().AddUnActiveSkill(*row, skill->Level());
        }
    }
    const auto add = [this](int32_t skillUpID) {
        if (skillUpID != 0) {
            Passives().AddUnActiveSkill(static_cast<uint32_t>(skillUpID), 1);
        }
    };
    for (const auto& [key, road] : HolderManager::m_GodRoadHolder.GetDict()) {
        if (GodRoadManager::GetInst().IsRoadActive(key)) {
            add(road.SkillUpID);
        }
    }
    add(ReliceManager::GetInst().GetExtraArg(eReliceFullType::SkillUpID));
    // The three relic levels serve as keys into the same tech table. A level without a row adds
    // nothing, and neither does a row whose nSkillupID is 0.
    if (GodRoadManager::GetInst().GetExtraArg(eGodRoadExtraType::Relice) != 0) {
        for (const int32_t level : {hero.ReliceRedLevel(), hero.ReliceGreenLevel(), hero.ReliceYellowLevel()}) {
            if (const ReliceTechContent* const row = HolderManager::m_ReliceTechHolder.GetStaticInfo(level)) {
                add(row->nSkillupID);
            }
        }
    }
    // Emptied first, because ResetEquipUnactiveSkill passes over what the list holds: an old entry
    // would keep its skill from being added here.
    m_extraSkill2List.clear();
    UpdateEquipExtraSkill();
}

// Takes away what one source gave before and adds its new skills at level 1. present must still
// hold the old ids during the first loop, as it is the record of what to remove. A skill in both
// lists is removed and added again.
void Avatar::ReplaceSkills(std::vector<int32_t>& present, const std::vector<int32_t>& next) {
    for (const int32_t skill : present) {
        Passives().RemoveUnActiveSkill(static_cast<uint32_t>(skill));
    }
    present = next;
    for (const int32_t skill : next) {
        Passives().AddUnActiveSkill(static_cast<uint32_t>(skill), 1);
    }
}

void Avatar::ResetJewelSkillList(const std::vector<int32_t>& skills) {
    ReplaceSkills(m_jewelSkillUpList, skills);
}

void Avatar::ResetEquipSkillList(const std::vector<int32_t>& skills) {
    ReplaceSkills(m_equipSkillList, skills);
}

void Avatar::ResetPhypleMapBuff() {
    ApplyPhypleMap(*this);
    Numbers().UpdateCharacterCard();
}

// Rolls for the passives in turn until one succeeds, so two calls can give different answers. The
// odds are in ten thousandths and grow with the level: ScriptOdds 500 at total level 3 makes 1500,
// about 15 percent.
bool Avatar::GetEquipQualityUp() const {
    return std::ranges::any_of(Passives().UnActiveSkillList(), [](const auto& passive) {
        const SkillUpContent* const row = passive->GetSkillUpInfo()->SkillUpLoader();
        return row && row->EquipQualityUp &&
               engine::Random::Below(10000) <= row->ScriptOdds * passive->GetSkillUpInfo()->TotalSkillLevel();
    });
}

// The dictionary goes by SkillId, not by the key of the level row. When two learned skills lead to
// the same id, the first stays and the second is logged.
NpcAI::SkillDict Avatar::ActiveSkills() {
    NpcAI::SkillDict skills;
    for (const auto& skill : Hero().SkillData()) {
        const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(skill->SkillUpID());
        if (row && row->SkillType == eSkillUpType::Active && skill->Level() >= 1) {
            const auto id = static_cast<uint32_t>(row->SkillId);
            if (!skills.emplace(id, std::make_shared<CSkillupInfo>(skill->Level(), row, this)).second) {
                MyLog::LogError(engine::Concat("avatar skill has the same key :", id));
            }
        }
    }
    return skills;
}

void Avatar::UpdateActiveSkills() {
    if (!Body().Model()) {
        return; // it does not fight
    }
    const NpcAI::SkillDict skills = ActiveSkills();
    // Collected first, so that RemoveSkill does not change the list while it is being walked.
    // Skills without a level record are left alone, even though the dictionary does not know them.
    std::vector<uint32_t> forgotten;
    for (const auto& skill : Skills().SkillList()) {
        if (skill->GetSkillUpInfo() && !skills.contains(skill->GetSkillID())) {
            forgotten.push_back(skill->GetSkillID());
        }
    }
    std::ranges::for_each(forgotten, [this](uint32_t id) { Skills().RemoveSkill(id); });
    for (const auto& [id, info] : skills) {
        Skills().AddSkill(id, info); // unless it is there: then it goes on resting
        // A skill that was there already keeps its old record, so a level gained since then has to
        // be set separately.
        Skills().SetSkillLevel(id, info->SkillLevel());
    }
}

void Avatar::UpdateSkillPanel() {
    std::vector<const CInitiativeSkill*> skills;
    // The bar gets plain pointers that own nothing, so it needs binding again once
    // UpdateActiveSkills has removed a skill.
    for (const auto& skill : Skills().SkillList()) {
        skills.push_back(skill.get());
    }
    battlePort.SkillBarMediator.BindSkill(skills);
}

} // namespace game
