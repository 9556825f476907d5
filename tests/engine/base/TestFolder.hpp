// A folder of a test's own: empty at first, and gone with everything in it at the end.
#pragma once

#include "engine/base/Bytes.hpp"
#include "engine/base/Text.hpp"

#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace engine {

class TestFolder {
public:
    TestFolder() { std::filesystem::create_directories(path); }
    ~TestFolder() { std::filesystem::remove_all(path); }
    TestFolder(const TestFolder&) = delete;

    std::filesystem::path operator/(const std::filesystem::path& below) const { return path / below; }

    // Makes the folders above the file.
    void Write(const std::filesystem::path& file, std::string_view content) const {
        std::filesystem::create_directories((path / file).parent_path());
        std::ofstream(path / file, std::ios::binary) << content;
    }
    void Write(const std::filesystem::path& file, const Bytes& content) const {
        Write(file, std::string_view(reinterpret_cast<const char*>(content.data()), content.size()));
    }
    Bytes Read(const std::filesystem::path& file) const { // empty when there is none
        std::ifstream stream(path / file, std::ios::binary);
        return {std::istreambuf_iterator<char>(stream), {}};
    }

    // Programs may test side by side.
    const std::filesystem::path path =
        std::filesystem::temp_directory_path() / Concat("emberroad-", getpid(), "-", ++s_count);

private:
    static inline int s_count = 0;
};

} // namespace engine
