/*
 * Keeps a list of who holds the actor and how, and answers questions by searching that list
 * instead of keeping counters. Give and TakeBack change the list first and then bring body and
 * state in line with it, because ChangeBody and KeepIn read the list as it stands at that moment.
 */
#include "game/battle/rules/ActorHolds.hpp"

#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/stage/BattleScene.hpp"

#include <algorithm>

namespace game {

void ActorHolds::Begin() {
    m_given = m_npc.CurrBattleScene() ? m_npc.CurrBattleScene()->Holds() : std::vector<GivenHold>();
}

void ActorHolds::Give(const Hold& hold, const void* giver) {
    const GivenHold given{hold, giver};
    if (std::ranges::find(m_given, given) != m_given.end()) {
        return;
    }
    m_given.push_back(given);
    ChangeBody(hold);
    if (m_npc.IsDead()) {
        return;
    }
    // Asked before deciding, because a stun has both: it enters its own state, while BreakOff
    // would send the actor to Idle.
    if (hold.state != eActionState::None) {
        m_npc.EnterState(hold.state);
    } else if (hold.deciding) {
        BreakOff();
    }
}

void ActorHolds::TakeBack(const Hold& hold, const void* giver) {
    if (std::erase(m_given, GivenHold{hold, giver}) == 0) {
        return;
    }
    ChangeBody(hold);
    // Stun and Grab share the Stun state: when one is taken back and the other stays, KeepIn still
    // finds Stun and the actor remains in it.
    if (hold.state != eActionState::None && !KeepIn(hold.state)) {
        m_npc.LeaveState(hold.state);
    }
}

bool ActorHolds::Forbid(bool Hold::*what) const {
    return std::ranges::any_of(m_given, [what](const GivenHold& given) { return given.hold.*what; });
}

bool ActorHolds::KeepIn(eActionState state) const {
    return std::ranges::any_of(m_given, [state](const GivenHold& given) { return given.hold.state == state; });
}

bool ActorHolds::IsNotCtrl() const {
    return KeepIn(eActionState::Stun) || KeepIn(eActionState::Frost);
}

void ActorHolds::ChangeBody(const Hold& changed) {
    if (changed.clips) {
        m_npc.Clips().SetApplyAnimator(!Forbid(&Hold::clips) && !m_npc.Body().ApplyRagdoll());
    }
    if (changed.moving && m_npc.Body().Model()) {
        m_npc.Clips().SetApplyRootMotion(m_npc.Clips().ApplyRootMotion());
    }
}

// Who cannot decide does not run on. The hero also ends what he has begun, and it costs him nothing.
void ActorHolds::BreakOff() {
    using enum eActionState;
    const eActionState state = m_npc.GetCurrActState();
    // The hero is stopped in whatever state he is; others are stopped just in these four, and
    // anything else they do runs on.
    if (m_npc.NpcSort() == eNpcSort::Avatar || state == Walk || state == Run || state == Roll || state == Attack) {
        m_npc.Skills().TakeSkillBack();
        m_npc.EnterState(Idle);
    }
}

} // namespace game
