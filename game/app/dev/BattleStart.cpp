/*
 * Puts a hero straight into a challenge. Begin() looks the challenge up, sees to a hero and
 * enters; it is reached from the journey step "battle" or from TitleIsThere(), which uses up
 * Wanted. The step turns a missing challenge into an exception, while the way through the title
 * only logs it.
 */
#include "game/app/dev/BattleStart.hpp"

#include "engine/app/Journey.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"

#include <stdexcept>

namespace game::BattleStart {

namespace {

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("battle", [](const std::string& challenge) {
        // False means "not yet": the step is asked again until IsStarting() no longer holds.
        if (IsStarting()) {
            return false;
        }
        if (!Begin(engine::ParseInt32(challenge).value_or(0))) {
            throw std::runtime_error("there is no such challenge");
        }
        return true;
    });
    return true;
}();

} // namespace

void EnterSomeHero() {
    if (!Player().MyAvatarData) {
        const int32_t last = Account().LastChooseHero();
        // 0 stands for no choice so far.
        const int32_t hero = last != 0 ? last : DEFINE::START_AVATAR_ID;
        Account().AddUnlockHero(hero);
        Player().InitNewPlayerData(hero);
    }
}

bool Begin(int32_t challengeID) {
    // Looked up before EnterSomeHero(), so an unknown ID leaves the account as it was.
    const ChallengeContent* const challenge = HolderManager::m_ChallengeHolder.GetStaticInfo(challengeID);
    if (!challenge) {
        return false;
    }
    EnterSomeHero();
    EnterChallenge(*challenge);
    return true;
}

void TitleIsThere() {
    // Emptied as it is read, so a title that comes again starts nothing.
    const std::optional<int32_t> challenge = std::exchange(Wanted, {});
    if (!challenge) {
        return;
    }
    // The account is read right after the title has come.
    BrioCallBackManager::GetInst().AddCallBack(0, [challenge] {
        if (!Begin(*challenge)) {
            engine::Log::Error("There is no battle ", *challenge, ".");
        }
    });
}

} // namespace game::BattleStart
