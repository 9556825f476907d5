#include "engine/store/StoreFile.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"

#include <filesystem>
#include <fstream>
#include <limits>
#include <sqlite3.h>
#include <sys/stat.h>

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

// --- what lies beside the file ---

constexpr std::uintmax_t RoomForTheLastWrites = 1 << 20;

void KeepRoom(const std::string& path) {
    const std::string room = path + ".room";
    std::error_code ignored;
    if (std::filesystem::file_size(room, ignored) != RoomForTheLastWrites) {
        std::ofstream(room, std::ios::binary) << std::string(RoomForTheLastWrites, '\0');
    }
}

bool GiveRoomBack(const std::string& path) {
    std::error_code ignored;
    return std::filesystem::remove(path + ".room", ignored);
}

// While a program has the file open all goes into its log, and the file itself stays as it is. So one that looks
// otherwise than when its log began was put there since, and does not belong to that log.
std::string LookOf(const std::string& path) {
    struct stat file {};
    return stat(path.c_str(), &file) == 0
               ? Concat(file.st_ino, " ", file.st_size, " ", file.st_mtim.tv_sec, " ", file.st_mtim.tv_nsec)
               : std::string();
}

void DropForeignLog(const std::string& path) {
    std::ifstream remembered(path + ".log-of");
    std::string look;
    if (std::getline(remembered, look) && std::filesystem::exists(path + "-wal") && look != LookOf(path)) {
        Log::Info("Store: ", path, " was put there after the game had been killed; it goes on from that file");
        std::error_code ignored;
        std::filesystem::remove(path + "-wal", ignored);
    }
}

// --- damaged files ---

// From both ends, as far as they can be read. What is there already stays. False when something could not be read.
bool ReadWhatIsLeft(const std::string& path, StoreEntries& entries) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open_v2(path.c_str(), &opened, SQLITE_OPEN_READWRITE, nullptr);
    const std::unique_ptr<sqlite3, decltype(&sqlite3_close)> database(opened, sqlite3_close);
    if (result != SQLITE_OK) {
        return false;
    }
    sqlite3_db_config(opened, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr); // it is left as it was found
    for (const char* const order :
         {"select key, value from entries order by key", "select key, value from entries order by key desc"}) {
        sqlite3_stmt* row = nullptr;
        if (sqlite3_prepare_v2(opened, order, -1, &row, nullptr) != SQLITE_OK) {
            return false;
        }
        const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(row, sqlite3_finalize);
        int step = SQLITE_ROW;
        while ((step = sqlite3_step(row)) == SQLITE_ROW) {
            entries.emplace(TextColumn(row, 0), ValueColumn(row, 1));
        }
        if (step == SQLITE_DONE) {
            return true;
        }
    }
    return false;
}

} // namespace

void StoreFile::Closer::operator()(sqlite3* database) const {
    sqlite3_close(database);
}

void StoreFile::Closer::operator()(sqlite3_stmt* statement) const {
    sqlite3_finalize(statement);
}

std::unique_ptr<StoreFile> StoreFile::Open(const std::string& path, StoreEntries& entries, Repair& repair) {
    repair = Repair::None;
    DropForeignLog(path);
    std::unique_ptr<StoreFile> file(new StoreFile(path));
    int result = file->Read(entries);
    if (SpeaksOfDamage(result)) {
        file.reset();
        entries.clear();
        const std::string aside = SetAside(path);
        Log::Error("Store: ", path, " is damaged (", sqlite3_errstr(result), ") and is kept as ", aside);
        const bool whole = ReadWhatIsLeft(aside, entries);
        repair = whole || ReadWhatIsLeft(path + ".copy", entries) ? Repair::FromCopy : Repair::Partly;
        Log::Info("Store: ", entries.size(), " entries go on");

        file.reset(new StoreFile(path));
        StoreEntries none;
        result = file->Read(none);
        if (result == SQLITE_OK && !file->WriteAll(entries)) {
            result = SQLITE_IOERR;
        }
    }
    if (result != SQLITE_OK) {
        Log::Error(WhyNot(path, result));
        entries.clear();
        return nullptr;
    }
    KeepRoom(path);
    return file;
}

StoreFile::~StoreFile() {
    Disconnect();
}

// The last one who closes the file moves the log into it.
void StoreFile::Disconnect() {
    if (m_owns) {
        std::error_code ignored;
        std::filesystem::remove(m_path + ".log-of", ignored);
    }
    m_set.reset();
    m_delete.reset();
    m_database.reset();
}

void StoreFile::RememberFile() const {
    std::ofstream(m_path + ".log-of") << LookOf(m_path) << '\n';
}

