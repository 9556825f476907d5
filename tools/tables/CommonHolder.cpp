/*
 * Turns the text of table cells into numbers, lists, vectors and colours. The list and vector
 * functions cut a cell with Split and hand the pieces to the single-value parsers, so the rules
 * for bad numbers live in one place. Failure travels through the optional unparsable flag, which
 * is raised but never cleared here; a caller can pass one flag through many cells and must reset
 * it itself. The code throws nothing of its own for bad text and goes on with zeros.
 */
#include "tools/tables/CommonHolder.hpp"

#include "engine/base/Numbers.hpp"

#include <algorithm>
#include <array>

namespace CommonHolder {

namespace {

// Gives at least one piece, and keeps empty ones: "1,,2" gives "1", "" and "2", and an empty text
// gives one empty piece. The callers decide what empty pieces mean. The views point into s, so its
// text has to outlive them.
std::vector<std::string_view> Split(std::string_view s, std::string_view separator) {
    std::vector<std::string_view> pieces;
    for (;;) {
        // Each character of separator cuts by itself; ",;" is no two-character mark.
        const size_t end = s.find_first_of(separator.empty() ? " \t\r\n" : separator);
        pieces.push_back(s.substr(0, end));
        if (end == s.npos) {
            return pieces;
        }
        s.remove_prefix(end + 1);
    }
}

// Raises the flag only on failure and leaves it alone on success, so an earlier failure in the
// same list is not lost.
template <class T>
T OrZero(const std::optional<T>& parsed, bool* unparsable) {
    if (!parsed && unparsable) {
        *unparsable = true;
    }
    return parsed.value_or(T{});
}

// A piece that fails to parse still adds a zero, so the numbers behind it keep their places; only
// empty pieces close up.
template <class T>
std::vector<T> ParseList(std::string_view s, std::string_view separator, T (*parse)(std::string_view, bool*),
                         bool* unparsable) {
    std::vector<T> list;
    for (const std::string_view piece : Split(s, separator)) {
        if (!piece.empty()) {
            list.push_back(parse(piece, unparsable));
        }
    }
    return list;
}

// Unlike ParseList this keeps empty pieces, as the place of a list can matter: "1,2;;3" cut at ";"
// and "," gives {1, 2}, {} and {3}. An empty cell gives one empty list.
template <class Cell>
std::vector<Cell> ParseLists(std::string_view s, std::string_view separator, auto parseList) {
    std::vector<Cell> lists;
    for (const std::string_view piece : Split(s, separator)) {
        lists.push_back({parseList(piece)});
    }
    return lists;
}

// All zero when there are more or fewer numbers.
template <size_t Count>
std::array<float, Count> ParseParts(std::string_view s, std::string_view separator, bool* unparsable) {
    std::array<float, Count> parts{};
    const std::vector<std::string_view> pieces = Split(s, separator);
    // Empty pieces count here, so doubled separators make the number of parts wrong. With the
    // right count a bad piece zeroes only its own part.
    if (pieces.size() == Count) {
        std::ranges::transform(pieces, parts.begin(),
                               [&](std::string_view piece) { return GetSingle(piece, unparsable); });
    } else if (s != "0" && unparsable) {
        *unparsable = true;
    }
    return parts;
}

} // namespace

std::string GetString(std::string_view s) {
    return std::string(s);
}
int32_t GetInt32(std::string_view s, bool* unparsable) {
    return OrZero(engine::ParseInt32(s), unparsable);
}
uint8_t GetByte(std::string_view s, bool* unparsable) {
    const auto number = engine::ParseInt32(s);
    // Tested before the cast, which would wrap 256 to 0 without raising the flag.
    const bool fits = number && *number >= 0 && *number <= 255;
    return OrZero(fits ? std::optional(static_cast<uint8_t>(*number)) : std::nullopt, unparsable);
}
float GetSingle(std::string_view s, bool* unparsable) {
    return OrZero(engine::ParseFloat(s), unparsable);
}
double GetDouble(std::string_view s, bool* unparsable) {
    return OrZero(engine::ParseDouble(s), unparsable);
}
bool GetBoolean(std::string_view s) {
    return s != "0";
}

std::vector<int32_t> TransStrToIntList(std::string_view s, std::string_view separator, bool* unparsable) {
    return ParseList(s, separator, GetInt32, unparsable);
}
std::vector<float> TransStrToFloatList(std::string_view s, std::string_view separator, bool* unparsable) {
    return ParseList(s, separator, GetSingle, unparsable);
}
std::vector<uint8_t> TransStrToByteList(std::string_view s, std::string_view separator, bool* unparsable) {
    return ParseList(s, separator, GetByte, unparsable);
}
std::vector<double> TransStrToDoubleList(std::string_view s, std::string_view separator, bool* unparsable) {
    return ParseList(s, separator, GetDouble, unparsable);
}
// Copies the pieces into strings, so that unlike the views of Split they do not depend on s.
std::vector<std::string> TransStrToStringList(std::string_view s, std::string_view separator) {
    const std::vector<std::string_view> pieces = Split(s, separator);
    return {pieces.begin(), pieces.end()};
}

std::vector<game::BaseIntContent> TransStrToListIntClass(std::string_view s, std::string_view separator1,
                                                         std::string_view separator2, bool* unparsable) {
    return ParseLists<game::BaseIntContent>(
        s, separator1, [&](std::string_view piece) { return TransStrToIntList(piece, separator2, unparsable); });
}
std::vector<game::BaseFloatContent> TransStrToListFloatClass(std::string_view s, std::string_view separator1,
                                                             std::string_view separator2, bool* unparsable) {
    return ParseLists<game::BaseFloatContent>(
        s, separator1, [&](std::string_view piece) { return TransStrToFloatList(piece, separator2, unparsable); });
}
std::vector<game::BaseStringContent> TransStrToListStringClass(std::string_view s, std::string_view separator1,
                                                               std::string_view separator2) {
    return ParseLists<game::BaseStringContent>(s, separator1, [&](std::string_view piece) {
        std::vector<std::string> texts = TransStrToStringList(piece, separator2);
        // TransStrToStringList keeps empty texts, so they are removed here to match the lists of
        // numbers.
        std::erase(texts, "");
        return texts;
    });
}

engine::Vector2 TransToVector2(std::string_view s, std::string_view separator, bool* unparsable) {
    const auto [x, y] = ParseParts<2>(s, separator, unparsable);
    return {x, y};
}
engine::Vector3 TransToVector3(std::string_view s, std::string_view separator, bool* unparsable) {
    const auto [x, y, z] = ParseParts<3>(s, separator, unparsable);
    return {x, y, z};
}
engine::Vector4 TransToVector4(std::string_view s, std::string_view separator, bool* unparsable) {
    const auto [x, y, z, w] = ParseParts<4>(s, separator, unparsable);
    return {x, y, z, w};
}
engine::Rect TransToRect(std::string_view s, std::string_view separator, bool* unparsable) {
    // The names follow the order in the cell, where height comes before width: "1,2,30,40" is 30
    // high and 40 wide. The fields are set by name because Rect has them the other way round.
    const auto [x, y, height, width] = ParseParts<4>(s, separator, unparsable);
    return {.x = x, .y = y, .width = width, .height = height};
}
engine::Color TransStrToColor(std::string_view s, std::string_view separator, bool* unparsable) {
    // Settled first, because the zeros that ParseParts gives for a wrong count would come out as
    // black. It is called here only to raise the flag, which it does not do for "0".
    if (Split(s, separator).size() != 3) {
        ParseParts<3>(s, separator, unparsable);
        return {};
    }
    const auto [red, green, blue] = ParseParts<3>(s, separator, unparsable);
    // Brings the parts from 0 to 255 down to 0 to 1, with full alpha: "255,0,51" becomes 1, 0,
    // 0.2, 1. Values outside that range are not clamped.
    return {red / 255, green / 255, blue / 255, 1};
}
std::vector<engine::Vector3> TransStrToVector3List(std::string_view s, std::string_view separator1,
                                                   std::string_view separator2) {
    std::vector<engine::Vector3> vectors;
    for (const std::string_view piece : Split(s, separator1)) {
        // Without this test a piece with a wrong count would become a zero vector instead of being
        // left out. No flag is passed on, so a bad number among three turns into 0 unnoticed.
        if (Split(piece, separator2).size() == 3) {
            vectors.push_back(TransToVector3(piece, separator2));
        }
    }
    return vectors;
}

} // namespace CommonHolder
