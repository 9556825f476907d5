#include "game/ui/ConnectFramework.hpp"

#include "engine/ui/Label.hpp"
#include "game/core/Common.hpp"
#include "game/core/CorePort.hpp"
#include "game/save/SavePort.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/HUDTextMediator.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

void ConnectFramework() {
    engine::Label::SetTextSource([](int32_t id) { return Common::GetText(id); });

    corePort.UITool.ReleaseShieldMaterial = [] { UITool::ReleaseShieldMaterial(); };
    corePort.UIManager.ResetFont = [](eLanguageType current, eLanguageType next) {
        UIManager::GetInst().ResetFont(current, next);
    };
    savePort.UIManager.SetCommonGold = [](int32_t gold) { UIManager::GetInst().SetCommonGold(gold); };
    savePort.UIManager.SetCommonDiamond = [](int32_t diamonds) { UIManager::GetInst().SetCommonDiamond(diamonds); };
    savePort.UIManager.UpdateExp = [] { UIManager::GetInst().Tell("UpdateExp"); };

    corePort.HUDTextMediator.PreloadUI = [] { // awards as well: while they load, all but the last would be lost
        HUDTextMediator::GetInst().PreloadUI();
        HUDAwardMediator::GetInst().PreloadUI();
    };
    savePort.HUDAwardMediator.ShowAward = [](int32_t itemID, uint8_t quality, int32_t count) {
        HUDAwardMediator::GetInst().ShowAward(itemID, quality, count);
    };
    savePort.HUDTextMediator.ShowTextTip = [](const std::string& text, engine::Color color) {
        HUDTextMediator::GetInst().ShowTextTip(text, color);
    };
    savePort.PopFrameMediator.SetPopFrameText = Ask;
}

} // namespace game
