// How a save goes on when its file was damaged, emptied, removed, copied or exchanged.
//
// The copy has the very bytes that the file had when its log began, and the look tells which these were. So the log of
// a killed program goes on from whichever of the two still has them.
#pragma once

#include "engine/store/StoreDatabase.hpp"

namespace engine::StoreRescue {

enum class Repair {
    None,
    FromCopy, // what could not be read came from the copy
    Partly,   // there was no copy: some of it may be lost
};

// What the file looks like between two moves of its log.
void RememberLook(const std::string& path, uint64_t sum);
void ForgetLook(const std::string& path); // it is going to change

// Puts these bytes in the place of the last copy, if they hold these entries. Damaged: they do not.
StoreDatabase::Result Copy(const std::string& path, std::string_view bytes, const StoreEntries& entries);

// A log is never mixed with the file of another time. An older save that was put back wins, also over the log of a
// program that was killed; what the game had is kept (".replaced"): the player may not have known.
void DropForeignLog(const std::string& path);

// The file has gone, or has no bytes, and something beside it tells that there was a save.
bool IsEmptied(const std::string& path);
bool HasFullCopy(const std::string& path); // with entries

// All that can be had.
Repair Gather(const std::string& path, StoreEntries& entries);

// A program that is killed now has told the player nothing yet: the next one does. None: he knows.
void RememberNews(const std::string& path, Repair repair);
Repair News(const std::string& path);

// Puts a new file with these entries in the place of a damaged or foreign one, which is kept under the other name.
// False when the disk refuses: then all is as before.
bool Exchange(const std::string& path, const StoreEntries& entries, const std::string& aside);
std::string NameForDamaged(const std::string& path);
std::string NameForReplaced(const std::string& path); // one for all: two computers may exchange files for ever

} // namespace engine::StoreRescue
