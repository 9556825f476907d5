/*
 * Plays sounds and music through a CMusicManager on a clock turned by hand, with clips and table
 * rows made for the purpose. A test asks for a sound by the number of its row, Load brings the
 * clip without letting time pass, and Frame moves the clock and updates the manager, which then
 * starts, repeats or ends what is due. Results are mostly read from the sources in the scene,
 * where music and effects are counted together. The last test needs none of this and checks how a
 * model's step messages reach a handler.
 */
#include "engine/base/Random.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/store/Store.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/sound/PlaySound.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "tests/game/core/PackagedFiles.hpp"

using namespace game;
using engine::Object;
using engine::Source;

namespace {

// These are the ids of the rows made in SetUp. 99, used further down, belongs to no row.
enum Sound { Song = 1, OtherSong, Jingle, ThreeTimes, Once, Missing, Seldom, Endless };

// Every clip lasts a second.
class Sounds : public PackagedFiles {
protected:
    void SetUp() override {
        engine::Store::Open("");
        std::ifstream file("tests/game/core/second.ogg", std::ios::binary);
        const std::string ogg((std::istreambuf_iterator<char>(file)), {});
        // One recording serves under three names, so a test can tell tracks apart by the name of
        // the clip.
        for (const char* const path : {"resources/song.ogg", "resources/other.ogg", "resources/effect.ogg"}) {
            Write(path, "clip", engine::Bytes(ogg.begin(), ogg.end()));
        }
        // A loop count of -1 plays without an end. Missing names a clip that was not written, so
        // its load has to fail.
        HolderManager::m_AudioHolder.Init({
            Row(Song, -1, "song"),
            Row(OtherSong, -1, "other"),
            Row(Jingle, 1, "other"),
            Row(ThreeTimes, 3, "effect", 1, 2),
            Row(Once, 1, "effect"),
            Row(Missing, 1, "nowhere"),
            Row(Seldom, 1, "effect", 0, 0, 0),
            Row(Endless, -1, "effect"),
        });
        // Init reads the sound and music switches from the store, so the store has to be open by
        // now.
        manager.Init();
        object = &Object::Make("object");
    }
    void TearDown() override {
        // The longest counted sound, ThreeTimes, needs 8 s: 1 of delay, 3 of playing and 2 gaps of
        // 2. It has to end while its table row and the manager still exist.
        for (int i = 0; i < 200; ++i) {
            Frame(1); // everything ends
        }
        PackagedFiles::TearDown();
        LoadHelp::RemoveObject("resources/effect.ogg", false);
        HolderManager::m_AudioHolder.Init({});
        engine::Store::Close();
    }

    // The order inside each list is the table's layout: id, loops and chance, then delay and
    // interval. A changed order would still compile and give wrong rows.
    static FileStreamElement Row(int32_t id, int32_t loops, const std::string& clip, float delay = 0,
                                 float interval = 0, int32_t chance = 10000) {
        FileStreamElement row;
        row.byteList = {0};
        row.intList = {id, loops, chance};
        row.floatList = {delay, interval};
        row.stringList = {"resources/" + clip + ".ogg"};
        return row;
    }