int StoreFile::Read(StoreEntries& entries) {
    sqlite3* database = nullptr;
    int result = sqlite3_open_v2(m_path.c_str(), &database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
    m_database.reset(database);
    if (result != SQLITE_OK) {
        return result;
    }
    sqlite3_busy_timeout(database, PatienceInMilliseconds);
    // The log is moved into the main file only when the game asks, never in the middle of a fight. The exclusive lock
    // keeps a second game from writing over the first one's save.
    Statement all, check;
    if ((result = Run("pragma locking_mode = exclusive; pragma journal_mode = wal; pragma synchronous = normal;"
                      "pragma wal_autocheckpoint = 0;"
                      "create table if not exists entries (key text primary key, value) without rowid")) ||
        (result = Prepare("pragma quick_check(1)", check)) ||
        (result = Prepare("replace into entries (key, value) values (?, ?)", m_set)) ||
        (result = Prepare("delete from entries where key = ?", m_delete)) ||
        (result = Prepare("select key, value from entries", all))) {
        return result;
    }
    // Some damage lets everything be read, and nothing be written.
    result = sqlite3_step(check.get());
    if (result != SQLITE_ROW || TextColumn(check.get(), 0) != "ok") {
        return result == SQLITE_ROW ? SQLITE_CORRUPT : result;
    }
    check.reset();
    while ((result = sqlite3_step(all.get())) == SQLITE_ROW) {
        entries.emplace(TextColumn(all.get(), 0), ValueColumn(all.get(), 1));
    }
    if (result != SQLITE_DONE) {
        return result;
    }
    sqlite3_wal_hook(
        database,
        [](void* self, sqlite3*, const char*, int pages) {
            static_cast<StoreFile*>(self)->m_logPages = pages;
            return SQLITE_OK;
        },
        this);
    m_owns = true;
    RememberFile();
    return SQLITE_OK;
}

// --- writing ---

bool StoreFile::Write(const StoreEntries& entries, const StoreChanges& changes) {
    constexpr int LongestLog = 16'000; // pages of 4 KB
    int result = TryToWrite(entries, changes);
    if ((result == SQLITE_FULL || (result & 0xFF) == SQLITE_IOERR) && GiveRoomBack(m_path)) {
        result = TryToWrite(entries, changes);
    }
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) {
        Disconnect();
        Log::Error("Store: ", m_path, " has been damaged and is kept as ", SetAside(m_path), "; writing a new one");
        StoreEntries none;
        result = Read(none);
        if (result == SQLITE_OK) {
            result = WriteAll(entries) ? SQLITE_OK : SQLITE_IOERR;
        }
    }
    if (result != SQLITE_OK && !m_failed) {
        Log::Error("Store: cannot write, will go on trying: ", sqlite3_errstr(result));
    }
    m_failed = result != SQLITE_OK;
    m_changed |= !m_failed;
    if (m_logPages > LongestLog) {
        Checkpoint();
    }
    return !m_failed;
}

int StoreFile::TryToWrite(const StoreEntries& entries, const StoreChanges& changes) {
    int result = Run("begin immediate");
    if (result == SQLITE_OK && (result = WriteChanges(entries, changes)) == SQLITE_OK) {
        result = Run("commit");
    }
    if (result != SQLITE_OK && !sqlite3_get_autocommit(m_database.get())) {
        Run("rollback");
    }
    return result;
}

bool StoreFile::WriteAll(const StoreEntries& entries) {
    StoreChanges all{.allDeleted = true};
    for (const auto& [key, value] : entries) {
        all.keys.insert(key);
    }
    return TryToWrite(entries, all) == SQLITE_OK;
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
    std::error_code ignored;
    std::filesystem::remove(m_path + ".log-of", ignored); // the file changes now
    const int result =
        sqlite3_wal_checkpoint_v2(m_database.get(), nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    if (result != SQLITE_OK) {
        Log::Error("Store: cannot move the log into the main file: ", sqlite3_errmsg(m_database.get()));
        return;
    }
    m_logPages = 0;
    RememberFile();
}

void StoreFile::Copy() {
    if (!m_changed) {
        return;
    }
    const std::string path = m_path + ".copy", unfinished = path + ".new";
    std::error_code ignored;
    std::filesystem::remove(unfinished, ignored);
    sqlite3* opened = nullptr;
    int result = sqlite3_open(unfinished.c_str(), &opened);
    if (sqlite3_backup* const work =
            result == SQLITE_OK ? sqlite3_backup_init(opened, "main", m_database.get(), "main") : nullptr) {
        sqlite3_backup_step(work, -1);
        result = sqlite3_backup_finish(work);
    }
    sqlite3_close(opened);
    if (result == SQLITE_OK) {
        std::filesystem::rename(unfinished, path, ignored);
        m_changed = false;
    } else {
        std::filesystem::remove(unfinished, ignored); // the last one stays
    }
    KeepRoom(m_path);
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
