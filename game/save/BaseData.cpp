/*
 * Moves the values of a record between memory and the save. Each value links itself into its
 * record when constructed, and builds its key from the record's prefix and its own suffix at every
 * access. Reading and writing go through Read and Write, which pick the storage call by type. Once
 * the prefix is empty, the copy in memory is all there is.
 */
#include "game/save/BaseData.hpp"

#include "engine/base/Numbers.hpp"
#include "game/save/GameDataManager.hpp"

namespace game {

namespace {

template <class T>
T Read(const std::string& key) {
    if constexpr (std::is_same_v<T, int32_t>) {
        return GameDataManager::GetIntData(key);
    } else if constexpr (std::is_same_v<T, uint8_t>) {
        return GameDataManager::GetByteData(key);
    } else if constexpr (std::is_same_v<T, bool>) {
        return GameDataManager::GetByteData(key) != 0;
    } else if constexpr (std::is_same_v<T, double>) {
        return GameDataManager::GetDoubleData(key);
    } else if constexpr (std::is_same_v<T, std::string>) {
        return GameDataManager::GetStringData(key);
    } else if constexpr (std::is_same_v<T, std::vector<std::string>>) {
        return GameDataManager::GetList(key);
    } else {
        // Pieces that are no number, and zeros, are dropped: "7", "x", "0", "12" gives 7 and 12.
        std::vector<int32_t> numbers;
        for (const std::string& piece : GameDataManager::GetList(key)) {
            if (const auto number = engine::ParseInt32(piece); number && *number != 0) {
                numbers.push_back(*number);
            }
        }
        return numbers;
    }
}

void Write(const std::string& key, int32_t value) {
    GameDataManager::SaveIntData(key, value);
}
void Write(const std::string& key, uint8_t value) {
    GameDataManager::SaveByteData(key, value);
}
// Shares the byte storage with uint8_t; Read turns anything but 0 back into true.
void Write(const std::string& key, bool value) {
    GameDataManager::SaveByteData(key, value);
}
void Write(const std::string& key, double value) {
    GameDataManager::SaveDoubleData(key, value);
}
void Write(const std::string& key, const std::string& value) {
    GameDataManager::SaveData(key, value);
}
void Write(const std::string& key, const std::vector<std::string>& pieces) {
    GameDataManager::SaveList(key, pieces);
}
void Write(const std::string& key, const std::vector<int32_t>& numbers) {
    std::vector<std::string> pieces;
    for (const int32_t number : numbers) {
        pieces.push_back(std::to_string(number));
    }
    GameDataManager::SaveList(key, pieces);
}

} // namespace

void BaseData::deleteKey() {
    if (gameDataStr.empty()) {
        return;
    }
    // The prefix must last until this loop ends, since every key is built from it.
    for (SavedValue* value = m_lastValue; value; value = value->m_next) {
        value->Delete();
    }
    gameDataStr.clear();
}

std::string BaseData::NewPrefix(std::string_view kind) const {
    return GameDataManager::GetGameDataString(gameDataStr, kind);
}

// Puts itself at the head of the record's chain. Only the pointer to the suffix is kept, so the
// text must outlive the value; literals do.
SavedValue::SavedValue(BaseData* record, const char* suffix)
    : m_record(record), m_suffix(suffix), m_next(std::exchange(record->m_lastValue, this)) {}

void SavedValue::Delete() {
    GameDataManager::DeleteKey(Key());
}

template <class T>
T Saved<T>::operator()() const {
    // A value still at its default counts as unknown and is read again.
    const bool known = m_reading == Reading::UntilKnown && m_value != T();
    if (!known && !InMemoryOnly()) {
        m_value = Read<T>(Key());
        // The rule corrects what is returned, not the entry: a saved -5 under Sane::Count reads as
        // 0 and stays -5 in the save.
        if (m_rule) {
            m_value = m_rule(m_value);
        }
    }
    return m_value;
}

template <class T>
void Saved<T>::operator=(const T& value) {
    if (!InMemoryOnly()) {
        Write(Key(), value);
    }
    m_value = value;
}

// Adds in 64 bits, then saves through the assignment: a uint8_t of 250 plus 10 becomes 255, not 4.
template <class T>
void Saved<T>::operator+=(T more) requires(std::integral<T> && !std::same_as<T, bool>) {
    *this = engine::Saturate<T>(int64_t{(*this)()} + more);
}

template <class T>
void Saved<T>::Delete() {
    (*this)(); // the record keeps it
    SavedValue::Delete();
}

// The bodies are in this source file, so a new T needs a line here, besides its Read branch and
// Write overload.
template class Saved<int32_t>;
template class Saved<uint8_t>;
template class Saved<bool>;
template class Saved<double>;
template class Saved<std::string>;
template class Saved<std::vector<int32_t>>;
template class Saved<std::vector<std::string>>;

} // namespace game
