/*
 * Turns an equipment id into model paths and loads up to two of them as weapon objects that hang
 * on the hand bones of a body. PathsOf reads the tables, Take drops the old weapons and starts a
 * load for each hand, and the callback does the attaching when the object comes. The array owns
 * the weapons, so the next Take or a Release lets go of them.
 */
#include "game/battle/body/HeldWeapons.hpp"

#include "engine/scene/Object.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

using engine::Object;

std::vector<std::string> HeldWeapons::PathsOf(int32_t equipID) {
    const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(equipID);
    const EquipModelContent* const model = row ? row->ModelLoader() : nullptr;
    return model ? model->ModelPath : std::vector<std::string>();
}

void HeldWeapons::Take(Object& body, int32_t equipID, const ObjectCallback& taken) {
    constexpr const char* Hands[] = {"Bip01 Prop2", "Bip01 Prop1"};
    Release();
    const std::vector<std::string> paths = PathsOf(equipID);
    for (size_t hand = 0; hand < std::min(paths.size(), m_hands.size()); ++hand) {
        Object* const own = Common::GetBone(body, Hands[hand]);
        // The other hand is 1 - hand: if hand 0 finds no "Bip01 Prop2" it tries "Bip01 Prop1", so
        // two weapons can hang on one bone.
        Object* const bone = own ? own : Common::GetBone(body, Hands[1 - hand]); // some have only one
        if (!bone || LoadHelp::IsNone(paths[hand])) {
            continue;
        }
        bone->SetActive(true);
        m_hands[hand] = std::make_unique<CObject>(paths[hand]);
        CObject& weapon = *m_hands[hand];
        weapon.ObjectType = eObjectType::Weapon;
        weapon.IsMemoryFactory = true;
        weapon.Layer = body.Layer();
        // The bone is held by a Ref and tested again, as the body may be gone when the load ends;
        // then nothing is attached and `taken` is not called.
        weapon.CallBack = [bone = engine::Ref<Object>(bone), taken](Object* object) {
            if (object && bone) {
                object->SetParent(bone.Get(), Object::Keep::LocalPose);
                object->GetTransform().SetLocalPosition(engine::Vector3(0));
                object->GetTransform().SetLocalRotation(engine::NoRotation);
                object->GetTransform().SetLocalScale(engine::Vector3(1));
                if (taken) {
                    taken(object);
                }
            }
        };
        weapon.LoadObject();
    }
}

} // namespace game
