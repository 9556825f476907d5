/*
 * Puts up to two weapon models into an actor's hands and plays their clips and trails. TakeWeapon
 * finds the models for the weapon ID and starts one load for each hand; LoadWeaponCompleted then
 * hangs the model on its bone and fills the rest of the slot. Until then a slot has no animator,
 * look or trail, so the other methods test each part before they use it.
 */
#include "game/battle/body/ActorWeapons.hpp"

#include "engine/animation/Animator.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/BodyLook.hpp"
#include "game/battle/body/CAnimator.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/effects/particles/TrailManange.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

// The right hand is the first prop bone, whereas in the tables' pairs of models and clips the left
// hand comes first.
constexpr const char* RightProp = "Bip01 Prop1";
constexpr const char* LeftProp = "Bip01 Prop2";
constexpr const char* Rest = "idle";

} // namespace

ActorWeapons::ActorWeapons(CBaseNpc& npc) : m_npc(npc) {}

// Defined here, where the types held by the slots' unique_ptrs are complete.
ActorWeapons::~ActorWeapons() = default;

void ActorWeapons::TakeWeapon() {
    // Comes before the lookup, so an ID of 0 or a row without a model leaves the hands empty
    // rather than with the old weapon.
    RemoveWeapon();
    const EquipContent* const row =
        m_uiWeaponID != 0 ? HolderManager::m_EquipHolder.GetStaticInfo(static_cast<int32_t>(m_uiWeaponID)) : nullptr;
    const EquipModelContent* const model = row ? row->ModelLoader() : nullptr;
    // Exactly two paths are expected, left and then right; any other count equips nothing.
    if (model && model->ModelPath.size() == 2) {
        EquipWeapon(m_left, model->ModelPath[0]);
        EquipWeapon(m_right, model->ModelPath[1]);
    }
}

void ActorWeapons::EquipWeapon(Weapon& weapon, const std::string& path) {
    // An empty path or "0" means that this hand holds nothing.
    if (path.empty() || path == "0") {
        return;
    }
    weapon.object = std::make_unique<CObject>(path);
    weapon.object->ObjectType = eObjectType::Weapon;
    weapon.object->IsMemoryFactory = true;
    // The callback keeps a reference to the slot, so it must be m_left or m_right itself and not a
    // temporary. It is set before LoadObject, so the load finds it in place.
    weapon.object->CallBack = [this, &weapon](engine::Object* object) { // its handle ends with the actor
        if (object) {
            LoadWeaponCompleted(weapon, *object);
        }
    };
    weapon.object->LoadObject();
}

void ActorWeapons::LoadWeaponCompleted(Weapon& weapon, engine::Object& object) {
    // The slot's address tells which hand it is.
    const bool left = &weapon == &m_left;
    engine::Object* const hand = m_npc.Body().Bone(left ? LeftProp : RightProp);
    if (!hand) {
        weapon = {};
        return;
    }
    // HideWeapon may have switched this bone off, and a new weapon below it would then stay
    // unseen.
    hand->SetActive(true);
    object.SetParent(hand, engine::Object::Keep::LocalPose);
    object.SetLayer(m_npc.Body().Model()->Layer());
    engine::Transform& place = object.GetTransform();
    // Place, turn and size are reset so that the weapon sits exactly as the bone does.
    place.SetLocalPosition(engine::Vector3(0));
    place.SetLocalRotation(engine::NoRotation);
    place.SetLocalScale(engine::Vector3(1));
    weapon.trail = object.GetBelow<TrailManange>();
    if (weapon.trail && weapon.trail->EndToDisable()) {
        weapon.trail->SetEnabled(false);
    }
    if (auto* const animator = object.Get<engine::Animator>()) {
        // The hand carries the weapon; root motion from its clips would move it away from there.
        animator->rootMotion = false;
        weapon.animator = std::make_unique<CAnimator>(animator);
        weapon.animator->PlayAction(Rest, 1, false, {}, 0);
    }
    if (auto* const renderer = object.GetBelow<engine::Renderer>()) {
        weapon.look = std::make_unique<BodyLook>(*renderer);
        if (m_npc.NpcSort() == eNpcSort::Avatar) {
            weapon.look->SetShader(DynamicShader::GetShader(BodyLook::HeroThings));
        }
        m_npc.Looks().LookLikeBody(*weapon.look);
        // A boss's renderer is left as it came; ShowWeapon can switch it.
        if (!m_npc.IsBoss()) {
            renderer->SetEnabled(true);
        }
    }
}

