/*
 * Owns an actor's model from the request to its return, along with collider, shadow and ragdoll.
 * LoadModel asks, HasCome reports the arrival once, and InitModel then looks up the parts; Release
 * hands everything back. Before InitModel the collider and shadow are empty, and most calls then
 * do nothing or answer with a default. Pairs who may walk through each other are remembered here,
 * because switching a collider makes the physics forget them.
 */
#include "game/battle/body/ActorBody.hpp"

#include "engine/physics/CharacterController.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/BodyLook.hpp"
#include "game/battle/body/CRagdoll.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

ActorBody::ActorBody(CBaseNpc& npc) : m_npc(npc) {}
ActorBody::~ActorBody() = default;

// --- coming and going ---

// Its answer comes with the scene's next update at the earliest, so that first and later battles are alike. It is asked
// for once its clips are there, where they lie in an asset of their own.
void ActorBody::LoadModel(const Birth& birth) {
    m_pNpcObj = std::make_unique<CObject>(birth.model);
    m_pNpcObj->ObjectType = birth.type;
    m_pNpcObj->Layer = birth.layer;
    m_pNpcObj->BornPosition = birth.position;
    m_pNpcObj->BornRotation = birth.rotation;
    m_pNpcObj->Name = engine::ToText(m_npc.Index());
    m_pNpcObj->IsMemoryFactory = true;
    m_pNpcObj->CallBack = [this](engine::Object* object) { // the handle ends with the body
        m_arrived = true;
        if (!object) {
            MyLog::LogError("加载资源失败");
        }
    };
    m_arrived = false;
    if (LoadHelp::IsNone(birth.clips)) {
        m_pNpcObj->LoadObject();
        return;
    }
    LoadHelp::LoadObject(
        "", birth.clips, LoadPriority::Normal,
        [body = engine::Ref<CObject>(m_pNpcObj.get())](const std::string&, const auto&) {
            // The body may have been released while its clips were loading; then no model is asked
            // for any more.
            if (body) {
                body->LoadObject();
            }
        },
        false, true);
}

// Only the height changes: ground at 2 with 0.5 above gives 2.5. Where no ground is found the
// position comes back as it was.
engine::Vector3 ActorBody::OnGround(engine::Vector3 position, float above) {
    const auto ground = Common::GroundPosition(position, DEFINE::TERRAINLAYER);
    return ground ? engine::Vector3(position.x, ground->y + above, position.z) : position;
}

bool ActorBody::HasCome() {
    // The flag is cleared whether or not there is a model, so a failed load answers false and is
    // not reported again.
    return std::exchange(m_arrived, false) && Model();
}

// Needs a model, so it may be called only after HasCome has said yes.
void ActorBody::InitModel() {
    m_shadow = Model()->Child("shadow");
    SetFootEffect(true);
    m_npc.Looks().TakeBody(*Model());
    m_characterController = Model()->Get<engine::CharacterController>();
    m_npc.Moving().SetCollider(m_characterController.Get());
    if (m_characterController) {
        m_characterController->SetEnabled(true);
        m_ColliderRadius = m_characterController->Radius();
        // A capsule is never lower than its two round ends: radius 0.5 and height 0.6 count as 1.
        m_fOrigionBodyHeight = std::max(m_characterController->Height(), 2 * m_ColliderRadius);
    }
}

// The ragdoll and the scale are put right while the model is still here, since DestroyGameObject
// gives it away.
void ActorBody::Release(eObjectDestroyType type) {
    m_pRagdoll = nullptr; // it stands again
    m_passing.clear();
    ScaleTo(1, 0); // for its next owner
    if (m_pNpcObj) {
        m_pNpcObj->DestroyGameObject(type);
        m_pNpcObj = nullptr;
    }
}

// --- where it is ---

engine::Object* ActorBody::Model() const {
    return m_pNpcObj ? m_pNpcObj->GetObj() : nullptr;
}

engine::Transform* ActorBody::GetTransform() const {
    engine::Object* const model = Model();
    return model ? &model->GetTransform() : nullptr;
}

