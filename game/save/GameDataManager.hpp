// The player's save: one entry of the engine's store for every value that a record keeps.
//
// What is saved is in the store at once, and the store commits a whole frame or nothing of it. So make every change
// that belongs together within one frame: a new hero, an item that moves from one list to another.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace game::GameDataManager {

void SaveByteData(const std::string& key, uint8_t value);
void SaveIntData(const std::string& key, int32_t value);
void SaveDoubleData(const std::string& key, double value); // keeps single precision
void SaveData(const std::string& key, const std::string& value);
void SaveList(const std::string& key, const std::vector<std::string>& pieces); // "one$two$"

// 0 or empty for what was never saved. A key always holds the same kind of value.
uint8_t GetByteData(const std::string& key);
int32_t GetIntData(const std::string& key);
double GetDoubleData(const std::string& key);
std::string GetStringData(const std::string& key);
std::vector<std::string> GetList(const std::string& key); // without empty pieces

// Goes with its frame, so that a killed game leaves no dead entries. Until then the old value can be read, and saving
// the key keeps it.
void DeleteKey(const std::string& key);

// Brings everything to the disk: at pause and quit, and when the game changes its state.
// What is written so far becomes a transaction of its own: finish a change before the state changes.
void SaveAll();

// A prefix that no record had before, for a new one below the owner: "gd_fd" and "tarot" give "gd_fd_tarot_12". The
// number tells in which order records were made.
std::string GetGameDataString(const std::string& owner, std::string_view kind);

} // namespace game::GameDataManager
