// How an actor gets about: where it goes, the way round walls, and turning.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "game/battle/skills/Commands.hpp"
#include "game/core/time/FightClock.hpp"

#include <optional>
#include <vector>

namespace engine {
class CharacterController;
class NavigationAgent;
class Object;
class Transform;
} // namespace engine

namespace game {

class CBaseNpc;

class ActorMoving {
public:
    explicit ActorMoving(CBaseNpc& npc) : m_npc(npc) {}

    void Begin();                                        // a life, or another shape; reads the speeds of its kind
    void SetCollider(engine::CharacterController* body); // that finds the ways
    void Release();

    // --- commands ---

    eCommandReply DoRunto(const RunToCommandArg& arg);
    eCommandReply DoTurning(const TurningCommandArg& arg);

    // --- one frame ---

    void Move(float speed, bool forceController, bool turn, float angle = 0); // towards its destination
    void MoveWalking(engine::Vector3 direction, float speed);                 // kept on the ground
    void UpdateTurn(engine::Vector3 direction, bool immediately, bool guide = false);
    void CheckGoThroughAirWall();

    bool CanMove() const; // its AI, its state and whoever holds it let it
    bool CanTurn() const;

    // --- where to ---

    void SetDestPosition(engine::Vector3 position, bool usePath);
    void UpdateDestPosition(); // it stays here
    void SetFollowTransform(engine::Transform* transform, bool usePath, bool setDestination);
    void EnablePathFinding(bool enable) { m_bUsePathFinding = enable; }

    // --- how fast ---

    float MoveSpeed() const { return m_fCurrSpeed; }
    void SetMoveSpeed(float speed);
    float WalkSpeed() const;
    float OrigionRunSpeed() const { return m_origionRunSpeed; }
    void SetOrigionSpeed(float walk, float run);
    void SetTurnSpeed(float radiansASecond) { m_turnSpeed = radiansASecond; }
    float TurningTime() const;

    // --- where it can stand (ActorMovingPlaces.cpp) ---

    void SetPosition(engine::Vector3 position, bool toIdle = false); // where it can stand
    void SetEulerY(float degrees);
    void TakeUp();                             // somebody carries it away from here …
    void SetDown(engine::Vector3 wanted);      // … and sets it free: as near to there as its own feet would lead it
    void FixPosition();                        // once it has its body: to the next free place
    void SetChanged() { m_hasChanged = true; } // into another, who stands here however near the others are
    float GetGoThroughPartialExtent() const;   // how far from a wall it stays

    bool IsInGround() const; // stands on it

    // Hero and others pass through each other while at least one of them asks for it.
    void IgnoreNpcCollsion(bool ignore); // counts its holders; all end with the actor
    static void ResetNpcCollision();     // a battle begins

private:
    void GoOn(float speed, bool forceController, bool turn, float angle);
    void Step(engine::Vector3 direction, float speed);
    void FollowTarget();
    void SetMoveActionSpeed(float speed); // its feet keep to the ground
    engine::Vector3 NextCorner();
    std::optional<engine::Vector3> BeforeWall(engine::Vector3 from, engine::Vector3 to) const; // if one is between

    CBaseNpc& m_npc;
    bool m_hasChanged = false;
    bool m_bUsePathFinding = false;
    engine::Vector3 m_destPosition{0};
    engine::Ref<engine::Object> m_followTrans;
    std::vector<float> m_AniMoveSpeed;
    float m_maxMoveSpeed = 0;
    float m_origionWalkSpeed = 0;
    float m_origionRunSpeed = 0;
    float m_fCurrSpeed = 0;
    float m_turnSpeed = 0;
    float m_fDeceleratePercent = 0;
    FightTimer m_moveTimer;
    engine::Vector3 m_lastMovePosition{0};
    engine::Vector3 m_lastUpdatePosition{0};
    std::optional<engine::Vector3> m_takenFrom; // where it stood last, while it cannot stand by itself
    engine::Ref<engine::NavigationAgent> m_nma;
    struct Path { // that it follows
        engine::Vector3 from{0};
        engine::Vector3 to{0};
        double askedAt = 0;
        bool reaches = true;
        engine::Vector3 next{0};
    };
    Path m_path;
    int m_collisionsIgnored = 0;
    static inline int s_collisionsIgnored = 0; // by all actors
};

} // namespace game
