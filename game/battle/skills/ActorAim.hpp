// Whom an actor aims at, whom the areas of its skills hold, and how near it has to come.
#pragma once

#include "engine/base/Ref.hpp"
#include "game/battle/BattleEnums.hpp"
#include "game/battle/skills/Commands.hpp"

#include <optional>
#include <vector>

namespace game {

struct SkillContent;

class ActorAim {
public:
    explicit ActorAim(CBaseNpc& npc) : m_npc(npc) {}
    void Clear(); // the actor leaves the battle

    // --- the current target ---

    CBaseNpc* CurrTarget() const { return m_currTarget.Get(); }
    void SetCurrTarget(CBaseNpc* target); // one that it may not lock on to is ignored
    bool CheckLockTarget(const CBaseNpc& target) const;
    bool TargetIsAlly() const;
    static bool CanBeAttacked(const CBaseNpc& npc); // pets and what skills leave behind cannot
    void SetSkillTarget(const SkillContent& skill, const std::vector<CBaseNpc*>& candidates);
    CBaseNpc* NearestAround(const SkillContent& skill) const; // an enemy, wherever the actor looks

    // --- whom a skill may choose, or strikes ---

    std::vector<CBaseNpc*> GetTargets(uint32_t skillID, eNpcBehaviour& behaviour, eEffectRangeType range,
                                      const UseSkillInfo* info = nullptr);
    std::vector<CBaseNpc*> TargetList() const; // those of the last time that live
    bool IsInSkillRange(const SkillContent& skill, const CBaseNpc& target, eEffectRangeType range,
                        const UseSkillInfo* info = nullptr) const;
    CBaseNpc* FindNpcBySkill(const SkillContent& skill) const;                    // the nearest
    std::optional<UseSkillInfo> GetUseSkillInfo(const SkillContent& skill) const; // where it is aimed

    // --- how near it has to come ---

    void CountAttackRange(); // over all its skills
    void CheckAttackRange(const SkillContent& skill);
    float MinAttackRange() const { return m_minAttackRange; }
    float MaxAttackRange() const { return m_maxAttackRange; }

private:
    bool CanLockTarget(const std::vector<CBaseNpc*>& candidates) const;

    CBaseNpc& m_npc;
    engine::Ref<CBaseNpc> m_currTarget;
    std::vector<engine::Ref<CBaseNpc>> m_targetList;
    float m_minAttackRange = 0;
    float m_maxAttackRange = 0;
};

} // namespace game
