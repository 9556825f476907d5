/*
 * Finds the story step that can be played at a given place, plays it and moves the hero on.
 * CheckMainStory starts from the hero's saved step, CheckStory follows the alternatives until the
 * conditions of one hold, and Play leaves payment and progress to a callback for the story's end.
 * GoesOnAt asks the same of the saved step alone, without trying alternatives or changing
 * anything.
 */
#include "game/features/progress/MainStoryManager.hpp"

#include "game/features/FeaturesPort.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"

#include <set>

namespace game {

namespace {

// What MainStoryContent::Condition can be; everything else holds.
enum Condition : int32_t { OwnItem = 1, NpcOpen = 2, ForverDifficulty = 3 };

// Calls back with every condition and its argument.
void ForEachCondition(const MainStoryContent& step, const auto& callback) {
    for (size_t i = 0; i < step.Condition.size(); ++i) {
        // A condition without an argument of its own gets 0.
        callback(step.Condition[i], i < step.Arg.size() ? step.Arg[i] : 0);
    }
}

bool Holds(int32_t condition, int32_t arg) {
    switch (condition) {
    case OwnItem:
        return ItemManager::GetInst().GetItemNum(arg) > 0;
    case NpcOpen: {
        const HomeNPCContent* const npc = HolderManager::m_HomeNPCHolder.GetStaticInfo(arg);
        // An NPC without a table row does not block the story.
        return !npc || OpenManager::GetInst().IsOpen(npc->OpenID);
    }
    case ForverDifficulty:
        // The difficulty must exceed the argument: 3 holds from difficulty 4 on.
        return arg < Account().ForverDifficulty();
    default:
        return true;
    }
}

bool AllHold(const MainStoryContent& step) {
    bool hold = true;
    ForEachCondition(step, [&](int32_t condition, int32_t arg) { hold = hold && Holds(condition, arg); });
    return hold;
}

// The hero moves on when the story has been told to its end: one that was cut off begins anew at the next visit.
bool Play(const MainStoryContent& step, std::function<void()> over) {
    // This may run after Play has returned, so it owns what it needs instead of referring to the
    // parameters.
    const auto finish = [step = HolderManager::m_MainStoryHolder.Keep(&step), over = std::move(over)] {
        ForEachCondition(*step, [](int32_t condition, int32_t arg) {
            if (condition == OwnItem) {
                ItemManager::GetInst().PayItem(arg, 1);
            }
        });
        // With no next story the hero stays at his step. The new step is set before `over`, which
        // therefore already sees it.
        if (step->NextStory != 0) {
            Hero().MainStoryID = step->NextStory;
        }
        over();
        featuresPort.ScriptManager.RequestScript(step->ScriptID);
    };
    // Nothing to tell: the step finishes at once, and `over` runs before Play returns.
    if (step.SuccessGameStoryID == 0) {
        finish();
        return true;
    }
    return featuresPort.CStoryManage.SetInitStoryEffect(step.SuccessGameStoryID, finish);
}

} // namespace

bool MainStoryManager::CheckMainStory(int32_t homeNpcID, std::function<void()> over) {
    const auto& hero = Player().MyAvatarData;
    return hero && CheckStory(hero->MainStoryID(), homeNpcID, std::move(over));
}

bool MainStoryManager::CheckStory(int32_t storyID, int32_t homeNpcID, std::function<void()> over) {
    std::set<int32_t> checked; // steps may lead back to each other
    // If step 5 fails and leads to 7, and 7 fails and leads back to 5, the second insert of 5 ends
    // the search. An alternative told elsewhere ends it too, even if later ones would fit.
    while (checked.insert(storyID).second) {
        const MainStoryContent* const step = HolderManager::m_MainStoryHolder.GetStaticInfo(storyID);
        if (!step || step->HomeNpcID != homeNpcID) {
            return false;
        }
        if (AllHold(*step)) {
            return Play(*step, std::move(over));
        }
        storyID = step->OtherCheckStory;
    }
    return false;
}

bool MainStoryManager::GoesOnAt(int32_t homeNpcID) const {
    const auto& hero = Player().MyAvatarData;
    const MainStoryContent* const step =
        hero ? HolderManager::m_MainStoryHolder.GetStaticInfo(hero->MainStoryID()) : nullptr;
    return step && step->HomeNpcID == homeNpcID && AllHold(*step);
}

} // namespace game
