/*
 * Applies a class's described fields to one instance, finding each by its byte offset and leaving
 * the conversion to its FieldType. It also swaps enum names for numbers on reading and back on
 * writing, so field types see only the numbers.
 */
#include "engine/scene/Fields.hpp"

#include "engine/base/Data.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"

#include <algorithm>

namespace engine {

namespace {

// The owner must be the same pointer that PlaceOf measured from: the Component part of a
// component, or the struct itself.
void* At(void* owner, ptrdiff_t place) {
    return static_cast<char*>(owner) + place;
}
const void* At(const void* owner, ptrdiff_t place) {
    return static_cast<const char*>(owner) + place;
}

} // namespace

void Fields::Read(void* owner, const Data& data, FieldReader& reader) const {
    for (const auto& [name, value] : data.AsMap()) {
        Read(owner, name, value, reader);
    }
}

void Fields::Read(void* owner, const std::string& name, const Data& value, FieldReader& reader) const {
    // The last of a name wins, so a class can describe a field of its base anew.
    const auto field =
        std::find_if(m_fields.rbegin(), m_fields.rend(), [&](const Field& each) { return each.name == name; });
    if (field == m_fields.rend()) {
        reader.faults.push_back(Concat("unknown field \"", name, "\""));
        return;
    }
    // Faults from here on belong to this field, and only they get its name.
    const size_t faults = reader.faults.size();
    const auto valueName = std::find(field->valueNames.begin(), field->valueNames.end(), value.AsText());
    const bool named = valueName != field->valueNames.end();
    // The position in the list is the value: with "clamp" and "shrink", "shrink" becomes 1.
    // Unlisted values go on unchanged, so plain numbers work too.
    const Data number = ToInt32(valueName - field->valueNames.begin());
    field->type->Read(At(owner, field->place), named ? number : value, reader);
    for (size_t i = faults; i < reader.faults.size(); ++i) {
        reader.faults[i] = Concat(name, ": ", reader.faults[i]);
    }
}

Data Fields::Write(const void* owner, const Object* tree) const {
    Data data = Data::Map();
    for (const Field& field : m_fields) {
        Data value = field.type->Write(At(owner, field.place), tree);
        // -1 becomes the largest size_t, so negative numbers and values that are no number fail
        // the range test and stay as they are.
        const size_t number = static_cast<size_t>(value.AsInt(-1));
        if (number < field.valueNames.size()) {
            value = std::string(field.valueNames[number]);
        }
        data.Set(std::string(field.name), std::move(value));
    }
    return data;
}

void Fields::Copy(void* to, const void* from) const {
    for (const Field& field : m_fields) {
        field.type->Copy(At(to, field.place), At(from, field.place));
    }
}

} // namespace engine
