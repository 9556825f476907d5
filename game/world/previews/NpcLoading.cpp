/*
 * Looks up the row for an id and hands it to Load as the description of a body. Town people have
 * their paths in their own row; mercenaries and monsters get them from a model row and bring a
 * weapon. When either row is missing, an empty description goes to Load.
 */
#include "game/world/previews/NpcLoading.hpp"

#include "engine/base/Text.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

void NpcLoading::CreatNpc(int32_t id, eKind kind) {
    // Reset on each call, as only mercenaries bring a size; otherwise the next monster would keep
    // the last one's.
    m_size = 1;
    if (kind == HomeNPC) {
        const HomeNPCContent* const row = HolderManager::m_HomeNPCHolder.GetStaticInfo(id);
        Load(row ? stBody{.name = engine::ToText(id), .model = row->ResPath, .animator = row->AnimatorPath} : stBody{});
        return;
    }
    const MonsterModelContent* model = nullptr;
    int32_t weapon = 0;
    if (kind == Mercenary) {
        if (const MercenaryContent* const row = HolderManager::m_MercenaryHolder.GetStaticInfo(id)) {
            model = HolderManager::m_MonsterModelHolder.GetStaticInfo(row->ModelID);
            weapon = row->WeaponID;
            m_size = row->Size > 0 ? row->Size : 1;
        }
    } else if (const MonsterContent* const row = HolderManager::m_MonsterHolder.GetStaticInfo(id)) {
        model = row->ModelLoader();
        weapon = row->WeaponID;
    }
    // The type stays at its default, Monster.
    Load(model ? stBody{.name = engine::ToText(id), .model = model->Path, .animator = model->AniPath, .weapon = weapon}
               : stBody{});
}

} // namespace game
