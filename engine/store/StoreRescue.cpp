/*
 * Sorts out which files beside a save belong together, and builds a new save from the best of
 * them. A look, the sum of the main file's bytes, tells with which file a log began: RememberLook
 * and ForgetLook keep it up to date, DropForeignLog asks it before the save is opened, and Gather
 * uses it to pair the log with the copy. Exchange puts the new file in place. The order of steps
 * decides what a killed program leaves behind.
 */
#include "engine/store/StoreRescue.hpp"

#include "engine/base/Log.hpp"

#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace engine::StoreRescue {

namespace files = std::filesystem;
using Result = StoreDatabase::Result;

namespace {

std::error_code ignored;

std::string CopyOf(const std::string& path) {
    return path + ".copy";
}
std::string LogOf(const std::string& path) {
    return path + "-wal";
}

// Of files and folders: what was done to them outlasts a power cut.
void Sync(const std::string& path) {
    if (const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC); file >= 0) {
        fsync(file);
        close(file);
    }
}
void SyncFolderOf(const std::string& path) {
    Sync(files::absolute(path, ignored).parent_path());
}

// A second name for the file, or a copy where the disk knows no second names.
void Lend(const std::string& path, const std::string& name) {
    std::error_code failed;
    files::create_hard_link(path, name, failed);
    if (failed) {
        // A missing file leaves no new name at all, and a name already there is not overwritten:
        // whoever lends removes the old one first.
        files::copy_file(path, name, ignored);
    }
}

void RemoveDatabase(const std::string& path) {
    files::remove(path, ignored);
    files::remove(LogOf(path), ignored);
}

void KeepAs(const std::string& name, const std::string& path, const std::string& log) {
    RemoveDatabase(name);
    Lend(path, name);
    Lend(log, LogOf(name));
    SyncFolderOf(path);
}

// Replaces the file in one step, so that a killed program leaves the old one or the new one.
bool WriteFile(const std::string& path, std::string_view bytes) {
    const std::string unfinished = path + ".new";
    std::ofstream file(unfinished, std::ios::binary);
    file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    file.close();
    if (!file) {
        files::remove(unfinished, ignored);
        return false;
    }
    // Before the rename, or a power cut could leave the name on a file whose bytes never arrived.
    Sync(unfinished);
    std::error_code failed;
    files::rename(unfinished, path, failed);
    return !failed;
}

// A file together with a log, or by itself. Neither changes.
Result Read(const std::string& path, const std::string& log, StoreEntries& entries) {
    if (!files::exists(path, ignored)) {
        return Result::Good;
    }
    // SQLite finds a log by the file's name, so under a lent name any file can be tried with any
    // log, or without its own.
    const std::string lent = path + ".read";
    RemoveDatabase(lent);
    Lend(path, lent);
    if (!log.empty()) {
        Lend(log, LogOf(lent));
    }
    StoreDatabase database;
    const Result result = database.Open(lent, entries);
    const bool isMixed = result != Result::InUse && database.HasForeignLog();
    RemoveDatabase(lent);
    return isMixed ? Result::Mixed : result;
}

// --- looks ---

std::string LookFile(const std::string& path) {
    return path + ".log-of";
}

std::string Look(uint64_t sum) {
    return Concat("sum ", sum);
}

std::string LookOf(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return Look(StoreSum(std::string(std::istreambuf_iterator(file), {})));
}

// Nothing when it is not known. Games of former times wrote something else there.
std::string RememberedLook(const std::string& path) {
    std::ifstream file(LookFile(path));
    std::string look;
    std::getline(file, look);
    return look.starts_with("sum ") ? look : std::string();
}

} // namespace

void RememberLook(const std::string& path, uint64_t sum) {
    const std::string look = Look(sum);
    if (look != RememberedLook(path) && !WriteFile(LookFile(path), look + '\n')) {
        ForgetLook(path); // a wrong one would be worse than none
    }
}

void ForgetLook(const std::string& path) {
    if (files::remove(LookFile(path), ignored)) {
        // The file changes next, when the log moves. A power cut must not bring the old look back
        // beside it.
        SyncFolderOf(path);
    }
}

Result Copy(const std::string& path, std::string_view bytes, const StoreEntries& entries) {
    const std::string next = CopyOf(path) + ".next";
    if (!WriteFile(next, bytes)) {
        return Result::Refused;
    }
    StoreEntries copied;
    // Read back before it takes the old copy's place, so that one stays until the new one has
    // proven good. Entries other than those in memory count as damage, which makes Flush renew the
    // save.
    Result result = Read(next, "", copied);
    if (result == Result::Good && !AreSame(copied, entries)) {
        result = Result::Damaged;
    }
    if (result != Result::Good) {
        files::remove(next, ignored);
        return result;
    }
    std::error_code failed;
    files::rename(next, CopyOf(path), failed);
    return failed ? Result::Refused : Result::Good;
}

