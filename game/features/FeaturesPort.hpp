// What the rules outside battle ask of floors above them, by the class that answers. Whoever owns an operation fills
// its slot; until then nothing happens.
#pragma once

#include "game/core/time/BrioCallBackManager.hpp"

#include <cstdint>
#include <functional>
#include <vector>

namespace game {

class stCharacterCard;

struct FeaturesPort {
    // The hero in a battle.
    struct {
        std::function<void()> UpdateEquipExtraSkill = [] {};                         // what is worn has changed
        std::function<void(int32_t skillUpID)> RemoveUnActiveSkill = [](int32_t) {}; // a passive one
        std::function<void(int32_t skillUpID, int32_t level)> AddUnActiveSkill = [](int32_t, int32_t) {};
        std::function<void(int32_t scriptID)> RequestScript = [](int32_t) {}; // runs it (ScriptContent) on the hero
        std::function<bool(int32_t scriptID)> IsInVain = [](int32_t) { return false; }; // it would do nothing now

        std::function<int64_t()> GetHp = [] { return 0; };
        std::function<int64_t()> GetMaxHp = [] { return 0; };
        std::function<void(int64_t hp)> SetHp = [](int64_t) {};
        std::function<void(int64_t hp)> AddHp = [](int64_t) {};
        std::function<int32_t()> GetMp = [] { return 0; };
        std::function<int32_t()> GetMaxMp = [] { return 0; };
        std::function<void(int32_t mp)> SetMp = [](int32_t) {};
        std::function<void(int32_t mp)> AddMp = [](int32_t) {};
        std::function<void(const stCharacterCard& card)> UpdateOriginCard = [](const stCharacterCard&) {};
        std::function<void(const std::vector<int32_t>& skills)> ResetJewelSkillList = [](const auto&) {};
        std::function<void(const std::vector<int32_t>& skills)> ResetEquipSkillList = [](const auto&) {};
        std::function<void()> ResetPhypleMapBuff = [] {};
    } Avatar;
    struct {
        std::function<int32_t()> BattleType = [] { return 0; }; // eBattleType; None when no battle runs
        std::function<void()> UpdateMercenaryCard = [] {};      // of the one that fights, if any
        std::function<void()> UpdateMercenaryLevel = [] {};     // the mercenary in the fight, if any, has grown
    } BattleScene;

    // --- the town ---

    struct {
        std::function<void()> RecordPlayerPosition = [] {}; // where the hero will stand when it comes back
    } HomeScene;
    struct {
        std::function<void()> CreateHomeNpc = [] {}; // all people of the town anew: somebody comes or goes
    } CHomeNpc;
    struct {
        std::function<void(int32_t mapID)> EnterScene = [](int32_t) {}; // SceneContent, behind the loading screen
    } CBattleSceneLoading;
    struct {
        std::function<void(int32_t reliceID)> ReloadRelice = [](int32_t) {}; // ReliceContent; 0 for none
        std::function<void()> UpdatePlayerSpeed = [] {};
        std::function<void()> UpdataMercenarySpeed = [] {};
    } CPlayer;

    // --- stories ---

    struct {
        // Answers whether the story (SceneStoryContent) begins. If so, `over` is called when it ends, never before the
        // answer. While nobody plays them, each is over with the next frame.
        std::function<bool(int32_t storyID, std::function<void()> over)> SetInitStoryEffect =
            [](int32_t, std::function<void()> over) {
                BrioCallBackManager::GetInst().AddCallBack(0, std::move(over));
                return true;
            };
    } CStoryManage;
    struct {
        std::function<void(int32_t scriptID)> RequestScript = [](int32_t) {}; // ScriptContent, of nobody
    } ScriptManager;

    // --- announcements; each waits for its turn ---

    struct {
        std::function<void()> ShowLevelUp = [] {}; // once, while it is open
    } LevelUpMediator;
    struct {
        std::function<void(int32_t openID)> SetOpen = [](int32_t) {}; // a feature
    } SystemOpenMediator;
    struct {
        std::function<void(int32_t achieveID)> UnLockAchievement = [](int32_t) {};
    } AchieveUnLockMediator;
};

inline FeaturesPort featuresPort;

} // namespace game
