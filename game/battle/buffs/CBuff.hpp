// One buff on one actor: its stacks, its time, and what it does at each tick.
#pragma once

#include "game/battle/skills/SkillRecords.hpp"
#include "game/tables/CharacterTables.hpp"

#include <vector>

namespace game {

class CBuffManager;

class CBuff {
public:
    CBuff(uint32_t uiBuffType, CBaseNpc& npc, CBaseNpc* attacker, SkillupInfoPtr skillupInfo, CBuffManager& parent,
          bool special);
    ~CBuff(); // its effects go

    uint32_t GetBuffType() const;
    const BuffContent* BuffLoader() const { return m_pBuffInfo; }
    bool IsHelpfulBuff() const;
    bool Speical() const { return m_bSpecial; } // survives a release that is not forced
    float EasyHertValue() const;                // share of damage that it adds, negative: takes away
    int32_t SkillUpLevel() const;
    const SkillUpContent* SkillUpLoader() const;

    int16_t Amount() const { return m_nAmount; } // stacks; of a shield the blocks left
    void SetAmount(int16_t amount) { m_nAmount = amount; }
    float LeftTime() const; // -1: until it is taken away
    void SetLeftTime(float seconds);
    bool IsDeleted = false; // goes at the next update

    void Refresh();                      // it was given again
    void ReplaceBy(uint32_t uiBuffType); // one stack of another one
    void SetParticleEnabled(bool enabled);
    void Update();

private:
    void BuffEffect();
    void CreateIntervalParticle();
    void UseSkill();

    const BuffContent* m_pBuffInfo = nullptr;
    const AttrContent* m_pAttrInfo = nullptr;
    const SkillContent* m_pIntervalSkillInfo = nullptr;
    int16_t m_nAmount = 1;
    std::vector<uint32_t> m_particleIndex;
    Timer m_pTimer;
    Timer m_pPeriodTimer;
    CBuffManager& m_parent;
    bool m_bSpecial;
    CBaseNpc& m_pNpc;
    engine::Ref<CBaseNpc> m_pAttacker;
    SkillupInfoPtr m_pSkillupInfo;
};

} // namespace game
