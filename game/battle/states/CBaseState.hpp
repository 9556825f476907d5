// One thing that an actor can be busy with. Its kind says how long it lasts and what the actor may do meanwhile; its
// class, if that is not all, drives the actor each frame. An actor keeps one object for each of its states.
#pragma once

#include "game/battle/BattleEnums.hpp"
#include "game/core/time/FightClock.hpp"

#include <optional>
#include <string>
#include <vector>

namespace game {

class CBaseNpc;

enum class eCheckActState { NONE = 0, StartCheck = 1, CheckOver = 2 }; // the length of its clip is still being asked

class CBaseState {
public:
    static constexpr std::nullopt_t AsBefore = std::nullopt;
    struct Kind {
        bool takesClipTime = false; // lasts as long as the clip it plays…
        bool special = false;       // …or the actor is only busy for so long
        bool lasts = false;         // is asked for until it is left, and comes back when what broke it ends
        bool breakable = true;

        bool moves = false; // by its own will; it may be pushed
        bool turns = false;
        std::optional<float> turnSpeed;         // radians a second
        std::optional<bool> rootMotion = false; // its clips move it
        std::optional<bool> findsWay = false;   // round walls
        std::optional<float> ownClip;           // GetActionName, faded in by such a share of its length
        bool frees = false;                     // what the actor did before keeps it busy no more
    };
    CBaseState(CBaseNpc& npc, eActionState state, Kind kind);
    virtual ~CBaseState() = default;

    eActionState GetState() const { return m_state; }
    bool LastState() const { return m_kind.lasts; }
    bool CanBeBreak() const { return m_kind.breakable; }
    bool CanMove() const { return m_canMove; }
    bool CanTurn() const { return m_canTurn; }
    eCheckActState CheckActState() const { return m_eCheckState; }

    // Effects that go when the state is broken.
    void AddParticle(uint32_t index);

    void SetActionInfo(const std::string& actionName, float speed); // plays it at once
    void SetActionInfo(float speed);                                // the state's own clip, played by its entry
    void SetActionSpeed(float speed);

    // The actor slides so far, after a delay. A speed of 0 counts as none.
    virtual void SetHorizontalInfo(float distance, float speed, float delay);
    virtual void SetTimer(float seconds); // until it leaves itself; -1: no timer

    // Each override calls its base first.
    virtual void EnterState();
    virtual void LeaveState();
    virtual void BreakState(); // another state takes over
    virtual float GetActionTime();
    virtual void Update();

protected:
    virtual void End() {}                              // left or broken
    void ForgetParticles() { m_particleList.clear(); } // they stay

    CBaseNpc& m_pNpc;
    bool m_canMove;
    bool m_canTurn;
    float m_fActionSpeed = 1;
    eCheckActState m_eCheckState = eCheckActState::NONE;
    double m_fCheckTime = 0;
    FightTimer m_pTimer;
    float m_fTime = -1;
    std::string m_szActionName;

    float m_fHorizontalSpeed = 0;
    float m_fHorizontalDis = 0;
    float m_fHorDealyTime = 0;
    FightTimer m_pHorzontalTimer;
    FightTimer m_pHorDelayTimer;

private:
    void Over();

    const eActionState m_state;
    const Kind m_kind;
    std::vector<uint32_t> m_particleList;
};

} // namespace game
