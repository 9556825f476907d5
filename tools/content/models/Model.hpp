// Models as parts of larger object trees.
#pragma once

#include "engine/base/Data.hpp"
#include "tools/content/SourceKind.hpp"

namespace content {

// The components and children that show a .glb file. Its shapes and clips join the source's bundle, and without a
// material so does that of bodies. `place` is the path of its object from the top of the tree, with a "/" behind it;
// empty when it is the tree.
engine::Data MakeModel(Source& source, const std::string& file, const std::string& material = {},
                       const std::string& place = {});

} // namespace content
