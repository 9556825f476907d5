// What journeys can do with screens, besides the steps in engine/app/Journey.hpp:
//
//   open panel_ui_shop                     any screen that tables can name; is done when it is open
//   only panel_ui_shop                     the same, and all others close before: so a player finds it
//   escape                                 opens all that tables can name: Esc has to lead back to the town
//   ask Shall we go? / tell Here we are.   a question, or a notice; the log says which answer it got
//   tip Here we are.                       white news; good and bad news: tip+ and tip-
//   award 41900101 0 500                   item or equipment, quality, count
#include "engine/app/Journey.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "game/core/GameState.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/HUDTextMediator.hpp"
#include "game/ui/notices/PopFrameMediator.hpp"

#include <sstream>
#include <stdexcept>

namespace game {

namespace {

using engine::Journey;

Journey::Step Show(PopFrameType type) {
    return [type](const std::string& text) {
        PopFrameMediator::GetInst().SetPopFrameText(type, text, [text](PopFrameMediator::ClickType answer) {
            constexpr const char* Answers[] = {"beside the box", "OK", "Cancel"};
            engine::Log::Info("\"", text, "\" was answered with ", Answers[answer]);
        });
        return true;
    };
}

Journey::Step Tip(engine::Color color) {
    return [color](const std::string& text) {
        HUDTextMediator::GetInst().ShowTextTip(text, color);
        return true;
    };
}

bool Award(const std::string& arguments) {
    std::istringstream words(arguments);
    int32_t itemID = 0, quality = 0;
    int64_t count = 0;
    if (!(words >> itemID >> quality >> count)) {
        throw std::runtime_error("an award is an id, a quality and a count");
    }
    HUDAwardMediator::GetInst().ShowAward(itemID, static_cast<uint8_t>(quality), count);
    return true;
}

bool Open(const std::string& panel) {
    if (IsStarting()) {
        return false;
    }
    BaseMediator* const screen = UIManager::GetInst().GetMediator(panel);
    if (!screen) {
        throw std::runtime_error("there is no such screen");
    }
    screen->Open();
    return screen->IsOpen();
}

bool OpenOnly(const std::string& panel) {
    const BaseMediator* const screen = UIManager::GetInst().GetMediator(panel);
    if (!IsStarting() && screen && !screen->IsOpen() && screen->State() != BaseMediator::eBaseMediatorState::Loading) {
        UIManager::GetInst().CloseAllWnd(false);
    }
    return Open(panel);
}

// Who catches no touches traps nobody.
bool EscapeFromAll(const std::string& /*arguments*/) {
    static std::vector<const PanelContent*> left;
    static bool isInside = false;
    const UIManager& screens = UIManager::GetInst();
    if (left.empty()) {
        for (const auto& [key, panel] : HolderManager::m_PanelHolder.GetDict()) {
            if (!panel.AddCollider && screens.GetMediator(panel.PanelName)) {
                left.push_back(&panel);
            }
        }
    }
    const std::string& panel = left.back()->PanelName;
    if (!isInside) {
        const bool liesOverScreens = left.back()->UIType >= eUICameraType::OrthographicThree;
        isInside = liesOverScreens ? Open(panel) : OpenOnly(panel);
        if (isInside) {
            engine::Log::Info("Escape from ", panel);
        }
    } else if (screens.IsOpen(panel) || !screens.IsOpen("panel_ui_home")) {
        screens.TapWayBack();
    } else {
        isInside = false;
        left.pop_back();
    }
    return left.empty();
}

[[maybe_unused]] const bool added = [] {
    Journey::AddStep("open", Open);
    Journey::AddStep("only", OpenOnly);
    Journey::AddStep("escape", EscapeFromAll);
    Journey::AddStep("ask", Show(PopFrameType::okCancelButton));
    Journey::AddStep("tell", Show(PopFrameType::singleOkButton));
    Journey::AddStep("tip", Tip(HUDTextMediator::White));
    Journey::AddStep("tip+", Tip(HUDTextMediator::Green));
    Journey::AddStep("tip-", Tip(HUDTextMediator::Red));
    Journey::AddStep("award", Award);
    return true;
}();

} // namespace

} // namespace game
