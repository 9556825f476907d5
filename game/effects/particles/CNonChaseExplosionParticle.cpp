/*
 * Steers a thrown ball down to a point on the ground. Place settles that point and keeps the
 * starting direction; FlyOn then turns the ball towards the point in each frame, with the swerve
 * on top, until it faces against its start and drops. FlyCollision reports the ground alone.
 */
#include "game/effects/particles/CNonChaseExplosionParticle.hpp"

#include "engine/physics/Collider.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"

namespace game {

using engine::Transform;
using engine::Vector3;

CNonChaseExplosionParticle::CNonChaseExplosionParticle(uint32_t index, const ParticleContent& row,
                                                       engine::Object& source, Vector3 destination,
                                                       const CParticleHitInfo* hitInfo)
    : CFlyParticle(index, row, source, hitInfo, true), m_dstPosition(destination) {}

bool CNonChaseExplosionParticle::Place(engine::Object& object) {
    if (!CFlyParticle::Place(object)) {
        return false;
    }
    const Transform& place = object.GetTransform();
    // A ball at x = 10 that looks along x, with a first argument of 8, aims at x = 18.
    if (m_dstPosition == Vector3(0)) {
        m_dstPosition = place.Position() + place.Forward() * Argument(GetParticleInfo().FlyArgs, 0);
    }
    // Where no ground is found the point stays as it was.
    m_dstPosition = Common::GroundPosition(m_dstPosition, DEFINE::TERRAINLAYER).value_or(m_dstPosition);
    m_start = place.Forward();
    return true;
}

// Its box stands on it, so that the ball itself touches the ground and not what surrounds it.
void CNonChaseExplosionParticle::Shown(engine::Object& object) {
    CFlyParticle::Shown(object);
    if (auto* const box = object.GetBelow<engine::BoxCollider>()) {
        box->SetCentre({0, box->Size().y / 2, 0});
    }
}

void CNonChaseExplosionParticle::FlyOn(float seconds) {
    if (GetGameObj()->Parent()) {
        return;
    }
    Transform& place = GetGameObj()->GetTransform();
    if (!m_falling) {
        place.LookAt(m_dstPosition);
        place.SetRotation(place.Rotation() * Swerve());
        // Below zero it has turned more than 90 degrees from its start. The flag stays set, so
        // that LookAt cannot turn it back to a point it has passed.
        if (glm::dot(m_start, place.Forward()) < 0) {
            m_falling = true;
            place.SetForward(-engine::Up);
        }
    }
    Fly(place.Forward(), seconds);
}

void CNonChaseExplosionParticle::FlyCollision(engine::Collider& target, engine::Collider& mine) {
    if (IsSource(target) || !target.GetObject().ActiveInScene()) {
        return;
    }
    mine.Ignore(target);
    if (target.GetObject().Layer() == DEFINE::TERRAINLAYER) {
        Report(0, eChaseState::None);
    }
}

} // namespace game
