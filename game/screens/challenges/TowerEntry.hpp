#pragma once

namespace game {

class BaseMediator;

// Whoever has none left is asked whether to buy one, or told when more come.
void OfferTowerEntry(BaseMediator& screen, bool closeScreen);

} // namespace game
