/*
 * Typed reads and writes over the engine's store, with deletions held back in one shared list
 * until the store is about to commit. A save takes its key off that list before it writes, so a
 * key that is deleted and saved again in the same frame survives. Lists are packed into a single
 * text entry, and new prefixes get their number from a counter kept in the same store.
 */
#include "game/save/GameDataManager.hpp"

#include "engine/base/Text.hpp"
#include "engine/store/Store.hpp"

#include <utility>

namespace game::GameDataManager {

namespace Store = engine::Store;

namespace {

constexpr char EndOfPiece = '$';
std::vector<std::string> deleteList;

void Keep(const std::string& key) {
    std::erase(deleteList, key);
}

void DeleteAllThatWaits() {
    // The exchange empties the list before the loop, so no key is carried over into the next
    // commit.
    for (const std::string& key : std::exchange(deleteList, {})) {
        Store::Delete(key);
    }
}

} // namespace

void SaveByteData(const std::string& key, uint8_t value) {
    SaveIntData(key, value);
}

void SaveIntData(const std::string& key, int32_t value) {
    Keep(key);
    Store::SetInt(key, value);
}

void SaveDoubleData(const std::string& key, double value) {
    Keep(key);
    // The store takes a float: 0.1 comes back as about 0.10000000149.
    Store::SetFloat(key, static_cast<float>(value));
}

void SaveData(const std::string& key, const std::string& value) {
    Keep(key);
    Store::SetText(key, value);
}

void SaveList(const std::string& key, const std::vector<std::string>& pieces) {
    std::string text;
    for (const std::string& piece : pieces) {
        // A piece must not contain "$" itself: "a$b" would come back as two pieces.
        text += piece;
        text += EndOfPiece;
    }
    SaveData(key, text);
}

uint8_t GetByteData(const std::string& key) {
    return static_cast<uint8_t>(Store::GetInt(key));
}

int32_t GetIntData(const std::string& key) {
    return Store::GetInt(key);
}

double GetDoubleData(const std::string& key) {
    return Store::GetFloat(key);
}

std::string GetStringData(const std::string& key) {
    return Store::GetText(key);
}

std::vector<std::string> GetList(const std::string& key) {
    const std::string text = GetStringData(key);
    std::vector<std::string> pieces;
    for (const std::string_view piece : engine::Split(text, EndOfPiece)) {
        if (!piece.empty()) {
            pieces.emplace_back(piece);
        }
    }
    return pieces;
}

void DeleteKey(const std::string& key) {
    // A key that is deleted twice waits twice, but Keep erases all its copies.
    if (Store::Has(key)) {
        deleteList.push_back(key);
        Store::BeforeCommit("deletions", DeleteAllThatWaits);
    }
}

void SaveAll() {
    Store::Flush();
}

std::string GetGameDataString(const std::string& owner, std::string_view kind) {
    const std::string running = "gd_fd_gd_index";
    // One counter serves all owners and kinds: with 11 saved, the next record gets 12, whatever it
    // is.
    const int32_t index = GetIntData(running) + 1;
    SaveIntData(running, index);
    return engine::Concat(owner, "_", kind, "_", index);
}

} // namespace game::GameDataManager
