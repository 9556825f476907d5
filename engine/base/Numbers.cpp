/*
 * Turns text into numbers through one template, which the public functions call with their types.
 * It rests on std::from_chars, which ignores the locale and reports overflow, and each failure
 * becomes an empty optional.
 */
#include "engine/base/Numbers.hpp"

#include "engine/base/Text.hpp"

#include <charconv>

namespace engine {

namespace {

template <class Number>
std::optional<Number> Parse(std::string_view text) {
    text = Trimmed(text);
    // from_chars accepts no leading plus, so it is cut off here; without the second test "+-5"
    // would pass as -5.
    if (text.starts_with('+')) {
        text.remove_prefix(1);
        if (text.starts_with('-')) {
            return std::nullopt;
        }
    }
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // "12px" stops before its end, while an empty text or one out of range sets the error.
    if (error != std::errc{} || end != text.data() + text.size()) {
        return std::nullopt;
    }
    return number;
}

} // namespace

std::optional<int32_t> ParseInt32(std::string_view text) {
    return Parse<int32_t>(text);
}

std::optional<int64_t> ParseInt64(std::string_view text) {
    return Parse<int64_t>(text);
}

std::optional<float> ParseFloat(std::string_view text) {
    return Parse<float>(text);
}

std::optional<double> ParseDouble(std::string_view text) {
    return Parse<double>(text);
}

} // namespace engine
