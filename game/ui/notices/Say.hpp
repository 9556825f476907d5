// What the game tells the player without asking anything; Ask asks.
#pragma once

#include <cstdint>
#include <string>

namespace game {

// A line near the top of the screen, which goes by itself.
bool Refuse(int32_t textID); // in red, why something cannot be: answers false
bool Refuse(const std::string& text);
bool Succeed(int32_t textID); // in green, what went well: answers true
bool Succeed(const std::string& text);
void Say(int32_t textID); // in white, all other news
void Say(const std::string& text);

// A box that stays until it has been read.
void Announce(const std::string& text);

} // namespace game