    void Frame(float seconds) {
        // The clock moves first, so that the update already sees the time that has passed.
        engine::Clock::Advance(seconds);
        manager.Update();
    }
    // Until every clip is there, without a frame passing.
    static void Load() {
        // Unlike Pump, this leaves the clock alone, so a delay or a clip's length is measured by
        // the test's own frames.
        while (LoadHelp::IsSomethingInLoading()) {
            LoadHelp::Update();
            engine::Host::DeliverMessages();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    std::vector<Source*> Playing() const {
        std::vector<Source*> playing = engine::Scene::GetAll<Source>();
        std::erase_if(playing, [](const Source* source) { return !source->Playing(); });
        return playing;
    }
    // Looked up anew on each call, because a change of track ends the old source. It must not be
    // called before the manager's Init.
    Source* Music() const { return engine::Scene::Find("MusicSource")->Get<Source>(); }

    CMusicManager manager;
    Object* object = nullptr;
};

} // namespace

TEST_F(Sounds, PlayAsOftenAndWhenTheirRowSaysAndGiveTheirSourceBack) {
    int ended = 0;
    const engine::Ref<CSound> sound = manager.CreateSound(object, ThreeTimes, [&](CSound&) { ++ended; });
    Load();
    std::string heard; // in the middle of every second
    for (int frame = 1; frame <= 12 * 50; ++frame) {
        Frame(0.02f);
        // Frame 25 of 50 is the middle of a second, well away from the whole seconds at which the
        // sound starts and stops.
        if (frame % 50 == 25) {
            heard += sound && sound->IsPlay() ? "x" : "-";
        }
    }
    // One second of delay, then plays in seconds 1, 4 and 7 with two silent seconds between them.
    // After the third the sound is gone and the Ref is empty.
    EXPECT_EQ(heard, "-x--x--x----");
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(sound);
    // The ended sound has given its source back, so this one takes it and the count stays at 1.
    manager.CreateSound(object, Once);
    EXPECT_EQ(object->GetAllBelow<Source>().size(), 1u);
    manager.CreateSound(object, Once); // the first source is taken now
    EXPECT_EQ(object->GetAllBelow<Source>().size(), 2u);
}

TEST_F(Sounds, WithoutAnEndAreEndedByWhoeverMadeThemOrWhenTheirBodyIsParked) {
    manager.CreateSound(object, Endless);
    CSound* const sound = manager.CreateSound(&Object::Make("limb", object), Endless);
    CSound* const early = manager.CreateSound(object, Once);
    // Stopped before its clip is there, it never starts; the two sources counted below belong to
    // the endless sounds.
    early->Stop(); // before it began
    Load();
    Frame(0.1f);
    EXPECT_EQ(Playing().size(), 2u);
    // Stop ends the round and the endless sound begins another within two frames. RemoveSound
    // below ends it for good.
    sound->Stop(); // only this round
    Frame(0.1f);
    Frame(0.1f);
    EXPECT_EQ(Playing().size(), 2u);
    manager.RemoveSound(*sound);
    EXPECT_EQ(Playing().size(), 1u);
    manager.RemoveSoundsOf(*object);
    EXPECT_TRUE(Playing().empty());
}

TEST_F(Sounds, AreHeardToTheEndInAFastGame) {
    engine::Clock::SetTimeScale(2);
    manager.CreateSound(object, Once);
    Load();
    Frame(0.1f);
    // By now 0.9 s have passed, which are 1.8 s at double speed. The clip still plays because its
    // length counts in unscaled time.
    Frame(0.8f);
    EXPECT_EQ(Playing().size(), 1u);
    Frame(0.3f);
    EXPECT_TRUE(Playing().empty());
    engine::Clock::SetTimeScale(1);
}

TEST_F(Sounds, EndWhenTheirClipNeverComesOrTheirObjectGoes) {
    int ended = 0;
    const auto count = [&](CSound&) { ++ended; };
    manager.CreateSound(object, Missing, count);
    manager.CreateSound(object, ThreeTimes, count);
    Load();
    // A clip that failed to load ends its sound in the next update, and the callback is told as
    // for any other end.
    Frame(0.1f);
    EXPECT_EQ(ended, 1);
    // The sound notices the loss of its object in the next update, and its callback still runs.
    object->DestroyNow();
    Frame(0.1f);
    EXPECT_EQ(ended, 2);
}

TEST_F(Sounds, AreNotMadeWhileSwitchedOff) {
    // A missing object or an unknown id gives no sound and leaves no source behind.
    EXPECT_FALSE(manager.CreateSound(nullptr, Once));
    EXPECT_FALSE(manager.CreateSound(object, 99));
    EXPECT_TRUE(object->GetAllBelow<Source>().empty());
    manager.CreateUISound(Once);
    Load();
    Frame(0);
    EXPECT_EQ(Playing().size(), 1u);

    const CorePort before = corePort;
    bool weather = true;
    corePort.RainOrSnow.OpenOrCloseAll = [&](bool enabled) { weather = enabled; };
    manager.SetSoundState(false);
    // Put back at once, because the callback refers to a local variable of this test.
    corePort = before;
    EXPECT_FALSE(weather);
    EXPECT_FALSE(manager.CreateSound(object, Once));
    EXPECT_EQ(Playing().size(), 1u); // what plays already ends by itself
    // A second manager finds the sound switch off in the store, while music has a switch of its
    // own.
    CMusicManager next;
    next.Init();
    EXPECT_FALSE(next.GetSoundState());
    EXPECT_TRUE(next.GetMusicState());
}

TEST_F(Sounds, WithoutAnEndFollowTheSwitch) {
    const engine::Ref<CSound> fire = manager.CreateSound(object, Endless);
    Load();
    Frame(0.1f);
    EXPECT_GT(fire->AudioVolume(), 0);
    manager.SetSoundState(false);
    EXPECT_EQ(fire->AudioVolume(), 0);
    // Unlike a counted sound, an endless one is made even while the switch is off. It runs at
    // volume 0, so it can be heard as soon as the switch is turned on.
    const engine::Ref<CSound> wind = manager.CreateSound(object, Endless);
    Load();
    Frame(0.1f);
    EXPECT_EQ(wind->AudioVolume(), 0);
    manager.SetSoundState(true);
    EXPECT_GT(fire->AudioVolume(), 0);
    EXPECT_GT(wind->AudioVolume(), 0);
}

TEST_F(Sounds, SomeAreSeldomPlayed) {
    // A fixed seed gives the same draws in each run.
    engine::Random::Seed(5);
    int made = 0;
    for (int i = 0; i < 2020; ++i) {
        // A sound that loses the draw is still returned, already finished, so the result can be
        // used without a test for null.
        made += manager.CreateSound(object, Seldom)->AudioState() != eAudioState::Finish;
        Load();
        // Three long frames let a sound that was made end before the next draw.
        Frame(10);
        Frame(10);
        Frame(10);
    }
    EXPECT_GT(made, 5); // about 20
    EXPECT_LT(made, 50);
}

TEST_F(Sounds, MusicFadesIntoAnotherTrackAndTheSameOnePlaysOn) {
    manager.CreateMusic(Song);
    Load();
    Frame(0);
    const engine::Ref<Source> first = Music();
    EXPECT_TRUE(first->Playing() && first->Loops());
    EXPECT_EQ(first->Volume(), CGameConfig::GetInst().GetMaxMusicVolume());
    // Neither the track already playing nor an unknown id starts a second source.
    manager.CreateMusic(Song);
    manager.CreateMusic(99);
    EXPECT_EQ(Playing().size(), 1u);

    manager.CreateMusic(OtherSong);
    Load();
    // 50 frames of 0.03 s are 1.5 s, at which the old track is down to half its volume while the
    // new one already plays. After 110 frames, or 3.3 s, the old source is gone.
    for (int i = 0; i < 50; ++i) {
        Frame(0.03f);
    }
    EXPECT_NEAR(first->Volume(), CGameConfig::GetInst().GetMaxMusicVolume() / 2, 0.01f);
    EXPECT_EQ(Playing().size(), 2u);
    for (int i = 0; i < 60; ++i) {
        Frame(0.03f);
    }
    EXPECT_FALSE(first);
    ASSERT_EQ(Playing().size(), 1u);
    EXPECT_EQ(Playing()[0]->GetClip()->Name(), "other");
}

TEST_F(Sounds, ATrackReplacedWhileItLoadsNeverPlays) {
    manager.CreateMusic(Song);
    manager.CreateMusic(OtherSong);
    Load();
    // 120 frames of 0.03 s are 3.6 s, longer than a change of track takes.
    for (int i = 0; i < 120; ++i) {
        Frame(0.03f);
        for (const Source* const source : Playing()) {
            ASSERT_EQ(source->GetClip()->Name(), "other");
        }
    }
    EXPECT_EQ(Playing().size(), 1u);
}

TEST_F(Sounds, MusicPlaysOnSilentlyWhileSwitchedOff) {
    // The switch only mutes music. The track is started all the same, so turning the switch on
    // makes it heard at once.
    manager.SetMusicState(false);
    manager.CreateMusic(Song);
    Load();
    Frame(0);
    EXPECT_TRUE(Music()->Playing());
    EXPECT_EQ(Music()->Volume(), 0);
    manager.SetMusicState(true);
    EXPECT_GT(Music()->Volume(), 0);
    manager.SetMusicState(false);
    EXPECT_EQ(Music()->Volume(), 0);
}

TEST_F(Sounds, ATrackWithCountedPlaysEnds) {
    manager.CreateMusic(Jingle);
    Load();
    Frame(0);
    EXPECT_EQ(Playing().size(), 1u);
    // The row allows one play of a one-second clip, so 1.1 s is past its end.
    Frame(1.1f);
    Frame(0);
    EXPECT_TRUE(Playing().empty());
}

TEST_F(Sounds, TheEarsFollowTheHero) {
    manager.SetFollowObj(object);
    object->GetTransform().SetPosition({1, 2, 3});
    Frame(0);
    const engine::Transform& ears = engine::Scene::Find("AudioListener")->GetTransform();
    EXPECT_EQ(ears.Position(), engine::Vector3(1, 2, 3));
    // While the hero is inactive the ears stay where he was last heard from, whatever his new
    // position.
    object->SetActive(false);
    object->GetTransform().SetPosition({4, 5, 6});
    Frame(0);
    EXPECT_EQ(ears.Position(), engine::Vector3(1, 2, 3));
}

TEST(PlaySound, HandsOnTheStepsOfAnAnimation) {
    int32_t stepped = 0;
    Object& model = Object::Make("hero");
    // Nobody hears the first two steps: at first the model has no PlaySound, then there is one
    // without a handler. Neither may fail.
    model.Tell("PlayStep", 1);
    PlaySound& steps = model.Add<PlaySound>();
    model.Tell("PlayStep", 1);
    steps.StepHandle = [&](int32_t step) { stepped = step; };
    model.Tell("PlayStep", 2);
    EXPECT_EQ(stepped, 2);
    // This test has no fixture to clear the scene for it.
    engine::SceneWork::Clear();
}
