// The argument text of a script's action: fields separated by "$". One that is missing or no number reads as 0.
#pragma once

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"

#include <string>
#include <vector>

namespace game {

class ScriptFields {
public:
    explicit ScriptFields(const std::string& text, char separator = '$') {
        if (!text.empty()) {
            const auto parts = engine::Split(text, separator);
            m_fields.assign(parts.begin(), parts.end());
        }
    }

    size_t Size() const { return m_fields.size(); }
    int32_t Int(size_t place) const { return engine::ParseInt32(Text(place)).value_or(0); }
    uint32_t ID(size_t place) const { return static_cast<uint32_t>(Int(place)); }
    float Float(size_t place) const { return engine::ParseFloat(Text(place)).value_or(0); }
    ScriptFields Inner(size_t place) const { return ScriptFields(Text(place), '~'); } // of one field

private:
    std::string Text(size_t place) const { return place < m_fields.size() ? m_fields[place] : std::string(); }

    std::vector<std::string> m_fields;
};

} // namespace game
