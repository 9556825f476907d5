// Object trees as assets: engine/scene/Template.hpp tells what they hold.
#pragma once

#include "engine/base/Data.hpp"
#include "engine/base/Math.hpp"
#include "tools/content/SourceKind.hpp"

namespace content {

engine::Data ToData(engine::Vector3 vector);

// The object with what its "model" and "clips" stand for. `place`: its path from the top of the tree, with a "/" behind it.
engine::Data WithModels(Source& source, const engine::Data& object, const std::string& place);

void AddTemplate(Source& source, engine::Data tree); // its top is named like the source

engine::Data MakeEffect(Source& source, const std::string& file); // as content/effects/README.md describes them

} // namespace content
