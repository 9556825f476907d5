/*
 * Checks the store through its public calls: kinds of values, deletion, hooks before a commit, and
 * what remains after kills, refused writes or a second program. Many checks run twice, once on the
 * running store and once after Reopen, which shows whether a value really came back from the file.
 * For the kills a forked player writes frames without end and reports finished ones through a
 * pipe, so the test knows which frame the file must hold at least.
 */
#include "StoreFixture.hpp"

#include <cmath>
#include <csignal>
#include <random>
#include <stdexcept>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace engine;

namespace {

using StoreTest = StoreFixture;

TEST_F(StoreTest, EveryValueComesBackAsTheKindItWasSetAs) {
    // The length is given because a plain C string would end at the zero byte after "two". The
    // quote and the SQL behind it would break a statement put together from strings.
    const std::string text("two\0 parts 中文'; drop table entries; --", 41);
    ASSERT_TRUE(Store::Open(m_path));
    Store::SetInt("int", std::numeric_limits<int32_t>::min());
    Store::SetFloat("float", 0.1f);
    Store::SetFloat("whole float", 2);
    Store::SetFloat("no number", std::nanf(""));
    Store::SetText("text", text);
    Store::SetText("digits", "12");
    Store::SetText("Digits", "");
    Store::SetInt("changes kind", 1);
    Store::SetText("changes kind", "one");
    // The first pass sees the values as set, the second as read from the file.
    for (int start = 0; start < 2; ++start, Reopen()) {
        EXPECT_EQ(Store::GetInt("int"), std::numeric_limits<int32_t>::min());
        EXPECT_EQ(Store::GetFloat("float"), 0.1f);
        EXPECT_EQ(Store::GetFloat("whole float"), 2);
        // The stored 2 is still a float, so asking for an int gives the default 7 and not 2.
        EXPECT_EQ(Store::GetInt("whole float", 7), 7);
        EXPECT_TRUE(std::isnan(Store::GetFloat("no number")));
        EXPECT_EQ(Store::GetText("text"), text);
        // Text is not converted either: "12" read as an int gives 0.
        EXPECT_EQ(Store::GetInt("digits"), 0);
        EXPECT_TRUE(Store::Has("Digits"));
        // An empty text is a value of its own, so the default must not take its place. Its key
        // differs from "digits" only in case.
        EXPECT_EQ(Store::GetText("Digits", "other"), "");
        EXPECT_FALSE(Store::Has("DIGITS"));
        EXPECT_EQ(Store::GetText("changes kind"), "one");
    }
}

TEST_F(StoreTest, DeletedValuesStayAway) {
    ASSERT_TRUE(Store::Open(m_path));
    Store::SetInt("a", 1);
    Store::SetInt("b", 1);
    // Brings both values into the file first, so the deletion has to reach a stored entry and not
    // just one that waits to be written.
    Reopen();
    Store::Delete("a");
    Store::Delete("never there");
    EXPECT_FALSE(Store::Has("a"));
    Reopen();
    EXPECT_FALSE(Store::Has("a"));
    EXPECT_TRUE(Store::Has("b"));
    Store::SetInt("c", 1);
    // Takes the stored "b" as well as the "c" set just before, but must not touch "d", which is
    // set afterwards. The order of calls has to survive until the commit.
    Store::DeleteAll();
    Store::SetInt("d", 1);
    Reopen();
    EXPECT_FALSE(Store::Has("b") || Store::Has("c"));
    EXPECT_TRUE(Store::Has("d"));
}

TEST_F(StoreTest, HooksHandOverTheirWritesBeforeTheCommit) {
    ASSERT_TRUE(Store::Open(m_path));
    int calls = 0;
    Store::BeforeCommit("queue", [] { Store::SetInt("replaced", 1); });
    Store::BeforeCommit("broken", [] { throw std::runtime_error("expected by this test"); });
    // Takes the place of the first hook of this name, which is why "replaced" must not appear. The
    // hook between them throws, and this one has to run all the same.
    Store::BeforeCommit("queue", [&] {
        Store::SetInt("queued", ++calls);
        // A flush from inside a hook must not call the hooks again, or calls would rise above 1.
        Store::Flush(); // asks for what happens next anyway
    });
    Store::CommitFrame();
    EXPECT_EQ(calls, 1);
    // The hook refers to a local variable of this test and must be gone before the test ends,
    // because the fixture still closes the store after that.
    Store::BeforeCommit("queue", nullptr);
    Store::Flush();
    EXPECT_EQ(calls, 1);
    Reopen();
    EXPECT_EQ(Store::GetInt("queued"), 1);
    EXPECT_FALSE(Store::Has("replaced"));
}

// --- killed at any moment ---

constexpr int KeysOfFrame = 40;

// Each frame rewrites all keys with its number, one by one, and replaces the last frame's own key.
[[noreturn]] void PlayUntilKilled(const std::string& path, int finishedFrames) {
    if (!Store::Open(path)) {
        _exit(1);
    }
    // Goes on from the frame found in the file, so the numbers keep rising from one life to the
    // next.
    for (int frame = Store::GetInt("0") + 1;; ++frame) {
        for (int key = 0; key < KeysOfFrame; ++key) {
            Store::SetInt(std::to_string(key), frame);
        }
        Store::SetText("text", std::string(3000, static_cast<char>('a' + frame % 26)));
        Store::Delete(Concat("frame ", frame - 1));
        Store::SetInt(Concat("frame ", frame), frame);
        // Lets some of the kills fall into a flush.
        if (frame % 20 == 0) {
            Store::Flush();
        }
        Store::CommitFrame();
        // Sent after the commit has returned, so a number in the pipe stands for a finished frame.
        if (write(finishedFrames, &frame, sizeof frame) != sizeof frame) {
            _exit(1);
        }
    }
}

TEST_F(StoreTest, AKilledProgramLeavesEveryFinishedFrameAndNothingHalf) {
    std::mt19937 random(1);
    int lastFrame = 0;
    for (int life = 0; life < 40; ++life) {
        int pipeEnds[2];
        ASSERT_EQ(pipe(pipeEnds), 0);
        const pid_t child = fork();
        if (child == 0) {
            PlayUntilKilled(m_path, pipeEnds[1]);
        }
        // While this end stayed open here, the reading loop below would wait forever instead of
        // meeting the end of the pipe.
        close(pipeEnds[1]);
        int finished = 0;
        // Waits for the first finished frame, so the kill cannot come before there is something to
        // find.
        ASSERT_EQ(read(pipeEnds[0], &finished, sizeof finished), sizeof finished) << "the player did not start";
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 5000));
        kill(child, SIGKILL);
        int status = 0;
        waitpid(child, &status, 0);
        // Tells the kill from a player that gave up by itself with _exit(1).
        ASSERT_TRUE(WIFSIGNALED(status));
        // Empties the pipe; what stays in the variable is the last frame reported before the kill.
        while (read(pipeEnds[0], &finished, sizeof finished) == sizeof finished) {
        }
        close(pipeEnds[0]);

