/*
 * Tests journeys, scripts that operate the program step by step and end with an exit code. A test
 * writes the steps to a file, starts a journey from it and turns frames until it is over, while a
 * small function stands in for the program. The two meet through shared state: the journey acts on
 * Input and the scene, and the program answers through the log, whose callback passes each message
 * on to the journey. The same callback collects the errors.
 */
#include "engine/app/Journey.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/input/Input.hpp"
#include "engine/scene/Scene.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <stdexcept>

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The tests advance the clock themselves by this step, so the results do not depend on the
// machine's speed.
constexpr float FrameLength = 1.0f / 30;

class JourneyTest : public testing::Test {
protected:
    JourneyTest() {
        Clock::Reset();
        Input::Reset();
        Log::SetCallback([this](const std::string& message, const std::string&, LogKind kind) {
            if (kind == LogKind::Error) {
                m_errors.push_back(message);
            }
            // While Start is still constructing a journey the optional is empty, so messages from
            // the constructor are recorded above but not passed on.
            if (m_journey) {
                m_journey->Hear(message);
            }
        });
    }
    ~JourneyTest() override {
        // The callback captures this, so it must be gone before the members are destroyed.
        Log::SetCallback(nullptr);
        Journey::SetFinder(nullptr);
        Journey::SetPhotographer(nullptr);
        Input::Reset();
        Clock::Reset();
    }

    void Start(const std::string& steps) {
        m_folder.Write("journey.txt", steps);
        // Has to come before the construction, which may already report errors.
        m_errors.clear();
        m_journey.emplace(m_folder / "journey.txt");
    }
    // Turns frames until the journey is over, each with the program's own part. Answers with the seconds it took.
    float Play(const std::function<void()>& program = [] {}) {
        const double start = Clock::RealTime();
        // The limit ends the loop for a journey that never gets done. It counts real time, since
        // one test sets the scale of the game's time to 0.
        while (!m_journey->Over() && Clock::RealTime() - start < 1000) {
            Clock::Advance(FrameLength);
            // The journey goes first and the program last, with BeginFrame between them, so that
            // the program sees the journey's input in the same turn.
            m_journey->Update();
            Input::BeginFrame();
            program();
        }
        EXPECT_TRUE(m_journey->Over());
        return static_cast<float>(Clock::RealTime() - start);
    }

    const TestFolder m_folder;
    std::optional<Journey> m_journey;
    std::vector<std::string> m_errors;
};

TEST_F(JourneyTest, WorksTheProgramAsAPlayerWould) {
    // A program that opens its one button late, and logs what is done to it.
    int frame = 0;
    Journey::SetFinder([&](const std::string& key) {
        // For the first frames there is no button, so the tap has to wait for it instead of
        // failing.
        return key == "(Button)start" && frame > 10 ? std::optional(Vector2(30, 40)) : std::nullopt;
    });
    Vector2 pressedAt(0);
    const auto program = [&] {
        ++frame;
        if (Input::PointerWentDown()) {
            pressedAt = Input::PointerPosition();
        }
        // Logs where the pointer went down and where it came up. A tap gives the same place twice,
        // a drag two different ones.
        if (Input::PointerWentUp()) {
            const Vector2 to = Input::PointerPosition();
            Log::Info("touched ", pressedAt.x, " ", pressedAt.y, " ", to.x, " ", to.y);
        }
        // A is logged when it is released and is no longer down then, hence "keys false" after
        // "press A 2" as well as after escape.
        if (Input::KeyWentDown("Escape") || Input::KeyWentUp("A") || !Input::TypedText().empty()) {
            Log::Info("keys ", Input::KeyIsDown("A"), " ", Input::TypedText());
        }
    };
    // The text also has indented lines and a line that ends with a carriage return, which the
    // journey must read like the others.
    Start("# A comment, and a blank line\n\n"
          "tap (Button)start\n"
          "  wait expect touched 30 40 30 40\r\n"
          "drag (Button)start to 130 40\n"
          "expect touched 30 40 130 40\n"
          "press escape\n"
          "expect keys false\n"
          "press A 2\n"
          "expect keys false\n"
          "type two words\n"
          "expect keys false two words\n");
    const float seconds = Play(program);
    EXPECT_THAT(m_errors, ElementsAre());
    EXPECT_EQ(m_journey->ExitCode(), 0);
    // Two of these seconds are needed for "press A 2" alone.
    EXPECT_GT(seconds, 2.9f);
    EXPECT_LT(seconds, 4.0f);
}

