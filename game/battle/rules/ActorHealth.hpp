// What an actor has left: health, and energy for its skills.
#pragma once

#include <cstdint>

namespace game {

class CBaseNpc;

class ActorHealth {
public:
    explicit ActorHealth(CBaseNpc& npc) : m_npc(npc) {}

    void Begin();   // a life
    void Recover(); // once a second

    int64_t GetHp() const { return m_nHp; }
    void SetHp(int64_t hp) { m_nHp = hp; } // nothing follows from it
    int64_t GetMaxHp() const;
    double Share() const;                                   // of the most that it has left
    void AddHp(int64_t change, CBaseNpc* source = nullptr); // who loses the last of it dies

    int32_t GetMp() const { return m_nMp; }
    void SetMp(int32_t mp);
    int32_t GetMaxMp() const;
    void AddMp(int32_t change);

    bool LockHP = false; // for stages that want somebody to live: it does not fall below LockHPValue
    int32_t LockHPValue = 0;

private:
    void Change(int64_t change, CBaseNpc* source);

    CBaseNpc& m_npc;
    int64_t m_nHp = 0;
    int32_t m_nMp = 0;
    double m_secondHpCount = 0; // recovered and not yet given
    double m_secondMpCount = 0;
};

} // namespace game