engine::Object* ActorBody::Bone(const std::string& name) const {
    return Model() ? Common::GetBone(*Model(), name) : nullptr;
}

engine::Vector3 ActorBody::GetPosition() const {
    return Model() ? Model()->GetTransform().Position() : engine::Vector3(0);
}

engine::Vector3 ActorBody::Forward() const {
    return Model() ? Model()->GetTransform().Forward() : engine::Forward;
}

// --- how large ---

float ActorBody::CharacterRadius() const {
    // Follows the model's scale: 0.5 at a scale of 2 gives 1. ColliderRadius leaves the scale out.
    return m_ColliderRadius * (Model() ? Model()->GetTransform().LocalScale().x : 1);
}

void ActorBody::ScaleTo(float size, float seconds) {
    // Kept even without a model, and at once: FBodyHeight has the new size while the bones may
    // still be growing towards it.
    m_growth = size;
    if (Model()) {
        BodyLook::ScaleBones(*Model(), size, seconds);
    }
}

// --- what it bumps into, and what is seen ---

bool ActorBody::ApplyCharacterCtrl() const {
    return m_characterController && m_characterController->Enabled();
}

void ActorBody::SetApplyCharacterCtrl(bool on) {
    if (m_characterController) {
        m_characterController->SetEnabled(on);
        LetThemPass();
    }
}

// Entered on both sides, so that whichever of the two switches his collider can restore the pair
// himself. Erasing first keeps a repeated call from adding a second entry.
void ActorBody::LetPass(CBaseNpc& other) {
    for (const auto& [body, who] : {std::pair(this, &other), std::pair(&other.Body(), &m_npc)}) {
        std::erase(body->m_passing, engine::Ref<CBaseNpc>(who));
        body->m_passing.emplace_back(who);
    }
    LetThemPass();
}

// Its collider knows that only until it is switched off: whoever has fallen would find his companions in his way.
void ActorBody::LetThemPass() const {
    for (const engine::Ref<CBaseNpc>& other : m_passing) {
        // An entry whose actor is gone stays in the list as an empty Ref and is passed over.
        if (other) {
            Common::IgnoreCollision(NpcCollider(), other->Body().NpcCollider(), true);
        }
    }
}

void ActorBody::SetDead(bool dead) {
    if (Model()) {
        // Coming back to life restores the layer that was given at birth.
        Common::SetObjectAlllayer(*Model(), dead ? DEFINE::DEAD_LAYER : m_pNpcObj->Layer);
    }
}

void ActorBody::ShowNpc(bool show) {
    if (!Model()) {
        return;
    }
    for (engine::Renderer* const renderer : Model()->GetAllBelow<engine::Renderer>()) {
        // Renderers of this name keep their state, both when the actor is hidden and when he is
        // shown.
        if (renderer->GetObject().Name() != "clothes") {
            renderer->SetEnabled(show);
        }
    }
}

void ActorBody::SetFootEffect(bool on) {
    if (m_shadow) {
        m_shadow->SetActive(on);
    }
}

// --- falling by its own weight ---

void ActorBody::AllowRagdoll() {
    // Needs a loaded model. Until this has been called, the other ragdoll calls have no effect.
    m_pRagdoll = std::make_unique<CRagdoll>(*Model());
}

bool ActorBody::ApplyRagdoll() const {
    return m_pRagdoll && m_pRagdoll->ApplyRagdoll();
}

void ActorBody::SetApplyRagdoll(bool on) {
    if (m_pRagdoll) {
        m_pRagdoll->SetApplyRagdoll(on);
        // Repeated here for the same reason as after switching the controller.
        LetThemPass();
    }
}

void ActorBody::AddRagdollForce(const std::string& bone, engine::Vector3 force) {
    if (m_pRagdoll) {
        m_pRagdoll->AddForce(bone, force);
    }
}

void ActorBody::Update() {
    if (m_pRagdoll) {
        m_pRagdoll->Update();
    }
}

} // namespace game
