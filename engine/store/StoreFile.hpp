// The store's file, and what lies beside it: its log ("-wal"), while a program has it open; a copy of its last good
// state (".copy"); some room that is given back when the disk is full (".room"); what the file looked like when its log
// began (".log-of"); when somebody else has put another file there, the one that the game does not go on from
// (".replaced"); and after a repair, until the program has ended well, what the player is to be told (".news").
#pragma once

#include "engine/store/StoreRescue.hpp"

namespace engine {

class StoreFile {
public:
    using Repair = StoreRescue::Repair;

    // Opens or makes the file and reads its entries. A damaged one is kept under another name, and all that can be had
    // goes into a new one. Nothing when the file cannot be used, be it that another program has it open; the log then
    // says why.
    static std::unique_ptr<StoreFile> Open(const std::string& path, StoreEntries& entries, Repair& repair);
    ~StoreFile();

    // All changes or none. False, with nothing written, when the disk refuses.
    bool Write(const StoreEntries& entries, const StoreChanges& changes);
    // Moves the log into the file, and copies that when something has changed. Takes a while. False when all has to be
    // written again.
    bool Flush(const StoreEntries& entries);

private:
    using Result = StoreDatabase::Result;

    explicit StoreFile(std::string path) : m_path(std::move(path)) {}
    Result Connect(StoreEntries& entries);
    Result Renew(const StoreEntries& entries); // a file that is damaged or not ours
    bool IsExchanged() const;
    bool Checkpoint(const StoreEntries& entries);
    void MoveLog();

    const std::string m_path;
    std::unique_ptr<StoreDatabase> m_database;
    std::string m_problem;
    bool m_failed = false; // the last write; tells the log only once
    bool m_changed = true; // since the last copy
};

} // namespace engine
