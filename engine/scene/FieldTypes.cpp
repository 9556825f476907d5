/*
 * Converts component fields to data and back, and copies them, without the caller knowing their
 * types. Parse and Print overloads each handle one kind of value, and Plain puts such a pair
 * behind the FieldType interface. StructField hands its work on to the described fields of the
 * struct, ListField to its element type once per element, and RefField turns names and paths into
 * targets and back. Misfits do not stop a read: they are gathered in the reader's faults, and
 * reading goes on with the next field.
 */
#include "engine/scene/FieldTypes.hpp"

#include "engine/assets/Asset.hpp"
#include "engine/base/Curve.hpp"
#include "engine/base/Data.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/scene/Fields.hpp"
#include "engine/scene/Object.hpp"

#include <cstring>
#include <limits>

namespace engine {

namespace {

// Numbers in a list, or nothing when the data is anything else.
std::vector<float> Numbers(const Data& data) {
    std::vector<float> numbers;
    // One part that is no number discards them all, so [1, "a", 3] gives an empty result. Callers
    // therefore need to check only the size.
    for (const Data& part : data.AsList()) {
        if (!part.IsNumber()) {
            return {};
        }
        numbers.push_back(part.AsFloat());
    }
    return numbers;
}

// Floats are widened to double because that is the number type handed to Data throughout this
// code.
Data ToList(std::initializer_list<float> numbers) {
    Data list = Data::List();
    for (const float number : numbers) {
        list.Add(static_cast<double>(number));
    }
    return list;
}

// --- Parse: false when the data does not fit. Print: the same the other way round. ---

bool Parse(const Data& data, bool& value) {
    // The present value is the fallback, so data without a bool leaves it alone.
    value = data.AsBool(value);
    // The two calls can differ only when each returns its own fallback, which means that the data
    // held no bool.
    return data.AsBool(true) == data.AsBool(false);
}
Data Print(bool value) {
    return value;
}

// bool is integral too, but the overload above is chosen for it: a non-template wins over a
// template when both match equally well.
template <class Number>
requires std::integral<Number> || std::floating_point<Number>
bool Parse(const Data& data, Number& value) {
    if constexpr (std::floating_point<Number>) {
        value = static_cast<Number>(data.AsNumber(static_cast<double>(value)));
    } else if (data.IsNumber()) {
        // A plain cast would be undefined behaviour for a double outside the range of the target,
        // such as 300 for a uint8_t.
        value = Saturate<Number>(data.AsNumber());
    }
    return data.IsNumber();
}
template <class Number>
requires std::integral<Number> || std::floating_point<Number> Data Print(Number value) {
    if constexpr (std::floating_point<Number>) {
        return static_cast<double>(value);
    } else {
        // Of the integers instantiated below, only uint64_t has values that int64_t cannot hold.
        return Saturate<int64_t>(value);
    }
}

bool Parse(const Data& data, std::string& value) {
    if (data.IsText()) {
        value = data.AsText();
    }
    return data.IsText();
}
Data Print(const std::string& value) {
    return value;
}

// "#rrggbb", "#rrggbbaa", or three or four numbers from 0 to 1.
bool Parse(const Data& data, Color& value) {
    if (data.IsText()) {
        // Text without a leading '#' never reaches Color::Parse. It counts as a misfit, and the
        // colour stays as it was.
        const std::optional<Color> color = data.AsText().starts_with('#') ? Color::Parse(data.AsText()) : std::nullopt;
        value = color.value_or(value);
        return color.has_value();
    }
    const std::vector<float> parts = Numbers(data);
    if (parts.size() != 3 && parts.size() != 4) {
        return false;
    }
    // Without a fourth number the alpha is 1: [1, 0.5, 0] gives 1, 0.5, 0, 1.
    value = {parts[0], parts[1], parts[2], parts.size() == 4 ? parts[3] : 1};
    return true;
}
Data Print(const Color& value) {
    // The list form is written even for a colour that was read from "#rrggbb" text, and it has
    // four numbers each time.
    return ToList({value.r, value.g, value.b, value.a});
}

template <class Vector>
bool ParseVector(const Data& data, Vector& value) {
    const std::vector<float> parts = Numbers(data);
    if (parts.size() != static_cast<size_t>(Vector::length())) {
        return false;
    }
    // The vector must consist of its floats and nothing else. Three numbers give 12 bytes, and a
    // padded type would make this read past the end of the parts.
    std::memcpy(&value, parts.data(), sizeof value);
    return true;
}
bool Parse(const Data& data, Vector2& value) {
    return ParseVector(data, value);
}
bool Parse(const Data& data, Vector3& value) {
    return ParseVector(data, value);
}
bool Parse(const Data& data, Vector4& value) {
    return ParseVector(data, value);
}
Data Print(const Vector2& value) {
    return ToList({value.x, value.y});
}
Data Print(const Vector3& value) {
    return ToList({value.x, value.y, value.z});
}
Data Print(const Vector4& value) {
    return ToList({value.x, value.y, value.z, value.w});
}

// Three angles in degrees, or x, y, z, w.
bool Parse(const Data& data, Quaternion& value) {
    const std::vector<float> parts = Numbers(data);
    if (parts.size() == 3) {
        value = FromEuler({parts[0], parts[1], parts[2]});
    } else if (parts.size() == 4) {
        // Set by name, so the order in which a constructor takes the four parts does not matter.
        // Data need not have unit length: 0, 0, 2, 0 becomes 0, 0, 1, 0.
        value.x = parts[0], value.y = parts[1], value.z = parts[2], value.w = parts[3];
        value = Normalized(value);
    }
    return parts.size() == 3 || parts.size() == 4;
}
Data Print(const Quaternion& value) {
    // Four parts rather than three angles, so reading them back needs no conversion from angles.
    return ToList({value.x, value.y, value.z, value.w});
}

// x, y, width, height.
bool Parse(const Data& data, Rect& value) {
    const std::vector<float> parts = Numbers(data);
    if (parts.size() == 4) {
        value = {parts[0], parts[1], parts[2], parts[3]};
    }
    return parts.size() == 4;
}
Data Print(const Rect& value) {
    return ToList({value.x, value.y, value.width, value.height});
}

// A list of keys: [time, value] with level tangents, or [time, value, slope before, slope behind]; a slope of null
// keeps the value until the next key.
bool Parse(const Data& data, Curve& value) {
    const auto slope = [](const Data& part) {
        // Infinity stands for the slope that holds a value until the next key. Print turns it back
        // into null, so the two must agree.
        return part.IsNothing() ? std::numeric_limits<float>::infinity() : part.AsFloat();
    };
    std::vector<Curve::Key> keys;
    for (const Data& key : data.AsList()) {
        const size_t parts = key.AsList().size();
        // A bad key returns before the curve is assigned, so the keys it had are kept.
        if ((parts != 2 && parts != 4) || !key[0].IsNumber() || !key[1].IsNumber()) {
            return false;
        }
        // A short key such as [2, 5] becomes time 2, value 5 and both slopes 0.
        keys.push_back(
            {key[0].AsFloat(), key[1].AsFloat(), parts == 4 ? slope(key[2]) : 0, parts == 4 ? slope(key[3]) : 0});
    }
    value = Curve(std::move(keys));
    return data.IsList();
}
Data Print(const Curve& value) {
    const auto number = [](float part) { return std::isinf(part) ? Data() : Data(static_cast<double>(part)); };
    Data keys = Data::List();
    for (const Curve::Key& key : value.Keys()) {
        keys.Add(Data::List{number(key.time), number(key.value), number(key.inTangent), number(key.outTangent)});
    }
    return keys;
}

// std::vector<bool> packs its elements into bits, which have no addresses of their own. ListField
// works with element addresses, so this type is handled as a whole instead.
bool Parse(const Data& data, std::vector<bool>& value) {
    value.clear();
    for (const Data& part : data.AsList()) {
        value.push_back(part.AsBool());
    }
    return data.IsList();
}
Data Print(const std::vector<bool>& value) {
    Data list = Data::List();
    for (const bool part : value) {
        list.Add(part);
    }
    return list;
}

// Enums are handled as their integers, so those are moved byte by byte.
template <class T>
class Plain final : public FieldType {
    void Read(void* field, const Data& data, FieldReader& reader) const override {
        bool fits = false;
        if constexpr (std::is_arithmetic_v<T>) {
            T value;
            // The old value is loaded first because Parse may leave it untouched; on a misfit the
            // same bytes go back. memcpy is used because an enum must not be accessed through a
            // pointer to its integer type.
            std::memcpy(&value, field, sizeof value);
            fits = Parse(data, value);
            std::memcpy(field, &value, sizeof value);
        } else {
            fits = Parse(data, *static_cast<T*>(field));
        }
        if (!fits) {
            // Names no field: Fields::Read puts the name in front.
            reader.faults.push_back("a value that does not fit");
        }
    }
    Data Write(const void* field, const Object*) const override {
        if constexpr (std::is_arithmetic_v<T>) {
            T value;
            std::memcpy(&value, field, sizeof value);
            return Print(value);
        } else {
            return Print(*static_cast<const T*>(field));
        }
    }
    void Copy(void* to, const void* from) const override {
        // Other types, such as strings and curves, own memory and need their assignment operator.
        if constexpr (std::is_trivially_copyable_v<T>) {
            std::memcpy(to, from, sizeof(T));
        } else {
            *static_cast<T*>(to) = *static_cast<const T*>(from);
        }
    }
};

} // namespace

// One shared instance per type is enough, as Plain has no state. It must be static because Fields
// keeps its address.
template <class T>
const FieldType& PlainField<T>::Get() {
    static const Plain<T> type;
    return type;
}

// Get is defined only in this source file, so a type missing from this list fails to link. A new
// plain type needs a Parse, a Print and a line here.
template struct PlainField<bool>;
template struct PlainField<int8_t>;
template struct PlainField<uint8_t>;
template struct PlainField<int16_t>;
template struct PlainField<uint16_t>;
template struct PlainField<int32_t>;
template struct PlainField<uint32_t>;
template struct PlainField<int64_t>;
template struct PlainField<uint64_t>;
template struct PlainField<float>;
template struct PlainField<double>;
template struct PlainField<std::string>;
template struct PlainField<Color>;
template struct PlainField<Vector2>;
template struct PlainField<Vector3>;
template struct PlainField<Vector4>;
template struct PlainField<Quaternion>;
template struct PlainField<Rect>;
template struct PlainField<Curve>;
template struct PlainField<std::vector<bool>>;

// --- structs ---

void StructField::Read(void* field, const Data& data, FieldReader& reader) const {
    if (!data.IsMap()) {
        reader.faults.push_back("a value that does not fit");
    }
    // Faults from inside get the inner name first and the outer one from the calling Fields::Read,
    // as in "border: width: a value that does not fit".
    m_fields.Read(field, data, reader);
}

Data StructField::Write(const void* field, const Object* tree) const {
    return m_fields.Write(field, tree);
}

void StructField::Copy(void* to, const void* from) const {
    // Copies described fields only; other members of the target struct keep their values.
    m_fields.Copy(to, from);
}

// --- references: the name of an asset, or the path of an object, whose first fitting component is meant ---

void RefField::Read(void* field, const Data& data, FieldReader& reader) const {
    // Cleared first, so every failure below leaves an empty reference rather than the old target.
    Put(field, nullptr);
    const std::string& text = data.AsText();
    if (text.empty()) {
        // Empty text and null both mean no target on purpose. Anything else without text is
        // reported.
        if (!data.IsText() && !data.IsNothing()) {
            reader.faults.push_back("a value that does not fit");
        }
        return;
    }
    if (m_toAsset) {
        const Ref<Asset> asset = reader.assets ? reader.assets->Find(text) : nullptr;
        if (asset && Put(field, asset.Get())) {
            return;
        }
    } else if (Object* const object = !reader.tree || text == "." ? reader.tree : reader.tree->Child(text)) {
        // A reference to an Object is satisfied here. For a component class this Put fails, and
        // the components are tried in the order in which they were added.
        if (Put(field, object)) {
            return;
        }
        for (const auto& component : object->Components()) {
            if (Put(field, component.get())) {
                return;
            }
        }
    }
    // Reached for an unknown name as well as for a target of the wrong class. A failed Put stores
    // nullptr, so the field is empty here.
    reader.faults.push_back(Concat("nothing that fits is called \"", text, "\""));
}

Data RefField::Write(const void* field, const Object* tree) const {
    Referable* const target = Get(field);
    if (const Asset* const asset = dynamic_cast<Asset*>(target)) {
        return asset->Name();
    }
    const Component* const component = dynamic_cast<Component*>(target);
    const Object* object = component ? &component->GetObject() : dynamic_cast<Object*>(target);
    // An empty reference ends here too, since every cast of nullptr gives nullptr. The IsBelow
    // test also guarantees that the walk up below meets the tree's top.
    if (!object || !tree || !object->IsBelow(*tree)) {
        return "";
    }
    std::string path;
    for (; object != tree; object = object->Parent()) {
        // Built from the target upwards: for b below a, first "b", then "a/b". The top itself adds
        // no name, which leaves the path empty and gives ".".
        path = path.empty() ? object->Name() : Concat(object->Name(), "/", path);
    }
    return path.empty() ? "." : path;
}

// --- lists ---

void ListField::Read(void* field, const Data& data, FieldReader& reader) const {
    if (!data.IsList()) {
        reader.faults.push_back("a value that does not fit");
    }
    // The elements are new, so whatever the data leaves out has its default and not a value from
    // the earlier list.
    const Elements elements = Resize(field, data.AsList().size());
    for (size_t i = 0; i < elements.count; ++i) {
        // The element type is unknown here, so addresses are counted in bytes: elements of 12
        // bytes lie at 0, 12 and 24.
        m_type.Read(elements.first + i * m_size, data[i], reader);
    }
}

Data ListField::Write(const void* field, const Object* tree) const {
    const Elements elements = Get(field);
    Data list = Data::List();
    for (size_t i = 0; i < elements.count; ++i) {
        list.Add(m_type.Write(elements.first + i * m_size, tree));
    }
    return list;
}

void ListField::Copy(void* to, const void* from) const {
    const Elements originals = Get(from);
    // The two lists must be different ones, because Resize empties the target before anything is
    // copied.
    const Elements copies = Resize(to, originals.count);
    for (size_t i = 0; i < copies.count; ++i) {
        // Going through the element type lets references inside a list lead to twins, which
        // copying the vector would not do.
        m_type.Copy(copies.first + i * m_size, originals.first + i * m_size);
    }
}

} // namespace engine