void ActorWeapons::RemoveWeapon() {
    m_right = {};
    m_left = {};
}

void ActorWeapons::Update() {
    for (const Weapon* const weapon : {&m_left, &m_right}) {
        if (weapon->animator) {
            weapon->animator->Update();
        }
    }
}

void ActorWeapons::HideWeapon(bool hide) {
    const auto set = [&](const Weapon& weapon, const char* prop) {
        // Switches the whole bone with all that hangs below it, whereas ShowWeapon touches only
        // the renderer. A hand without a weapon object is passed over.
        if (engine::Object* const bone = weapon.object ? m_npc.Body().Bone(prop) : nullptr) {
            bone->SetActive(!hide);
        }
    };
    set(m_right, RightProp);
    set(m_left, LeftProp);
}

void ActorWeapons::ShowWeapon(bool active) {
    // Only a boss's weapons can be hidden this way; showing works for every actor.
    if (!active && !m_npc.IsBoss()) {
        return;
    }
    for (const Weapon* const weapon : {&m_left, &m_right}) {
        const engine::Object* const object = weapon->object ? weapon->object->GetObj() : nullptr;
        if (auto* const renderer = object ? object->GetBelow<engine::Renderer>() : nullptr) {
            renderer->SetEnabled(active);
        }
    }
}

void ActorWeapons::ResetWeaponAnimtor() {
    for (const Weapon* const weapon : {&m_left, &m_right}) {
        if (weapon->animator) {
            // Without repeat, a weapon whose last clip was the rest clip goes on with it instead
            // of starting over.
            weapon->animator->PlayAction(Rest, 1, false, {}, 0);
        }
    }
}

void ActorWeapons::PlayWeaponAction(const ActionContent& action, float speed) {
    if (action.WeaponAction.size() < 2) {
        return;
    }
    const auto play = [&](const Weapon& weapon, const std::string& clip) {
        if (weapon.animator && clip != "0") {
            // The rest clip runs at speed 1 and is not restarted; other clips take the given speed
            // and start anew. At speed 1.5, "idle" still plays at 1. A "0" leaves the weapon's
            // present clip alone.
            weapon.animator->PlayAction(clip, clip == Rest ? 1 : speed, clip != Rest, {}, 0.05f);
        }
    };
    play(m_left, action.WeaponAction[0]);
    play(m_right, action.WeaponAction[1]);
}

void ActorWeapons::PlayTrailParticle(const ParticleContent& row) {
    const bool left = row.BindPoint == DEFINE::BIND_BP_L_Weapon || row.BindPoint == DEFINE::BIND_BP_L_Hand;
    // Only the bind points of the hands and weapons have trails; a row with another one plays
    // nothing.
    if (!left && row.BindPoint != DEFINE::BIND_BP_R_Weapon && row.BindPoint != DEFINE::BIND_BP_R_Hand) {
        return;
    }
    engine::Ref<TrailManange>& trail = (left ? m_left : m_right).trail;
    // If the weapon brought no trail, one below the bind bone is used and kept in the slot for the
    // next call.
    if (const engine::Object* const hand = trail ? nullptr : m_npc.Body().Bone(row.BindPoint)) {
        trail = hand->GetBelow<TrailManange>();
    }
    if (trail) {
        trail->Play(row.DelayTime, row.LastTime, DynamicShader::GetMaterials(row.Path));
    }
}

// The pointers belong to the slots and end with RemoveWeapon, which TakeWeapon also calls, so
// don't keep them.
std::vector<BodyLook*> ActorWeapons::Looks() const {
    std::vector<BodyLook*> looks;
    for (const Weapon* const weapon : {&m_left, &m_right}) {
        if (weapon->look) {
            looks.push_back(weapon->look.get());
        }
    }
    return looks;
}

} // namespace game
