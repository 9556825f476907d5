// The features of the game that the player has unlocked: rows of OpenContent, by level, challenge or story.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>
#include <vector>

namespace game {

class OpenManager : public SingletonObject<OpenManager> {
public:
    bool IsOpen(int32_t openID) const; // eOpenType; 0 always is

    int32_t PetAlong() const; // who has joined the hero (PetContent); 0: nobody yet

    // Announces what has opened until the player has read it, also if the game ended in between. A new hero hears of
    // everything that is open.
    void CheckOpen() const;
    static void WasRead(int32_t openID);
    void InitOpenDict(bool newPlayer); // a hero was entered
};

} // namespace game
