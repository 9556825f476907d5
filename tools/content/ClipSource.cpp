// Sounds: Ogg Vorbis files go into their bundles as they are.
#include "tools/content/SourceKind.hpp"

#include <algorithm>

namespace content {

namespace {

const SourceKind clips("clip", [](Source& source) {
    engine::Bytes file = source.Read();
    constexpr std::string_view Start = "OggS";
    if (!std::equal(Start.begin(), Start.end(), file.begin(), file.begin() + std::min(Start.size(), file.size()))) {
        throw Fault{source.GetPath(), 0, "is no Ogg file"};
    }
    source.Add("clip", std::move(file));
});

} // namespace

} // namespace content
