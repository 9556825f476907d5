#include "game/save/RecordList.hpp"

#include "game/save/GameDataManager.hpp"

namespace game {

void AnyRecordList::SavePrefixes(const std::vector<std::string>& prefixes) const {
    if (!InMemoryOnly()) {
        GameDataManager::SaveList(Key(), prefixes);
    }
}

std::vector<std::string> AnyRecordList::SavedPrefixes() const {
    return InMemoryOnly() ? std::vector<std::string>() : GameDataManager::GetList(Key());
}

} // namespace game
