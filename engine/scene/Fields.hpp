// One description of a component's fields serves reading them from a template, writing and copying them.
//
//     static void Describe(Fields& fields) {
//         fields.Add("text", &Label::m_text);
//         fields.Add("target", &Label::m_target);   // Ref<Object>, Ref<SomeComponent>: inside the same tree
//         fields.Add("picture", &Label::m_picture); // Ref<SomeAsset>
//         fields.Add("fit", &Label::m_fit, {"clamp", "shrink"}); // an enum: data may name its values, from 0
//     }
//
// A field is a bool, a number, an enum, a text, a Color, Vector2/3/4, Quaternion, Curve or Rect, a Ref, a struct with a
// static Describe of its own, or a std::vector of these. FieldTypes.cpp says how each is written in data.
#pragma once

#include "engine/scene/FieldTypes.hpp"

#include <bit>
#include <initializer_list>
#include <string_view>
#include <vector>

namespace engine {

class Fields {
public:
    template <class Class, class T>
    void Add(const char* name, T Class::*member, std::initializer_list<const char*> valueNames = {}) {
        m_fields.push_back({name, PlaceOf(member), &FieldTypeOf<T>(), valueNames});
    }

    // `owner` is always a Component*, or the struct that was described.
    void Read(void* owner, const Data& data, FieldReader& reader) const; // what the data does not name stays as it is
    void Read(void* owner, const std::string& name, const Data& value, FieldReader& reader) const;
    Data Write(const void* owner, const Object* tree) const; // `tree`: paths start here
    void Copy(void* to, const void* from) const;

private:
    struct Field {
        std::string_view name;
        ptrdiff_t place; // in bytes from the owner
        const FieldType* type;
        std::vector<const char*> valueNames;
    };
    template <class Class, class T>
    static ptrdiff_t PlaceOf(T Class::*member) {
        ptrdiff_t place = std::bit_cast<ptrdiff_t>(member);
        if constexpr (std::is_base_of_v<Component, Class>) { // which may stand anywhere inside the class
            Class* const anywhere = reinterpret_cast<Class*>(uintptr_t{4096});
            place -= reinterpret_cast<char*>(static_cast<Component*>(anywhere)) - reinterpret_cast<char*>(anywhere);
        }
        return place;
    }
    std::vector<Field> m_fields;
};

template <class T>
const Fields& FieldsOf() {
    static const Fields fields = [] {
        Fields described;
        T::Describe(described);
        return described;
    }();
    return fields;
}

} // namespace engine
