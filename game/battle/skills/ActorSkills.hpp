// The skills that an actor uses: which it has, how they rest, what they cost, and how a use of one begins.
#pragma once

#include "game/battle/skills/Commands.hpp"
#include "game/battle/skills/SkillRecords.hpp"

#include <memory>
#include <vector>

namespace game {

class ActorSkills {
public:
    explicit ActorSkills(CBaseNpc& npc) : m_npc(npc) {}

    void Begin();  // a life
    void Update(); // once a frame
    void Clear();  // it loses them all

    // --- having them ---

    void AddSkill(uint32_t skillID, SkillupInfoPtr skillupInfo = nullptr);
    void RemoveSkill(uint32_t skillID);
    void SetSkillLevel(uint32_t skillID, int32_t level);
    CInitiativeSkill* FindInitiativeSkill(uint32_t skillID) const;
    const std::vector<std::unique_ptr<CInitiativeSkill>>& SkillList() const { return m_skillList; } // best first
    SkillupInfoPtr GetSkillUpLoader(const SkillContent& skill) const; // its level; monsters have none

    // --- the normal attack, a chain of blows ---

    CInitiativeSkill* DefaultSkill() const { return m_DefaultSkill.get(); } // its next blow
    uint32_t DefaultSkillID() const;                                        // 0 without one
    void SetDefaultSkillID(uint32_t skillID);
    float DefaultSkillCD() const;
    uint32_t AttackID() const { return attackID; } // the last blow
    double NormalAtkTime = 0;                      // when it was, in game time
    void CountingNormalSkill();                    // the chain goes on if the next one comes soon
    void BreakNormalSkill(uint32_t skillID);       // the next one is the first again

    // --- using them ---

    eCommandReply DoUseSkill(const UseSkillCommandArg& arg);
    eCommandReply DoUseSkillEvent(const UseSkillCommandArg& arg); // whether it may or not
    bool CanUseNormalAttackManully() const;                       // the player, now
    bool CanUseSkillManully(bool snugCheck) const; // also when it winces; if asked, not with somebody at its skin
    uint32_t CurUseSkill() const { return m_uiCurrUseSkillType; }
    float SkillTime(const SkillContent& skill) const;   // how long it lasts, as fast as the actor is
    bool SetSkillCD(uint32_t skillID, float seconds);   // false while it rests
    bool CanPay(const SkillContent& skill) const;       // has the energy or the health that it takes
    bool IsAffordable(const SkillContent& skill) const; // only heroes are asked to pay
    void TakeSkillBack();                               // the one that is broken now costs nothing, unless it has hit
    void HasHit() { m_skillInUse.hasHit = true; }       // the one in use

private:
    CInitiativeSkill* SkillOrBlow(uint32_t skillID) const;
    bool CanUseSkill(const UseSkillCommandArg& arg); // starts the cooldown of a normal attack
    bool IsSkillCD(uint32_t skillID, float seconds); // it may be used now; a normal attack rests from then on
    void Pay(const SkillContent& skill, const SkillupInfoPtr& info);
    void Remember(const SkillContent& skill, int32_t mp, int64_t hp);
    void EnterSkillState(const SkillContent& skill);
    void SendOut(const SkillContent& skill);
    void Strike(const SkillContent& skill, const UseSkillCommandArg& arg);

    CBaseNpc& m_npc;
    std::vector<std::unique_ptr<CInitiativeSkill>> m_skillList;
    std::unique_ptr<CInitiativeSkill> m_DefaultSkill;
    FightTimer m_comboTimer;
    uint32_t attackID = 0;
    uint32_t m_uiCurrUseSkillType = 0;
    struct {
        uint32_t first = 0; // of its steps
        int32_t mp = 0;     // what it took
        int64_t hp = 0;
        bool hasHit = false;
    } m_skillInUse;
};

} // namespace game
