/*
 * Hangs the hook on a bone of its thrower, starts the CHook inside it and then calls back with the
 * particle's index.
 */
#include "game/effects/particles/CHookParticle.hpp"

#include "engine/scene/Object.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/particles/CHook.hpp"

namespace game {

using engine::Object;

CHookParticle::CHookParticle(uint32_t index, const ParticleContent& row, Object& thrower,
                             std::function<void(uint32_t index)> ready)
    : CParticle(index, row), m_Parent(&thrower), m_callback(std::move(ready)) {}

bool CHookParticle::Place(Object& object) {
    Object* const hand = m_Parent ? Common::GetBone(*m_Parent, GetParticleInfo().BindPoint) : nullptr;
    if (!hand) {
        // The thrower has gone or lacks the bone named by BindPoint, so there is nothing to hang
        // it on.
        return false;
    }
    object.SetParent(hand, Object::Keep::LocalPose);
    // The pose is cleared so that the hook lies exactly on the bone, whatever it was loaded with.
    object.GetTransform().SetLocalPosition(engine::Vector3(0));
    object.GetTransform().SetLocalRotation(engine::NoRotation);
    object.GetTransform().SetLocalScale(engine::Vector3(1));
    return true;
}

void CHookParticle::Shown(Object& object) {
    Object* const hook = object.Descendant("hook");
    if (!hook) {
        MyLog::LogError(
            engine::Concat(" error ! HookParticle id : ", GetParticleInfo().Key, " can not find [hook] transform !"));
        return;
    }
    // Must come before the callback: Init clears HookEvent and would wipe out a listener set
    // there.
    hook->GetOrAdd<CHook>().Init();
    m_fLastTime = -1; // until the thrower ends it
    if (const auto callback = m_callback) {
        callback(GetParticleIndex());
    }
}

} // namespace game
