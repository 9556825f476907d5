// Puts the letters of a text into lines. "[rrggbb]" starts a colour and "[-]" ends it, in either letter case and
// nested; unclosed and surplus ones are harmless. It knows nothing of the screen, so the content builder measures with
// it too.
#pragma once

#include "engine/base/Math.hpp"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Font;

struct TextStyle {
    float size = 22; // in units, like all measures here
    float spacingX = 0;
    float spacingY = 0;
    bool tags = true;
    bool wrapAtSpaces = false; // else anywhere but in numbers and Latin words
    int maxLines = 0;          // 0: any number
    float alignment = 0;       // 0 left, 0.5 centred, 1 right
};

struct TextLayout {
    struct Letter {
        char32_t character;
        Vector2 pen;                // on the baseline; from the text's upper left corner, so y is negative
        std::optional<Color> color; // from a tag; else the label's own
        size_t offset;              // in the text, of the first byte
    };
    std::vector<Letter> letters; // blanks included, line breaks not
    Vector2 size{0};
    Vector2 end{0}; // the pen behind the last letter
    int lines = 0;
    bool cutOff = false; // there was no room for all

    // Lines are no wider than `width` and all together no higher than `height`; 0 allows any. The first line always
    // shows.
    TextLayout() = default;
    TextLayout(const Font& font, std::string_view text, const TextStyle& style, float width, float height);
};

// Moves behind the tag that stands at the position and answers with its colour, absent for "[-]".
struct TextTag {
    std::optional<Color> color;
};
std::optional<TextTag> ReadTag(std::string_view text, size_t& position);
std::string WithoutTags(std::string_view text);

} // namespace engine
