// The ribbon that a weapon leaves in the air.
#pragma once

#include "engine/base/Data.hpp"
#include "tools/content/SourceKind.hpp"

namespace content {

// An object to hang below the weapon, as the file of all trails says; nothing for weapons without one.
engine::Data MakeTrail(Source& source, const std::string& trails);

} // namespace content
