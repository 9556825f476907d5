/*
 * Checks where MyLog sends exceptions and plain lines. The fixture fixes the date, directs the
 * output to a test folder and adds MyLog to an object of the scene. Exceptions wait until
 * SceneWork::Update writes them, at most one a frame, to a file named after month and day, which
 * Written reads back. The switches of MyLog are static, so TearDown sets them to fixed values for
 * the next test.
 */
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Barrier.hpp"
#include "engine/base/Clock.hpp"
#include "engine/scene/SceneWork.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/logging/MylogRendFile.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <gmock/gmock.h>

#include <stdexcept>

using namespace game;

namespace {

class Logging : public testing::Test {
protected:
    void SetUp() override {
        engine::Clock::SetUtcTicks(639'031'680'000'000'000); // 2026-01-05 12:00
        engine::Folders::Set("", folder.path);
        engine::Object::Make("log").Add<MyLog>();
    }
    void TearDown() override {
        MyLog::bDebug = true;
        MyLog::m_collectLogMsg = false;
        engine::SceneWork::Clear();
        engine::Clock::SetUtcTicks(-1);
    }
    [[gnu::noipa]] static void Throw(const std::string& what) { // one function, so that its trace is always the same
        engine::Guarded([&] { throw std::runtime_error(what); });
    }
    size_t Written(bool showRepeated = true) const {
        // Reads the file anew each time; without showRepeated, equal entries count once.
        MylogRendFile file(folder / "debug", "LogException_1_5.txt", showRepeated);
        file.Read();
        return file.GetLogList().size();
    }
    const engine::TestFolder folder;
};

} // namespace

TEST_F(Logging, ExceptionsGoToAFileOneAFrameAndOnceWhileRemembered) {
    Throw("first");
    Throw("first");
    MyLog::DebugLogException("second", "somewhere");
    engine::Log::Error("no exception");
    // Nothing is written before the next update. The repeated "first" and the plain error will not
    // reach the file at all.
    EXPECT_EQ(Written(), 0u);
    engine::SceneWork::Update();
    EXPECT_EQ(Written(), 1u);
    // "first" is still remembered and is ignored each time, so these frames add just the waiting
    // "second".
    for (int i = 0; i < 3; ++i) {
        Throw("first");
        engine::SceneWork::Update();
    }
    MylogRendFile file(folder / "debug", "LogException_1_5.txt", true);
    file.Read();
    ASSERT_EQ(file.GetLogList().size(), 2u);
    EXPECT_THAT(file.GetLogList()[0].logString, testing::HasSubstr("first"));
    EXPECT_EQ(file.GetLogList()[1], (LogStruct{"second", "somewhere", engine::LogKind::Exception}));

    MyLog::bDebug = false;
    // With bDebug off the lines enter the history, and a hundred of them push the remembered
    // exceptions out.
    for (int i = 0; i < 100; ++i) {
        MyLog::Log("line");
    }
    MyLog::DebugLogException("second", "somewhere"); // forgotten by now
    engine::SceneWork::Update();
    // The file now holds first, second, second: three entries, two of them different.
    EXPECT_EQ(Written(true), 3u);
    EXPECT_EQ(Written(false), 2u);
    EXPECT_EQ(MyLog::GetHistoryList().size(), 100u);
}

TEST_F(Logging, LinesGoToTheConsoleWhileDebuggingAndElseAreRemembered) {
    const size_t before = MyLog::GetHistoryList().size();
    MyLog::LogError("to the console");
    EXPECT_EQ(MyLog::GetHistoryList().size(), before);
    MyLog::bDebug = false;
    MyLog::LogWarning("remembered");
    EXPECT_EQ(MyLog::GetHistoryList().back(), (LogStruct{"remembered", "", engine::LogKind::Warning}));
    MyLog::m_collectLogMsg = false;
    // With both switches off the line is dropped, so the last entry stays the former one.
    MyLog::LogWarning("nowhere");
    EXPECT_EQ(MyLog::GetHistoryList().back().logString, "remembered");
}
