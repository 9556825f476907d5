/*
 * Plain lines pass through Write, which sends them to the engine's log while bDebug is set and
 * otherwise, on a phone, remembers them in s_history. Exceptions take another path: the engine's
 * callback and DebugLogException put them into s_queue, and OnUpdate takes one a frame, writes it
 * to a file and moves it to the history. The lists and switches are static, so the operations need
 * no component, but the queue is emptied only while one is updated.
 */
#include "game/core/logging/MyLog.hpp"

#include "engine/assets/FileRequest.hpp"
#include "engine/base/Clock.hpp"
#include "engine/host/Platform.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/logging/MylogRendFile.hpp"
#include "game/core/texts/MobileTextStream.hpp"
#include "game/core/time/CDateTime.hpp"

#include <algorithm>

namespace game {

REGISTER_COMPONENT(MyLog);

using engine::LogKind;

namespace {

constexpr size_t MaxLogNum = 100;

void WriteToText(const LogStruct& log) {
    const CDateTime::Calendar today = CDateTime::ToCalendar(engine::Clock::LocalTicks());
    // Month 3 and day 7 give "LogException_3_7.txt" for an exception, so each kind has its own
    // file for the day.
    const std::string name =
        engine::Concat("Log", MylogRendFile::NameOf(log.type), "_", today.month, "_", today.day, ".txt");
    MobileTextStream::CreateFile(MyLog::sDebugFilePath, name, MylogRendFile::ToText(log), false);
}

} // namespace

void MyLog::Log(const std::string& message) {
    Write(LogKind::Log, message);
}

void MyLog::LogWarning(const std::string& message) {
    Write(LogKind::Warning, message);
}

void MyLog::LogError(const std::string& message) {
    Write(LogKind::Error, message);
}

void MyLog::DebugLog(const std::string& message) {
    engine::Log::Info(message);
}

void MyLog::DebugVector3(const engine::Vector3& vector) {
    Log(engine::Concat("(", vector.x, ",", vector.y, ",", vector.z, ")"));
}

void MyLog::DebugLogException(const std::exception& exception) {
    DebugLogException(exception.what(), "");
}

void MyLog::DebugLogException(const std::string& message, const std::string& trace) {
    if (m_collectLogMsg) {
        AddLogToQueue({message, trace, LogKind::Exception});
    } else {
        // This still passes through Write, so with bDebug off as well the exception leaves no
        // trace.
        LogError(engine::Concat("[Exception Occurred]:", message, "\r\n[Stack Trace]:", trace));
    }
}

void MyLog::OnWake() {
    GetObject().SurviveSceneChanges();
    bDebug = m_debug;
    m_collectLogMsg = engine::Platform::GetKind() == engine::Platform::Kind::Phone;
    sDebugFilePath = engine::Folders::Persistent() + "/debug";
    s_history.clear(); // of another run
    s_queue.clear();
}

void MyLog::OnEnable() {
    engine::Log::SetCallback([](const std::string& message, const std::string& trace, LogKind type) {
        // Errors are left out because Write puts its own into the history.
        if (m_collectLogMsg && (type == LogKind::Exception || type == LogKind::Assert)) {
            AddLogToQueue({message, trace, type});
        }
    });
}

void MyLog::OnDisable() {
    engine::Log::SetCallback({});
}

void MyLog::OnUpdate() {
    if (s_queue.empty()) {
        return;
    }
    // The entry is moved out first, since pop_front destroys the element at the head.
    LogStruct log = std::move(s_queue.front());
    s_queue.pop_front();
    WriteToText(log);
    AddLogToHistory(std::move(log));
}

void MyLog::Write(LogKind type, const std::string& message) {
    if (bDebug) {
        engine::Log::Write(type, message);
    } else if (m_collectLogMsg) {
        if (type == LogKind::Error) {
            engine::Log::Write(type, message);
        }
        AddLogToHistory({message, "", type});
    }
}

void MyLog::AddLogToHistory(LogStruct log) {
    if (s_history.size() >= MaxLogNum) {
        s_history.pop_front();
    }
    s_history.push_back(std::move(log));
}

// An exception that comes back every frame is written once while it is remembered.
void MyLog::AddLogToQueue(LogStruct log) {
    // Kind, message and trace must all match, so the same message from another place counts as
    // new.
    if (std::ranges::find(s_queue, log) == s_queue.end() && std::ranges::find(s_history, log) == s_history.end()) {
        s_queue.push_back(std::move(log));
    }
}

} // namespace game
