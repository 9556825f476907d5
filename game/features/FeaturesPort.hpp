// What the rules outside battle ask of floors above them, by the class that answers. Whoever owns an operation fills
// its slot; until then nothing happens.
#pragma once

#include <cstdint>
#include <functional>

namespace game {

struct FeaturesPort {
    // The hero in a battle.
    struct {
        std::function<void()> UpdateEquipExtraSkill = [] {};                         // what is worn has changed
        std::function<void(int32_t skillUpID)> RemoveUnActiveSkill = [](int32_t) {}; // a passive one
        std::function<void(int32_t skillUpID, int32_t level)> AddUnActiveSkill = [](int32_t, int32_t) {};
        std::function<void(int32_t scriptID)> RequestScript = [](int32_t) {}; // runs it (ScriptContent) on the hero
    } Avatar;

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
};

inline FeaturesPort featuresPort;

} // namespace game
