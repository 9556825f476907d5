/*
 * Loads a hero's body from its table row and gives it the relic if it is the player's own.
 * CreatPartner settles m_isPlayer before it calls Load, because BodyStands reads it to choose the
 * relic.
 */
#include "game/world/previews/AvatarLoading.hpp"

#include "engine/base/Text.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

void AvatarLoading::CreatPartner(int32_t heroID) {
    const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(heroID);
    const auto& player = Player().MyAvatarData;
    m_isPlayer = player && player->PlayerID() == heroID;
    // An unknown hero is passed on as an empty stBody.
    Load(row ? stBody{engine::ToText(heroID), row->ModelPath, LoadHelp::AnimatorPath(row->ModelPath),
                      eObjectType::Partner, row->Weapon}
             : stBody{});
}

void AvatarLoading::BodyStands(engine::Object& body) {
    const ReliceContent* const relic = m_isPlayer ? ReliceManager::GetInst().GetRelice() : nullptr;
    // Key 0 stands for no relic, for other heroes as well as for a player without one.
    m_pReliceLoad.ReloadRelice(relic ? relic->Key : 0, body);
}

void AvatarLoading::Release() {
    // The relic was put on the body, so it goes before the body does.
    m_pReliceLoad.Release();
    BodyLoading::Release();
}

} // namespace game
