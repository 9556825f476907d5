// A tree of plain values, as JSON has them: what data records hold and what template files say of components.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

class Data {
public:
    using List = std::vector<Data>;
    using Map = std::vector<std::pair<std::string, Data>>; // in the order of the source

    Data() = default;
    Data(bool value) : m_value(value) {}
    Data(int value) : m_value(int64_t{value}) {}
    Data(int64_t value) : m_value(value) {}
    Data(double value) : m_value(value) {}
    Data(const char* value) : m_value(std::string(value)) {}
    Data(std::string value) : m_value(std::move(value)) {}
    Data(List value) : m_value(std::move(value)) {}
    Data(Map value) : m_value(std::move(value)) {}

    bool IsNothing() const { return m_value.index() == 0; }
    bool IsNumber() const { return std::holds_alternative<int64_t>(m_value) || std::holds_alternative<double>(m_value); }
    bool IsText() const { return std::holds_alternative<std::string>(m_value); }
    bool IsList() const { return std::holds_alternative<List>(m_value); }
    bool IsMap() const { return std::holds_alternative<Map>(m_value); }

    // Asked for another kind than it holds, a value answers with the default; numbers convert into each other.
    bool AsBool(bool otherwise = false) const;
    int32_t AsInt(int32_t otherwise = 0) const; // saturated
    double AsNumber(double otherwise = 0) const;
    float AsFloat(float otherwise = 0) const { return static_cast<float>(AsNumber(static_cast<double>(otherwise))); }
    const std::string& AsText() const;          // or ""
    const List& AsList() const;                 // or an empty one
    const Map& AsMap() const;                   // or an empty one

    const Data& operator[](std::string_view key) const; // nothing when there is no such entry
    const Data& operator[](size_t position) const;
    Data& Set(std::string key, Data value); // becomes a map if it was none
    Data& Add(Data value);                  // becomes a list if it was none

    bool operator==(const Data&) const = default;

private:
    std::variant<std::monostate, bool, int64_t, double, std::string, List, Map> m_value;
};

} // namespace engine
