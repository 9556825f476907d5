// An actor's body: its model, its clips and its bones.
#include "engine/animation/Animator.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/Object.hpp"
#include "engine/scene/Template.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/body/BodyLook.hpp"
#include "game/battle/body/CRagdoll.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/shaders/DynamicShader.hpp"

namespace game {

// Null while there is no object, so the getters below each have an answer for that case.
engine::Object* CBaseNpc::Model() const {
    return m_pNpcObj ? m_pNpcObj->GetObj() : nullptr;
}

engine::Transform* CBaseNpc::GetTransform() const {
    engine::Object* const model = Model();
    return model ? &model->GetTransform() : nullptr;
}

engine::Object* CBaseNpc::Bone(const std::string& name) const {
    return Model() ? Common::GetBone(*Model(), name) : nullptr;
}

engine::Vector3 CBaseNpc::GetPosition() const {
    // An actor without a model is reported at the origin, and a caller can't tell it from one that
    // stands there.
    return Model() ? Model()->GetTransform().Position() : engine::Vector3(0);
}

engine::Vector3 CBaseNpc::Forward() const {
    return Model() ? Model()->GetTransform().Forward() : engine::Forward;
}

float CBaseNpc::CharacterRadius() const {
    // Follows the scale of the body itself: a radius of 0.5 at scale 2 gives 1. ScaleTo leaves it
    // alone, because it scales only a holder below the body.
    return m_ColliderRadius * (Model() ? Model()->GetTransform().LocalScale().x : 1);
}

// --- model ---

void CBaseNpc::InitModel(engine::Object& object) {
    // Must be found before SetFootEffect, which switches m_shadow and does nothing without it.
    m_shadow = object.Child("shadow");
    SetFootEffect(true);
    m_looks->TakeBody(object);
    auto* const controller = object.Get<engine::CharacterController>();
    if (controller) {
        controller->SetEnabled(true);
    }
    // Called even without a controller, so that one from an earlier body is let go.
    SetCollider(controller);
}

engine::Ref<engine::Material> CBaseNpc::ChangeToMaterial(const engine::Ref<engine::Material>& material) {
    return m_looks->ReplaceBy(material);
}

engine::Ref<engine::Material> CBaseNpc::ChangeToShader(const engine::Ref<engine::Shader>& shader) {
    return m_looks->ReplaceShader(shader);
}

void CBaseNpc::RestoreChangeMaterialParticleMaterial() {
    m_looks->RestoreMaterials();
}

void CBaseNpc::ScaleTo(float size, float seconds) {
    // The size is noted even if there is no model to scale at the moment.
    m_growth = size;
    if (Model()) {
        BodyLook::ScaleBones(*Model(), size, seconds);
    }
}

engine::Vector3 CBaseNpc::OnGround(engine::Vector3 position, float above) {
    const auto ground = Common::GroundPosition(position, DEFINE::TERRAINLAYER);
    // Only the height changes: (3, 9, 4) over ground at 2 with 0.5 above becomes (3, 2.5, 4).
    // Where no ground is found the position comes back as it was, without the addition.
    return ground ? engine::Vector3(position.x, ground->y + above, position.z) : position;
}

void CBaseNpc::ShowNpc(bool show) {
    if (!Model()) {
        return;
    }
    for (engine::Renderer* const renderer : Model()->GetAllBelow<engine::Renderer>()) {
        // Renderers named "clothes" are left out both ways and keep the state they have.
        if (renderer->GetObject().Name() != "clothes") {
            renderer->SetEnabled(show);
        }
    }
}

void CBaseNpc::SetFootEffect(bool on) {
    if (m_shadow) {
        m_shadow->SetActive(on);
    }
}

bool CBaseNpc::ApplyCharacterCtrl() const {
    return m_characterController && m_characterController->Enabled();
}

void CBaseNpc::SetApplyCharacterCtrl(bool on) {
    if (m_characterController) {
        m_characterController->SetEnabled(on);
    }
}

void CBaseNpc::SetCollider(engine::CharacterController* controller) {
    m_characterController = controller;
    // The moving part must hold the same controller as the body, null included. Without a
    // controller the sizes below keep their last values.
    m_moving->SetCollider(controller);
    if (!controller) {
        return;
    }
    m_ColliderRadius = controller->Radius();
    // A capsule is never lower than its two round ends: height 0.5 with radius 0.4 counts as 0.8.
    m_ColliderHeight = std::max(controller->Height(), 2 * controller->Radius());
    m_fOrigionBodyHeight = m_ColliderHeight;
}

// --- clips ---

void CBaseNpc::LoadAcnimatorCtrl(const std::string& path) {
    LoadHelp::LoadObject("", path, LoadPriority::Normal,
                         [self = engine::Ref<CBaseNpc>(this), path](const std::string&, const auto& asset) {
                             // The clips come later, when the actor or its model may be gone. The
                             // lambda therefore holds a reference that it can test, not a bare
                             // `this`.
                             if (!self || !self->Model()) {
                                 return;
                             }
                             // If the file has no clips, BuildAnimator is not reached and the load
                             // is not marked complete here.
                             if (engine::Animator* const animator = TakeClips(*self->Model(), asset, path)) {
                                 self->BuildAnimator(animator);
                             }
                         },
                         false, true);
}

void CBaseNpc::BuildAnimator(engine::Animator* animator) {
    m_bLoadComplete = true;
    m_pAnimator = std::make_unique<CAnimator>(animator);
    // Comes after the animator is set, so a clip that the idle state asks for finds it. An actor
    // already in some state stays in it.
    if (GetCurrActState() == eActionState::None) {
        EnterState(eActionState::Idle);
    }
}

void CBaseNpc::SetApplyRootMotion(bool on) {
    if (!Model()) {
        MyLog::LogError(
            engine::Concat(" ApplyRootMotion Error ! Npc Index : ", m_uiIndex, " transform is null. "));
        return;
    }
    if (auto* const animator = Model()->Get<engine::Animator>()) {
        // While a hold forbids moving, the animator gets no root motion, but the wish itself is
        // still stored in m_bApplyRootMotion.
        animator->rootMotion = on && !Holds().Forbid(&Hold::moving);
    }
    m_bApplyRootMotion = on;
}

void CBaseNpc::SetApplyAnimator(bool on) {
    if (m_pAnimator) {
        // Goes through CAnimator and not straight to the engine, so a clip asked for while it was
        // off is played when it comes on.
        m_pAnimator->SetEnabled(on);
    }
}

void CBaseNpc::PlayAction(eActionState state, float speed, bool repeat, float fade) {
    PlayAction(GetActionName(state), speed, repeat, {}, fade);
}

void CBaseNpc::PlayAction(const std::string& name, float speed, bool repeat, std::function<void()> finished,
                          float fade) {
    // Without an animator the request is lost and `finished` is never called. A disabled animator,
    // by contrast, keeps the last request for later.
    if (m_pAnimator) {
        m_pAnimator->PlayAction(name, speed, repeat, std::move(finished), fade);
    }
}

void CBaseNpc::SetAnimationSpeed(float speed) {
    if (m_pAnimator) {
        // Has no effect while the animator is disabled, and the next clip that starts sets its own
        // speed again.
        m_pAnimator->SetSpeed(speed);
    }
}

float CBaseNpc::PlayActionTime() const {
    // -1 is also what a clip that has not begun gives, so callers can treat both as not known yet.
    return m_pAnimator ? m_pAnimator->ActionTime() : -1;
}

// --- ragdoll ---

bool CBaseNpc::ApplyRagdoll() const {
    // An actor without a ragdoll counts as one whose ragdoll is off, and the two setters below
    // leave it as it is.
    return m_pRagdoll && m_pRagdoll->ApplyRagdoll();
}

void CBaseNpc::SetApplyRagdoll(bool on) {
    if (m_pRagdoll) {
        m_pRagdoll->SetApplyRagdoll(on);
    }
}

void CBaseNpc::AddRagdollForce(const std::string& bone, engine::Vector3 force) {
    if (m_pRagdoll) {
        m_pRagdoll->AddForce(bone, force);
    }
}

} // namespace game
