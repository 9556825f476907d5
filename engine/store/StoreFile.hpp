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

// Beside the file lie its log ("-wal"), while a program has it open; a copy of its last good state (".copy"); some room
// that is given back when the disk is full (".room"); and what the file looked like when its log began (".log-of").
class StoreFile {
public:
    enum class Repair {
        None,
        FromCopy, // what could not be read came from the copy
        Partly,   // there was no copy: some of it may be lost
    };

    // Opens or makes the file and reads its entries. A damaged one is kept under another name, and all that can be had
    // goes into a new one. Nothing when the file cannot be used, be it that another program has it open; the log then
    // says why.
    static std::unique_ptr<StoreFile> Open(const std::string& path, StoreEntries& entries, Repair& repair);
    ~StoreFile();

    // All changes or none. False, with nothing written, when the disk refuses.
    bool Write(const StoreEntries& entries, const StoreChanges& changes);
    void Checkpoint(); // moves the log into the file
    void Copy();       // when something has changed since the last time

private:
    explicit StoreFile(std::string path) : m_path(std::move(path)) {}
    int Read(StoreEntries& entries);
    int TryToWrite(const StoreEntries& entries, const StoreChanges& changes);
    int WriteChanges(const StoreEntries& entries, const StoreChanges& changes);
    bool WriteAll(const StoreEntries& entries); // into a new file
    void Disconnect();
    void RememberFile() const;
    int Prepare(const char* sql, auto& statement);
    int Run(const char* sql);

    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;
    const std::string m_path;
    std::unique_ptr<sqlite3, Closer> m_database;
    Statement m_set;
    Statement m_delete;
    bool m_owns = false;    // no other program has it open
    bool m_failed = false;  // the last write; tells the log only once
    bool m_changed = false; // since the last copy
    int m_logPages = 0;
};

} // namespace engine
