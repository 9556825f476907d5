/*
 * Puts an effect at a point, or at somebody whom it then follows. The constructors differ in
 * whether m_srcTrans is set: Place uses the stored position and direction for both, but Update
 * moves the object only while there is somebody to follow and he is active.
 */
#include "game/effects/particles/CGroundParticle.hpp"

#include "engine/scene/Object.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"

namespace game {

using engine::Object;
using engine::Transform;
using engine::Vector3;

namespace {

constexpr float AboveGround = 0.2f; // slabs rise a little

} // namespace

CGroundParticle::CGroundParticle(uint32_t index, const ParticleContent& row, Vector3 position, Vector3 toward,
                                 bool ignorePause)
    : CParticle(index, row, ignorePause), m_position(position), m_toward(toward) {}

CGroundParticle::CGroundParticle(uint32_t index, const ParticleContent& row, Object& followed, bool ignorePause)
    : CParticle(index, row, ignorePause) {
    Object* const middle = Common::GetBone(followed, "BP_Buff");
    // Without that bone it follows the object itself.
    m_srcTrans = middle ? middle : &followed;
    m_position = m_srcTrans->GetTransform().Position();
    m_toward = m_srcTrans->GetTransform().Forward();
}

bool CGroundParticle::Place(Object& object) {
    const Vector3& offset = GetParticleInfo().Offset;
    Transform& place = object.GetTransform();
    // A zero vector has no direction; the object then keeps the rotation it has.
    if (m_toward != Vector3(0)) {
        place.SetForward(engine::AngleAxis(GetParticleInfo().OffsetAngel, engine::Up) * m_toward);
    }
    place.SetPosition(m_position + place.Forward() * offset.x + place.Up() * offset.y - place.Right() * offset.z);
    return true;
}

void CGroundParticle::Update() {
    CParticle::Update();
    if (!Playing() || !m_srcTrans || !m_srcTrans->ActiveInScene()) {
        return;
    }
    Vector3 position = m_srcTrans->GetTransform().Position();
    if (ParticleType() == eParticleType::GroundTerrainLayer) {
        // Where no ground is found his own height counts, and the 0.2 metres are added to either.
        position = Common::GroundPosition(position, DEFINE::TERRAINLAYER).value_or(position) + engine::Up * AboveGround;
    }
    GetGameObj()->GetTransform().SetPosition(position);
}

} // namespace game
