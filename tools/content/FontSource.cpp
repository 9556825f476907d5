// Fonts are not packed but named: {"file": "NotoSansCJK-Regular.ttc", "face": 2}. engine/ui/Font.hpp tells where they lie.
#include "engine/ui/Font.hpp"
#include "tools/content/Json.hpp"

namespace content {

namespace {

const SourceKind fonts("font", [](Source& source) {
    const engine::Data font = ReadJson(source, source.GetPath());
    if (font["file"].AsText().empty()) {
        throw Fault{source.GetPath(), 0, "names no font file"};
    }
    source.Add("font", engine::Font::Write(font["file"].AsText(), font["face"].AsInt()));
});

} // namespace

} // namespace content
