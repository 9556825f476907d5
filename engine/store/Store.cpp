/*
 * Holds typed values by key in memory and passes changes to a file, if one is open. Setting and
 * deleting note the keys concerned; CommitFrame runs the hooks, then writes what was noted.
 * Changes that could not be written stay noted for the next commit, and GetHealth reports
 * Unwritten meanwhile.
 */
#include "engine/store/Store.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/store/StoreFile.hpp"

namespace engine::Store {

namespace {

struct State {
    StoreEntries entries;
    StoreChanges changes;
    OrderedMap<std::string, std::function<void()>> hooks;
    bool inHooks = false;
    std::unique_ptr<StoreFile> file; // none: the store lives in memory only
    StoreFile::Repair repair = StoreFile::Repair::None;
    bool refused = false; // the last commit
};

State& Current() {
    static State state;
    return state;
}

// The type must match exactly, nothing is converted: an integer 3 read with GetFloat gives
// `otherwise`, as a missing key does.
template <class T>
T Get(const std::string& key, const T& otherwise) {
    const StoreEntries& entries = Current().entries;
    const auto entry = entries.find(key);
    const T* const value = entry == entries.end() ? nullptr : std::get_if<T>(&entry->second);
    return value ? *value : otherwise;
}

void Set(const std::string& key, StoreValue value) {
    const auto [entry, added] = Current().entries.try_emplace(key);
    // A new entry starts with a default value that may equal the one being set, so `added` has to
    // count as a change by itself. Setting an equal value again notes nothing.
    if (added || entry->second != value) {
        entry->second = std::move(value);
        Current().changes.keys.insert(key);
    }
}

void RunHooks() {
    Current().inHooks = true;
    for (const std::string& name : Current().hooks.Keys()) {
        // Looked up by name again, since an earlier hook may have removed this one.
        if (const auto* const found = Current().hooks.Find(name)) {
            const auto hook = *found; // it may replace itself
            Guarded(hook);
        }
    }
    Current().inHooks = false;
}

} // namespace

bool Has(const std::string& key) {
    return Current().entries.contains(key);
}

int32_t GetInt(const std::string& key, int32_t otherwise) {
    return Get(key, otherwise);
}

float GetFloat(const std::string& key, float otherwise) {
    return Get(key, otherwise);
}

std::string GetText(const std::string& key, const std::string& otherwise) {
    return Get(key, otherwise);
}

void SetInt(const std::string& key, int32_t value) {
    Set(key, value);
}

void SetFloat(const std::string& key, float value) {
    Set(key, value);
}

void SetText(const std::string& key, const std::string& value) {
    Set(key, value);
}

void Delete(const std::string& key) {
    if (Current().entries.erase(key) > 0) {
        // Noted though the entry is gone: a changed key that the entries lack stands for a
        // deletion.
        Current().changes.keys.insert(key);
    }
}

void DeleteAll() {
    Current().entries.clear();
    // Replaces the keys noted so far; those set afterwards are noted on top of it.
    Current().changes = {.allDeleted = true};
}

void BeforeCommit(const std::string& name, std::function<void()> hook) {
    if (hook) {
        Current().hooks[name] = std::move(hook);
    } else {
        Current().hooks.Remove(name);
    }
}

void Flush() {
    CommitFrame();
    State& state = Current();
    if (state.file && !state.inHooks && !state.file->Flush(state.entries)) {
        // After a failed flush it is unclear what reached the file, so all entries count as
        // changed and the next commit writes them again.
        state.changes = StoreChanges::Everything(state.entries);
        state.refused = true;
    }
}

Health GetHealth() {
    const State& state = Current();
    if (state.refused) {
        return Health::Unwritten;
    }
    switch (state.repair) {
    case StoreFile::Repair::FromCopy:
        return Health::Repaired;
    case StoreFile::Repair::Partly:
        return Health::Incomplete;
    default:
        return Health::Good;
    }
}

// Starts afresh and drops changes not yet committed. An empty path means memory only and succeeds;
// if the file cannot be opened it returns false.
bool Open(const std::string& path) {
    State& state = Current();
    state.file.reset();
    state.entries.clear();
    state.changes = {};
    state.repair = StoreFile::Repair::None;
    state.refused = false;
    if (!path.empty()) {
        state.file = StoreFile::Open(path, state.entries, state.repair);
    }
    return path.empty() || state.file;
}

void CommitFrame() {
    State& state = Current();
    if (state.inHooks) {
        return; // a hook asked for it; the commit follows anyway
    }
    // Hooks come before the check for changes, so what they set goes into this same commit.
    RunHooks();
    if (state.changes.Empty()) {
        return;
    }
    state.refused = state.file && !state.file->Write(state.entries, state.changes);
    if (!state.refused) {
        state.changes = {};
    }
}

bool Close() {
    Flush();
    // Asked before the state is replaced, which resets the health and drops the hooks too.
    const bool written = GetHealth() != Health::Unwritten;
    Current() = State();
    return written;
}

} // namespace engine::Store
