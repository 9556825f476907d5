#include "game/battle/thinking/CSimpleFSM.hpp"

#include <string>

#include <gtest/gtest.h>

namespace game {

namespace {

enum class Mood { Awake, Asleep };
enum class Noise { Lullaby, Bell };

TEST(SimpleFSMTest, GoesWhereEventsLeadIt) {
    std::string story;
    CSimpleFSM<Mood, Noise> cat;
    cat.AddTransistion(Mood::Awake, Noise::Lullaby, Mood::Asleep);
    cat.AddTransistion(Mood::Asleep, Noise::Bell, Mood::Awake);
    cat.AddEntry(Mood::Asleep, [&] { story += "yawns "; });
    cat.AddUpdate(Mood::Awake, [&] { story += "plays "; });
    cat.AddUpdate(Mood::Asleep, [&] { story += "dreams "; });
    cat.AddLateUpdate([&] { story += "purrs "; });
    cat.Init(Mood::Awake);

    cat.TriggerEvent(Noise::Bell); // nothing that it does not know already
    cat.TriggerEventQueued(Noise::Lullaby);
    cat.Update();
    EXPECT_EQ(story, "plays purrs yawns ");
    EXPECT_EQ(cat.CurrentState(), Mood::Asleep);
    cat.Update();
    cat.TriggerEvent(Noise::Bell);
    EXPECT_EQ(story, "plays purrs yawns dreams purrs ");
    EXPECT_EQ(cat.CurrentState(), Mood::Awake);
}

} // namespace

} // namespace game
