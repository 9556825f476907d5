#include "game/battle/body/HeldWeapons.hpp"

#include "engine/scene/Object.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

using engine::Object;

void HeldWeapons::Take(Object& body, int32_t equipID) {
    constexpr const char* Hands[] = {"Bip01 Prop2", "Bip01 Prop1"};
    Release();
    const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(equipID);
    const EquipModelContent* const model = row ? row->ModelLoader() : nullptr;
    for (size_t hand = 0; model && hand < std::min(model->ModelPath.size(), m_hands.size()); ++hand) {
        Object* const bone = Common::GetBone(body, Hands[hand]);
        if (!bone || LoadHelp::IsNone(model->ModelPath[hand])) {
            continue;
        }
        bone->SetActive(true);
        m_hands[hand] = std::make_unique<CObject>(model->ModelPath[hand]);
        CObject& weapon = *m_hands[hand];
        weapon.ObjectType = eObjectType::Weapon;
        weapon.IsMemoryFactory = true;
        weapon.CallBack = [bone = engine::Ref<Object>(bone)](Object* object) {
            if (object && bone) {
                object->SetParent(bone.Get(), Object::Keep::LocalPose);
                object->GetTransform().SetLocalPosition(engine::Vector3(0));
                object->GetTransform().SetLocalRotation(engine::NoRotation);
                object->GetTransform().SetLocalScale(engine::Vector3(1));
            }
        };
        weapon.LoadObject();
    }
}

} // namespace game
