/*
 * Gives corePort a callback that fetches AvatarDataManager when called and runs its
 * LoadForverData.
 */
#include "game/save/ConnectSave.hpp"

#include "game/core/CorePort.hpp"
#include "game/save/AvatarDataManager.hpp"

namespace game {

void ConnectSave() {
    corePort.AvatarDataManager.LoadForverData = [] { AvatarDataManager::GetInst().LoadForverData(); };
}

} // namespace game
