// What the steps of journeys share. A step fails with an exception, and the journey reports its text.
#pragma once

#include "game/features/player/Player.hpp"

#include <string>
#include <vector>

namespace game::Steps {

AvatarData& TheHero(); // there has to be one
void Require(bool done, const char* otherwise);

std::vector<int32_t> Numbers(const std::string& arguments);
int32_t Number(const std::string& arguments); // the only one

// Adds a step that is done at once, with the hero that has been entered.
void Add(const std::string& name, void (*step)(const std::string& arguments));
void AddWithoutHero(const std::string& name, void (*step)(const std::string& arguments)); // or before there is one

} // namespace game::Steps
