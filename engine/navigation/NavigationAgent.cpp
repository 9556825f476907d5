/*
 * Walks an object along a path that is searched anew in each frame, so detours follow the people
 * who move. Between frames only the destination, the speed reached and whether it walks are kept.
 * FindPath asks the mesh and puts one corner beside the first character in the way; OnUpdate
 * spends the frame's distance along the corners, turns the object, and lets KeepOutOfOthers
 * correct the position before it is set. SetDestination starts this, and it ends on arrival,
 * without a path or when disabled.
 */
#include "engine/navigation/NavigationAgent.hpp"

#include "engine/base/Clock.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/scene/Object.hpp"

namespace engine {

REGISTER_COMPONENT(NavigationAgent);

namespace {

constexpr float Ahead = 6;      // metres in which others matter
constexpr float Spacing = 0.1f; // between two who pass each other

Vector3 Flat(Vector3 vector) {
    return {vector.x, 0, vector.z};
}

struct Obstacle {
    Vector3 away; // from the start of the path
    float radius; // that the path has to keep
};

// The first one who stands on the leg. Whoever stands at its end is where it leads to.
std::optional<Obstacle> FirstOnLeg(Vector3 start, Vector3 leg, const CharacterController* walker, float radius) {
    // The leg must not be zero, or the direction would be a division by zero; FindPath sees to
    // that.
    const float length = glm::length(leg);
    const Vector3 direction = leg / length;
    std::optional<Obstacle> first;
    // Shrinks to each one found, so the nearest along the leg remains, whatever the order of the
    // list.
    float nearest = std::min(length, Ahead);
    for (const CharacterController* const other : CharacterController::AllWalkers()) {
        const Shape& shape = other->InWorld();
        const Vector3 away = Flat(shape.bounds.centre - start);
        const float along = glm::dot(away, direction);
        // With two radii of 0.5 m this is 1.1 m: somebody 3 m ahead and 0.4 m aside is in the way,
        // somebody 1.2 m aside is not.
        const float apart = radius + shape.radius + Spacing;
        if (along > 0 && along < nearest && glm::length(away - direction * along) < apart &&
            glm::length(away - leg) > apart && other != walker && other->Standing() &&
            (!walker || walker->Meets(*other))) {
            first = {away, apart};
            nearest = along;
        }
    }
    return first;
}

// Where a straight line from the start touches the circle around an obstacle, on one side of it.
Vector3 PassingPoint(const Obstacle& obstacle, float side) {
    // Not zero, as FirstOnLeg only reports those who are ahead of the start.
    const float distance = glm::length(obstacle.away);
    const Vector3 direction = obstacle.away / distance;
    const Vector3 across = glm::cross(Up, direction) * side;
    // From inside the circle no line touches it, and the root below would be of a negative number.
    // So it first goes straight sideways.
    if (distance <= obstacle.radius) { // pressed against it
        return across * obstacle.radius;
    }
    // At distance 5 and radius 3 the sine is 0.6 and the cosine 0.8: the point is 4 m from the
    // start, 3.2 m ahead and 2.4 m aside, and exactly 3 m from the obstacle.
    const float sine = obstacle.radius / distance, cosine = std::sqrt(1 - sine * sine);
    return (direction * cosine + across * sine) * (distance * cosine);
}

} // namespace

NavigationPath NavigationAgent::FindPath(Vector3 to) const {
    NavigationPath path = NavigationMesh::FindPath(GetTransform().Position(), to, areas);
    if (path.corners.size() < 2) {
        return path;
    }
    const Vector3 start = path.corners[0];
    const Vector3 leg = Flat(path.corners[1] - start);
    const CharacterController* const walker = GetObject().GetAbove<CharacterController>();
    // Corners that lie straight above each other give a flat leg of zero, which has no direction
    // and no obstacle.
    const std::optional<Obstacle> obstacle =
        leg == Vector3(0) ? std::nullopt : FirstOnLeg(start, leg, walker, walker ? walker->InWorld().radius : radius);
    if (obstacle) {
        // On the nearer side, unless a wall is there.
        const float nearer = glm::cross(leg, obstacle->away).y > 0 ? -1.0f : 1.0f;
        // If walls stand on both sides, the path stays straight, and KeepOutOfOthers holds the
        // walker back.
        for (const float side : {nearer, -nearer}) {
            const Vector3 corner = start + PassingPoint(*obstacle, side);
            if (NavigationMesh::Straight(start, corner, areas)) {
                path.corners.insert(path.corners.begin() + 1, corner);
                break;
            }
        }
    }
    return path;
}

void NavigationAgent::SetDestination(Vector3 destination) {
    m_destination = destination;
    // While it is not running, the destination is kept but no walk begins.
    m_walking = Running();
}

void NavigationAgent::Stop() {
    m_walking = false;
    m_currentSpeed = 0;
}

void NavigationAgent::OnUpdate() {
    if (!m_walking || Clock::Delta() == 0) {
        return;
    }
    const NavigationPath path = FindPath(m_destination);
    if (path.corners.size() < 2) {
        Stop();
        return;
    }
    m_currentSpeed = MoveTowards(m_currentSpeed, speed, acceleration * Clock::Delta());
    Transform& transform = GetTransform();
    Vector3 at = transform.Position();
    float way = m_currentSpeed * Clock::Delta();
    // With 0.5 m to go and corners after 0.2 m and 1 m more, it takes the first, walks 0.3 m of
    // the next leg and ends with -0.7. Only a walk past the last corner leaves something over,
    // which means arrival.
    for (size_t i = 1; i < path.corners.size() && way > 0; ++i) {
        const float distance = glm::distance(at, path.corners[i]);
        at = MoveTowards(at, path.corners[i], way);
        way -= distance;
    }
    // Has to come before the position is set, because the step is measured from the old one. It
    // looks along the path, not where others push it.
    if (const Vector3 step = Flat(at - transform.Position()); step != Vector3(0)) {
        transform.TurnTowards(LookRotation(step), angularSpeed * Clock::Delta());
    }
    transform.SetPosition(KeepOutOfOthers(at));
    if (way > 0) {
        Stop(); // there
    }
}

const CharacterController* NavigationAgent::Body() const {
    return GetObject().GetAbove<CharacterController>();
}

float NavigationAgent::Girth() const {
    const CharacterController* const body = Body();
    return body ? body->InWorld().radius : radius;
}

Vector3 NavigationAgent::KeepOutOfOthers(Vector3 at) const {
    const CharacterController* const body = Body();
    const Vector3 before = GetTransform().Position();
    const Vector3 wanted = at;
    for (const CharacterController* const other : CharacterController::AllWalkers()) {
        const Vector3& centre = other->InWorld().bounds.centre;
        // Those who already overlap are not thrown apart, they only come no nearer. If 1 m is due
        // but they were 0.8 m apart, a step to 0.6 m is pushed back to 0.8 m.
        const float apart = std::min(Girth() + other->InWorld().radius, glm::length(Flat(before - centre)));
        const Vector3 away = Flat(at - centre);
        const float distance = glm::length(away);
        if (distance < apart && distance > 0 && other != body && (!body || body->Meets(*other))) {
            at += away * (apart / distance - 1);
        }
    }
    // A push may end beside the mesh: then the nearest point within 1 m counts, or it stays where
    // it was.
    return at == wanted ? at : NavigationMesh::Nearest(at, 1, areas).value_or(before);
}

void NavigationAgent::Describe(Fields& fields) {
    fields.Add("speed", &NavigationAgent::speed);
    fields.Add("acceleration", &NavigationAgent::acceleration);
    fields.Add("angular speed", &NavigationAgent::angularSpeed);
    fields.Add("radius", &NavigationAgent::radius);
    fields.Add("areas", &NavigationAgent::areas);
}

} // namespace engine
