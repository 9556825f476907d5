// Texts of tables and saves as numbers, and between character encodings.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game::MyConvert_Convert {

// The whole text must be the number, blanks around it allowed, and fit its type. Anything else throws
// std::invalid_argument: whoever reads table arguments stops there, and the log tells which text it was.
int32_t ToInt32(std::string_view text);
uint32_t ToUInt32(std::string_view text);
int16_t ToInt16(std::string_view text);
uint16_t ToUInt16(std::string_view text);
uint8_t ToByte(std::string_view text);
float ToSingle(std::string_view text);
bool ToBoolean(std::string_view text); // "true" or "false", in any letter case

// The nearest whole number, halves to the even one. Throws as well when it does not fit.
int32_t ToInt32(double number);

// Encodings by name, as "UTF-16LE" or "GB18030". An unknown name or damaged bytes throw std::invalid_argument.
std::string StringToByteArray(const std::string& text, const std::string& encoding);
std::string ByteArrayToString(const std::string& bytes, const std::string& encoding);
std::string UnicodeToString2(const std::string& bytes); // UTF-16, little end first, up to the first NUL

} // namespace game::MyConvert_Convert
