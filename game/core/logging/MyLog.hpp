// The game's log. Lines go to the engine's console; on a phone nobody sees that, so there the last entries are
// remembered and exceptions are written to files.
#pragma once

#include "engine/base/Log.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Component.hpp"

#include <deque>
#include <exception>
#include <string>

namespace game {

struct LogStruct {
    std::string logString;
    std::string stackTrace; // empty for plain lines
    engine::LogKind type = engine::LogKind::Error;
    bool operator==(const LogStruct&) const = default;
};

// The operations work anywhere; the component, one for the whole run, collects what the engine reports.
class MyLog : public engine::Component {
public:
    static void Log(const std::string& message);
    static void LogWarning(const std::string& message);
    static void LogError(const std::string& message);
    // While somebody looks into something: to the console even when not debugging.
    static void DebugLog(const std::string& message);
    static void DebugVector3(const engine::Vector3& vector);

    // For exceptions that were caught: on a phone into the log file, else an error line.
    static void DebugLogException(const std::exception& exception);
    static void DebugLogException(const std::string& message, const std::string& trace);

    static const std::deque<LogStruct>& GetHistoryList() { return s_history; } // the last 100, oldest first

    static inline bool bDebug = true;           // lines go to the console only
    static inline bool m_collectLogMsg = false; // on a phone
    static inline std::string sDebugFilePath;   // the folder of the log files

    bool m_debug = true; // becomes bDebug when the component wakes

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override; // writes one entry a frame

private:
    static void Write(engine::LogKind type, const std::string& message);
    static void AddLogToHistory(LogStruct log);
    static void AddLogToQueue(LogStruct log);

    static inline std::deque<LogStruct> s_history;
    static inline std::deque<LogStruct> s_queue; // waiting to be written
};

} // namespace game
