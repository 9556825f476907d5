// Auras: who stands near their owner has their buff.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "engine/base/Ref.hpp"
#include "game/battle/skills/SkillRecords.hpp"
#include "game/core/time/FightClock.hpp"

#include <memory>
#include <vector>

namespace game {

struct AuraContent;

class CAura : public engine::Referable {
public:
    CAura(const AuraContent& row, CBaseNpc& npc, SkillupInfoPtr skillupInfo);

    uint32_t BuffID() const;
    CBaseNpc& Owner() const { return m_pNpc; }
    const SkillupInfoPtr& SkillupInfo() const { return m_pSkillUpInfo; }

    bool Update();  // false when it is over
    void Release(); // everybody loses its buff

private:
    bool PayUpkeep(); // false while the owner cannot

    const AuraContent& m_pAuraLoader;
    CBaseNpc& m_pNpc;
    FightTimer m_pDurationTimer;
    uint32_t m_particleIndex = 0;
    float m_totalCostValue = 0;
    SkillupInfoPtr m_pSkillUpInfo;
};

// Those that an actor gives out, and those in which it stands.
class CAuraManger {
public:
    explicit CAuraManger(CBaseNpc& npc) : m_pNpc(npc) {}
    void Clear(); // the actor leaves the battle

    void AddAura(uint32_t uiAuraID, SkillupInfoPtr skillupInfo); // one of each id
    void DelAura(uint32_t uiAuraID);                             // at the next update
    CAura* GetAura(uint32_t uiAuraID) const;

    void Update();
    void ForceLoseEffect(CBaseNpc& npc); // it is out of reach
    void Release();

    void EnterAura(CAura& aura); // it stands in it now, and has its buff
    void LeaverAura(CAura& aura);
    void ClearAllAura();                        // of both
    void ForgetOthers() { m_auraList.clear(); } // who rises in one has its buff again

private:
    CBaseNpc& m_pNpc;
    std::vector<engine::Ref<CAura>> m_auraList; // in which it stands
    engine::OrderedMap<uint32_t, std::unique_ptr<CAura>> m_auraDict;
    std::vector<uint32_t> m_delList;
};

} // namespace game
