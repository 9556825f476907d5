// Conversions that never overflow. Everything that narrows a number goes through here.
#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>
#include <utility>

namespace engine {

// The nearest value that To can hold; fractions are cut towards zero, "not a number" becomes 0.
template <std::integral To, class From>
constexpr To Saturate(From value) {
    if constexpr (std::is_floating_point_v<From>) {
        if (value != value) {
            return 0;
        }
        // The limits of To may round up when converted: test before converting, not after.
        if (value >= static_cast<From>(std::numeric_limits<To>::max())) {
            return std::numeric_limits<To>::max();
        }
        if (value <= static_cast<From>(std::numeric_limits<To>::lowest())) {
            return std::numeric_limits<To>::lowest();
        }
        return static_cast<To>(value);
    } else {
        if (std::cmp_greater(value, std::numeric_limits<To>::max())) {
            return std::numeric_limits<To>::max();
        }
        if (std::cmp_less(value, std::numeric_limits<To>::lowest())) {
            return std::numeric_limits<To>::lowest();
        }
        return static_cast<To>(value);
    }
}

template <class From>
constexpr int32_t ToInt32(From value) {
    return Saturate<int32_t>(value);
}

// The number that the whole text holds, blanks around it allowed; nothing when there is anything else in it or
// the number does not fit. Decimal point whatever the system's language.
std::optional<int32_t> ParseInt32(std::string_view text);
std::optional<int64_t> ParseInt64(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

} // namespace engine