// --- what is wrong ---

void DropForeignLog(const std::string& path) {
    const std::string look = RememberedLook(path), log = LogOf(path);
    // A program that is at work changes the file only while no look is known.
    if (look.empty()) {
        return;
    }
    const bool isUntouched = look == LookOf(path);
    // The copy is taken right after a log has moved, so it can have the very bytes with which the
    // next log began.
    const std::string began = isUntouched ? path : CopyOf(path);
    StoreEntries entries, before, mixed;
    // The look is asked once more after the reading: if it has changed, another program is at work
    // and the log may be its own.
    if (files::exists(log, ignored) && look == LookOf(began) && Read(began, log, mixed) == Result::Mixed &&
        look == RememberedLook(path)) {
        Log::Info("Store: ", log, " is of another time than ", path, " and is left out");
        files::remove(log, ignored);
    }
    // A file that was put there wins only when it reads well by itself and has entries; otherwise
    // nothing more is removed here.
    if (isUntouched || Read(path, "", entries) != Result::Good || entries.empty() || look != RememberedLook(path)) {
        return;
    }
    if (look == LookOf(CopyOf(path)) && Read(CopyOf(path), "", before) == Result::Good) {
        if (AreSame(before, entries)) {
            return; // the same save: what differs is in unused places
        }
        KeepAs(NameForReplaced(path), CopyOf(path), log);
    }
    Log::Info("Store: ", path, " was put there since the game ended; it goes on from that file");
    files::remove(log, ignored);
}

bool IsEmptied(const std::string& path) {
    std::error_code missing;
    const bool isEmpty = files::file_size(path, missing) == 0 || missing;
    // On a first start none of the three is there, and an empty or missing file is simply new.
    return isEmpty && (files::exists(LogOf(path), ignored) || files::exists(CopyOf(path), ignored) ||
                       files::exists(LookFile(path), ignored));
}

bool HasFullCopy(const std::string& path) {
    StoreEntries entries;
    Read(CopyOf(path), "", entries);
    return !entries.empty();
}

// --- mending it ---

Repair Gather(const std::string& path, StoreEntries& entries) {
    const std::string copy = CopyOf(path);
    // The copy has the bytes the log began with, so the two together give the last state without
    // the damaged file.
    if (RememberedLook(path) == LookOf(copy) && Read(copy, LogOf(path), entries) == Result::Good && !entries.empty()) {
        return Repair::FromCopy; // with all that was written since
    }
    entries.clear();
    // The file goes before the copy, because entries already there stay. If the file gives coins =
    // 5, and the copy coins = 3 and level = 2, the result is coins = 5 and level = 2.
    Read(path, LogOf(path), entries);
    const size_t left = entries.size();
    const bool copied = Read(copy, "", entries) == Result::Good && files::exists(copy, ignored);
    return copied || entries.size() > left ? Repair::FromCopy : Repair::Partly;
}

void RememberNews(const std::string& path, Repair repair) {
    if (repair == Repair::None) {
        files::remove(path + ".news", ignored);
    } else {
        WriteFile(path + ".news", repair == Repair::FromCopy ? "from copy\n" : "partly\n");
    }
}

Repair News(const std::string& path) {
    std::ifstream file(path + ".news");
    std::string news;
    std::getline(file, news);
    return news.empty() ? Repair::None : news == "partly" ? Repair::Partly : Repair::FromCopy;
}

std::string NameForDamaged(const std::string& path) {
    std::string name;
    // A name that is already this very file, as a killed exchange can leave it, is taken again.
    for (int number = 1;
         files::exists(name = Concat(path, ".damaged-", number), ignored) && !files::equivalent(name, path, ignored);
         ++number) {
    }
    return name;
}

std::string NameForReplaced(const std::string& path) {
    return path + ".replaced";
}

bool Exchange(const std::string& path, const StoreEntries& entries, const std::string& aside) {
    const std::string mended = path + ".mended";
    RemoveDatabase(mended);
    {
        // The block closes the database before the rename. Its log has to be moved by then, as
        // only the main file gets the new name.
        StoreDatabase database;
        StoreEntries none;
        if (database.Open(mended, none) != Result::Good || database.BeginToWrite(none) != Result::Good ||
            database.WriteAll(entries) != Result::Good || database.MoveLog() != Result::Good) {
            return false;
        }
    }
    // From here on the log must not go on from the new file, whenever the program is killed.
    if (RememberedLook(path).empty() && !WriteFile(LookFile(path), LookOf(path) + '\n')) {
        return false;
    }
    KeepAs(aside, path, LogOf(path));
    std::error_code failed;
    files::rename(mended, path, failed);
    if (failed) {
        return false;
    }
    SyncFolderOf(path);
    // Comes last, when the old file and its log have had their other name written to the disk.
    files::remove(LogOf(path), ignored);
    return true;
}

} // namespace engine::StoreRescue