        ASSERT_TRUE(Store::Open(m_path));
        const int found = Store::GetInt("0");
        EXPECT_GT(found, lastFrame);
        // The kill may fall between the commit and the report. If 12 was the last number sent, the
        // file may hold 12 or 13, but nothing older or newer.
        EXPECT_TRUE(found == finished || found == finished + 1) << found << " after " << finished;
        // One key with another number would mean that a frame had been written by halves.
        for (int key = 0; key < KeysOfFrame; ++key) {
            ASSERT_EQ(Store::GetInt(std::to_string(key)), found);
        }
        EXPECT_EQ(Store::GetText("text"), std::string(3000, static_cast<char>('a' + found % 26)));
        EXPECT_TRUE(Store::Has(Concat("frame ", found)));
        EXPECT_FALSE(Store::Has(Concat("frame ", found - 1)));
        lastFrame = found;
        Store::Close();
    }
}

// --- files that cannot be used ---

// The system refuses to let the file grow, as on a full disk; later it has room again.
TEST_F(StoreTest, AFullDiskIsToldAndWhatWaitsIsWrittenLater) {
    ASSERT_TRUE(Store::Open(m_path));
    Store::SetInt("before", 1);
    Store::Flush();
    // By default this signal ends the process when a file would outgrow the limit. Ignored, it
    // lets the write fail with an error that the store can handle.
    signal(SIGXFSZ, SIG_IGN);
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    // Lowers the soft limit alone, so the usual one can be set again without special rights.
    const rlimit full{100'000, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    Store::SetText("large", std::string(500'000, 'x'));
    Store::CommitFrame();
    EXPECT_EQ(Store::GetHealth(), Store::Health::Unwritten);
    setrlimit(RLIMIT_FSIZE, &usual);
    // Nothing new was set in this frame: it is the large text still waiting that gets written now.
    Store::CommitFrame();
    EXPECT_EQ(Store::GetHealth(), Store::Health::Good);
    Reopen();
    EXPECT_EQ(Store::GetText("large").size(), 500'000);
    EXPECT_EQ(Store::GetInt("before"), 1);
}

// What has been written since the last pause takes more room than the save itself.
TEST_F(StoreTest, OnAFullDiskTheLogMakesRoomForWhatFollows) {
    ASSERT_TRUE(Store::Open(m_path));
    signal(SIGXFSZ, SIG_IGN);
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit full{100'000, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    // At one page of 4096 bytes per commit, 100 frames would add up to over 400,000 bytes of log,
    // four times the limit. The log has to be used again from its start for all frames to fit.
    for (int frame = 0; frame < 100; ++frame) {
        Store::SetInt("frame", frame);
        Store::CommitFrame();
        EXPECT_EQ(Store::GetHealth(), Store::Health::Good);
    }
    setrlimit(RLIMIT_FSIZE, &usual);
}

TEST_F(StoreTest, WithoutAFileValuesLiveInMemory) {
    EXPECT_FALSE(Store::Open(m_folder.path)); // a folder is no file
    // Although opening failed, values are taken and can be read back; the next Open starts without
    // them.
    Store::SetInt("a", 1);
    Store::Flush();
    EXPECT_EQ(Store::GetInt("a"), 1);
    EXPECT_TRUE(Store::Open(""));
    EXPECT_FALSE(Store::Has("a"));
}

TEST_F(StoreTest, TwoProgramsCannotWriteOverEachOther) {
    int pipeEnds[2];
    ASSERT_EQ(pipe(pipeEnds), 0);
    const pid_t first = fork();
    if (first == 0) {
        PlayUntilKilled(m_path, pipeEnds[1]);
    }
    int frame = 0;
    // Once a frame has been reported, the first program certainly has the file open, so the
    // refusal below does not depend on timing.
    ASSERT_EQ(read(pipeEnds[0], &frame, sizeof frame), sizeof frame);
    EXPECT_FALSE(Store::Open(m_path));
    kill(first, SIGKILL);
    // The system releases the file when the process is gone; opening it before that could still be
    // refused.
    waitpid(first, nullptr, 0);
    close(pipeEnds[0]);
    close(pipeEnds[1]);
    EXPECT_TRUE(Store::Open(m_path));
    EXPECT_TRUE(Store::Has("text"));
}

} // namespace
