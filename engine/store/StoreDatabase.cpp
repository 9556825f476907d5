/*
 * Keeps the entries in an SQLite file: reads its rows into a map, checks them against their sums,
 * and writes changes as transactions that first land in a write-ahead log. Open comes first and
 * only reads; BeginToWrite prepares the statements that Write needs. m_logPages and m_fileSum tie
 * the log to the file it began with: BeginToWrite sets both, a hook updates the pages after a
 * commit, and MoveLog renews them when the log goes into the file. Answer turns SQLite's codes
 * into a Result.
 */
#include "engine/store/StoreDatabase.hpp"

#include "engine/base/Numbers.hpp"

#include <bit>
#include <cmath>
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

template <class T>
std::string_view BytesOf(const T& number) {
    return {reinterpret_cast<const char*>(&number), sizeof number};
}

// Runs over the key, one byte for the kind, then the value's bytes. The kind is the place in
// StoreValue, 0 for int32_t, 1 for float, 2 for text, so another order there would make saved sums
// wrong. Without it the integer 0 and the float 0, four zero bytes each, would have one sum.
int64_t SumOf(const std::string& key, const StoreValue& value) {
    const char kind = static_cast<char>(value.index());
    const uint64_t sum = StoreSum({&kind, 1}, StoreSum(key));
    if (const auto* const text = std::get_if<std::string>(&value)) {
        return std::bit_cast<int64_t>(StoreSum(*text, sum));
    }
    if (const auto* const number = std::get_if<int32_t>(&value)) {
        return std::bit_cast<int64_t>(StoreSum(BytesOf(*number), sum));
    }
    const float number = std::get<float>(value);
    // A float that is no number is stored as null and may come back with other bits, so its sum
    // ends with the kind.
    return std::bit_cast<int64_t>(std::isnan(number) ? sum : StoreSum(BytesOf(number), sum));
}

// Each log says in "user_version" with which file it began. The file itself says 0, as logs of former games do.
int32_t NameInLog(uint64_t fileSum) {
    // The remainder is at most 2147483646, so the name lies between 1 and 2147483647 and is never
    // the 0 that stands for no name.
    return static_cast<int32_t>(fileSum % std::numeric_limits<int32_t>::max()) + 1;
}

int Bind(sqlite3_stmt* statement, int place, const std::string& text) {
    // SQLITE_STATIC makes SQLite keep the pointer and not a copy: the text has to live, unchanged,
    // until the statement has run.
    return sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
}
int Bind(sqlite3_stmt* statement, int place, int32_t number) {
    return sqlite3_bind_int(statement, place, number);
}
int Bind(sqlite3_stmt* statement, int place, float number) {
    return sqlite3_bind_double(statement, place, number);
}

} // namespace

bool AreSame(const StoreEntries& one, const StoreEntries& other) {
    return one.size() == other.size() && std::ranges::all_of(one, [&](const auto& entry) {
               const auto found = other.find(entry.first);
               return found != other.end() && SumOf(entry.first, entry.second) == SumOf(entry.first, found->second);
           });
}

StoreChanges StoreChanges::Everything(const StoreEntries& entries) {
    StoreChanges all{.allDeleted = true};
    for (const auto& [key, value] : entries) {
        all.keys.insert(key);
    }
    return all;
}

uint64_t StoreSum(std::string_view bytes, uint64_t before) {
    for (const char byte : bytes) {
        // Through uint8_t, as a negative char would flip the upper bits too. Both steps can be
        // undone, the multiplier being odd, so texts of one length that differ in one byte never
        // share a sum. Sums can be chained: that of "ab" is that of "b" begun with that of "a".
        before = (before ^ static_cast<uint8_t>(byte)) * 0x100000001b3;
    }
    return before;
}

void StoreDatabase::Closer::operator()(sqlite3* database) const {
    sqlite3_close(database);
}

void StoreDatabase::Closer::operator()(sqlite3_stmt* statement) const {
    sqlite3_finalize(statement);
}

// --- reading ---

