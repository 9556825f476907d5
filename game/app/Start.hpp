// Connects the floors and puts the game's first object into the scene.
#pragma once

namespace game {

void ConnectFloors(); // every port's slots; tests of the whole game call it as well
void StartGame();

} // namespace game
