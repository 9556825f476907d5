/*
 * Carries one save through a run of the game: connects to its database, writes changes to the log,
 * moves the log into the file and copies the result. When the file turns out damaged or exchanged,
 * control goes to Renew, which builds a new file from the entries it is given and connects to
 * that. A Renew that fails can leave m_database null; the next Write then tries it again, so a
 * save can come back while the game runs.
 */
#include "engine/store/StoreFile.hpp"

#include "engine/base/Log.hpp"

#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace engine {

namespace {

constexpr std::uintmax_t RoomForTheLastWrites = 1 << 20;

void KeepRoom(const std::string& path) {
    const std::string room = path + ".room";
    std::error_code ignored;
    // For a missing file the size is the largest number there is, so the room is written then, and
    // also when a full disk had cut it short.
    if (std::filesystem::file_size(room, ignored) != RoomForTheLastWrites) {
        std::ofstream(room, std::ios::binary) << std::string(RoomForTheLastWrites, '\0');
    }
}

bool GiveRoomBack(const std::string& path) {
    std::error_code ignored;
    // False when there was none, which tells Write that nothing was gained.
    return std::filesystem::remove(path + ".room", ignored);
}

// Some disks that a network lends cannot.
bool CanLock(const std::string& path) {
    const std::string tried = path + ".lock";
    // On a file of its own, because closing one descriptor of a file ends every lock the program
    // holds on it. When it cannot be made, nothing is known about locks, and the answer is yes.
    const int file = open(tried.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (file < 0) {
        return true;
    }
    struct flock lock {};
    lock.l_type = F_WRLCK;
    const bool isLocked = fcntl(file, F_SETLK, &lock) == 0;
    close(file);
    std::error_code ignored;
    std::filesystem::remove(tried, ignored);
    return isLocked;
}

bool IsProtected(const std::string& path) {
    return access(path.c_str(), W_OK) != 0 && (errno == EACCES || errno == EPERM || errno == EROFS);
}

// One sentence for the player.
std::string WhyUnusable(const std::string& path, bool isInUse, const std::string& problem) {
    if (IsProtected(path) || IsProtected(std::filesystem::absolute(path).parent_path())) {
        return Concat("The save ", path, " is write-protected, or its folder is.");
    }
    if (!CanLock(path)) {
        return Concat("The save ", path,
                      " is on a disk that cannot lock files; name a folder on another one with --data FOLDER.");
    }
    if (isInUse) {
        return Concat("The save ", path, " is in use by another program; is the game running already?");
    }
    return Concat("The save ", path, " cannot be written (", problem, ").");
}

} // namespace

std::unique_ptr<StoreFile> StoreFile::Open(const std::string& path, StoreEntries& entries, Repair& repair) {
    repair = StoreRescue::News(path);
    // Before SQLite opens the save: it would take a log of the right name for the file's own.
    StoreRescue::DropForeignLog(path);
    std::unique_ptr<StoreFile> file(new StoreFile(path));
    // IsEmptied is asked first, since Connect would take an empty file for a new one.
    Result result = StoreRescue::IsEmptied(path) ? Result::Damaged : file->Connect(entries);
    if (result == Result::Damaged) {
        // Still open when Connect found no entries but a full copy. Entries read so far go too, or
        // they would keep out the ones that Gather finds.
        file->m_database.reset();
        entries.clear();
        repair = StoreRescue::Gather(path, entries);
        // Before the new file is made, so that after a kill the next start still tells the player.
        StoreRescue::RememberNews(path, repair);
        Log::Info("Store: ", entries.size(), " entries go on");
        result = file->Renew(entries);
    }
    if (result != Result::Good) {
        Log::Error(WhyUnusable(path, result == Result::InUse, file->m_problem));
        entries.clear();
        return nullptr;
    }
    KeepRoom(path);
    return file;
}

StoreFile::~StoreFile() {
    if (m_database) {
        MoveLog();
        StoreRescue::RememberNews(m_path, Repair::None);
    }
}

StoreFile::Result StoreFile::Connect(StoreEntries& entries) {
    m_database = std::make_unique<StoreDatabase>();
    Result result = m_database->Open(m_path, entries);
    if (result == Result::Good && entries.empty() && StoreRescue::HasFullCopy(m_path)) {
        return Result::Damaged;
    }
    if (result == Result::Good) {
        result = m_database->BeginToWrite(entries);
    }
    if (result != Result::Good) {
        m_problem = m_database->Problem();
        m_database.reset();
    } else if (m_database->LogPages() == 0) { // or the program was killed, maybe while the log moved
        StoreRescue::RememberLook(m_path, m_database->FileSum());
    }
    return result;
}

StoreFile::Result StoreFile::Renew(const StoreEntries& entries) {
    const bool isExchanged = m_database && IsExchanged();
    if (isExchanged) {
        std::error_code ignored;
        std::filesystem::remove(m_path + "-wal", ignored); // belongs to the file that has gone
    }
    if (m_database) {
        m_database->LeaveLog();
        m_database.reset();
    }
    GiveRoomBack(m_path);
    const std::string aside = isExchanged ? StoreRescue::NameForReplaced(m_path) : StoreRescue::NameForDamaged(m_path);
    if (!StoreRescue::Exchange(m_path, entries, aside)) {
        m_problem = "there is no room to mend it";
        return Result::Refused;
    }
    Log::Error("Store: ", m_path, isExchanged ? " was exchanged while the game ran" : " is damaged",
               " and has been written anew; what was there is kept as ", aside);
    // Takes the rows that were just written and is then dropped; the caller has them already.
    StoreEntries same;
    return Connect(same);
}

// By a service that keeps folders alike, or by the player. What is written to the open file would go with it.
bool StoreFile::IsExchanged() const {
    std::error_code ignored;
    return !m_database->IsInPlace() && std::filesystem::exists(m_path, ignored);
}

// --- writing ---

bool StoreFile::Write(const StoreEntries& entries, const StoreChanges& changes) {
    // About 64 MB: 16,000 times 4096 bytes are 65,536,000.
    constexpr int LongestLog = 16'000; // pages of 4 KB
    Result result = m_database && !IsExchanged() ? m_database->Write(entries, changes) : Result::Damaged;
    // The first refusal is worth a checkpoint even when there was no room to give back. Later ones
    // are not, or each frame on a full disk would repeat it.
    if (result == Result::Refused && (GiveRoomBack(m_path) || !m_failed) && Checkpoint(entries)) {
        result = m_database->Write(entries, changes); // the log has given its room back, too
    }
    if (result == Result::Damaged) {
        // Writes all entries, the new changes among them, so no other Write has to follow.
        result = Renew(entries);
    }
    if (result != Result::Good && !m_failed) {
        Log::Error("Store: cannot write, will go on trying: ", m_database ? m_database->Problem() : m_problem);
    }
    m_failed = result != Result::Good;
    m_changed |= !m_failed;
    if (m_database && m_database->LogPages() > LongestLog) {
        return Checkpoint(entries);
    }
    return !m_failed;
}

bool StoreFile::Flush(const StoreEntries& entries) {
    bool isWritten = Checkpoint(entries);
    // Bytes leaves out the log, so the copy waits until the log has gone into the file. When
    // copying fails, m_changed stays set and the next Flush tries again.
    if (isWritten && m_changed && !m_failed && m_database && m_database->LogPages() == 0) {
        const Result result = StoreRescue::Copy(m_path, m_database->Bytes(), entries);
        m_changed = result != Result::Good;
        // Somebody was at the file while the log moved into it.
        isWritten = result != Result::Damaged || Renew(entries) == Result::Good;
    }
    KeepRoom(m_path);
    return isWritten;
}

bool StoreFile::Checkpoint(const StoreEntries& entries) {
    if (!m_database || m_database->LogPages() == 0) {
        return true;
    }
    // The log has only what differs from the file as it was.
    if (IsExchanged() || !m_database->IsUntouched()) {
        return Renew(entries) == Result::Good;
    }
    // A move that fails still answers true, since the log goes on holding what was written.
    MoveLog();
    return true;
}

void StoreFile::MoveLog() {
    if (m_database->LogPages() == 0) {
        return;
    }
    // While the log moves, the file matches no look. With none known, the next start after a kill
    // leaves the log in place, and SQLite can go on with it.
    StoreRescue::ForgetLook(m_path);
    if (m_database->MoveLog() == Result::Good) {
        StoreRescue::RememberLook(m_path, m_database->FileSum());
    } else {
        Log::Error("Store: cannot move the log into the main file: ", m_database->Problem());
    }
}

} // namespace engine
