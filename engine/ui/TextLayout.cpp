/*
 * Breaks a text into lines of positioned letters. Setter reads it once from front to back, taking
 * tags out and collecting letters in m_line with only their x. When a line is full or a line break
 * comes, EndLine gives them their baseline, moves them into the layout and carries the rest over
 * to the next line. Align comes last, as it needs the widest line. Once cutOff is set, no more
 * letters are added.
 */
#include "engine/ui/TextLayout.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/Font.hpp"

namespace engine {

namespace {

using Letter = TextLayout::Letter;

// Never begins a line.
bool ClosesText(char32_t character) {
    return std::u32string_view(U"。，、；：？！）》」』”’…").find(character) != std::u32string_view::npos;
}

// Never ends a line.
bool OpensText(char32_t character) {
    return std::u32string_view(U"(（《「『“‘").find(character) != std::u32string_view::npos;
}

// Builds one text line by line.
class Setter {
public:
    Setter(TextLayout& layout, const Font& font, const TextStyle& style, float width, float height)
        : m_layout(layout), m_font(font), m_style(style), m_width(width), m_height(height) {}

    void Set(std::string_view text) {
        for (size_t position = 0; position < text.size() && !m_layout.cutOff;) {
            const size_t offset = position;
            if (const std::optional<TextTag> tag = m_style.tags ? ReadTag(text, position) : std::nullopt) {
                UseTag(*tag);
                continue;
            }
            const char32_t character = NextCharacter(text, position);
            if (character == '\n') {
                EndLine(m_line.size(), false);
            } else if (character >= ' ') {
                Add(character, offset);
            }
        }
        if (!m_layout.cutOff) {
            // The last line has no break behind it. An empty text thus still gets one empty line,
            // and "a" with a line break behind it gets two.
            EndLine(m_line.size(), false);
        }
        Align();
    }

private:
    void UseTag(const TextTag& tag) {
        if (tag.color) {
            m_colors.push_back(*tag.color);
        } else if (!m_colors.empty()) {
            m_colors.pop_back();
        }
    }

    float AdvanceOf(char32_t character) const { return m_font.Advance(character) * m_style.size + m_style.spacingX; }

    void Add(char32_t character, size_t offset) {
        const float advance = AdvanceOf(character);
        // The spacing behind the last letter does not count: at pen 36 with an advance of 12, 2 of
        // it spacing, a width of 46 is just enough. An empty line takes any letter, or one wider
        // than the line would never find a place.
        const float needed = m_pen + advance - m_style.spacingX;
        if (m_width > 0 && needed > m_width + 0.01f && !m_line.empty()) {
            Wrap(character);
            if (m_layout.cutOff || (character == ' ' && m_style.wrapAtSpaces && m_line.empty())) {
                return; // the blank has become the line break
            }
        }
        const std::optional<Color> color = m_colors.empty() ? std::nullopt : std::optional(m_colors.back());
        m_line.push_back({character, {m_pen, 0}, color, offset});
        m_pen += advance;
    }

    // Moves to the next line as a whole: a word, or among Chinese letters a number or a name. Where no line follows, as
    // much of it as fits stands.
    bool HoldsTogether(char32_t character) const {
        return m_style.wrapAtSpaces ? character != ' ' : m_style.maxLines != 1 && character > ' ' && character < 0x7f;
    }

    // Where the line can end so that `next`, which would stand at `end`, is not torn from what it belongs to.
    size_t CutBefore(char32_t next, size_t end) const {
        size_t cut = end;
        // Walks back to the start of the word that `next` continues. Behind "ab cde" an f gives 3
        // when wrapping at spaces, so "cde" moves down with it.
        while (cut > 0 && HoldsTogether(next) && HoldsTogether(m_line[cut - 1].character)) {
            --cut;
        }
        return cut == 0 ? end : cut; // one long word breaks anywhere
    }

    void Wrap(char32_t next) {
        const size_t end = m_line.size();
        size_t cut = CutBefore(next, end);
        // A closing mark takes the letter before it along, and among Chinese letters a whole
        // number: before 。 the line 第12 is cut behind 第.
        if (ClosesText(next) && cut == end && end > 1) {
            cut = CutBefore(m_line.back().character, end - 1);
        }
        // Stops at 1, so at least one letter leaves m_line and the text moves on.
        while (cut > 1 && OpensText(m_line[cut - 1].character)) {
            --cut;
        }
        EndLine(cut, m_style.wrapAtSpaces || cut < end);
    }

