// All characters of some texts, each once: what a font draws in advance. Option: files=guitext (how the files' names in
// the folder start).
#include "engine/base/Text.hpp"
#include "tools/content/SourceKind.hpp"

#include <set>

namespace content {

namespace {

const SourceKind characters("characters", [](Source& source) {
    std::set<char32_t> found;
    for (const std::string& file : source.Files()) {
        if (!Path(file).filename().string().starts_with(source.Option("files"))) {
            continue;
        }
        const std::string text = source.ReadText(file);
        for (size_t place = 0; place < text.size();) {
            found.insert(engine::NextCharacter(text, place));
        }
    }
    std::string all;
    for (const char32_t character : found) {
        if (character > U' ') {
            engine::AppendCharacter(all, character);
        }
    }
    source.Add("text", {all.begin(), all.end()});
});

} // namespace

} // namespace content
