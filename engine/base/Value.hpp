// Loose arguments, for the few callbacks whose receivers read differing things.
#pragma once

#include "engine/base/Numbers.hpp"
#include "engine/base/Ref.hpp"

#include <string>
#include <variant>
#include <vector>

namespace engine {

// Nothing, a bool, a number, a text or a reference. Asked for another kind than it holds, it answers with that kind's
// empty value.
class Value {
public:
    Value() = default;
    Value(bool value) : m_value(value) {}
    template <class Number>
        requires std::integral<Number> || std::floating_point<Number> || std::is_enum_v<Number>
    Value(Number value) : m_value(static_cast<double>(value)) {}
    Value(const char* value) : m_value(std::string(value)) {}
    Value(std::string value) : m_value(std::move(value)) {}
    template <class T>
    Value(const Ref<T>& value) : m_value(Ref<Referable>(value)) {}
    template <std::derived_from<Referable> T>
    Value(T* value) : m_value(Ref<Referable>(value)) {}

    bool IsNothing() const { return m_value.index() == 0; }
    bool IsNumber() const { return std::holds_alternative<double>(m_value); }
    bool IsText() const { return std::holds_alternative<std::string>(m_value); }

    bool AsBool() const { return Holds<bool>(); }
    double AsNumber() const { return Holds<double>(); }
    float AsFloat() const { return static_cast<float>(AsNumber()); }
    int32_t AsInt() const { return ToInt32(AsNumber()); }
    std::string AsText() const { return Holds<std::string>(); }
    template <class T>
    T* As() const { // absent as well when the reference is to something else
        return dynamic_cast<T*>(Holds<Ref<Referable>>().Get());
    }

private:
    template <class T>
    T Holds() const {
        const T* const held = std::get_if<T>(&m_value);
        return held ? *held : T();
    }
    std::variant<std::monostate, bool, double, std::string, Ref<Referable>> m_value;
};

using Args = std::vector<Value>;

// The argument at the position, or nothing when the list is shorter.
inline Value ArgAt(const Args& args, size_t position) {
    return position < args.size() ? args[position] : Value();
}

} // namespace engine
