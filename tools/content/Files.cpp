/*
 * Reads and writes whole files; a write goes to a neighbouring ".new" file first and then takes
 * the place of the old one by a rename.
 */
#include "tools/content/Files.hpp"

#include <fstream>
#include <stdexcept>

namespace content {

namespace fs = std::filesystem;

bool ReadFile(const fs::path& file, engine::Bytes& bytes) {
    std::error_code error;
    const uintmax_t size = fs::is_regular_file(file, error) ? fs::file_size(file, error) : 0;
    std::ifstream stream(file, std::ios::binary);
    bytes.resize(error ? 0 : size);
    stream.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    if (!stream) {
        bytes.clear();
    }
    return static_cast<bool>(stream);
}

void WriteFile(const fs::path& file, const engine::Bytes& bytes) {
    fs::create_directories(file.parent_path());
    const fs::path fresh = file.string() + ".new";
    std::ofstream stream(fresh, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    // Closed before the check, because closing writes out what is still buffered and can fail as
    // well. Only a complete file gets to the rename.
    stream.close();
    if (!stream) {
        throw std::runtime_error("cannot write " + fresh.string());
    }
    fs::rename(fresh, file);
}

} // namespace content
