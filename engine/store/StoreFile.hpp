// The store's file: an SQLite database with one table of keys and values.
#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <unordered_map>
#include <variant>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

using StoreValue = std::variant<int32_t, float, std::string>;
using StoreEntries = std::unordered_map<std::string, StoreValue>;

// What differs between the entries in memory and the file.
struct StoreChanges {
    bool allDeleted = false;    // before anything below
    std::set<std::string> keys; // set, or deleted when they have no entry
    bool Empty() const { return !allDeleted && keys.empty(); }
};

class StoreFile {
public:
    // Opens or makes the file and reads its entries. A damaged one is kept under another name and replaced by an empty
    // one. Nothing when the file cannot be used, be it that another program has it open; the log then says why.
    static std::unique_ptr<StoreFile> Open(const std::string& path, StoreEntries& entries);

    // All changes or none. False, with nothing written, when the disk refuses.
    bool Write(const StoreEntries& entries, const StoreChanges& changes);
    void Checkpoint();

private:
    StoreFile() = default;
    int Read(const std::string& path, StoreEntries& entries);
    int WriteChanges(const StoreEntries& entries, const StoreChanges& changes);
    int Prepare(const char* sql, auto& statement);
    int Run(const char* sql);

    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;
    std::unique_ptr<sqlite3, Closer> m_database;
    Statement m_set;
    Statement m_delete;
    bool m_failed = false; // the last write; tells the log only once
};

} // namespace engine
