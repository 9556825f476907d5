/*
 * Notes what is needed to load an interface effect: its path, its parent and whom to tell at the
 * end; the constructors themselves load nothing.
 */
#include "game/ui/framework/CUIEffectLoading.hpp"

#include "game/core/BrioCallBackManager.hpp"
#include "game/core/Common.hpp"
#include "game/core/LoadHelp.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/framework/Layouts.hpp"

namespace game {

CUIEffectLoading::CUIEffectLoading(uint32_t effectID, engine::Object* parent, Handler<> loadComplete)
    : CUIEffectLoading(std::string(), parent, std::move(loadComplete)) {
    // An id without a row leaves the path empty, as the other constructor got it, and m_playTime
    // untouched.
    if (const UIEffectContent* const row = HolderManager::m_UIEffectHolder.GetStaticInfo(effectID)) {
        m_effectPath = row->EffectPath;
        m_playTime = row->Time;
    }
}

CUIEffectLoading::CUIEffectLoading(const std::string& effectpath, engine::Object* parent, Handler<> loadComplete)
    : OnEffectLoadComplete(std::move(loadComplete)), m_parentObj(parent), m_effectPath(effectpath) {}

} // namespace game
