// A record of the save, each of its values written once:
//
//     struct TanxianData : BaseData {
//         using BaseData::BaseData;
//         static constexpr auto Kind = "tanxian";
//
//         Saved<int32_t> TanxianID{this, "_id"};
//         Saved<int32_t> Times{this, "_times"}; // entries left
//     };
//
// Times() reads the entry whose key is the record's prefix and "_times", Times = 3 writes it. A record with the empty
// prefix lives in memory only: empty cells of the bag, previews.
//
// Records are made with MakeRecord, or with MakeShared from a prefix that is known. They move between lists and live as
// long as somebody holds a Ref to them.
#pragma once

#include "engine/base/Ref.hpp"

#include <algorithm>
#include <concepts>
#include <string>
#include <string_view>
#include <vector>

namespace game {

class SavedValue;

class BaseData : public engine::Referable {
public:
    explicit BaseData(std::string prefix = {}) : gameDataStr(std::move(prefix)) {}
    BaseData(const BaseData&) = delete;
    BaseData& operator=(const BaseData&) = delete;

    // The prefix of its keys. Two records are the same when it is.
    std::string gameDataStr;

    // Lets go of its entries in the save, and of its prefix: the record lives on in memory, with all its values.
    // Records that are there for good do nothing.
    virtual void deleteKey();
    // Nothing is left of it in the save: lists leave it out when they are loaded.
    virtual bool IsLost() const { return false; }

    // A new record below this one, with a prefix of its own.
    template <class T>
    engine::Ref<T> MakeRecord() const {
        return engine::MakeShared<T>(NewPrefix(T::Kind));
    }

private:
    friend SavedValue;
    std::string NewPrefix(std::string_view kind) const;

    SavedValue* m_lastValue = nullptr; // the others follow from there
};

// What a record keeps under one key.
class SavedValue {
public:
    SavedValue(BaseData* record, const char* suffix);
    virtual ~SavedValue() = default;
    SavedValue(const SavedValue&) = delete;
    SavedValue& operator=(const SavedValue&) = delete;

protected:
    bool InMemoryOnly() const { return m_record->gameDataStr.empty(); }
    std::string Key() const { return m_record->gameDataStr + m_suffix; }
    virtual void Delete();

private:
    friend BaseData;
    const BaseData* m_record;
    const char* m_suffix;
    SavedValue* m_next;
};

// What a value does differently from reading its entry each time.
enum class Reading {
    Each,
    UntilKnown, // a value that is not 0 never changes behind the record's back
};

// Rules for saves that were damaged or changed by hand: senseless numbers would freeze what counts up to them.
namespace Sane {
constexpr int32_t Level(int32_t saved) {
    return std::clamp(saved, 0, 9'999);
}
constexpr int32_t Count(int32_t saved) {
    return std::clamp(saved, 0, 2'000'000'000);
}
} // namespace Sane

// T is int32_t, uint8_t, bool, double (kept in single precision), std::string, or a list of numbers or texts.
template <class T>
class Saved final : public SavedValue {
public:
    using Rule = T (*)(T saved);

    Saved(BaseData* record, const char* suffix, Reading reading = Reading::Each)
        : SavedValue(record, suffix), m_reading(reading) {}
    Saved(BaseData* record, const char* suffix, Rule rule) : SavedValue(record, suffix), m_rule(rule) {}

    T operator()() const;
    void operator=(const T& value);
    void operator+=(T more) // stops at the limits of T
        requires(std::integral<T> && !std::same_as<T, bool>);

private:
    void Delete() override;

    mutable T m_value{}; // as last read or written
    Reading m_reading = Reading::Each;
    Rule m_rule = nullptr; // what an entry means
};

} // namespace game
