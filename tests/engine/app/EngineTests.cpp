/*
 * Tests the engine from outside: the order of the steps within one frame, and whole runs of the
 * program with their exit codes and what they leave in the save. The whole runs take place in
 * child processes, since Engine::Run is followed by an exit. Parent and child share a folder on
 * disk, through which the parent hands over a journey and later reads the save. What a child finds
 * out by itself it tells through its exit code, mostly by way of a journey that waits for a line
 * in the log.
 */
#include "engine/app/Engine.hpp"

#include "engine/assets/Workers.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/host/Host.hpp"
#include "engine/net/HttpGet.hpp"
#include "engine/render/Camera.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/store/Store.hpp"
#include "engine/store/StoreFile.hpp"
#include "tests/engine/net/LoopbackServer.hpp"

#include <gtest/gtest.h>

#include <csignal>
#include <filesystem>
#include <fstream>

using namespace engine;
namespace fs = std::filesystem;

namespace {

// The callbacks of the first test append a word each, so the text shows their order.
std::string story;

TEST(Engine, AFrameRunsInTheOrderThatTheGameReliesOn) {
    struct Witness : Component {
        void OnStart() override { story += "start "; }
        void OnUpdate() override { story += "update "; }
        void OnLateUpdate() override {
            story += "late ";
            // A write as late as this still comes before the commit of the same frame.
            Store::SetInt("written", 1);
            // Destroy does not act at once: "destroyed" follows "late" but comes before the
            // picture.
            GetObject().Destroy();
        }
        void OnDestroyed() override { story += "destroyed "; }
    };
    story.clear();
    Clock::Reset();
    Object& object = Object::Make("object");
    object.Add<Witness>().Repeat([] {
        story += "repeat ";
        // A pause of 0 asks for the next call as soon as possible, which is later in the same
        // frame.
        return std::optional(0.0f);
    });
    Camera& camera = Object::Make("camera").Add<Camera>();
    camera.AddHook(Camera::Moment::BeforeCull, camera, "test", [](Camera&) { story += "camera "; });
    Host::RunOnMainThread([] { story += "message "; });
    Store::BeforeCommit("test", [] { story += "commit "; });
    Engine::Frame(Engine::FrameLength);
    // The first "repeat" comes from the call of Repeat itself, before the frame. Within the frame,
    // messages to the main thread come before OnStart, repeats lie between the two updates, and
    // the commit is last, so that it takes in what all the others wrote.
    EXPECT_EQ(story, "repeat message start update repeat late destroyed camera commit ");
    Store::Close();
    SceneWork::Clear();
}

// --- the whole program, in a process of its own ---

constexpr int Entries = 300;

// Writes the number of the frame under all keys. In the third frame the program is told to end, right in the middle.
struct Saver : Component {
    void OnUpdate() override {
        ++frame;
        for (int i = 0; i < Entries; ++i) {
            Store::SetInt(std::to_string(i), frame);
            // At this moment keys 0 to 150 hold 3 and the rest still hold 2. If the program ended
            // here, or committed here, the save would be a mixture.
            if (frame == 3 && i == Entries / 2) {
                std::raise(signal);
            }
        }
    }
    // These two leave a trace in the save, which shows that the program still told its components
    // about the end and stored what they wrote then.
    void OnQuit() override { Store::SetText("quit", "told"); }
    void OnDestroyed() override { Store::SetText("destroyed", "told"); }
    // Static, because the test sets it before the component exists.
    static inline int signal = 0;
    int frame = 0;
};

class ProgramDeathTest : public testing::TestWithParam<int> {
protected:
    // In this style the child starts the program anew and runs the test up to its own death
    // statement. So what stands before that statement happens in both processes and must bear
    // being done twice.
    ProgramDeathTest() { GTEST_FLAG_SET(death_test_style, "threadsafe"); }
    ~ProgramDeathTest() override { fs::remove_all(m_folder); }

