// Who is near enough to an actor to be seen, in the order of coming (BaseNpcTargetTrigger tells).
#pragma once

#include "engine/base/Ref.hpp"

#include <vector>

namespace game {

class BaseNpcTargetTrigger;
class CBaseNpc;

class ActorSight {
public:
    static constexpr float RangeRadius = 12;

    explicit ActorSight(CBaseNpc& npc) : m_npc(npc) {}

    void AddRangeTrigger();       // it sees and is seen with this body
    void SetRadius(float radius); // never less than the one above
    void SeeAllies() { m_rangeNpcIncludeAlly = true; }
    void Begin() { m_rangeNpcIncludeAlly = false; } // a life
    void Clear() { m_rangeNpcList.clear(); }

    std::vector<CBaseNpc*> GetRangeNpcList() const;      // a copy: those that live
    CBaseNpc* IsSnuglyNpc(float deviationPercent) const; // who stands so close that they touch, or nearly
    void NpcEnterRange(CBaseNpc& npc);
    void NpcLeaveRange(CBaseNpc& npc);
    void AddRangeNpc(CBaseNpc& npc); // whoever it is
    void RemoveRangeNpc(CBaseNpc& npc);

private:
    CBaseNpc& m_npc;
    std::vector<engine::Ref<CBaseNpc>> m_rangeNpcList;
    bool m_rangeNpcIncludeAlly = false;
    engine::Ref<BaseNpcTargetTrigger> m_pBaseNpcTargetTrigger;
};

} // namespace game
