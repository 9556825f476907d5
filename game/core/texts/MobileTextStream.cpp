/*
 * Writes and reads text line by line, opening the file anew for each call and closing it on
 * return. Failures show only in their effect: a write is lost, and a read gives no lines.
 */
#include "game/core/texts/MobileTextStream.hpp"

#include <filesystem>
#include <fstream>

namespace game::MobileTextStream {

namespace {

// When the folder cannot be made, the stream comes back unopened and what is written to it goes
// nowhere. Binary mode keeps line ends as a plain "\n" on each platform.
std::ofstream Open(const std::string& folder, const std::string& name, std::ios::openmode mode) {
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    return std::ofstream(std::filesystem::path(folder) / name, std::ios::binary | mode);
}

} // namespace

void CreateFile(const std::string& folder, const std::string& name, const std::string& text, bool createNew) {
    Open(folder, name, createNew ? std::ios::trunc : std::ios::app) << text << "\n";
}

void CreateFile(const std::string& folder, const std::string& name, const std::vector<std::string>& lines) {
    std::ofstream file = Open(folder, name, std::ios::trunc);
    for (const std::string& line : lines) {
        file << line << "\n";
    }
}

std::vector<std::string> LoadFile(const std::string& folder, const std::string& name) {
    std::vector<std::string> lines;
    std::ifstream file(std::filesystem::path(folder) / name, std::ios::binary);
    for (std::string line; std::getline(file, line);) {
        // Files with "\r\n" ends read the same: "a\r\nb\r\n" gives "a" and "b", with no empty line
        // after them.
        if (line.ends_with('\r')) {
            line.pop_back();
        }
        lines.push_back(line);
    }
    return lines;
}

void DeleteFile(const std::string& folder, const std::string& name) {
    std::error_code ignored;
    std::filesystem::remove(std::filesystem::path(folder) / name, ignored);
}

} // namespace game::MobileTextStream
