#include "game/ui/panels/WindowLayoutManager.hpp"

#include "game/core/logging/MyLog.hpp"
#include "game/ui/panels/BaseMediator.hpp"

namespace game {

void WindowLayoutManager::AddMediator(BaseMediator& baseMediator, int group) {
    if (!m_MediatorIdExclusionDict.emplace(&baseMediator, group).second) {
        MyLog::LogError("WindowLayoutManager: " + baseMediator.PanelName() + " is in a group already");
    }
}

void WindowLayoutManager::ExclusionGroup(const BaseMediator& bm) {
    const auto groups = m_MediatorIdExclusionDict; // closing may change it
    const auto own = std::ranges::find_if(groups, [&](const auto& entry) { return entry.first.Get() == &bm; });
    for (const auto& [screen, group] : groups) {
        if (own != groups.end() && group == own->second && screen && screen.Get() != &bm) {
            screen->Close();
        }
    }
}

} // namespace game