TEST_F(JourneyTest, TheGameAddsStepsOfItsOwn) {
    std::vector<std::string> calls;
    Journey::AddStep("pay", [&](const std::string& arguments) {
        calls.push_back(arguments);
        // False means that the step is not done yet. So it is called again with the same
        // arguments, and the second call ends it.
        return calls.size() == 2;
    });
    Journey::SetPhotographer([&](const std::string& file) {
        calls.push_back(file);
        return true;
    });
    Start("pay 1001 twice\npicture title.png\nquit\npay never");
    Play();
    EXPECT_EQ(m_journey->ExitCode(), 0);
    // "pay never" is missing from the calls, since quit ends the journey before it.
    EXPECT_THAT(calls, ElementsAre("1001 twice", "1001 twice", "title.png"));
}

TEST_F(JourneyTest, WaitsForObjectsOfTheScene) {
    // In the empty scene Town is gone from the start, so the second step means something only
    // because the first one holds it back until the gate is there.
    Start("wait object Town/Gate\nwait gone Town\nquit");
    int frame = 0;
    Ref<Object> town;
    Play([&] {
        if (++frame == 5) {
            town = &Object::Make("Town");
            Object::Make("Gate", town.Get()).SetActive(false);
        } else if (frame == 10) {
            town->Child("Gate")->SetActive(true);
        } else if (frame == 20) {
            town->DestroyNow();
        }
    });
    EXPECT_EQ(m_journey->ExitCode(), 0);
    // The journey cannot end before the town is destroyed in frame 20.
    EXPECT_GE(frame, 20);
}

TEST_F(JourneyTest, FailsWithOneSentenceAndAnExitCode) {
    // An exception from a step must become an error of the journey and not leave Update.
    Journey::AddStep("broken", [](const std::string&) -> bool { throw std::runtime_error("the shop is closed"); });
    // seconds is how long the journey takes to fail. Mistakes in the text are found at once, even
    // behind a quit, as the last case shows. The first case takes 70 seconds, 40 for the run and
    // then the 30 that a step has without "within".
    const struct {
        const char* steps;
        const char* sentence;
        float seconds;
    } cases[] = {
        {"run 40\nwait object Nowhere", ":2: \"wait object Nowhere\" was not done within 30 seconds", 70},
        {"within 3 expect nobody says this", "was not done within 3 seconds", 3},
        {"broken", ":1: \"broken\" failed: the shop is closed", 0},
        {"fly away", "there is no step \"fly\"", 0},
        {"press Anykey", "there is no key Anykey", 0},
        {"run away", "\"away\" is no number of seconds", 0},
        {"drag 1 2", "drag FROM to TO", 0},
        {"tap (Button)back", "two numbers", 0},
        {"quit\nwithin a minute tap 1 2", ":2: \"within\" needs a number", 0},
    };
    // The journey's limits must pass even so, or a paused game would make it wait for ever.
    Clock::SetTimeScale(0); // a paused game
    for (const auto& [steps, sentence, seconds] : cases) {
        SCOPED_TRACE(steps);
        Start(steps);
        // The tolerance of 0.2 seconds is six frames.
        EXPECT_NEAR(Play(), seconds, 0.2f);
        EXPECT_EQ(m_journey->ExitCode(), 1);
        // Exactly one error for each journey, however much of it was left undone.
        EXPECT_THAT(m_errors, ElementsAre(HasSubstr(sentence)));
    }
    const Journey missing("/nowhere/at all");
    EXPECT_TRUE(missing.Over());
    EXPECT_EQ(missing.ExitCode(), 1);
}

TEST_F(JourneyTest, KnowsWhetherTheProgramMayEndByItself) {
    // Here the program ends before the journey has ended it. That is fine if the journey has
    // reached "wait ended" and what it expects after that was logged, or if there are no steps at
    // all. "expect lost" never hears its line, so it fails.
    for (const auto& [steps, exitCode] : {std::pair("run 0\nwait ended\nexpect saved", 0),
                                          {"wait ended\nexpect lost", 1},
                                          {"run 10\nwait ended", 1},
                                          {"", 0}}) {
        Start(steps);
        // Five frames are about 0.17 seconds: enough for "run 0", but "run 10" is still running
        // when the program ends, which counts as a failure.
        for (int i = 0; i < 5; ++i) {
            Clock::Advance(FrameLength);
            m_journey->Update();
        }
        // Logged after the last frame but before ProgramEnds, as by a program that saves while it
        // closes. The journey hears it without another Update.
        Log::Info("saved");
        m_journey->ProgramEnds();
        EXPECT_EQ(m_journey->ExitCode(), exitCode) << steps;
    }
}

} // namespace
