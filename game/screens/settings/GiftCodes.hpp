// Codes that the player types for a gift, each once.
#pragma once

#include <string>

namespace game::GiftCodes {

enum class Answer { Empty, Unknown, UsedBefore, Granted };
Answer Redeem(const std::string& code); // as it stands in the gift table, capitals and all

} // namespace game::GiftCodes
