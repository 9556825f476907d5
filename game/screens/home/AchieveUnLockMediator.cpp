/*
 * Queues unlocked achievements and shows the front one as a banner. UnLockAchievement only
 * appends, and a queue that is not empty is the news HasNews reports. UpdatePanel reads the front
 * without removing it, Update decides when its time is over, and Close takes it off, which leaves
 * the next one to be shown.
 */
#include "game/screens/home/AchieveUnLockMediator.hpp"

#include "engine/base/Clock.hpp"
#include "engine/input/Input.hpp"
#include "game/core/Common.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

namespace {

void TellWhoJoins(int32_t achieveID) {
    for (const auto& [id, hero] : HolderManager::m_PlayerHolder.GetDict()) {
        if (hero.UnLockCondition == eUnlockHeroType::Achieve && hero.UnLockArg == achieveID &&
            Account().IsHeroLocked(id)) { // he may have been paid for
            Succeed(Common::GetTextS(Texts::HeroJoins, Common::GetText(hero.NpcName)));
        }
    }
}

} // namespace

void AchieveUnLockMediator::UnLockAchievement(int32_t achieveID) {
    m_unlockList.push_back(achieveID);
}

void AchieveUnLockMediator::UpdatePanel() {
    constexpr int32_t Fanfare = 1081;
    constexpr uint32_t AroundBanner = 10002301, AroundIcon = 10002303;
    BaseMediator::UpdatePanel();
    // Set before the early return, because Update measures from it for as long as the panel is
    // open.
    m_startTime = engine::Clock::GameTime();
    if (m_unlockList.empty()) {
        return;
    }
    CMusicManager::GetInst().CreateUISound(Fanfare);
    // An id without a row leaves the texts as they were; it still leaves the queue in Close.
    if (const AchieveContent* const row = HolderManager::m_AchieveHolder.GetStaticInfo(m_unlockList.front())) {
        m_labAchieveName->SetText(Common::GetText(row->Name));
        m_sprBanner->CreateParticle(AroundBanner);
        m_sprIcon->CreateParticle(AroundIcon);
        TellWhoJoins(row->Key);
    }
}

void AchieveUnLockMediator::Update() {
    constexpr double Stay = 2;
    BaseMediator::Update();
    // Not by a finger that lies on the stick or the sword all along.
    const bool touched = std::ranges::any_of(engine::Input::Touches(), [](const engine::Input::Touch& touch) {
        return touch.phase == engine::Input::Phase::Began;
    });
    if (engine::Clock::GameTime() - m_startTime >= Stay || touched) {
        Close();
    }
}

void AchieveUnLockMediator::Close(CButton* source) {
    // Asked before the base class closes the panel: a Close on a closed banner must not drop an
    // achievement nobody has seen.
    const bool wasOpen = IsOpen();
    BaseMediator::Close(source);
    if (wasOpen && !m_unlockList.empty()) {
        m_unlockList.pop_front();
    }
}

} // namespace game
