#include "game/effects/particles/CBindParticle.hpp"

#include "engine/render/ParticleSystem.hpp"
#include "game/core/CommonSpace.hpp"

namespace game {

using engine::Object;
using engine::Transform;

CBindParticle::CBindParticle(uint32_t index, const ParticleContent& row, Object& parent, BindOptions options)
    : CParticle(index, row, options.ignorePause), m_Parent(&parent),
      m_bindTrans(Common::GetBone(parent, row.BindPoint)), m_options(std::move(options)) {
    // Read from the member, because the parameter has been moved from by now.
    m_ignoreActive = m_options.ignoreActive;
    if (!m_bindTrans) {
        Remove();
    } else if (!m_bindTrans->ActiveInScene()) {
        m_ParentClone = &Object::Make(m_bindTrans->Name() + "_active", &m_bindTrans->Root());
        FollowBone();
    }
}

bool CBindParticle::Place(Object& object) {
    if (!m_Parent || !m_bindTrans) {
        return false;
    }
    Object* const holder = m_bindTrans->ActiveInScene() ? m_bindTrans.Get() : m_ParentClone.Get();
    if (!holder) {
        return false;
    }
    object.SetParent(holder, Object::Keep::LocalPose);
    Transform& place = object.GetTransform();
    place.SetLocalPosition(GetParticleInfo().Offset);
    place.SetLocalRotation(engine::NoRotation);
    for (engine::ParticleSystem* const layer : object.GetAllBelow<engine::ParticleSystem>()) {
        layer->heading = m_Parent; // bones lean and turn as they like
    }
    return true;
}

void CBindParticle::Shown(Object& object) {
    if (m_options.pushCongener) {
        CParticleManager::GetInst().DestroySameBindEffect(*this);
        TellOwner(); // it ends with its parent
    }
    // A copy, so the function outlives the call even if it brings this effect to an end.
    if (const auto loaded = m_options.loaded) {
        loaded(object);
    }
}

void CBindParticle::Update() {
    CParticle::Update();
    FollowBone();
}

void CBindParticle::FollowBone() {
    if (m_ParentClone && m_bindTrans) {
        m_ParentClone->GetTransform().SetPosition(m_bindTrans->GetTransform().Position());
        m_ParentClone->GetTransform().SetRotation(m_bindTrans->GetTransform().Rotation());
    }
}

void CBindParticle::Release(eObjectDestroyType type) {
    CParticle::Release(type); // its object leaves the holder
    // It hangs on the model, not on the effect, and would stay there after the effect is gone.
    if (m_ParentClone) {
        m_ParentClone->Destroy();
    }
}

} // namespace game
