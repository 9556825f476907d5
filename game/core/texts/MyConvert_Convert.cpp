/*
 * Turns text into numbers and truth values, and recodes strings between encodings. Input that does
 * not fit is never cut or replaced by a default: each path ends in Refuse, which throws
 * std::invalid_argument, so callers must be ready to catch it. Whole numbers share one template
 * and encodings one iconv helper.
 */
#include "game/core/texts/MyConvert_Convert.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"

#include <cmath>
#include <iconv.h>
#include <stdexcept>

namespace game::MyConvert_Convert {

namespace {

[[noreturn]] void Refuse(std::string_view text, const char* wanted) {
    throw std::invalid_argument(engine::Concat("\"", text, "\" is no ", wanted));
}

template <class Integer>
Integer Whole(std::string_view text) {
    const std::optional<int64_t> number = engine::ParseInt64(text);
    // Parsed in 64 bits and then checked against the target, so "300" for a byte is refused and
    // does not wrap to 44.
    if (!number || !std::in_range<Integer>(*number)) {
        Refuse(text, "whole number of this range");
    }
    return static_cast<Integer>(*number);
}

// Takes the bytes by value because iconv wants a pointer to input that is not const.
std::string Recoded(std::string bytes, const std::string& from, const std::string& to) {
    const iconv_t converter = iconv_open(to.c_str(), from.c_str());
    if (converter == reinterpret_cast<iconv_t>(-1)) {
        Refuse(from + " to " + to, "known change of encoding");
    }
    std::string result(bytes.size() * 4 + 16, '\0'); // no encoding needs more for a character
    char* input = bytes.data();
    size_t inputLeft = bytes.size();
    char* output = result.data();
    size_t outputLeft = result.size();
    const size_t failed = iconv(converter, &input, &inputLeft, &output, &outputLeft);
    // Closed before the result is checked, since Refuse throws and would leave the converter open.
    iconv_close(converter);
    if (failed == static_cast<size_t>(-1)) {
        Refuse("text", from.c_str());
    }
    // Cuts off the unused rest: "abc" to UTF-16LE gets 28 bytes of room, leaves 22 and keeps 6.
    result.resize(result.size() - outputLeft);
    return result;
}

} // namespace

int32_t ToInt32(std::string_view text) {
    return Whole<int32_t>(text);
}

uint32_t ToUInt32(std::string_view text) {
    return Whole<uint32_t>(text);
}

int16_t ToInt16(std::string_view text) {
    return Whole<int16_t>(text);
}

uint16_t ToUInt16(std::string_view text) {
    return Whole<uint16_t>(text);
}

uint8_t ToByte(std::string_view text) {
    return Whole<uint8_t>(text);
}

float ToSingle(std::string_view text) {
    const std::optional<float> number = engine::ParseFloat(text);
    if (!number) {
        Refuse(text, "number");
    }
    return *number;
}

bool ToBoolean(std::string_view text) {
    const std::string word = engine::ToLower(engine::Trimmed(text));
    if (word != "true" && word != "false") {
        Refuse(text, "truth value");
    }
    return word == "true";
}

int32_t ToInt32(double number) {
    // Halves go to the even neighbour in the default rounding mode: 2.5 gives 2 and 3.5 gives 4.
    const double whole = std::nearbyint(number);
    // Written as a negation so that NaN, which fails every comparison, is refused too. -2147483648
    // fits, but its positive counterpart does not.
    if (!(std::abs(whole) <= 2147483648.0) || whole == 2147483648.0) {
        Refuse(engine::ToText(number), "whole number of this range");
    }
    return static_cast<int32_t>(whole);
}

std::string StringToByteArray(const std::string& text, const std::string& encoding) {
    return Recoded(text, "UTF-8", encoding);
}

std::string ByteArrayToString(const std::string& bytes, const std::string& encoding) {
    return Recoded(bytes, encoding, "UTF-8");
}

std::string UnicodeToString2(const std::string& bytes) {
    const std::string text = ByteArrayToString(bytes, "UTF-16LE");
    // Keeps what stands before the first zero character, or the whole text when there is none.
    return text.substr(0, text.find('\0'));
}

} // namespace game::MyConvert_Convert
