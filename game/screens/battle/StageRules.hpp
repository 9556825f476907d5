// What wins and what loses a stage, in words.
#pragma once

#include <cstdint>
#include <string>

namespace game {

struct SceneContent;

namespace StageRules {

std::string Win(const SceneContent& stage);         // empty for what needs no words
std::string Lose(int32_t condition, int32_t limit); // eBattleLoseCondition and its argument
std::string Special(const SceneContent& stage);     // what is different there; empty where nothing is
std::string MonsterName(int32_t monsterID);         // MonsterContent; empty for nobody
std::string ModeName(int32_t mode);                 // how hard it is, from 1 on; empty where there is no choice

} // namespace StageRules
} // namespace game
