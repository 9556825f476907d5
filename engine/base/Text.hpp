// Small work on texts. Texts are UTF-8 everywhere.
#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

inline std::string ToText(std::string_view value) {
    return std::string(value);
}
inline std::string ToText(const std::string& value) {
    return value;
}
inline std::string ToText(const char* value) {
    return value ? value : "";
}
inline std::string ToText(char value) {
    return std::string(1, value);
}
inline std::string ToText(bool value) {
    return value ? "true" : "false";
}
template <std::integral Integer>
std::string ToText(Integer value) {
    return std::to_string(value);
}
// The shortest text that reads back as the same number: 1, 0.25, 1e+20.
std::string ToText(float value);
std::string ToText(double value);

// All parts written one behind the other.
template <class... Parts>
std::string Concat(const Parts&... parts) {
    std::string text;
    (text.append(ToText(parts)), ...);
    return text;
}

// The text without white space at both ends.
std::string_view Trimmed(std::string_view text);

// The pieces between separators, empty ones included; a text without separators is one piece.
std::vector<std::string_view> Split(std::string_view text, char separator);

// Every occurrence of `what` replaced; an empty `what` changes nothing.
std::string Replaced(std::string_view text, std::string_view what, std::string_view with);

std::string ToLower(std::string_view text); // ASCII letters only

// The character that starts at `position`, which moves behind it. Damaged UTF-8 gives U+FFFD and moves on one byte.
char32_t NextCharacter(std::string_view text, size_t& position);
void AppendCharacter(std::string& text, char32_t character);
bool IsValidUtf8(std::string_view text);

} // namespace engine
