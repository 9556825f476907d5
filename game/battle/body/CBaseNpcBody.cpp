// An actor's body: model, clips, weapons and what it is made of.
#include "engine/animation/Animator.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/Object.hpp"
#include "engine/scene/Template.hpp"
#include "game/battle/body/BodyLook.hpp"
#include "game/battle/body/CRagdoll.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/effects/particles/TrailManange.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

namespace {

constexpr const char* RightProp = "Bip01 Prop1";
constexpr const char* LeftProp = "Bip01 Prop2";

// The player sees his hero behind everything.
constexpr const char* HeroShader = "BF/Avatar/Illum_Light/Bump";
constexpr const char* HeroWeaponShader = "BF/Avatar/Weapon";

} // namespace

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
    return Model() ? Model()->GetTransform().Position() : engine::Vector3(0);
}

engine::Vector3 CBaseNpc::Forward() const {
    return Model() ? Model()->GetTransform().Forward() : engine::Forward;
}

float CBaseNpc::CharacterRadius() const {
    return m_ColliderRadius * (Model() ? Model()->GetTransform().LocalScale().x : 1);
}

void CBaseNpc::SetIndex(uint32_t index) {
    m_uiIndex = index;
    if (engine::Object* const model = Model()) {
        model->SetName(engine::ToText(index));
    }
}

// --- model ---

void CBaseNpc::InitModel(engine::Object& object) {
    m_shadow = object.Child("shadow");
    SetFootEffect(true);
    m_looks.clear();
    for (const auto& child : object.Children()) {
        auto* const renderer = child->Get<engine::SkinnedRenderer>();
        if (renderer && child->Tag() != DEFINE::OTHER_SKINNED) {
            renderer->SetEnabled(true);
            m_looks.push_back(std::make_unique<BodyLook>(*renderer));
            if (m_npcSort == eNpcSort::Avatar) {
                m_looks.back()->SetShader(DynamicShader::GetShader(HeroShader));
            }
        }
    }
    m_alphaVertexAlpha = 1;
    m_outline = {};
    auto* const controller = object.Get<engine::CharacterController>();
    if (controller) {
        controller->SetEnabled(true);
    }
    SetCollider(controller);
}

engine::Vector3 CBaseNpc::OnGround(engine::Vector3 position, float above) {
    const auto ground = Common::GroundPosition(position, DEFINE::TERRAINLAYER);
    return ground ? engine::Vector3(position.x, ground->y + above, position.z) : position;
}

