// Somebody who walks: an upright capsule that slides along walls and other characters and stands on the ground. It is a
// collider as well: rays hit it, triggers notice it, others are stopped by it; layers and ignored pairs count.
#pragma once

#include "engine/physics/Collider.hpp"

namespace engine {

class CharacterController final : public Capsule {
public:
    float stepOffset = 0.3f; // what is no higher is climbed
    float slopeLimit = 45;   // degrees; steeper ground is a wall

    // Moves the object. Sideways it slides along what is in its way; downwards it ends on the ground, at once if the
    // way leads so far; upwards nothing stops it. Also a way of zero frees it from what has closed on it. A controller
    // that is not running stays where it is. Two who walk against each other squeeze past after a moment: nobody is
    // stuck for ever.
    void Move(Vector3 way);
    // With so many metres a second, falling by gravity; the speed's own height does not count.
    void SimpleMove(Vector3 speed);

    bool Grounded() const { return m_grounded; } // after the last move
    bool Standing() const;                       // has not tried to walk for a moment

    static const std::vector<CharacterController*>& AllWalkers(); // that are running, in no order

    static void Describe(Fields& fields);

private:
    void OnEnable() override;
    void OnDisable() override;
    Shape MakeShape() const override;
    bool m_grounded = false;
    float m_fallSpeed = 0;
    double m_lastWalk = -1; // game time
    float m_stuck = 0;      // seconds, up to 2
};

} // namespace engine
