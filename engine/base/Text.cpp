/*
 * Formats numbers, cuts and replaces text, and reads and writes UTF-8 one character at a time.
 * Trimmed and Split return views into the caller's text, which must outlive them. NextCharacter
 * decodes and steps forward, AppendCharacter goes the other way, and IsValidUtf8 walks a whole
 * text with NextCharacter.
 */
#include "engine/base/Text.hpp"

#include <charconv>

namespace engine {

namespace {

// Wide blanks, and the mark that some editors put before a text, are white space as well.
constexpr std::string_view WhiteSpace[] = {" ", "\t", "\r", "\n", "\f", "\v", "\u00A0", "\u3000", "\uFEFF"};
constexpr char32_t Replacement = 0xFFFD;

template <class Number>
std::string Shortest(Number value) {
    char buffer[40];
    const auto [end, error] = std::to_chars(buffer, buffer + sizeof buffer, value);
    return error == std::errc{} ? std::string(buffer, end) : std::string();
}

} // namespace

std::string ToText(float value) {
    return Shortest(value);
}

std::string ToText(double value) {
    return Shortest(value);
}

std::string_view Trimmed(std::string_view text) {
    const auto blankAtStart = [&](std::string_view blank) { return text.starts_with(blank); };
    const auto blankAtEnd = [&](std::string_view blank) { return text.ends_with(blank); };
    const auto end = std::end(WhiteSpace);
    // Takes off one blank per turn, of one to three bytes, until none matches; a text of nothing
    // but blanks ends empty.
    for (auto blank = end; (blank = std::find_if(std::begin(WhiteSpace), end, blankAtStart)) != end;) {
        text.remove_prefix(blank->size());
    }
    for (auto blank = end; (blank = std::find_if(std::begin(WhiteSpace), end, blankAtEnd)) != end;) {
        text.remove_suffix(blank->size());
    }
    return text;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    size_t start = 0;
    for (size_t end; (end = text.find(separator, start)) != std::string_view::npos; start = end + 1) {
        pieces.push_back(text.substr(start, end - start));
    }
    // What follows the last separator, even if it is empty: "a,b," gives "a", "b" and "".
    pieces.push_back(text.substr(start));
    return pieces;
}

std::string Replaced(std::string_view text, std::string_view what, std::string_view with) {
    // An empty text is found at every position, so the loop below would never move on.
    if (what.empty()) {
        return std::string(text);
    }
    std::string result;
    size_t start = 0;
    // The search goes on behind the match in the source, so inserted text is not replaced again:
    // "aaa" with "aa" turned into "b" gives "ba".
    for (size_t found; (found = text.find(what, start)) != std::string_view::npos; start = found + what.size()) {
        result.append(text.substr(start, found - start)).append(with);
    }
    return result.append(text.substr(start));
}

std::string ToLower(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower) {
        if (letter >= 'A' && letter <= 'Z') {
            letter = static_cast<char>(letter - 'A' + 'a');
        }
    }
    return lower;
}

char32_t NextCharacter(std::string_view text, size_t& position) {
    // Past the end it reads 0, which is no continuation byte, so a character cut short counts as
    // damaged.
    const auto byte = [&](size_t at) { return at < text.size() ? static_cast<unsigned char>(text[at]) : 0u; };
    const unsigned lead = byte(position);
    // 0 marks bytes that cannot start a character: 0x80 to 0xBF only continue one, 0xC0 and 0xC1
    // would start overlong forms, and 0xF5 and up would pass 0x10FFFF.
    const int length = lead < 0x80                   ? 1
                       : lead >= 0xC2 && lead < 0xE0 ? 2
                       : lead >= 0xE0 && lead < 0xF0 ? 3
                       : lead >= 0xF0 && lead < 0xF5 ? 4
                                                     : 0;
    if (length <= 1) {
        ++position;
        return length == 1 ? lead : Replacement;
    }
    // Keeps the lead's own value bits. For E2 82 AC the mask is 0xFF >> 4, which leaves 2; two
    // rounds of six bits make it 0x20AC.
    char32_t character = lead & (0xFFu >> (length + 1));
    for (int i = 1; i < length; ++i) {
        if ((byte(position + i) & 0xC0) != 0x80) {
            // Only the lead is skipped, so an intact character right behind the damage is still
            // read.
            ++position;
            return Replacement;
        }
        character = character << 6 | (byte(position + i) & 0x3F);
    }
    constexpr char32_t Smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    // Refuses values written with more bytes than they need, values beyond Unicode and surrogate
    // halves.
    if (character < Smallest[length] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) {
        ++position;
        return Replacement;
    }
    position += length;
    return character;
}

void AppendCharacter(std::string& text, char32_t character) {
    const auto add = [&](char32_t byte) { text.push_back(static_cast<char>(byte)); };
    if (character < 0x80) {
        add(character);
    } else if (character < 0x800) {
        // The upper bits go into the lead and the lower six behind it: 0xE9 becomes C3 A9.
        add(0xC0 | character >> 6);
        add(0x80 | (character & 0x3F));
    } else if (character < 0x10000) {
        add(0xE0 | character >> 12);
        add(0x80 | (character >> 6 & 0x3F));
        add(0x80 | (character & 0x3F));
    } else {
        add(0xF0 | character >> 18);
        add(0x80 | (character >> 12 & 0x3F));
        add(0x80 | (character >> 6 & 0x3F));
        add(0x80 | (character & 0x3F));
    }
}

bool IsValidUtf8(std::string_view text) {
    for (size_t position = 0; position < text.size();) {
        const size_t start = position;
        // U+FFFD may also be written in the text itself, as these three bytes; only when it comes
        // from other bytes is the text damaged.
        if (NextCharacter(text, position) == Replacement && text.substr(start, 3) != "\xEF\xBF\xBD") {
            return false;
        }
    }
    return true;
}

} // namespace engine
