// The store's entries in an SQLite database: one table of keys and values. Each row has a sum of both, which tells when
// a bit of either has flipped.
#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

using StoreValue = std::variant<int32_t, float, std::string>;
using StoreEntries = std::unordered_map<std::string, StoreValue>;
bool AreSame(const StoreEntries& one, const StoreEntries& other); // floats that are no number, too

// What differs between the entries in memory and the file.
struct StoreChanges {
    bool allDeleted = false;    // before anything below
    std::set<std::string> keys; // set, or deleted when they have no entry
    bool Empty() const { return !allDeleted && keys.empty(); }
    static StoreChanges Everything(const StoreEntries& entries);
};

// Of any bytes. Differs as soon as one byte does.
uint64_t StoreSum(std::string_view bytes, uint64_t before = 0xcbf29ce484222325);

class StoreDatabase {
public:
    enum class Result {
        Good,
        Damaged, // what is in the file makes no sense, or not all of it
        Mixed,   // its log began with another file
        InUse,   // another program has it open
        Refused, // by the disk or the system
    };

    // Adds every entry that can still be read. Neither the file nor its log ("-wal") changes before BeginToWrite.
    // A file that is not there, or that holds nothing, has no entries.
    Result Open(const std::string& path, StoreEntries& entries);
    Result BeginToWrite(const StoreEntries& entries);

    Result Write(const StoreEntries& entries, const StoreChanges& changes); // all or nothing
    Result WriteAll(const StoreEntries& entries);                           // instead of what is there
    Result MoveLog(); // into the file itself, which nothing else changes
    void LeaveLog();  // when the database ends
    int LogPages() const { return m_logPages; }

    uint64_t FileSum() const { return m_fileSum; } // of the file's bytes, when its log began
    bool IsUntouched() const;                      // they are still the same
    bool IsInPlace() const;                        // nobody has removed the file, or put another one there
    bool HasForeignLog() const;                    // one that began with other bytes

    // The file's bytes, without its log. Who opened the file by himself to read them would end SQLite's lock on it.
    std::string Bytes() const;
    const std::string& Problem() const { return m_problem; } // of the last result that was not good

private:
    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;

    int Check();
    int ReadRows(StoreEntries& entries);
    int WriteChanges(const StoreEntries& entries, const StoreChanges& changes);
    bool HasLog() const;
    int Prepare(const char* sql, Statement& statement) const;
    int Run(const char* sql);
    Result Answer(int result);

    std::unique_ptr<sqlite3, Closer> m_database;
    Statement m_set;
    Statement m_delete;
    bool m_allHaveSums = true; // games of former times wrote none
    int m_logPages = 0;
    uint64_t m_fileSum = 0;
    std::string m_problem;
};

} // namespace engine
