/*
 * Moves a list's prefixes to and from the save, and refuses to overwrite a saved list that nobody
 * has read.
 */
#include "game/save/RecordList.hpp"

#include "engine/base/Log.hpp"
#include "game/save/GameDataManager.hpp"

namespace game {

void AnyRecordList::SavePrefixes(const std::vector<std::string>& prefixes) const {
    if (InMemoryOnly()) {
        return;
    }
    // An unread list may be saved only if its entry is empty; after a refusal the flag falls back,
    // so the next try is checked too.
    if (!std::exchange(m_known, true) && !GameDataManager::GetList(Key()).empty()) {
        m_known = false;
        engine::Log::Error("RecordList: ", Key(), " is not loaded yet, and would be lost if it were saved");
        return;
    }
    GameDataManager::SaveList(Key(), prefixes);
}

std::vector<std::string> AnyRecordList::SavedPrefixes() const {
    m_known = true;
    return InMemoryOnly() ? std::vector<std::string>() : GameDataManager::GetList(Key());
}

} // namespace game
