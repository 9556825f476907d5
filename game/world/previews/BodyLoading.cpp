#include "game/world/previews/BodyLoading.hpp"

#include "engine/animation/Animator.hpp"
#include "engine/navigation/NavigationAgent.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/scene/Template.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

using engine::Object;

void BodyLoading::Load(stBody body) {
    m_body = std::move(body);
    if (LoadHelp::IsNone(m_body.model)) {
        Release();
        MyLog::LogError("path is null.");
        return;
    }
    std::vector<std::string> files = m_body.weapons;
    files.insert(files.end(), {m_body.model, m_body.animator});
    Preload(files);
}

std::vector<std::string> BodyLoading::WeaponsOf(int32_t equipID) {
    const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(equipID);
    const EquipModelContent* const model = row ? row->ModelLoader() : nullptr;
    return model ? model->ModelPath : std::vector<std::string>();
}

void BodyLoading::PreloadCompleted() {
    Make(m_body.model, m_body.type, [this](Object& body) {
        body.SetName(m_body.name);
        // What others have left on it.
        if (auto* const controller = body.Get<engine::CharacterController>()) {
            controller->SetEnabled(true);
        }
        if (auto* const agent = body.Get<engine::NavigationAgent>()) {
            agent->SetEnabled(false);
        }
        Stand(body);
        if (!Animate(body) && m_body.type == eObjectType::Monster) {
            body.SetActive(false); // nobody stands there with his arms stretched out
        }
        for (size_t hand = 0; hand < std::min<size_t>(m_body.weapons.size(), 2); ++hand) {
            TakeWeapon(body, hand);
        }
        BodyStands(body);
        LoadAllComplete();
    });
}

bool BodyLoading::Animate(Object& body) const {
    const engine::Ref<engine::Template> source = File(m_body.animator).As<engine::Template>();
    const auto* const clips = source ? source->Root().Get<engine::Animator>() : nullptr;
    if (!clips) {
        MyLog::LogError(engine::Concat(" can not find animator source: ", m_body.animator));
        return false;
    }
    auto& animator = body.GetOrAdd<engine::Animator>();
    animator.SetController(clips->GetController());
    animator.SetEnabled(true);
    animator.rootMotion = false;
    animator.speed = 1;
    animator.Play("idle");
    return true;
}

void BodyLoading::TakeWeapon(Object& body, size_t hand) {
    constexpr const char* Hands[] = {"Bip01 Prop2", "Bip01 Prop1"};
    Object* const own = Common::GetBone(body, Hands[hand]);
    Object* const bone = own ? own : Common::GetBone(body, Hands[1 - hand]); // some have only one
    if (!bone) {
        return;
    }
    bone->SetActive(true);
    Make(m_body.weapons[hand], eObjectType::Weapon, [bone = engine::Ref<Object>(bone)](Object& weapon) {
        weapon.SetParent(bone.Get(), Object::Keep::LocalPose);
        weapon.GetTransform().SetLocalPosition(engine::Vector3(0));
        weapon.GetTransform().SetLocalRotation(engine::NoRotation);
        weapon.GetTransform().SetLocalScale(engine::Vector3(1));
    });
}

} // namespace game
