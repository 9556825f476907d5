/*
 * Flies a projectile along a line that Place fixes once, while the object itself may go on
 * turning. FlyOn ends it by its distance from the thrower, and FlyCollision reports the actors it
 * touches.
 */
#include "game/effects/particles/CNonChaseFlyParticle.hpp"

#include "engine/physics/Collider.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/particles/Actors.hpp"

namespace game {

using engine::Transform;
using engine::Vector3;

CNonChaseFlyParticle::CNonChaseFlyParticle(uint32_t index, const ParticleContent& row, engine::Object& source,
                                           Vector3 destination, const CParticleHitInfo* hitInfo)
    : CFlyParticle(index, row, source, hitInfo, true), m_dstPosition(destination) {}

bool CNonChaseFlyParticle::Place(engine::Object& object) {
    if (!CFlyParticle::Place(object)) {
        return false;
    }
    Transform& place = object.GetTransform();
    // The direction is taken from where the object is now, so CFlyParticle::Place has to come
    // first.
    if (m_dstPosition != Vector3(0)) {
        place.SetForward(m_dstPosition - place.Position());
    }
    m_direction = place.Forward();
    return true;
}

void CNonChaseFlyParticle::FlyOn(float seconds) {
    if (GetGameObj()->Parent()) { // it may stick in somebody
        return;
    }
    Transform& place = GetGameObj()->GetTransform();
    place.SetRotation(place.Rotation() * Swerve()); // some turn on their way
    // Along m_direction and not the object's own forward: the swerve turns the object without
    // bending its path.
    Fly(m_direction, seconds);
    const float range = Argument(GetParticleInfo().FlyArgs, 0);
    // Measured from where the thrower is now, not from where the flight began; without a thrower
    // this check is skipped.
    if (m_srcTrans && glm::distance(m_srcTrans->GetTransform().Position(), place.Position()) >= range) {
        Remove();
    }
}

void CNonChaseFlyParticle::FlyCollision(engine::Collider& target, engine::Collider& mine) {
    engine::Object& object = target.GetObject();
    if (IsSource(target) || !object.ActiveInScene() || object.Layer() == DEFINE::TERRAINLAYER) {
        return;
    }
    // Scenery is ignored from now on; an actor without an index is passed over without a report.
    if (object.Layer() != DEFINE::AVATAR_LAYER && object.Layer() != DEFINE::MONSTER_LAYER) {
        mine.Ignore(target);
    } else if (const std::optional<uint32_t> index = Actors::IndexOf(object.Root())) {
        Report(*index, eChaseState::None);
    }
}

} // namespace game
