// What the cells of table sources mean.
//
// A separator set splits at each of its characters, or at white space when it is empty. A cell that cannot be parsed
// gives zero (a colour: white) and raises `unparsable`.
#pragma once

#include "engine/base/Math.hpp"
#include "game/tables/FileStream.hpp"

#include <string>
#include <string_view>
#include <vector>

namespace CommonHolder {

std::string GetString(std::string_view s);
int32_t GetInt32(std::string_view s, bool* unparsable = nullptr);
uint8_t GetByte(std::string_view s, bool* unparsable = nullptr);
float GetSingle(std::string_view s, bool* unparsable = nullptr);
double GetDouble(std::string_view s, bool* unparsable = nullptr);
bool GetBoolean(std::string_view s); // false for "0" only; even an empty cell is true

// Empty pieces are left out, but kept in lists of texts.
std::vector<int32_t> TransStrToIntList(std::string_view s, std::string_view separator, bool* unparsable = nullptr);
std::vector<float> TransStrToFloatList(std::string_view s, std::string_view separator, bool* unparsable = nullptr);
std::vector<uint8_t> TransStrToByteList(std::string_view s, std::string_view separator, bool* unparsable = nullptr);
std::vector<double> TransStrToDoubleList(std::string_view s, std::string_view separator, bool* unparsable = nullptr);
std::vector<std::string> TransStrToStringList(std::string_view s, std::string_view separator);

// Every piece by the first set is a list, empty ones included; in those, empty pieces by the second set are left out.
std::vector<game::BaseIntContent> TransStrToListIntClass(std::string_view s, std::string_view separator1,
                                                         std::string_view separator2, bool* unparsable = nullptr);
std::vector<game::BaseFloatContent> TransStrToListFloatClass(std::string_view s, std::string_view separator1,
                                                             std::string_view separator2, bool* unparsable = nullptr);
std::vector<game::BaseStringContent> TransStrToListStringClass(std::string_view s, std::string_view separator1,
                                                               std::string_view separator2);

// "0", or exactly as many numbers as there are parts.
engine::Vector2 TransToVector2(std::string_view s, std::string_view separator, bool* unparsable = nullptr);
engine::Vector3 TransToVector3(std::string_view s, std::string_view separator, bool* unparsable = nullptr);
engine::Vector4 TransToVector4(std::string_view s, std::string_view separator, bool* unparsable = nullptr);
// x, y, height, width
engine::Rect TransToRect(std::string_view s, std::string_view separator, bool* unparsable = nullptr);
// Red, green and blue from 0 to 255; "0" is white.
engine::Color TransStrToColor(std::string_view s, std::string_view separator, bool* unparsable = nullptr);
// Pieces that are no vector are left out.
std::vector<engine::Vector3> TransStrToVector3List(std::string_view s, std::string_view separator1,
                                                   std::string_view separator2);

} // namespace CommonHolder
