// A screen that announces something over whatever is open, and goes by itself. One comes after the other, and none
// while the game loads, somebody talks or the fight is paused.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"

namespace game {

class BannerMediator : public BaseMediator {
public:
    // When several have news, they come in this order.
    enum class Turn { Level, Achievement, Opening };

    BannerMediator(std::string name, Turn turn);
    ~BannerMediator() override;

    static void ShowNext();          // each frame
    static void Wait(float seconds); // something else is being shown: none begins before
    static bool IsAnySeen();
    static float RoomForTips(); // how much lower they have to appear now, in units

    bool ComesBack() const override { return false; } // but in its turn, if it has news

protected:
    virtual float Covers() const { return 0; } // of the height where tips appear, while it is seen
    virtual bool HasNews() const = 0;          // and now is the time for it; showing it ends that

private:
    static void EndAll();
    bool IsSeen() const;

    Turn m_turn;
    bool m_wasAsked = false; // one whose panel is missing is not asked again
};

} // namespace game
