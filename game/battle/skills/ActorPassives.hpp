// The skills of an actor that work by themselves, and the moments at which they do.
#pragma once

#include "game/battle/skills/SkillRecords.hpp"
#include "game/tables/Columns.hpp"

#include <memory>
#include <vector>

namespace game {

class ActorPassives {
public:
    explicit ActorPassives(CBaseNpc& npc) : m_npc(npc) {}

    void AddUnActiveSkill(const SkillUpContent& row, int32_t level);
    bool AddUnActiveSkill(uint32_t skillUpID, int32_t level); // false without such a row
    void Add(std::unique_ptr<CUnActiveSkill> skill) { m_unActiveSkillList.push_back(std::move(skill)); }
    // One that comes back in the same battle, with a new level or after a change of clothes, rests on.
    void RemoveUnActiveSkill(uint32_t skillUpID);
    void Clear();
    void Forget(); // the battle is over
    const std::vector<std::unique_ptr<CUnActiveSkill>>& UnActiveSkillList() const { return m_unActiveSkillList; }
    bool Has(uint8_t SkillUpContent::*flag) const; // one of them says so

    void BornScript(bool resurrected);
    void DeadScript(); // it has killed somebody
    void DyingScript();
    void SecondScript();
    void HitScript(CBaseNpc& target, bool critical);
    void BeHitScript(CBaseNpc& attacker);
    void MissScript(); // it has dodged
    void SkillScript();
    void StunScript();

private:
    bool IsFindUnActiveSkill(uint32_t skillUpID) const;
    void TriggerUnActiveSkill(CBaseNpc& target, CUnActiveSkill& skill, const IntList& scripts);
    template <class Counts, class Fires>
    void Roll(const Counts& counts, const Fires& fires);
    void Moment(IntList SkillUpContent::*scripts);

    CBaseNpc& m_npc;
    std::vector<std::unique_ptr<CUnActiveSkill>> m_unActiveSkillList;
    std::vector<std::unique_ptr<CUnActiveSkill>> m_lostList; // which may be at work just now
};

} // namespace game
