/*
 * Moves a character through the scene without the physics library. Move makes a Walk, which
 * gathers once what is in reach, goes sideways in short steps, pushing its circle out of whatever
 * it overlaps after each, and finally looks for ground below; the difference between start and end
 * then moves the object. Sideways and downwards are separate: low things and ground that is not
 * too steep are no hindrance to the steps and are left to the landing. Move also keeps count of
 * how long the character has hardly come on, which lets it pass closer to others who walk.
 */
#include "engine/physics/CharacterController.hpp"

#include "engine/base/Clock.hpp"
#include "engine/physics/Layers.hpp"
#include "engine/scene/Object.hpp"

namespace engine {

REGISTER_COMPONENT(CharacterController);

namespace {

constexpr float Gap = 0.03f;       // between the capsule and the ground
constexpr float Loosening = 0.05f; // how far two who stand in each other come apart in one move
// A smaller overlap counts as none; otherwise rounding could keep Settle pushing for ever tinier
// distances.
constexpr float Tolerance = 0.001f;

std::vector<CharacterController*>& Walkers() {
    static auto& walkers = *new std::vector<CharacterController*>; // they may outlive every static thing
    return walkers;
}

Vector3 Flat(Vector3 vector) {
    return {vector.x, 0, vector.z};
}

// One move of a character, seen from above: a circle among what is in reach.
class Walk {
public:
    // `slim`: what part of the usual distance it keeps from others who walk.
    Walk(const CharacterController& walker, Vector3 way, float slim);

    void Step(Vector3 way); // sideways
    bool Land(float drop);  // true when there is ground
    Vector3 at;             // the middle of the soles

private:
    // Another character, as a circle that stays where it was when the move began.
    struct Person {
        Vector3 at;
        float apart; // how near one may come
    };
    bool Settle();
    bool PushOut(Vector3 centre, float distance);
    bool PushOutOf(const Collider& solid);
    bool PushOutOfBox(const Shape& box);
    bool FeelAround(const Collider& solid);
    float HowFarSunk(const Shape& box) const;

