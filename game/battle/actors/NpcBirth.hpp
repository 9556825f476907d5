// How an actor enters a battle.
#pragma once

#include "engine/base/Math.hpp"
#include "game/battle/BattleEnums.hpp"

#include <map>
#include <string>
#include <vector>

namespace game {

class BattleScene;

struct NpcBirth {
    BattleScene* scene = nullptr;
    uint32_t index = 0;   // unique in the battle; its model is named so
    uint32_t npcType = 0; // row of its kind's table
    eNpcGroup group = eNpcGroup::Evil;
    int32_t level = 1; // below 1 counts as 1
    eNpcSort sort = eNpcSort::None;
    std::string tag;
    engine::Vector3 position{0};
    engine::Quaternion rotation = engine::NoRotation;
    std::vector<int32_t> extraAI;            // ExtraAIContent
    std::map<int32_t, int32_t> extraPassive; // SkillUpContent and level
};

} // namespace game
