// Decides what an actor does when nobody leads it: whom it attacks, chases or follows, and which skill it uses. Its
// extra events answer to what happens to it (CExtraEvent).
#pragma once

#include "game/battle/BattleEnums.hpp"
#include "game/battle/skills/SkillRecords.hpp"
#include "game/battle/thinking/CExtraEvent.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/tables/CharacterEnums.hpp"

#include <map>
#include <string>
#include <vector>

namespace game {

struct BaseAIContent;

class NpcAI {
public:
    explicit NpcAI(CBaseNpc& npc) : m_pNpc(npc) {}

    using SkillDict = std::map<uint32_t, SkillupInfoPtr>; // by SkillContent
    void SetAI(uint32_t uiBaseAIID, const std::vector<int32_t>& extraList, const SkillDict& skillDict);
    void ChangeAI(uint32_t uiBaseAIID);                   // BaseAIContent; nothing without such a row
    void AddAI(const std::vector<int32_t>& aiList);       // ExtraAIContent
    void AddSkill(const std::vector<int32_t>& skillList); // for scripts that may want to teach it more in a fight

    eNpcBehaviour CheckNpcBehaviour(); // one decision, carried out as far as it commands the actor
    void Behit(CBaseNpc& attacker);

    bool CanMove() const;
    bool CanTurn() const;
    std::string DefaultTag() const; // the only ones it may lock on to; empty: anybody
    int32_t MonsterBehaviour = eMonsterNature::Passive;

    // --- extra events ---

    void Update(); // once a frame; runs those whose condition is met
    // eExtraAICondition. It tells the share of health that is left, the damage, or the skill that was used.
    void UpdateCondition(int32_t condition, double value = 0);
    void ResetCondition(int32_t condition);
    bool WillShapeshift() const; // once it is wounded enough
    void ResetWeaknessCount() { m_weaknessTotalHp = 0; }

private:
    struct DefaultTarget {
        std::string targetTag;
        int32_t type = DefaultType::Normal;
    };
    // One decision in the making.
    struct Choice {
        bool active = false; // it attacks whom it finds
        CBaseNpc* target = nullptr;
        eNpcBehaviour behaviour = eNpcBehaviour::None;
        uint32_t skillID = 0;
        std::vector<CBaseNpc*> candidates;
    };
    void SetSkill(const SkillDict& skillDict);
    void Choose(Choice& choice);
    void FindTarget(Choice& choice);
    CBaseNpc* Nearest(eCheckNpcType side, bool invincibleToo, const std::string& tag = {}) const;
    CBaseNpc* NearestEnemy() const;
    void ChooseSkill(Choice& choice);
    bool InReach() const; // the current target
    void CallOthers(CBaseNpc* target) const;
    void Chase(CBaseNpc* target);
    void Stay(CBaseNpc* target);
    CBaseNpc* Master() const;
    eNpcBehaviour ReturnToMaster();
    void UpdateHpCondition(double share);

    CBaseNpc& m_pNpc;
    const BaseAIContent* m_baseAIInfo = nullptr;
    std::vector<CExtraEvent> m_extraList;
    std::optional<DefaultTarget> m_pDefaultTarget;
    int64_t m_weaknessTotalHp = 0; // damage since the last weakness
    FightTimer m_aiSkillTimer;
};

} // namespace game
