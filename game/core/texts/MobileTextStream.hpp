// Small text files. Every failure is swallowed: the log writes with this and must not log its own troubles.
#pragma once

#include <string>
#include <vector>

namespace game::MobileTextStream {

// Adds the text and a line end; makes the folder when it is missing.
void CreateFile(const std::string& folder, const std::string& name, const std::string& text, bool createNew);
void CreateFile(const std::string& folder, const std::string& name, const std::vector<std::string>& lines); // anew
std::vector<std::string> LoadFile(const std::string& folder, const std::string& name); // lines, without their ends
void DeleteFile(const std::string& folder, const std::string& name);

} // namespace game::MobileTextStream
