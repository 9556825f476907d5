// The log files: how MyLog writes an entry, and how to read a file back.
#pragma once

#include "game/core/logging/MyLog.hpp"

#include <string>
#include <vector>

namespace game {

class MylogRendFile {
public:
    static const char* NameOf(engine::LogKind type);
    static std::string ToText(const LogStruct& log);

    MylogRendFile(std::string folder, std::string name, bool showRepeated)
        : m_folder(std::move(folder)), m_name(std::move(name)), m_showRepect(showRepeated) {}
    void Read();
    const std::vector<LogStruct>& GetLogList() const { return m_logList; }

private:
    void Add(const LogStruct& log);

    std::string m_folder;
    std::string m_name;
    bool m_showRepect; // else an entry that is there already is left out
    std::vector<LogStruct> m_logList;
};

} // namespace game
