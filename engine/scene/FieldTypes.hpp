// How each type of field is read from data, written and copied. Fields.hpp is what components use.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"

#include <memory>
#include <string>
#include <type_traits>
#include <vector>

namespace engine {

class Asset;
class AssetLinks;
class Component;
class Curve;
class Data;
class Fields;
class Object;

// What references in data lead to while fields are read, and what was wrong with the data.
struct FieldReader {
    Object* tree = nullptr; // paths start here: "a/b" is a child's child, "." the tree's top
    AssetLinks* assets = nullptr;
    std::vector<std::string> faults; // unknown fields, values of a wrong kind, references to nothing
};

class FieldType {
public:
    virtual void Read(void* field, const Data& data, FieldReader& reader) const = 0;
    virtual Data Write(const void* field, const Object* tree) const = 0;
    virtual void Copy(void* to, const void* from) const = 0;
    virtual ~FieldType() = default;
};

template <class T>
const FieldType& FieldTypeOf();
template <class T>
const Fields& FieldsOf();

// While a tree is copied, each of its objects and components has a twin. References inside the tree lead to the twins.
class Twins {
public:
    static Object* Of(const Object& object); // nullptr when it is not being copied
    static Component* Of(const Component& component);

private:
    friend Object& Copy(const Object& source, Object* parent);
    static std::unique_ptr<Object> Make(const Object& object);
    static void CopyFields(const Object& object);
    static void Forget(const Object& object);
};

// --- one class for each family of types ---

template <class T>
struct PlainField {
    static const FieldType& Get(); // in FieldTypes.cpp, for the types that need no other
};

class StructField final : public FieldType {
public:
    explicit StructField(const Fields& fields) : m_fields(fields) {}
    void Read(void* field, const Data& data, FieldReader& reader) const override;
    Data Write(const void* field, const Object* tree) const override;
    void Copy(void* to, const void* from) const override;

private:
    const Fields& m_fields;
};

class RefField : public FieldType {
public:
    void Read(void* field, const Data& data, FieldReader& reader) const override;
    Data Write(const void* field, const Object* tree) const override;

protected:
    explicit RefField(bool toAsset) : m_toAsset(toAsset) {}
    virtual Referable* Get(const void* field) const = 0;
    virtual bool Put(void* field, Referable* target) const = 0; // false when it is of another class
    bool m_toAsset;
};

template <class T>
class RefTo final : public RefField {
public:
    RefTo() : RefField(std::is_base_of_v<Asset, T>) {}
    void Copy(void* to, const void* from) const override {
        Ref<T>& copy = *static_cast<Ref<T>*>(to);
        const Ref<T>& original = *static_cast<const Ref<T>*>(from);
        if constexpr (!std::is_base_of_v<Asset, T>) {
            if (T* const target = original.Get()) {
                if (auto* const twin = Twins::Of(*target)) {
                    copy = static_cast<T*>(twin);
                    return;
                }
            }
        }
        copy = original;
    }

private:
    Referable* Get(const void* field) const override {
        return const_cast<std::remove_const_t<T>*>(static_cast<const Ref<T>*>(field)->Get());
    }
    bool Put(void* field, Referable* target) const override {
        T* const fitting = dynamic_cast<T*>(target);
        *static_cast<Ref<T>*>(field) = fitting;
        return fitting || !target;
    }
};

class ListField : public FieldType {
public:
    void Read(void* field, const Data& data, FieldReader& reader) const override;
    Data Write(const void* field, const Object* tree) const override;
    void Copy(void* to, const void* from) const override;

protected:
    ListField(const FieldType& elementType, size_t elementSize) : m_type(elementType), m_size(elementSize) {}
    struct Elements {
        char* first;
        size_t count;
    };
    virtual Elements Get(const void* field) const = 0;
    virtual Elements Resize(void* field, size_t count) const = 0; // leaves fresh elements only

private:
    const FieldType& m_type;
    size_t m_size;
};

template <class T>
class ListOf final : public ListField {
public:
    ListOf() : ListField(FieldTypeOf<T>(), sizeof(T)) {}

private:
    Elements Get(const void* field) const override {
        auto& list = const_cast<std::vector<T>&>(*static_cast<const std::vector<T>*>(field));
        return {reinterpret_cast<char*>(list.data()), list.size()};
    }
    Elements Resize(void* field, size_t count) const override {
        auto& list = *static_cast<std::vector<T>*>(field);
        list.clear();
        list.resize(count);
        return Get(field);
    }
};

// --- which type has which ---

template <class T>
struct FieldTypeFor {
    static const FieldType& Get() {
        if constexpr (std::is_enum_v<T>) {
            return FieldTypeOf<std::underlying_type_t<T>>();
        } else if constexpr (requires(Fields & fields) { T::Describe(fields); }) {
            static const StructField type(FieldsOf<T>());
            return type;
        } else {
            return PlainField<T>::Get();
        }
    }
};
template <class T>
struct FieldTypeFor<Ref<T>> {
    static const FieldType& Get() {
        static_assert(sizeof(T) > 0, "include the header of the class that the reference leads to");
        static const RefTo<T> type;
        return type;
    }
};
template <class T>
struct FieldTypeFor<std::vector<T>> {
    static const FieldType& Get() {
        static const ListOf<T> type;
        return type;
    }
};
template <>
struct FieldTypeFor<std::vector<bool>> : PlainField<std::vector<bool>> {};

template <class T>
const FieldType& FieldTypeOf() {
    return FieldTypeFor<T>::Get();
}

} // namespace engine
