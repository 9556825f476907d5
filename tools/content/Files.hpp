// Whole files at once.
#pragma once

#include "engine/base/Bytes.hpp"

#include <filesystem>

namespace content {

bool ReadFile(const std::filesystem::path& file, engine::Bytes& bytes); // false, and no bytes, when it cannot be read

// Makes the folders above it. A build that is interrupted leaves no half file: it is the old or the new one. Throws when
// it cannot be written.
void WriteFile(const std::filesystem::path& file, const engine::Bytes& bytes);

} // namespace content
