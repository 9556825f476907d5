// Whoever pays for what his hero would gain nothing by is asked first.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace game {

// A question that says why; empty when the hero gains something.
std::string DoubtOfItem(int32_t itemID);
std::string DoubtOfSkill(int32_t skillUpID); // a passive one

void BuyUnlessInDoubt(const std::string& doubt, std::function<void()> buy); // who agrees buys it, too

} // namespace game
