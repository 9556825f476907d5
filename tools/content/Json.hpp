// JSON sources; comments are allowed.
#pragma once

#include "engine/base/Data.hpp"
#include "tools/content/SourceKind.hpp"

namespace content {

// Throws a Fault with the line where it is wrong.
engine::Data ReadJson(Source& source, const std::string& file);

} // namespace content
