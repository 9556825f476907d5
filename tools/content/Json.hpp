// JSON sources; comments are allowed.
#pragma once

#include "engine/base/Data.hpp"
#include "tools/content/SourceKind.hpp"

namespace content {

// Both throw a Fault with the line where it is wrong.
engine::Data ReadJson(Source& source, const std::string& file);
engine::Data ParseJson(std::string_view text, const std::string& file);

} // namespace content
