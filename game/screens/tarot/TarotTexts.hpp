// Tarot cards in words.
#pragma once

#include <string>

namespace game {

struct TarotContent;
struct TarotData;

namespace TarotTexts {

std::string Name(const TarotContent& card); // and how it lies, if that matters
std::string Describe(const TarotData& effect);

} // namespace TarotTexts
} // namespace game
