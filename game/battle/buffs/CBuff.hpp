// One buff on one actor: its stacks, its time, and what it does at each tick.
#pragma once

#include "game/battle/skills/SkillRecords.hpp"
#include "game/core/time/FightClock.hpp"

#include <vector>

namespace game {

struct AttrContent;
struct BuffContent;

class CBuff {
public:
    CBuff(const BuffContent& row, CBaseNpc& npc, CBaseNpc* attacker, SkillupInfoPtr skillupInfo, bool special);
    ~CBuff(); // its effects go, and the holder has his own size again

    const BuffContent& BuffLoader() const { return m_pBuffInfo; }
    bool IsHelpfulBuff() const;
    bool Speical() const { return m_bSpecial; } // survives a release that is not forced
    float AttrPromotion() const;                // what the level of an active skill adds

    int16_t Amount() const { return m_nAmount; } // stacks; of a shield the blocks left
    void SetAmount(int16_t amount) { m_nAmount = amount; }
    float LeftTime() const; // for who shows it; -1: until it is taken away
    bool IsDeleted = false; // goes at the next update

    void Renew();                                                 // it was given again
    void Restart(CBaseNpc* attacker, SkillupInfoPtr skillupInfo); // the same, when it was about to go
    void PassOn(CBaseNpc& attacker, SkillupInfoPtr skillupInfo);  // one who gave it does no more; he still does
    void Refresh();                                               // the holder's size
    void ShowEffects();                                           // on the body that the holder has now
    void SetParticleEnabled(bool enabled);
    bool Update(); // once a frame; true when its time has run out

private:
    void SetLeftTime(float seconds);
    void Tick();
    bool BuffEffect(); // false when the holder is immune to it
    int64_t TickAmount() const;
    void RemoveEffects();

    const BuffContent& m_pBuffInfo;
    const AttrContent* m_pAttrInfo = nullptr;
    int16_t m_nAmount = 1;
    std::vector<uint32_t> m_particleIndex;
    FightTimer m_pTimer; // not started: it lasts until it is taken away
    FightTimer m_pPeriodTimer;
    bool m_bSpecial;
    CBaseNpc& m_pNpc;
    engine::Ref<CBaseNpc> m_pAttacker;
    SkillupInfoPtr m_pSkillupInfo;
};

} // namespace game
