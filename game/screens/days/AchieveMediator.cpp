/*
 * Lists the rows of the achievement table as cards, sorted by what the player can do with them.
 * ShowList gathers and sorts row pointers, and the cards keep a reference to that same vector, so
 * an index given to InitData means a place in the sorted order. A claim goes through
 * AchieveManager, after which the card redraws its own state.
 */
#include "game/screens/days/AchieveMediator.hpp"

#include "game/core/Common.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"

#include <algorithm>

namespace game {

REGISTER_SCREEN(AchieveMediator);

AchieveComponent::AchieveComponent(CPanel& panel, const All& achievements)
    : TaskCard(panel,
               [this] {
                   AchieveManager::GetInst().ClaimAward(m_achieveID);
                   SetAchieveInfo();
               }),
      m_achievements(achievements) {}

void AchieveComponent::InitData(int index) {
    const AchieveContent& row = *m_achievements[static_cast<size_t>(index)];
    m_achieveID = row.Key;
    achieveName->SetText(Common::GetText(row.Name));
    achieveContent->SetText(Common::GetText(row.Describe));
    achieveReward->SetText(row.Award);
    ShowIcon(row.Icon);
    SetAchieveInfo();
}

void AchieveComponent::SetAchieveInfo() {
    const AchieveManager& achievements = AchieveManager::GetInst();
    const auto data = achievements.GetData(m_achieveID);
    const bool hasAward = achievements.HasAward(m_achieveID);
    // The reward may still wait after completion, so claimed means completed with nothing left to
    // take.
    const bool isClaimed = !hasAward && achievements.IsAchieveCompleted(m_achieveID);
    ShowProgress(data ? data->Process() : 0, achievements.GetTarget(m_achieveID), hasAward);
    hasCompleted->ShowGroup(isClaimed);
}

void AchieveMediator::ShowList() {
    m_achievements.clear();
    for (const auto& [achieveID, row] : HolderManager::m_AchieveHolder.GetDict()) {
        m_achievements.push_back(&row);
    }
    // What waits for a tap stands on top, then what is still to be done.
    std::ranges::stable_sort(m_achievements, {}, [](const AchieveContent* row) {
        // Rank 0 has a reward waiting, 1 is unfinished, 2 is finished and claimed; the stable sort
        // keeps the table's order within a rank.
        const AchieveManager& achievements = AchieveManager::GetInst();
        return achievements.HasAward(row->Key) ? 0 : achievements.IsAchieveCompleted(row->Key) ? 2 : 1;
    });
    m_cards.ShowLong(static_cast<int>(m_achievements.size()), SeenCards, {}, m_achievements);
}

} // namespace game
