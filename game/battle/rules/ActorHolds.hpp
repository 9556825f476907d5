// Who keeps an actor from doing as it likes, and what he forbids it meanwhile. Several may hold it at once: each takes
// back only what he has given, and it is free when the last one lets go.
//
// A way of holding somebody is one value. Those that the game knows stand here; a new one may stand where it is given.
#pragma once

#include "game/battle/BattleEnums.hpp"

#include <vector>

namespace game {

class CBaseNpc;

// What an actor cannot do.
struct Hold {
    bool living = false;   // anything: it stands still in the middle of what it does
    bool deciding = false; // what to do next, whether its AI leads it or the player
    bool skills = false;   // using any
    bool striking = false; // anybody, also with what it has begun before
    bool moving = false;   // from its place, whatever it does
    bool turning = false;
    bool clips = false;  // playing any: it keeps its pose
    bool seized = false; // being seized by somebody else

    eActionState state = eActionState::None; // one that lasts, and that it is in meanwhile

    bool operator==(const Hold&) const = default;
};

namespace HeldBy {

inline constexpr Hold Pause{.living = true, .skills = true, .clips = true}; // a screen lies over the fight
inline constexpr Hold Story{.deciding = true, .striking = true};            // all look at a boss, a story or the result
inline constexpr Hold Fall{.moving = true};                                 // all look at how a boss falls
inline constexpr Hold Gate{.deciding = true, .seized = true};               // a gate or a cart takes it elsewhere

constexpr Hold Helpless(eActionState state, bool seized = false) {
    return {.deciding = true, .skills = true, .turning = true, .seized = seized, .state = state};
}
inline constexpr Hold Stun = Helpless(eActionState::Stun);
inline constexpr Hold Frost = Helpless(eActionState::Frost);
inline constexpr Hold Grab = Helpless(eActionState::Stun, true); // with hands or a hook

} // namespace HeldBy

// A hold, and who has given it. Any address will do; nobody looks at what is there.
struct GivenHold {
    Hold hold;
    const void* giver;
    bool operator==(const GivenHold&) const = default;
};

class ActorHolds {
public:
    explicit ActorHolds(CBaseNpc& npc) : m_npc(npc) {}

    void Begin();                                   // a life: it is held by what holds everybody
    void Give(const Hold& hold, const void* giver); // twice counts once
    void TakeBack(const Hold& hold, const void* giver);
    bool Forbid(bool Hold::*what) const;
    bool KeepIn(eActionState state) const; // whatever it does at the moment
    bool IsNotCtrl() const;                // the player cannot lead it: it is stunned or frozen

private:
    void ChangeBody(const Hold& changed);
    void BreakOff();

    CBaseNpc& m_npc;
    std::vector<GivenHold> m_given;
};

} // namespace game