void CBaseNpc::ShowNpc(bool show) {
    if (!Model()) {
        return;
    }
    for (engine::Renderer* const renderer : Model()->GetAllBelow<engine::Renderer>()) {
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

void CBaseNpc::ChangeModel(std::unique_ptr<CObject> model, std::unique_ptr<CAnimator> animator) {
    AddMaterials(true, 0);
    m_pNpcObj = std::move(model);
    m_pAnimator = std::move(animator);
    if (Model()) {
        InitModel(*Model());
        AddRangeTrigger();
    }
}

// --- clips ---

void CBaseNpc::LoadAcnimatorCtrl(const std::string& path) {
    LoadHelp::LoadObject("", path, LoadPriority::Normal,
                         [self = engine::Ref<CBaseNpc>(this), path](const std::string&, const auto& asset) {
                             if (!self || !self->Model()) {
                                 return;
                             }
                             if (engine::Animator* const animator = TakeClips(*self->Model(), asset, path)) {
                                 self->BuildAnimator(animator);
                             }
                         },
                         false, true);
}

void CBaseNpc::BuildAnimator(engine::Animator* animator) {
    m_bLoadComplete = true;
    m_pAnimator = std::make_unique<CAnimator>(animator);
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
        animator->rootMotion = on;
    }
    m_bApplyRootMotion = on;
}

void CBaseNpc::SetApplyAnimator(bool on) {
    if (m_pAnimator) {
        m_pAnimator->SetEnabled(on);
    }
}

void CBaseNpc::PlayAction(eActionState state, float speed, bool repeat, float fade) {
    PlayAction(GetActionName(state), speed, repeat, {}, fade);
}

void CBaseNpc::PlayAction(const std::string& name, float speed, bool repeat, std::function<void()> finished,
                          float fade) {
    if (m_pAnimator) {
        m_pAnimator->PlayAction(name, speed, repeat, std::move(finished), fade);
    }
}

void CBaseNpc::SetAnimationSpeed(float speed) {
    if (m_pAnimator) {
        m_pAnimator->SetSpeed(speed);
    }
}

float CBaseNpc::PlayActionTime() const {
    return m_pAnimator ? m_pAnimator->ActionTime() : -1;
}

// --- ragdoll ---

bool CBaseNpc::ApplyRagdoll() const {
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

// --- weapons ---

void CBaseNpc::ChangeWeapon(uint32_t equipID) {
    RemoveWeapon();
    const EquipContent* const row =
        equipID != 0 ? HolderManager::m_EquipHolder.GetStaticInfo(static_cast<int32_t>(equipID)) : nullptr;
    const EquipModelContent* const model = row ? row->ModelLoader() : nullptr;
    if (model && model->ModelPath.size() == 2) {
        EquipWeapon(m_left, model->ModelPath[0]);
        EquipWeapon(m_right, model->ModelPath[1]);
    }
}

void CBaseNpc::EquipWeapon(Weapon& weapon, const std::string& path) {
    if (path.empty() || path == "0") {
        return;
    }
    weapon.object = std::make_unique<CObject>(path);
    weapon.object->ObjectType = eObjectType::Weapon;
    weapon.object->IsMemoryFactory = true;
    weapon.object->CallBack = [this, &weapon](engine::Object* object) { // its handle ends with the actor
        if (object) {
            LoadWeaponCompleted(weapon, *object);
        }
    };
    weapon.object->LoadObject();
}

void CBaseNpc::LoadWeaponCompleted(Weapon& weapon, engine::Object& object) {
    const bool left = &weapon == &m_left;
    engine::Object* const hand = Bone(left ? LeftProp : RightProp);
    if (!hand) {
        weapon = {};
        return;
    }
    hand->SetActive(true);
    object.SetParent(hand, engine::Object::Keep::LocalPose);
    object.SetLayer(Model()->Layer());
    engine::Transform& place = object.GetTransform();
    place.SetLocalPosition(engine::Vector3(0));
    place.SetLocalRotation(engine::NoRotation);
    place.SetLocalScale(engine::Vector3(1));
    weapon.trail = object.GetBelow<TrailManange>();
    if (weapon.trail && weapon.trail->EndToDisable()) {
        weapon.trail->SetEnabled(false);
    }
    if (auto* const animator = object.Get<engine::Animator>()) {
        animator->rootMotion = false;
        weapon.animator = std::make_unique<CAnimator>(animator);
        weapon.animator->PlayAction("idle", 1, false, {}, 0);
    }
    if (auto* const renderer = object.GetBelow<engine::Renderer>()) {
        weapon.look = std::make_unique<BodyLook>(*renderer); // like the body
        if (m_npcSort == eNpcSort::Avatar) {
            weapon.look->SetShader(DynamicShader::GetShader(HeroWeaponShader));
        }
        if (m_outline) {
            weapon.look->SetOutline(*m_outline);
        }
        weapon.look->SetOpacity(m_alphaVertexAlpha);
        if (!IsBoss()) {
            renderer->SetEnabled(!m_pBattleScene || !m_pBattleScene->HideNpc());
        }
    }
}

void CBaseNpc::RemoveWeapon() {
    m_right = {};
    m_left = {};
}

void CBaseNpc::HideWeapon(bool hide) {
    const auto set = [&](const Weapon& weapon, const char* prop) {
        if (engine::Object* const bone = weapon.object ? Bone(prop) : nullptr) {
            bone->SetActive(!hide);
        }
    };
    set(m_right, RightProp);
    set(m_left, LeftProp);
}

void CBaseNpc::ShowWeapon(bool active) {
    if (!IsBoss() && active == m_pBattleScene->HideNpc()) {
        return;
    }
    for (const Weapon* const weapon : {&m_left, &m_right}) {
        const engine::Object* const object = weapon->object ? weapon->object->GetObj() : nullptr;
        if (auto* const renderer = object ? object->GetBelow<engine::Renderer>() : nullptr) {
            renderer->SetEnabled(active);
        }
    }
}

void CBaseNpc::ResetWeaponAnimtor() {
    for (const Weapon* const weapon : {&m_left, &m_right}) {
        if (weapon->animator) {
            weapon->animator->PlayAction("idle", 1, false, {}, 0);
        }
    }
}

} // namespace game
