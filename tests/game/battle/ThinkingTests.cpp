/*
 * Leads a small state machine through its transitions and has its handlers write a story, whose
 * word order shows the order of calls. States, events and handlers are added first, then Init sets
 * the first state. Events act at once, or wait in a queue for Update. The second test also watches
 * the public events and the parameters that the machine keeps.
 */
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
    cat.AddEntry(Mood::Asleep, [&](Mood) { story += "yawns "; });
    cat.AddUpdate(Mood::Awake, [&](Mood) { story += "plays "; });
    cat.AddUpdate(Mood::Asleep, [&](Mood) { story += "dreams "; });
    cat.AddLateUpdate([&](Mood) { story += "purrs "; });
    cat.Init(Mood::Awake);

    cat.TriggerEvent(Noise::Bell); // nothing that it does not know already
    // The queued event waits until the update and the late update of the old state are done, so
    // "yawns" comes last.
    cat.TriggerEventQueued(Noise::Lullaby);
    cat.Update();
    EXPECT_EQ(story, "plays purrs yawns ");
    EXPECT_EQ(cat.CurrentState(), Mood::Asleep);
    cat.Update();
    cat.TriggerEvent(Noise::Bell);
    EXPECT_EQ(story, "plays purrs yawns dreams purrs ");
    EXPECT_EQ(cat.CurrentState(), Mood::Awake);
}

TEST(SimpleFSMTest, TellsWhoWatchesAndKeepsWhatItsStatesTellEachOther) {
    std::string story;
    engine::Referable watcher;
    CSimpleFSM<Mood, Noise> cat;
    cat.FSMEvent.Add(watcher, "", [&](Noise noise) { story += noise == Noise::Bell ? "ding " : "hush "; });
    cat.EnterStateEvent.Add(watcher, "", [&](Mood) { story += "enters "; });
    cat.LeaveStateEvent.Add(watcher, "", [&](Mood) { story += "leaves "; });
    cat.TransitionEvent.Add(watcher, "", [&](Mood, Noise, Mood) { story += "told "; });
    cat.AddExit(Mood::Awake, {});
    cat.AddEntry(Mood::Asleep, {}); // nothing to do, but to be told of
    cat.AddTransistion(Mood::Awake, Noise::Lullaby, Mood::Asleep, [&](Mood, Noise, Mood) { story += "turns "; });
    cat.AddTransistion(Mood::Asleep, Noise::Lullaby, Mood::Asleep, [&](Mood, Noise, Mood) { story += "snores "; });
    cat.Init(Mood::Awake);
    cat.TriggerEvent(Noise::Bell);
    cat.TriggerEvent(Noise::Lullaby);
    cat.TriggerEvent(Noise::Lullaby);
    // An event is told even where it leads nowhere, as "ding" shows. A step from a state to itself
    // runs its own handler and is told of, but the state is not entered again.
    EXPECT_EQ(story, "ding hush leaves turns told enters hush snores told ");

    cat.StoreParam("dream", std::string("mice"));
    // The snapshot keeps the values of this moment; storing "fish" later must not reach into it.
    cat.TakeParamSnapshot("night");
    cat.StoreParam("dream", std::string("fish"));
    EXPECT_EQ(cat.GetParam<std::string>("dream"), "fish");
    EXPECT_TRUE(cat.ApplyParamSnapshot("night"));
    EXPECT_EQ(cat.GetParam<std::string>("dream"), "mice");
    // A parameter must be asked for by the type it was stored with.
    EXPECT_THROW(cat.GetParam<int>("dream"), std::bad_any_cast);
    EXPECT_FALSE(cat.ApplyParamSnapshot("noon"));

    cat.Clear();
    EXPECT_EQ(cat.CurrentState(), std::nullopt);
    EXPECT_FALSE(cat.ExistParam("dream"));
}

} // namespace

} // namespace game