    [[noreturn]] static void Run(const Settings& settings, const std::function<void()>& start = {}) {
        // std::exit does not destroy the fixture, whose destructor would remove the folder that
        // the parent still wants to read.
        std::exit(Engine::Run(settings, "test", start));
    }
    // The same in the process that a death test starts.
    const fs::path m_folder = fs::read_symlink("/proc/self/exe").parent_path() / "program-test";
};

TEST_P(ProgramDeathTest, ASignalInTheMiddleOfASaveEndsItNormally) {
    // Must come before EXPECT_EXIT, so that the child sets it too.
    Saver::signal = GetParam();
    const auto addSaver = [] { Object::Make("saver").Add<Saver>(); };
    // Exit code 0 shows that the signal was handled. With its default action the process would be
    // killed by it and have no exit code.
    EXPECT_EXIT(Run({.offScreen = true, .dataFolder = m_folder}, addSaver), testing::ExitedWithCode(0), "");
    ASSERT_TRUE(Store::Open(m_folder / "save.db"));
    const int last = Store::GetInt("0"); // on a busy machine another frame follows before the next picture
    EXPECT_GE(last, 3);
    for (int i = 0; i < Entries; ++i) {
        // All keys hold the number of one and the same frame, so no half of a frame was stored.
        ASSERT_EQ(Store::GetInt(std::to_string(i)), last);
    }
    EXPECT_EQ(Store::GetText("quit"), "told");
    EXPECT_EQ(Store::GetText("destroyed"), "told");
    Store::Close();
}
INSTANTIATE_TEST_SUITE_P(Signals, ProgramDeathTest, testing::Values(SIGTERM, SIGINT));

TEST_F(ProgramDeathTest, WithoutAPlaceForTheSaveItSaysSoAndDoesNotStart) {
    fs::create_directories(m_folder);
    // A file stands where the data folder should be, so nothing can be created below it.
    std::ofstream(m_folder / "file") << "no folder";
    EXPECT_EXIT(Run({.offScreen = true, .dataFolder = m_folder / "file"}), testing::ExitedWithCode(1),
                "save.db cannot be written");
    const auto runBesideAnother = [&] {
        StoreEntries entries;
        StoreFile::Repair repair{};
        // The variable stays alive while Run tries to open the same file.
        const auto other = StoreFile::Open(m_folder / "save.db", entries, repair);
        Run({.offScreen = true, .dataFolder = m_folder});
    };
    EXPECT_EXIT(runBesideAnother(), testing::ExitedWithCode(1), "save.db is in use by another program");
}

TEST_F(ProgramDeathTest, TheGameGoesOnBetweenPicturesThatTakeLong) {
    struct Watcher : Component {
        void OnStart() override {
            GetObject().Add<Camera>().AddHook(Camera::Moment::BeforeCull, *this, "test",
                                              [this](Camera&) { ++pictures; });
        }
        void OnUpdate() override {
            longest = std::max(longest, Clock::Delta());
            if (Clock::GameTime() > 2) {
                // Two seconds of pictures that take a quarter of a second each are about 8, fewer
                // than 12. At the same time no step of the clock may have been much longer than a
                // frame. With "leapt" the journey waits in vain and the exit code is not 0.
                Log::Info(pictures < 12 && longest < 1.6f * Engine::FrameLength ? "kept its rhythm" : "leapt");
            }
        }
        int pictures = 0;
        float longest = 0;
    };
    fs::create_directories(m_folder);
    std::ofstream(m_folder / "journey.txt") << "slow 0.25\nwithin 4 expect kept its rhythm\n";
    const auto watch = [] { Object::Make("watcher").Add<Watcher>(); };
    EXPECT_EXIT(Run({.offScreen = true, .journey = m_folder / "journey.txt", .dataFolder = m_folder}, watch),
                testing::ExitedWithCode(0), "");
}

// 0.1 seconds of such a clock are over long before any answer is there.
TEST_F(ProgramDeathTest, JourneysThatRunFasterThanTheClockWaitForRequests) {
    fs::create_directories(m_folder);
    std::ofstream(m_folder / "journey.txt") << "within 0.1 expect file read\nwithin 0.1 expect server answered\n";
    const auto rest = [] { std::this_thread::sleep_for(std::chrono::milliseconds(200)); };
    const auto run = [&] {
        // Both the server and the worker take 0.2 seconds of real time, twice the limit that the
        // journey sets for each answer.
        const LoopbackServer server([&](const std::string&) {
            rest();
            return "HTTP/1.1 200 OK\r\n\r\n";
        });
        // Declared outside the callback that assigns it, so that it still exists when the answer
        // arrives.
        HttpGet request;
        Run({.offScreen = true, .journey = m_folder / "journey.txt", .dataFolder = m_folder}, [&] {
            Workers::Run([&] {
                rest();
                // The request starts only after the worker is done, so the two waits come one
                // after the other and each step of the journey has to outlast its own.
                Host::RunOnMainThread([&] {
                    Log::Info("file read");
                    request = HttpGet(server.Address(), {}, [](const HttpAnswer&) { Log::Info("server answered"); });
                });
            });
        });
    };
    EXPECT_EXIT(run(), testing::ExitedWithCode(0), "");
}

} // namespace
