#include "engine/store/StoreFile.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"

#include <filesystem>
#include <limits>
#include <sqlite3.h>

namespace engine {

namespace {

constexpr int PatienceInMilliseconds = 500; // with a program that is just closing the file

std::string TextColumn(sqlite3_stmt* row, int column) {
    const void* const bytes = sqlite3_column_text(row, column);
    return bytes ? std::string(static_cast<const char*>(bytes), sqlite3_column_bytes(row, column)) : std::string();
}

// The database keeps the kind beside each value.
StoreValue ValueColumn(sqlite3_stmt* row, int column) {
    switch (sqlite3_column_type(row, column)) {
    case SQLITE_INTEGER:
        return ToInt32(sqlite3_column_int64(row, column));
    case SQLITE_FLOAT:
        return static_cast<float>(sqlite3_column_double(row, column));
    case SQLITE_NULL: // what becomes of a float that is no number
        return std::numeric_limits<float>::quiet_NaN();
    default:
        return TextColumn(row, column);
    }
}

int Bind(sqlite3_stmt* statement, int place, const std::string& text) {
    return sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
}
int Bind(sqlite3_stmt* statement, int place, int32_t number) {
    return sqlite3_bind_int(statement, place, number);
}
int Bind(sqlite3_stmt* statement, int place, float number) {
    return sqlite3_bind_double(statement, place, number);
}

// Runs a prepared statement that answers no rows and makes it ready for the next time.
int Execute(sqlite3_stmt* statement) {
    sqlite3_step(statement);
    return sqlite3_reset(statement);
}

// A refused lock or a missing right say nothing about what is in the file.
bool SpeaksOfDamage(int result) {
    return result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_ERROR;
}

// One sentence for the player.
std::string WhyNot(const std::string& path, int result) {
    return result == SQLITE_BUSY
               ? Concat("The save ", path, " is in use by another program; is the game running already?")
               : Concat("The save ", path, " cannot be written (", sqlite3_errstr(result), ").");
}

// The file's new name. Its log goes with it, so that whoever wants to save something finds both.
std::string SetAside(const std::string& path) {
    std::error_code ignored;
    std::string aside;
    for (int number = 1; std::filesystem::exists(aside = Concat(path, ".damaged-", number), ignored); ++number) {
    }
    std::filesystem::rename(path, aside, ignored);
    std::filesystem::rename(path + "-wal", aside + "-wal", ignored);
    return aside;
}

} // namespace

void StoreFile::Closer::operator()(sqlite3* database) const {
    sqlite3_close(database);
}

void StoreFile::Closer::operator()(sqlite3_stmt* statement) const {
    sqlite3_finalize(statement);
}

std::unique_ptr<StoreFile> StoreFile::Open(const std::string& path, StoreEntries& entries) {
    std::unique_ptr<StoreFile> file(new StoreFile);
    int result = file->Read(path, entries);
    if (SpeaksOfDamage(result)) {
        file.reset(new StoreFile);
        entries.clear();
        Log::Error("Store: ", path, " is damaged (", sqlite3_errstr(result),
                   "); starting an empty one and keeping it as ", SetAside(path));
        result = file->Read(path, entries);
    }
    if (result != SQLITE_OK) {
        Log::Error(WhyNot(path, result));
        entries.clear();
        return nullptr;
    }
    return file;
}

int StoreFile::Read(const std::string& path, StoreEntries& entries) {
    sqlite3* database = nullptr;
    int result = sqlite3_open_v2(path.c_str(), &database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
    m_database.reset(database);
    if (result != SQLITE_OK) {
        return result;
    }
    sqlite3_busy_timeout(database, PatienceInMilliseconds);
    // The log is moved into the main file only when the game asks, never in the middle of a fight. The exclusive lock
    // keeps a second game from writing over the first one's save.
    Statement all;
    if ((result = Run("pragma locking_mode = exclusive; pragma journal_mode = wal; pragma synchronous = normal;"
                      "pragma wal_autocheckpoint = 0;"
                      "create table if not exists entries (key text primary key, value) without rowid")) ||
        (result = Prepare("replace into entries (key, value) values (?, ?)", m_set)) ||
        (result = Prepare("delete from entries where key = ?", m_delete)) ||
        (result = Prepare("select key, value from entries", all))) {
        return result;
    }
    while ((result = sqlite3_step(all.get())) == SQLITE_ROW) {
        entries.emplace(TextColumn(all.get(), 0), ValueColumn(all.get(), 1));
    }
    return result == SQLITE_DONE ? SQLITE_OK : result;
}

bool StoreFile::Write(const StoreEntries& entries, const StoreChanges& changes) {
    int result = Run("begin immediate");
    if (result == SQLITE_OK && (result = WriteChanges(entries, changes)) == SQLITE_OK) {
        result = Run("commit");
    }
    if (result != SQLITE_OK) {
        if (!m_failed) {
            Log::Error("Store: cannot write, will go on trying: ", sqlite3_errmsg(m_database.get()));
        }
        if (!sqlite3_get_autocommit(m_database.get())) {
            Run("rollback");
        }
    }
    m_failed = result != SQLITE_OK;
    return !m_failed;
}

int StoreFile::WriteChanges(const StoreEntries& entries, const StoreChanges& changes) {
    if (changes.allDeleted) {
        if (const int result = Run("delete from entries")) {
            return result;
        }
    }
    for (const std::string& key : changes.keys) {
        const auto entry = entries.find(key);
        sqlite3_stmt* const statement = entry == entries.end() ? m_delete.get() : m_set.get();
        int result = Bind(statement, 1, key);
        if (result == SQLITE_OK && entry != entries.end()) {
            result = std::visit([&](const auto& value) { return Bind(statement, 2, value); }, entry->second);
        }
        if (result == SQLITE_OK) {
            result = Execute(statement);
        }
        if (result != SQLITE_OK) {
            return result;
        }
    }
    return SQLITE_OK;
}

void StoreFile::Checkpoint() {
    const int result =
        sqlite3_wal_checkpoint_v2(m_database.get(), nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    if (result != SQLITE_OK) {
        Log::Error("Store: cannot move the log into the main file: ", sqlite3_errmsg(m_database.get()));
    }
}

int StoreFile::Prepare(const char* sql, auto& statement) {
    sqlite3_stmt* prepared = nullptr;
    const int result = sqlite3_prepare_v3(m_database.get(), sql, -1, SQLITE_PREPARE_PERSISTENT, &prepared, nullptr);
    statement.reset(prepared);
    return result;
}

int StoreFile::Run(const char* sql) {
    return sqlite3_exec(m_database.get(), sql, nullptr, nullptr, nullptr);
}

} // namespace engine
