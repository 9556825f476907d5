// The player's small values, kept on disk.
//
// A write goes to memory and costs next to nothing. At the end of each frame the engine commits all of the frame's
// writes as one transaction, so a killed program leaves whole frames behind and nothing half.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace engine::Store {

// Every value is kept with its kind. Asked for another kind than was set, a getter answers with the default.
// Keys are exact and case-sensitive.
bool Has(const std::string& key);
int32_t GetInt(const std::string& key, int32_t otherwise = 0);
float GetFloat(const std::string& key, float otherwise = 0);
std::string GetText(const std::string& key, const std::string& otherwise = {});

void SetInt(const std::string& key, int32_t value);
void SetFloat(const std::string& key, float value);
void SetText(const std::string& key, const std::string& value);

void Delete(const std::string& key);
void DeleteAll();

// Runs before each commit: whoever queues writes of its own hands them over here. Adding one under the same name
// replaces it, an empty one ends it.
void BeforeCommit(const std::string& name, std::function<void()> hook);

// Runs the hooks, commits at once and waits until all is on the disk. Called at pause and quit, between frames: what is
// written so far becomes a transaction of its own.
void Flush();

// What the player should know.
enum class Health {
    Good,
    Repaired,   // the save was damaged; what could not be read came from its last copy
    Incomplete, // it was damaged, and there was no copy
    Unwritten,  // the disk takes nothing now, it may be full
};
Health GetHealth();

// --- for the engine ---

// Reads the file, or starts an empty one; a damaged file is kept beside it under another name. False when neither is
// possible, or when another program has the file open: the store then lives in memory only. An empty path asks for
// that.
bool Open(const std::string& path);
void CommitFrame();
bool Close(); // Flush, then forget everything. False when something could not be written

} // namespace engine::Store
