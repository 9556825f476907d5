// Texts (GUITextContent) that several places say.
#pragma once

#include <cstdint>

namespace game::Texts {

constexpr int32_t BagIsFull = 2920004;       // for what is bought, made or unpacked
constexpr int32_t CannotCarryMore = 2600016; // for what is picked up
constexpr int32_t Bought = 2000204;
constexpr int32_t NextGoodsIn = 2000210; // then the time
constexpr int32_t YouGet = 2000021;      // then what
constexpr int32_t NoFreeSkillPlace = 2000209;
constexpr int32_t Difficulty = 2600008;

} // namespace game::Texts