StoreDatabase::Result StoreDatabase::Open(const std::string& path, StoreEntries& entries) {
    sqlite3* database = nullptr;
    int result = sqlite3_open_v2(path.c_str(), &database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
    m_database.reset(database);
    if (result != SQLITE_OK) {
        return Answer(result);
    }
    sqlite3_busy_timeout(database, PatienceInMilliseconds);
    // Closing would otherwise move the log into the file and delete it, even when the caller only
    // wanted to read. BeginToWrite takes this back.
    LeaveLog();
    // Keeps a second game from writing over the first one's save.
    if ((result = Run("pragma locking_mode = exclusive"))) {
        return Answer(result);
    }
    result = Check();
    if (result != SQLITE_OK && result != SQLITE_CORRUPT) {
        return Answer(result);
    }
    const int rows = ReadRows(entries);
    return Answer(result == SQLITE_OK ? rows : result);
}

// Some damage lets everything be read, and nothing be written.
int StoreDatabase::Check() {
    Statement check;
    if (const int result = Prepare("pragma integrity_check(1)", check)) {
        return result;
    }
    const int result = sqlite3_step(check.get());
    return result != SQLITE_ROW ? result : TextColumn(check.get(), 0) == "ok" ? SQLITE_OK : SQLITE_CORRUPT;
}

// From both ends, as far as they can be read. What is there already stays.
int StoreDatabase::ReadRows(StoreEntries& entries) {
    Statement tables;
    if (const int result = Prepare("select 1 from sqlite_master", tables)) {
        return result;
    }
    if (const int result = sqlite3_step(tables.get()); result != SQLITE_ROW) {
        return result == SQLITE_DONE ? SQLITE_OK : result; // a new file
    }
    tables.reset();

    bool whole = true;
    // A broken page stops a pass, so the second one comes from the other end. With keys a to f and
    // c unreadable, the first gives a and b, the second f, e and d. It runs only when the first
    // broke off.
    for (const std::string order : {"", " desc"}) {
        Statement rows;
        if (Prepare(("select key, value, sum from entries order by key" + order).c_str(), rows) != SQLITE_OK) {
            if (const int result =
                    Prepare(("select key, value, null from entries order by key" + order).c_str(), rows)) {
                return result;
            }
        }
        int step = SQLITE_ROW;
        while ((step = sqlite3_step(rows.get())) == SQLITE_ROW) {
            std::string key = TextColumn(rows.get(), 0);
            StoreValue value = ValueColumn(rows.get(), 1);
            const bool hasSum = sqlite3_column_type(rows.get(), 2) != SQLITE_NULL;
            m_allHaveSums &= hasSum;
            if (hasSum && sqlite3_column_int64(rows.get(), 2) != SumOf(key, value)) {
                whole = false;
            } else {
                entries.emplace(std::move(key), std::move(value));
            }
        }
        if (step == SQLITE_DONE) {
            return whole ? SQLITE_OK : SQLITE_CORRUPT;
        }
        whole = false;
    }
    return SQLITE_CORRUPT;
}

// --- writing ---

StoreDatabase::Result StoreDatabase::BeginToWrite(const StoreEntries& entries) {
    // The true count comes with the next commit. Until then it matters only that it is not 0, or
    // Write would name an old log anew and StoreFile's checkpoint would pass it over.
    m_logPages = HasLog() ? 1 : 0; // at least, after a kill
    // The log is moved into the main file only when the game asks, never in the middle of a fight.
    int result = Run("pragma journal_mode = wal; pragma synchronous = normal; pragma wal_autocheckpoint = 0");
    // SQLite keeps the pointer to this object, which therefore must not move while the database is
    // open.
    sqlite3_wal_hook( // which that pragma takes away
        m_database.get(),
        [](void* self, sqlite3*, const char*, int pages) {
            static_cast<StoreDatabase*>(self)->m_logPages = pages;
            return SQLITE_OK;
        },
        this);
    // Comes after the change of journal mode, which writes into the file itself; from then on
    // commits go to the log.
    m_fileSum = StoreSum(Bytes());
    if (result == SQLITE_OK) {
        result = Run("create table if not exists entries (key text primary key, value, sum integer) without rowid");
    }
    if (result == SQLITE_OK && !m_allHaveSums) {
        Run("alter table entries add column sum integer"); // refused when it is there
    }
    if (result != SQLITE_OK ||
        (result = Prepare("replace into entries (key, value, sum) values (?, ?, ?)", m_set)) != SQLITE_OK ||
        (result = Prepare("delete from entries where key = ?", m_delete)) != SQLITE_OK) {
        return Answer(result);
    }
    sqlite3_db_config(m_database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 0, nullptr);
    return m_allHaveSums ? Result::Good : WriteAll(entries);
}

StoreDatabase::Result StoreDatabase::Write(const StoreEntries& entries, const StoreChanges& changes) {
    int result = Run("begin immediate");
    if (result == SQLITE_OK && m_logPages == 0) { // a new log
        result = Run(("pragma user_version = " + std::to_string(NameInLog(m_fileSum))).c_str());
    }
    if (result == SQLITE_OK && (result = WriteChanges(entries, changes)) == SQLITE_OK) {
        result = Run("commit");
    }
    // After some errors, a full disk among them, SQLite may have rolled back by itself. A
    // transaction left open would make the next begin fail.
    if (result != SQLITE_OK && !sqlite3_get_autocommit(m_database.get())) {
        Run("rollback");
    }
    return Answer(result);
}

StoreDatabase::Result StoreDatabase::WriteAll(const StoreEntries& entries) {
    return Write(entries, StoreChanges::Everything(entries));
}

int StoreDatabase::WriteChanges(const StoreEntries& entries, const StoreChanges& changes) {
    if (changes.allDeleted) {
        if (const int result = Run("delete from entries")) {
            return result;
        }
    }
    // A key says only that something differs; the entries say what. With the keys coins and lives,
    // and only coins = 5 in the entries, coins is set to 5 and lives is deleted.
    for (const std::string& key : changes.keys) {
        const auto entry = entries.find(key);
        sqlite3_stmt* const statement = entry == entries.end() ? m_delete.get() : m_set.get();
        int result = Bind(statement, 1, key);
        if (result == SQLITE_OK && entry != entries.end()) {
            result = std::visit([&](const auto& value) { return Bind(statement, 2, value); }, entry->second);
            sqlite3_bind_int64(statement, 3, SumOf(key, entry->second));
        }
        if (result == SQLITE_OK) {
            // The step's result may be dropped: the reset gives its error again, and readies the
            // statement for the next key.
            sqlite3_step(statement);
            result = sqlite3_reset(statement);
        }
        if (result != SQLITE_OK) {
            return result;
        }
    }
    return SQLITE_OK;
}

StoreDatabase::Result StoreDatabase::MoveLog() {
    // Becomes the log's last commit and goes into the file with the rest, so the file itself
    // carries no name.
    Run("pragma user_version = 0");
    const int result =
        sqlite3_wal_checkpoint_v2(m_database.get(), nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    // A moved log is cut to zero bytes, which HasLog takes for no log. After a failure the count
    // stays, as the log is still to be moved.
    m_logPages = result == SQLITE_OK ? 0 : m_logPages;
    m_fileSum = StoreSum(Bytes());
    return Answer(result);
}

void StoreDatabase::LeaveLog() {
    sqlite3_db_config(m_database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
}

bool StoreDatabase::IsInPlace() const {
    int moved = 0;
    sqlite3_file_control(m_database.get(), "main", SQLITE_FCNTL_HAS_MOVED, &moved);
    return moved == 0;
}

bool StoreDatabase::IsUntouched() const {
    return StoreSum(Bytes()) == m_fileSum;
}

bool StoreDatabase::HasLog() const {
    const char* const log = sqlite3_filename_wal(sqlite3_db_filename(m_database.get(), "main"));
    std::error_code missing;
    // For a missing file the size is the largest number there is, not 0, so the error has to be
    // asked too, and after the call.
    return std::filesystem::file_size(log, missing) > 0 && !missing;
}

bool StoreDatabase::HasForeignLog() const {
    Statement version;
    if (!HasLog() || Prepare("pragma user_version", version) != SQLITE_OK ||
        sqlite3_step(version.get()) != SQLITE_ROW) {
        return false;
    }
    const int32_t name = sqlite3_column_int(version.get(), 0);
    // The version is read through the log, the sum from the file alone, so a log laid beside
    // another file shows. A log without a name is not called foreign.
    return name != 0 && name != NameInLog(StoreSum(Bytes()));
}

std::string StoreDatabase::Bytes() const {
    sqlite3_file* file = nullptr;
    sqlite3_int64 size = 0;
    sqlite3_file_control(m_database.get(), "main", SQLITE_FCNTL_FILE_POINTER, &file);
    if (!file || !file->pMethods || file->pMethods->xFileSize(file, &size) != SQLITE_OK) {
        return {};
    }
    std::string bytes(static_cast<size_t>(size), '\0');
    const int result = file->pMethods->xRead(file, bytes.data(), ToInt32(size), 0);
    return result == SQLITE_OK ? bytes : std::string();
}

int StoreDatabase::Prepare(const char* sql, Statement& statement) const {
    sqlite3_stmt* prepared = nullptr;
    const int result = sqlite3_prepare_v3(m_database.get(), sql, -1, SQLITE_PREPARE_PERSISTENT, &prepared, nullptr);
    statement.reset(prepared);
    return result;
}

int StoreDatabase::Run(const char* sql) {
    return sqlite3_exec(m_database.get(), sql, nullptr, nullptr, nullptr);
}

StoreDatabase::Result StoreDatabase::Answer(int result) {
    if (result == SQLITE_OK) {
        return Result::Good;
    }
    m_problem = sqlite3_errstr(result);
    // The low byte is the plain code, the rest only says more: SQLITE_BUSY_SNAPSHOT, 517, gives 5,
    // which is SQLITE_BUSY.
    switch (result & 0xFF) {
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
    case SQLITE_ERROR:
        LeaveLog(); // both may still be needed
        return Result::Damaged;
    case SQLITE_BUSY:
        return Result::InUse;
    default:
        return Result::Refused;
    }
}

} // namespace engine
