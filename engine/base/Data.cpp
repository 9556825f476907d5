/*
 * Reads and builds trees of values without failing on a wrong kind. Readers fall back to a default
 * or to a shared empty value, so lookups can be chained through entries that do not exist. Set and
 * Add instead change the kind of the value to fit.
 */
#include "engine/base/Data.hpp"

#include "engine/base/Numbers.hpp"

namespace engine {

namespace {

// Handed out by reference for missing entries, so it has to outlive the call.
const Data Nothing;

template <class T, class Variant>
const T& Held(const Variant& value) {
    // There is one for each type, kept until the program ends, because callers get a reference to
    // it.
    static const T empty{};
    const T* const held = std::get_if<T>(&value);
    return held ? *held : empty;
}

} // namespace

bool Data::AsBool(bool otherwise) const {
    const bool* const held = std::get_if<bool>(&m_value);
    return held ? *held : otherwise;
}

int32_t Data::AsInt(int32_t otherwise) const {
    // 3,000,000,000 comes back as 2,147,483,647, and a held 2.9 as 2.
    if (const int64_t* const whole = std::get_if<int64_t>(&m_value)) {
        return ToInt32(*whole);
    }
    const double* const number = std::get_if<double>(&m_value);
    return number ? ToInt32(*number) : otherwise;
}

double Data::AsNumber(double otherwise) const {
    if (const int64_t* const whole = std::get_if<int64_t>(&m_value)) {
        return static_cast<double>(*whole);
    }
    const double* const number = std::get_if<double>(&m_value);
    return number ? *number : otherwise;
}

const std::string& Data::AsText() const {
    return Held<std::string>(m_value);
}

const Data::List& Data::AsList() const {
    return Held<List>(m_value);
}

const Data::Map& Data::AsMap() const {
    return Held<Map>(m_value);
}

const Data& Data::operator[](std::string_view key) const {
    // A value that is no map yields an empty one here, so the loop does not run. The first entry
    // of that name wins.
    for (const auto& [name, value] : AsMap()) {
        if (name == key) {
            return value;
        }
    }
    return Nothing;
}

const Data& Data::operator[](size_t position) const {
    const List& list = AsList();
    return position < list.size() ? list[position] : Nothing;
}

Data& Data::Set(std::string key, Data value) {
    if (!IsMap()) {
        // Whatever the value held before is lost.
        m_value = Map();
    }
    Map& map = std::get<Map>(m_value);
    for (auto& [name, old] : map) {
        if (name == key) {
            // A known key keeps its place in the order. The returned reference lasts only until a
            // later Set adds an entry, since the vector may then move its elements.
            return old = std::move(value);
        }
    }
    return map.emplace_back(std::move(key), std::move(value)).second;
}

Data& Data::Add(Data value) {
    if (!IsList()) {
        m_value = List();
    }
    return std::get<List>(m_value).emplace_back(std::move(value));
}

} // namespace engine
