/*
 * Fills the function slots of the labels, corePort and savePort, so that these reach texts, fonts
 * and the money display without knowing the interface classes.
 */
#include "game/ui/framework/ConnectFramework.hpp"

#include "engine/ui/Label.hpp"
#include "game/core/Common.hpp"
#include "game/core/CorePort.hpp"
#include "game/save/SavePort.hpp"
#include "game/ui/framework/UIManager.hpp"
#include "game/ui/framework/UITool.hpp"

namespace game {

void ConnectFramework() {
    engine::Label::SetTextSource([](int32_t id) { return Common::GetText(id); });

    corePort.ReleaseShieldMaterial = [] { UITool::ReleaseShieldMaterial(); };
    // GetInst stands inside the lambda, so the manager is fetched when the slot is called, not
    // while connecting.
    corePort.ResetFont = [](eLanguageType current, eLanguageType next) {
        UIManager::GetInst().ResetFont(current, next);
    };
    savePort.UIManager.SetCommonGold = [](int32_t gold) { UIManager::GetInst().SetCommonGold(gold); };
    savePort.UIManager.SetCommonDiamond = [](int32_t diamonds) { UIManager::GetInst().SetCommonDiamond(diamonds); };
}

} // namespace game
