// A record's list of other records. One entry of the save holds their prefixes in order, each followed by "$".
#pragma once

#include "game/save/BaseData.hpp"

#include <algorithm>

namespace game {

// Of a record that leaves a list.
enum class Entries {
    Stay,
    GoAlone, // those of the records it holds live on elsewhere: of a bought offer the item
    Go,
};

class AnyRecordList : public SavedValue {
protected:
    using SavedValue::SavedValue;
    void SavePrefixes(const std::vector<std::string>& prefixes) const;
    std::vector<std::string> SavedPrefixes() const;

private:
    mutable bool m_known = false; // what the save holds; until then nothing may take its place
};

template <class T>
class RecordList final : public AnyRecordList {
public:
    using AnyRecordList::AnyRecordList;

    std::vector<engine::Ref<T>> records;

    // The first that meets the test, or an absent one.
    engine::Ref<T> Find(const auto& test) const {
        const auto found = std::ranges::find_if(records, [&](const auto& record) { return test(*record); });
        return found == records.end() ? engine::Ref<T>() : *found;
    }
    engine::Ref<T> Find(const std::string& prefix) const {
        return Find([&](const T& record) { return record.gameDataStr == prefix; });
    }

    void Add(const engine::Ref<T>& record, bool save) {
        if (record) {
            records.push_back(record);
            SaveIf(save);
        }
    }

    // The first with the same prefix. False when there is none.
    bool Remove(const engine::Ref<T>& record, Entries entries, bool save = true) {
        const auto place = std::ranges::find_if(
            records, [&](const auto& each) { return record && each->gameDataStr == record->gameDataStr; });
        if (place == records.end()) {
            return false;
        }
        const engine::Ref<T> found = *place;
        records.erase(place);
        if (entries == Entries::Go) {
            found->deleteKey();
        } else if (entries == Entries::GoAlone) {
            found->BaseData::deleteKey();
        }
        SaveIf(save);
        return true;
    }

    // Their entries go too.
    void Clear(bool save = true) {
        for (const auto& record : std::exchange(records, {})) {
            record->deleteKey();
        }
        SaveIf(save);
    }

    void Save(bool withLost = true) const {
        std::vector<std::string> prefixes;
        for (const auto& record : records) {
            if (withLost || !record->IsLost()) {
                prefixes.push_back(record->gameDataStr);
            }
        }
        SavePrefixes(prefixes);
    }

    // Hands every saved record to whoever adds it, without those that are lost.
    void Load(const auto& add) {
        records.clear();
        for (std::string& prefix : SavedPrefixes()) {
            const auto record = engine::MakeShared<T>(std::move(prefix));
            if (!record->IsLost()) {
                add(record);
            }
        }
    }

private:
    void SaveIf(bool save) const {
        if (save) {
            Save();
        }
    }
    void Delete() override {
        for (const auto& record : records) {
            record->deleteKey();
        }
        SavedValue::Delete();
    }
};

// What lies at a place (Pos) of such a list, or an absent record.
template <class T>
engine::Ref<T> RecordAt(const std::vector<engine::Ref<T>>& records, int32_t pos) {
    const auto found = std::ranges::find_if(records, [&](const auto& record) { return record->Pos() == pos; });
    return found == records.end() ? engine::Ref<T>() : *found;
}

} // namespace game
