/*
 * Checks when a Source counts as playing, how loud it is and from which side it is heard, mostly
 * without any sound card. Playing follows the Clock, so the tests move time on by hand with
 * Clock::Advance. Only the last test starts the Speakers, and there Speakers::Update has to run
 * before the number of voices follows what the sources do. Clock, scene and speakers are shared by
 * all tests, which is why the fixture resets the first and clears the others.
 */
#include "engine/audio/Source.hpp"
#include "engine/audio/Speakers.hpp"
#include "engine/base/Clock.hpp"
#include "engine/scene/Object.hpp"
#include "engine/scene/SceneWork.hpp"

#include <gtest/gtest.h>

#include <chrono>
#include <fstream>
#include <thread>

using namespace engine;

namespace {

class AudioTest : public testing::Test {
protected:
    AudioTest() { Clock::Reset(); }
    ~AudioTest() override {
        SceneWork::Clear();
        Speakers::Stop();
    }

    // The path is relative, so the tests must run from the folder that contains "tests". A file
    // that cannot be opened gives no bytes, and then no clip either.
    static Bytes File() {
        std::ifstream file("tests/engine/audio/short.ogg", std::ios::binary);
        return Bytes(std::istreambuf_iterator<char>(file), {});
    }
    static Source& AddSource() {
        Source& source = Object::Make("source").Add<Source>();
        source.SetClip(Clip::FromOgg(File()));
        return source;
    }
};

} // namespace

TEST_F(AudioTest, ASourcePlaysAsLongAsItsClipWithoutASoundCard) {
    Source& source = AddSource();
    const float length = source.GetClip()->Length();
    EXPECT_GT(length, 0.05f);
    source.Play();
    Clock::Advance(length * 0.9f);
    EXPECT_TRUE(source.Playing());
    // Together that makes 1.1 lengths, just past the end.
    Clock::Advance(length * 0.2f);
    EXPECT_FALSE(source.Playing());

    source.SetLoops(true);
    source.Play();
    // Stops in the middle of the eighth round. Half a length is then left to play, which the 0.6
    // further down passes.
    Clock::Advance(length * 7.5f);
    EXPECT_TRUE(source.Playing());
    source.SetLoops(false); // ends with this round
    EXPECT_TRUE(source.Playing());
    Clock::Advance(length * 0.6f);
    EXPECT_FALSE(source.Playing());

    source.Play();
    source.SetEnabled(false);
    EXPECT_FALSE(source.Playing());
    // A disabled source ignores Play, it does not save it for later.
    source.Play();
    EXPECT_FALSE(source.Playing());
}

TEST_F(AudioTest, DamagedFilesAreNoClips) {
    Bytes file = File();
    EXPECT_FALSE(Clip::FromOgg({}));
    EXPECT_FALSE(Clip::FromOgg(Bytes(file.begin() + 30, file.end())));
    // Spoils every seventh byte and leaves the first 100 alone, so the file still begins like a
    // good one. It has to be at least 2999 bytes long, as the last byte changed is number 2998.
    for (size_t i = 100; i < 3000; i += 7) {
        file[i] ^= 0x55;
    }
    EXPECT_FALSE(Clip::FromOgg(file));
}

TEST_F(AudioTest, SpatialSourcesGetSofterWithTheDistance) {
    Source& source = AddSource();
    source.SetVolume(0.5f);
    source.GetTransform().SetPosition({0, 0, 25});
    EXPECT_EQ(source.Loudness(), 0.5f);
    Listener& listener = Object::Make("ears").Add<Listener>();
    // Distance has no effect yet, because the source is not spatial.
    EXPECT_EQ(source.Loudness(), 0.5f);
    source.SetSpatial(1);
    // The listener is 25 away and hears half of the volume of 0.5. From 4 away, below, it hears
    // all of it.
    EXPECT_NEAR(source.Loudness(), 0.25f, 1e-4);
    listener.GetTransform().SetPosition({0, 0, 21});
    EXPECT_EQ(source.Loudness(), 0.5f);
    Object::Make("other ears").Add<Listener>().GetTransform().SetPosition({0, 0, -200});
    // The first listener is still 4 away and would hear 0.5. The silence shows that the one added
    // last counts, from a distance of 225.
    EXPECT_EQ(source.Loudness(), 0);
}

TEST_F(AudioTest, SpatialSourcesAreHeardFromTheirSide) {
    Source& source = AddSource();
    source.GetTransform().SetPosition({10, 0, 0});
    Listener& listener = Object::Make("ears").Add<Listener>();
    EXPECT_EQ(source.Side(), 0);
    source.SetSpatial(1);
    EXPECT_GT(source.Side(), 0.5f);
    listener.GetTransform().SetRotation(AngleAxis(180, Up)); // looks the other way
    EXPECT_LT(source.Side(), -0.5f);
    listener.GetTransform().SetRotation(AngleAxis(90, Up)); // towards it
    EXPECT_NEAR(source.Side(), 0, 1e-4);
}

// With a card that only swallows what it gets.
TEST_F(AudioTest, TheCardGetsEveryPieceAndForgetsEndedSounds) {
    // OpenAL Soft reads this when it opens a device, so it must be set before Speakers::Start.
    setenv("ALSOFT_DRIVERS", "null", 1);
    Speakers::Start();
    Source& once = AddSource();
    Source& again = AddSource();
    again.SetLoops(true);
    once.Play();
    again.Play();
    // Playing a source that already plays gives it no second voice: three calls, two voices.
    again.Play();
    EXPECT_EQ(Speakers::Voices(), 2);
    // The card runs in real time and the sources by the Clock, so both must move on. Ten rounds
    // are at least 100 milliseconds for the one and a second for the other.
    for (int i = 0; i < 10; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Clock::Advance(0.1f);
        Speakers::Update();
    }
    EXPECT_EQ(Speakers::Voices(), 1);
    again.GetObject().DestroyNow();
    Speakers::Update();
    EXPECT_EQ(Speakers::Voices(), 0);
}