    // What stands behind the cut begins the next line. Blanks before it may become the line break.
    void EndLine(size_t cut, bool dropBlanks) {
        const float lineHeight = m_style.size * Font::LineHeight;
        const float top = static_cast<float>(m_layout.lines) * (lineHeight + m_style.spacingY);
        const bool tooMany = m_style.maxLines > 0 && m_layout.lines >= m_style.maxLines;
        const bool tooHigh = m_height > 0 && top + lineHeight > m_height + 0.01f;
        if (m_layout.lines > 0 && (tooMany || tooHigh)) {
            m_layout.cutOff = true;
            return;
        }
        ++m_layout.lines;
        const std::vector<Letter> rest(m_line.begin() + static_cast<ptrdiff_t>(cut), m_line.end());
        m_line.resize(cut);
        while (dropBlanks && !m_line.empty() && m_line.back().character == ' ') {
            m_line.pop_back();
        }
        // The pen includes the spacing behind the last letter, the width does not.
        const float end = m_line.empty() ? 0 : m_line.back().pen.x + AdvanceOf(m_line.back().character);
        const float width = m_line.empty() ? 0 : end - m_style.spacingX;
        m_layout.end = {end, -top - m_style.size * Font::Ascent};
        m_layout.size = {std::max(m_layout.size.x, width), top + lineHeight};
        for (Letter& letter : m_line) {
            letter.pen.y = m_layout.end.y;
        }
        m_layout.letters.insert(m_layout.letters.end(), m_line.begin(), m_line.end());
        m_lines.push_back({m_layout.letters.size(), width});

        m_line.clear();
        m_pen = 0;
        for (Letter letter : rest) {
            letter.pen.x = m_pen;
            m_pen += AdvanceOf(letter.character);
            m_line.push_back(letter);
        }
    }

    void Align() {
        size_t letter = 0;
        for (const Line& line : m_lines) {
            // Aligned within the widest line, not the allowed width: beside one of 100, a line of
            // 60 shifts by 20 when centred and by 40 at the right.
            const float shift = (m_layout.size.x - line.width) * m_style.alignment;
            for (; letter < line.end; ++letter) {
                m_layout.letters[letter].pen.x += shift;
            }
            if (&line == &m_lines.back()) {
                m_layout.end.x += shift;
            }
        }
    }

    struct Line {
        size_t end; // behind its last letter
        float width;
    };
    TextLayout& m_layout;
    const Font& m_font;
    const TextStyle& m_style;
    const float m_width;
    const float m_height;
    std::vector<Letter> m_line;
    float m_pen = 0;
    std::vector<Color> m_colors; // of open tags
    std::vector<Line> m_lines;
};

} // namespace

TextLayout::TextLayout(const Font& font, std::string_view text, const TextStyle& style, float width, float height) {
    Setter(*this, font, style, width, height).Set(text);
}

std::optional<TextTag> ReadTag(std::string_view text, size_t& position) {
    // The position moves only when a tag is found, so callers can go on with the bracket as a
    // plain letter.
    const std::string_view rest = text.substr(position);
    if (rest.starts_with("[-]")) {
        position += 3;
        return TextTag{};
    }
    constexpr size_t Length = 8; // "[rrggbb]"
    const bool fits = rest.size() >= Length && rest[0] == '[' && rest[Length - 1] == ']';
    const std::optional<Color> color = fits ? Color::Parse(rest.substr(1, Length - 2)) : std::nullopt;
    if (!color) {
        return std::nullopt;
    }
    position += Length;
    return TextTag{color};
}

std::string WithoutTags(std::string_view text) {
    std::string plain;
    for (size_t position = 0; position < text.size();) {
        if (!ReadTag(text, position)) {
            // Single bytes can be copied, as no byte of a longer UTF-8 character equals '['.
            plain += text[position++];
        }
    }
    return plain;
}

} // namespace engine
