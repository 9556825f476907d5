/*
 * Decides which features the player can use, by testing a table row's condition against the hero
 * and the account, and keeps the hero's list of features still to be announced. InitOpenDict
 * rebuilds that list, CheckOpen hands those that are open by now to the mediator, and WasRead
 * strikes one off. CheckOpen changes nothing in the list, so a feature is handed over again at
 * each call until WasRead is called for it.
 */
#include "game/features/progress/OpenManager.hpp"

#include "game/features/FeaturesPort.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

namespace {

// What OpenContent::Condition can be; everything else is open.
enum Condition : uint8_t { Challenge = 1, Level = 2, Possession = 3, Story = 4 };

bool HasPossession(const AvatarData& hero, int32_t kind) {
    switch (kind) {
    case 1:
        return hero.LeftSecretShopTime() > 0;
    case 2:
        return !hero.TanxianData().empty();
    case 3:
        return GodRoadManager::GetInst().GetExtraArg(eGodRoadExtraType::Relice) > 0;
    default:
        return true;
    }
}

} // namespace

bool OpenManager::IsOpen(int32_t openID) const {
    if (openID == 0) {
        return true;
    }
    const OpenContent* const row = HolderManager::m_OpenHolder.GetStaticInfo(openID);
    if (!row || !Player().MyAvatarData) { // settings are open before a hero is chosen
        return false;
    }
    const AvatarData& hero = Hero();
    // A row without arguments counts as argument 0, so its Level condition asks for level 0.
    const int32_t arg = row->Arg.empty() ? 0 : row->Arg.front();
    switch (row->Condition) {
    case Challenge:
        return Account().GetBattleData(arg)->Lock() != 1;
    case Level:
        return hero.Level() >= arg;
    case Possession:
        return HasPossession(hero, arg);
    case Story:
        return row->IsOpenAt(hero.MainStoryID());
    default:
        return true;
    }
}

int32_t OpenManager::PetAlong() const {
    for (const auto& [petID, row] : HolderManager::m_PetHolder.GetDict()) {
        // IsOpen(0) is true, so a row without an OpenID has to be skipped, or it would be returned
        // at once.
        if (row.OpenID != 0 && IsOpen(row.OpenID)) {
            return petID;
        }
    }
    return 0;
}

void OpenManager::InitOpenDict(bool newPlayer) {
    AvatarData& hero = Hero();
    const std::vector<int32_t> before = hero.UnannouncedFeatures();
    std::vector<int32_t> unannounced;
    for (const auto& [openID, row] : HolderManager::m_OpenHolder.GetDict()) {
        const bool isUnheard = std::ranges::find(before, openID) != before.end();
        // For a row that asks for level 10, a hero entered at level 8 gets it listed. One at level
        // 12 gets it only if it was listed before or he is new. Rows without a name are left out.
        if (row.Name != 0 && (newPlayer || isUnheard || !IsOpen(openID))) {
            unannounced.push_back(openID);
        }
    }
    hero.UnannouncedFeatures = unannounced;
}

void OpenManager::CheckOpen() const {
    for (const int32_t openID : Hero().UnannouncedFeatures()) {
        if (IsOpen(openID)) {
            featuresPort.SystemOpenMediator.SetOpen(openID);
        }
    }
}

void OpenManager::WasRead(int32_t openID) {
    std::vector<int32_t> unannounced = Hero().UnannouncedFeatures();
    std::erase(unannounced, openID);
    Hero().UnannouncedFeatures = unannounced;
}

} // namespace game
