/*
 * Works out the effective level, cost and cooldown of an actor's skills. Both kinds of skill point
 * to a shared CSkillupInfo, so a level changed through SetLevel is seen by whoever else holds that
 * record. Cost and promotion are computed from the total level at the moment of asking, so they
 * follow the owner's attributes. Cooldowns belong to the skill objects themselves, not to the
 * shared record.
 */
#include "game/battle/skills/SkillRecords.hpp"

#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

// --- level ---

CSkillupInfo::CSkillupInfo(int32_t level, const SkillUpContent* loader, CBaseNpc* pNpc)
    : m_skillupLevel(level), skilluploader(loader), m_pNpc(pNpc) {
    if (!loader) {
        MyLog::LogError(" error ! can not find loader !.");
    }
}

// Level 8 with 5 more from attributes and MaxLevel 10 gives 10. The lower bound is applied last,
// so the result is at least 1 here. TianFu skills and records without a row return the bare level,
// with neither bonus nor bounds.
int32_t CSkillupInfo::TotalSkillLevel() const {
    if (!skilluploader || skilluploader->SkillType == eSkillUpType::TianFu) {
        return m_skillupLevel;
    }
    const double more = m_pNpc ? m_pNpc->Numbers().GetAttr(EnumAttr::ATTR_TOTAL_SKILL_LEVEL) : 0;
    return std::max(std::min(m_skillupLevel + engine::ToInt32(more), skilluploader->MaxLevel), 1);
}

float CSkillupInfo::GetAttrPromotion() const {
    return SkillManager::GetInst().GetAttrPromotion(TotalSkillLevel());
}

int32_t CSkillupInfo::GetCostValue() const {
    if (!skilluploader || skilluploader->CostValue.size() < 2) {
        return 0;
    }
    const IntList& cost = skilluploader->CostValue;
    // The first value is the cost at level 1, the second is added for each further level: 100 and
    // 20 at level 4 make 160. The product is taken in 64 bits, so it cannot overflow before
    // ToInt32.
    return engine::ToInt32(cost[0] + int64_t{cost[1]} * (TotalSkillLevel() - 1));
}

// --- a skill that is used ---

CInitiativeSkill::CInitiativeSkill(uint32_t uiSkillID, SkillupInfoPtr skillupInfo) {
    SetSkill(uiSkillID, std::move(skillupInfo));
}

void CInitiativeSkill::SetSkill(uint32_t uiSkillID, SkillupInfoPtr skillupInfo) {
    const SkillContent* const row = FindSkill(uiSkillID);
    if (!row) {
        return;
    }
    // Only the first row sets the starting cooldown. Later steps leave the timer alone.
    if (!m_pSkillInfo) {
        m_CDTimer.SetTimer(row->IsInitCD ? row->CD : 0);
    }
    m_pSkillInfo = row;
    // The old record is replaced even when none is passed, so a step that should keep its level
    // must bring the record along.
    m_pSkillupInfo = std::move(skillupInfo);
}

void CInitiativeSkill::SetLevel(int32_t level) {
    if (m_pSkillupInfo) {
        m_pSkillupInfo->ChangeSkillLevel(level);
    }
}

float CInitiativeSkill::CD() const {
    return m_pSkillInfo ? m_CDTimer.GetLeftTime() : 0;
}

uint32_t CInitiativeSkill::GetSkillID() const {
    return m_pSkillInfo ? static_cast<uint32_t>(m_pSkillInfo->Key) : 0;
}

uint32_t CInitiativeSkill::GetSkillUpID() const {
    const SkillUpContent* const row = m_pSkillupInfo ? m_pSkillupInfo->SkillUpLoader() : nullptr;
    return row ? static_cast<uint32_t>(row->Key) : 0;
}

// --- one that works by itself ---

bool CUnActiveSkill::IsCD() {
    return m_pTimer.IsStart() && !m_pTimer.IsExpired(false);
}

void CUnActiveSkill::SetCD() {
    // Unlike CInitiativeSkill, this class reads its record unchecked and must be made with one. A
    // row without a cooldown leaves a running timer as it is.
    const SkillUpContent* const row = m_pSkillupInfo->SkillUpLoader();
    if (row && row->CD > 0) {
        SetCD(static_cast<float>(row->CD));
    }
}

uint32_t CUnActiveSkill::GetSkillUpID() const {
    const SkillUpContent* const row = m_pSkillupInfo->SkillUpLoader();
    return row ? static_cast<uint32_t>(row->Key) : 0;
}

} // namespace game
