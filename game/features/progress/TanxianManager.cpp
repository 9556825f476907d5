/*
 * Gives the hero explorations with a limited number of tries and starts their battles.
 * AddTanxianData makes the record, and EnterBattle finds it again, remembers it as the current one
 * and passes on a callback that uses up a try.
 */
#include "game/features/progress/TanxianManager.hpp"

#include "game/core/Common.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/StageTables.hpp"
#include "game/ui/TextColors.hpp"

namespace game {

std::string TanxianManager::GetTanxianName(int32_t tanxianID) {
    const TanxianContent* const row = HolderManager::m_TanxianHolder.GetStaticInfo(tanxianID);
    if (!row) {
        return {};
    }
    return InQualityColor(Common::GetText(row->Name), row->Star);
}

void TanxianManager::AddTanxianData(int32_t tanxianID) {
    const TanxianContent* const row = HolderManager::m_TanxianHolder.GetStaticInfo(tanxianID);
    AvatarData& hero = Hero();
    if (!row || hero.GetTanxianData(tanxianID)) {
        return;
    }
    const auto entry = hero.MakeRecord<TanxianData>();
    entry->TanxianID = tanxianID;
    // The rune effect counts only at this moment: a row with 3 tries and an effect of 1 gives 4.
    entry->Times = row->Num + FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::ChallengeNum);
    hero.AddTanxianItem(entry, true);
}

void TanxianManager::EnterBattle(const engine::Ref<TanxianData>& tanxianData) {
    // Looked up again by ID, so a record that is no longer on the hero's list starts no battle.
    const auto entry = tanxianData ? Hero().GetTanxianData(tanxianData->TanxianID()) : nullptr;
    const TanxianContent* const row =
        entry ? HolderManager::m_TanxianHolder.GetStaticInfo(entry->TanxianID()) : nullptr;
    const ChallengeContent* const challenge =
        row ? HolderManager::m_ChallengeHolder.GetStaticInfo(row->ChallengeID) : nullptr;
    if (!challenge) {
        return;
    }
    m_currTanxianData = entry;
    // The callback holds the record itself, so it does not depend on m_currTanxianData, which
    // LeaveBattle clears. The last try takes the record off the list.
    EnterChallenge(*challenge, {[entry] {
        entry->Times += -1;
        if (entry->Times() <= 0) {
            Hero().RemoveTanxianItem(entry);
        }
    }});
}

} // namespace game
