// What may happen to an actor, and from whom: its kind, its buffs and its passive skills keep it from much.
#pragma once

#include "game/battle/BattleEnums.hpp"
#include "game/tables/Columns.hpp"

namespace game {

class CBaseNpc;

class ActorGuard {
public:
    explicit ActorGuard(CBaseNpc& npc) : m_npc(npc) {}

    bool IsOverlord() const; // it carries on, whatever strikes it
    bool CanBeHit() const;   // so that it winces
    bool CanBeatDown() const;
    bool CanBeatFly() const;
    bool CanBeAttract() const;
    bool CanBeStun() const;
    bool CanBeTaunt() const;
    bool CanBeGrab() const;

    bool IsImmediateDead() const; // scripts may end it at once
    bool IsCanbeBingo() const;    // blows may be critical
    bool IsSecondDamageImmune() const;
    bool IsMoveLimitImmune() const;
    bool IsDamageReflexImmune() const;
    bool IsSuckBloodImmune() const;

private:
    CBaseNpc& m_npc;
};

// The one test that every effect of one actor on another passes (eAffectType, eAffectEffect, eLockType).
bool AffectResult(int32_t affectType, int32_t affectEffect, const CBaseNpc& source, const CBaseNpc& target,
                  eEffectRangeType range, const IntList* lockList);

} // namespace game
