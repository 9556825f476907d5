/*
 * Lets a model fall limp and gives it a short push. AddForce checks the bone, switches the ragdoll
 * on and notes the force and the real time; Update must then be called regularly, as it does the
 * pushing. Falling and animation exclude each other: SetApplyRagdoll turns the controller and
 * animator off as it frees the body parts, and back on as it holds them. The model may vanish
 * first, so methods test the reference before using it.
 */
#include "game/battle/body/CRagdoll.hpp"

#include "engine/animation/Animator.hpp"
#include "engine/base/Clock.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/physics/Ragdoll.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

namespace {

constexpr double PushTime = 0.1; // real seconds

} // namespace

CRagdoll::CRagdoll(engine::Object& model) : m_ragdollTrans(&model) {}

CRagdoll::~CRagdoll() {
    SetApplyRagdoll(false);
}

// A body gets them when it falls first, and keeps them.
std::vector<engine::Ref<engine::RigidBody>> CRagdoll::Parts() {
    const auto find = [this] {
        std::vector<engine::Ref<engine::RigidBody>> parts;
        for (engine::RigidBody* const body : m_ragdollTrans->GetAllBelow<engine::RigidBody>()) {
            if (body->movesParent) {
                parts.emplace_back(body);
            }
        }
        return parts;
    };
    std::vector<engine::Ref<engine::RigidBody>> parts = find();
    // Bodies are built only if the model has none that move their parent, and only when the hip
    // bone exists. The search then runs again to pick up the new ones.
    engine::Object* const hip = parts.empty() ? m_ragdollTrans->Descendant(DEFINE::BONE_Bip01) : nullptr;
    if (hip) {
        engine::Ragdoll::Build(
            *hip, [](const engine::Object& object) { return object.Name().starts_with(DEFINE::BONE_Bip01); });
        parts = find();
    }
    return parts;
}

void CRagdoll::SetApplyRagdoll(bool on) {
    // Asking for the state already in force does nothing, so the destructor gives back control
    // only to a model that is still limp.
    if (!m_ragdollTrans || std::exchange(m_bRagdoll, on) == on) {
        return;
    }
    if (auto* const controller = m_ragdollTrans->Get<engine::CharacterController>()) {
        controller->SetEnabled(!on);
    }
    if (auto* const animator = m_ragdollTrans->Get<engine::Animator>()) {
        animator->SetEnabled(!on);
    }
    for (const engine::Ref<engine::RigidBody>& part : Parts()) {
        part->kinematic = !on;
        part->detectsCollisions = on;
        part->GetObject().SetActive(on);
    }
}

void CRagdoll::AddForce(const std::string& boneName, engine::Vector3 force) {
    if (!m_ragdollTrans) {
        MyLog::LogError(" Error ! Ragdoll npc is desotry ! ");
        return;
    }
    // The bone is only checked for: a wrong name stops the push, but the force itself goes to all
    // parts.
    if (!Common::GetBone(*m_ragdollTrans, boneName)) {
        MyLog::LogError(
            engine::Concat(" Error ! can not find transform : ", boneName, " in transform : ", m_ragdollTrans->Name()));
        return;
    }
    SetApplyRagdoll(true);
    m_force = force;
    m_fStartTime = engine::Clock::RealTime();
}

void CRagdoll::Update() {
    // A negative start time means no push is under way.
    if (m_fStartTime < 0 || !m_ragdollTrans) {
        return;
    }
    if (engine::Clock::RealTime() - m_fStartTime >= PushTime) {
        m_fStartTime = -1;
        return;
    }
    for (const engine::Ref<engine::RigidBody>& part : Parts()) {
        // The force is added as velocity on each update within the push time, so it builds up:
        // five updates add it five times.
        part->AddVelocity(m_force);
    }
}

} // namespace game
