#include "game/ui/ConnectFramework.hpp"

#include "engine/ui/Label.hpp"
#include "game/core/Common.hpp"
#include "game/core/CorePort.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/HUDTextMediator.hpp"
#include "game/ui/notices/PopFrameMediator.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

void ConnectFramework() {
    engine::Label::SetTextSource([](int32_t id) { return Common::GetText(id); });

    corePort.UITool.ReleaseShieldMaterial = [] { UITool::ReleaseShieldMaterial(); };
    corePort.UIManager.ResetFont = [](eLanguageType current, eLanguageType next) {
        UIManager::GetInst().ResetFont(current, next);
    };

    corePort.HUDTextMediator.PreloadUI = [] { // awards as well: while they load, all but the last would be lost
        HUDTextMediator::GetInst().PreloadUI();
        HUDAwardMediator::GetInst().PreloadUI();
        PopFrameMediator::GetInst().PreloadUI(); // while it loads, what the question is about could still be changed
    };
}

} // namespace game
