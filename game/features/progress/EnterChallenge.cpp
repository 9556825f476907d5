/*
 * Starts a battle from the town and holds the price of that entry until it is taken or forgotten.
 * One price is kept at a time: EnterChallenge replaces it and resets the mark that Take sets.
 */
#include "game/features/progress/EnterChallenge.hpp"

#include "game/core/loading/CLoadingManager.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

namespace {

EntryPrice owed;
bool taken = false; // for this entry

} // namespace

void EntryPrice::Take() {
    if (IsOwed()) {
        // `owed` is emptied before `pay` runs, so a call to Take or IsOwed from within it finds
        // nothing owed.
        std::exchange(owed, {}).pay();
        taken = true;
    }
}

void EntryPrice::Forget() {
    owed = {};
}

bool EntryPrice::IsOwed() {
    return owed.pay != nullptr;
}

bool EntryPrice::IsTaken() {
    return taken;
}

bool EntryPrice::IsPledged(int32_t itemID) {
    return IsOwed() && owed.itemID == itemID;
}

void EnterChallenge(const ChallengeContent& challenge, EntryPrice price) {
    owed = std::move(price);
    taken = false;
    featuresPort.HomeScene.RecordPlayerPosition();
    Player().CurrChallengeID = challenge.Key;
    const auto enter = [mapID = challenge.MapID] { featuresPort.CBattleSceneLoading.EnterScene(mapID); };
    CLoadingManager::GetInst().JumpTo(eGameState::Home, eGameState::Battle, enter, true);
}

} // namespace game