    const CharacterController& m_walker;
    float m_radius;
    float m_height;
    std::vector<Person> m_people;
    std::vector<const Collider*> m_solids;
};

// Looks at the colliders only once for the whole move, so the reach must cover all of the way.
Walk::Walk(const CharacterController& walker, Vector3 way, float slim) : m_walker(walker) {
    const Shape& self = walker.InWorld();
    // The soles are Gap below the capsule: with its centre at 1.03 and half its height 1, they are
    // at 0.
    at = self.bounds.centre - Vector3(0, self.bounds.extents.y + Gap, 0);
    m_radius = self.radius;
    m_height = 2 * self.bounds.extents.y;
    const float reach = m_radius + glm::length(Flat(way));
    // A way down extends the search, so that the ground it ends on is found.
    const float lowest = at.y + std::min(way.y, 0.0f);
    for (const Collider* const other : Collider::AllSimulated()) {
        if (other->IsTrigger() || other == &walker) {
            continue;
        }
        const Shape& shape = other->InWorld();
        const Vector3 between = Flat(shape.bounds.centre - at);
        const float near = reach + shape.reach;
        if (glm::dot(between, between) > near * near || shape.bounds.Max().y < lowest ||
            shape.bounds.Min().y > at.y + m_height || !walker.Meets(*other)) {
            continue;
        }
        // Of the same kind means it is a CharacterController too, which the cast relies on.
        if (&other->Kind() == &walker.Kind()) {
            const bool walks = !static_cast<const CharacterController*>(other)->Standing();
            const float apart = (m_radius + shape.radius) * (walks ? slim : 1);
            // Never much more than the present distance, so that two who overlap part gently
            // instead of jumping: with 0.8 wanted and 0.5 there, this move asks for 0.55.
            m_people.push_back({shape.bounds.centre, std::min(apart, glm::length(between) + Loosening)});
        } else {
            m_solids.push_back(other);
        }
    }
}

void Walk::Step(Vector3 way) {
    const Vector3 before = at;
    at += way;
    if (!Settle()) { // no room for a circle there
        // Goes back to where the step began and settles there instead, since something may have
        // closed on that place as well. If that fails too, the walker stays where the first
        // attempt left it.
        const Vector3 squeezed = std::exchange(at, before);
        if (!Settle()) {
            at = squeezed;
        }
    }
}

// Moves it out of everything. Walls come last in each round, so that nobody is pushed through one.
bool Walk::Settle() {
    // Leaving one thing can lead into the next, as in a corner, so it goes round again. Only a
    // round without any push counts as success.
    for (int round = 0; round < 5; ++round) {
        bool pushed = false;
        for (const Person& person : m_people) {
            pushed |= PushOut(person.at, person.apart);
        }
        for (const Collider* const solid : m_solids) {
            pushed |= PushOutOf(*solid);
        }
        if (!pushed) {
            return true;
        }
    }
    return false;
}

bool Walk::PushOut(Vector3 centre, float distance) {
    const Vector3 away = Flat(at - centre);
    const float length = glm::length(away);
    if (length > distance - Tolerance) {
        return false;
    }
    // In the very centre there is no way out to prefer, so it goes to the walker's right.
    // Otherwise it moves straight away until the distance is just reached: at 0.5 of 0.8 by 0.3.
    at += (length > Tolerance ? away / length : m_walker.GetTransform().Right()) * (distance - length);
    return true;
}

bool Walk::PushOutOf(const Collider& solid) {
    const Shape& shape = solid.InWorld();
    // What ends below the step is climbed by Land, and what begins above the head is walked under.
    if (shape.bounds.Max().y <= at.y + m_walker.stepOffset || shape.bounds.Min().y >= at.y + m_height) {
        return false;
    }
    if (shape.upright) {
        return PushOutOfBox(shape);
    }
    // Both are flattened first, so a leaning capsule counts as wide as its shadow.
    return shape.kind == Shape::Kind::Round
               ? PushOut(NearestOnLine(Flat(shape.ends[0]), Flat(shape.ends[1]), Flat(at)), m_radius + shape.radius)
               : FeelAround(solid);
}

bool Walk::PushOutOfBox(const Shape& box) {
    const Vector3 away = Flat(at - box.bounds.centre);
    const float right = glm::dot(away, box.axes[0]), forward = glm::dot(away, box.axes[2]);
    // The part of the way that lies beyond the box; without it one is at the nearest point of the
    // rectangle. With half a width of 1 and the walker at 1.2, that is 0.2, and a radius of 0.4
    // pushes it out by another 0.2.
    const Vector3 outside = box.axes[0] * (right - glm::clamp(right, -box.half.x, box.half.x)) +
                            box.axes[2] * (forward - glm::clamp(forward, -box.half.z, box.half.z));
    if (outside != Vector3(0)) {
        return PushOut(at - outside, m_radius);
    }
    // It stands in the ground rather than in a wall, and Land will lift it.
    if (HowFarSunk(box) > 0) {
        return false;
    }
    // It has closed on the walker, who leaves it where it is thinnest.
    const float toSide = box.half.x - std::abs(right), toFront = box.half.z - std::abs(forward);
    // To the nearer edge and a radius beyond: at 0.7 of 1 with a radius of 0.4 it moves by 0.3 +
    // 0.4, to 1.4.
    at += toSide < toFront ? box.axes[0] * std::copysign(toSide + m_radius, right)
                           : box.axes[2] * std::copysign(toFront + m_radius, forward);
    return true;
}

// Anything else: in sixteen directions at knee and breast.
bool Walk::FeelAround(const Collider& solid) {
    const float steepest = std::cos(glm::radians(m_walker.slopeLimit));
    bool pushed = false;
    for (int i = 0; i < 32; ++i) {
        // Even numbers feel just above the step, odd ones at 0.7 of the height. Both of a pair
        // share a direction: 2 and 3 look along 22.5 degrees.
        const float height = i % 2 == 0 ? m_walker.stepOffset + 0.01f : m_height * 0.7f;
        const Vector3 direction = AngleAxis(static_cast<float>(i / 2) * 22.5f, Up) * Forward;
        const std::optional<RayHit> hit = solid.Hit({at + Up * height, direction}, m_radius * 1.05f);
        // A normal that points up more than the slope limit allows belongs to ground, at 45
        // degrees from a y of about 0.71. One without a sideways part gives no direction to push.
        if (hit && hit->normal.y < steepest && Flat(hit->normal) != Vector3(0)) {
            const Vector3 out = Normalized(Flat(hit->normal));
            // How much of the radius is lacking before the wall, measured square to it: 0.3 away
            // with a radius of 0.4 lacks 0.1. Later rays start from the corrected place.
            const float missing = m_radius - glm::dot(at - hit->point, out);
            if (missing > Tolerance) {
                at += out * missing;
                pushed = true;
            }
        }
    }
    return pushed;
}

// How far it stands in an upright box from which up is the shortest way out: the ground.
float Walk::HowFarSunk(const Shape& box) const {
    const Vector3 away = at - box.bounds.centre;
    const float toSide = std::min(box.half.x - std::abs(glm::dot(away, box.axes[0])),
                                  box.half.z - std::abs(glm::dot(away, box.axes[2])));
    const float toTop = box.half.y - away.y;
    // 0.1 below the top and 0.4 from the nearest side gives 0.1; nearer to a side than to the top
    // gives 0. Over the box the result can be negative, which its callers take as not sunk.
    return box.upright && toTop < toSide ? toTop : 0;
}

bool Walk::Land(float drop) {
    if (drop > 0) {
        at.y += drop;
        return false;
    }
    std::optional<float> ground;
    for (const Collider* const solid : m_solids) {
        // The ray starts above the soles by a step, or from just over the top of a box that it has
        // sunk in deeper. So it finds ground to climb as well as ground to fall on.
        const float above = std::max(HowFarSunk(solid->InWorld()) + 0.01f, m_walker.stepOffset);
        const std::optional<RayHit> hit = solid->Hit({at + Up * above, -Up}, above - drop);
        // The highest ground wins. Other characters are not among the solids, so nobody lands on
        // them.
        if (hit && (!ground || hit->point.y > *ground)) {
            ground = hit->point.y;
        }
    }
    at.y = ground.value_or(at.y + drop);
    return ground.has_value();
}

} // namespace

void CharacterController::Move(Vector3 way) {
    // One infinite or undefined part spoils the product, so a single test covers all three.
    if (!Running() || !std::isfinite(glm::dot(way, way))) {
        return;
    }
    // From the full distance when it comes on freely, over half of it after 1 second stuck, to
    // none after 2.
    Walk walk(*this, way, 1 - m_stuck / 2);
    const Vector3 start = walk.at;
    const Vector3 sideways = Flat(way);
    // Never so far at once that it could come out behind a thin wall.
    const float farthest = std::max(InWorld().radius / 2, 0.05f);
    // At least one step, so that a way of zero still settles. A way of 0.5 with a radius of 0.4
    // gives 0.5 / 0.2 = 2.5, thus 3 steps; the limit of 1000 bounds the work for a huge way.
    const int steps = 1 + static_cast<int>(std::min(glm::length(sideways) / farthest, 1000.0f));
    for (int i = 0; i < steps; ++i) {
        walk.Step(sideways / static_cast<float>(steps));
    }
    // Only now, as the ground that counts is the one under the new place.
    m_grounded = walk.Land(way.y);
    if (walk.at != start) {
        GetTransform().Move(walk.at - start);
    }
    if (sideways == Vector3(0)) {
        m_stuck = 0;
        return;
    }
    m_lastWalk = Clock::GameTime();
    // Compares the progress along the wished way with 0.3 of it. Wishing 0.1 and coming 0.02 far
    // gives 0.002 against 0.003: stuck.
    const bool comesOn = glm::dot(walk.at - start, sideways) > 0.3f * glm::dot(sideways, sideways);
    m_stuck = std::clamp(m_stuck + (comesOn ? -Clock::Delta() : Clock::Delta()), 0.0f, 2.0f);
}

void CharacterController::SimpleMove(Vector3 speed) {
    // On the ground the fall starts anew with one frame of gravity, not with 0, so the move still
    // leads down a little and keeps finding the ground. Takes a whole frame's time, so it is meant
    // for one call a frame.
    m_fallSpeed = (m_grounded ? 0 : m_fallSpeed) + Layers::Gravity().y * Clock::Delta();
    Move((Flat(speed) + Vector3(0, m_fallSpeed, 0)) * Clock::Delta());
}

bool CharacterController::Standing() const {
    // The last walk starts at -1, so one who has never walked stands from the beginning.
    return Clock::GameTime() - m_lastWalk > 0.2;
}

const std::vector<CharacterController*>& CharacterController::AllWalkers() {
    return Walkers();
}

void CharacterController::OnEnable() {
    Collider::OnEnable();
    Walkers().push_back(this);
}

void CharacterController::OnDisable() {
    Collider::OnDisable();
    std::erase(Walkers(), this);
}

Shape CharacterController::MakeShape() const {
    // Upright in the world even if the object is tilted, unlike a CapsuleCollider.
    return MakeCapsule(Up);
}

void CharacterController::Describe(Fields& fields) {
    DescribeCapsule(fields);
    fields.Add("step offset", &CharacterController::stepOffset);
    fields.Add("slope limit", &CharacterController::slopeLimit);
}

} // namespace engine
