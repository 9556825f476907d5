// Plain texts.
#include "tools/content/SourceKind.hpp"

namespace content {

namespace {

// Reads through ReadText, so text that is not UTF-8 ends in a Fault.
const SourceKind texts("text", [](Source& source) {
    const std::string text = source.ReadText(source.GetPath());
    source.Add("text", {text.begin(), text.end()});
});

} // namespace

} // namespace content
