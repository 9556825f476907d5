// Steps for journeys that try the program itself:
//
//   state 3     the game goes to this state: 1 loads, 2 is the title, 3 the town
//   settings    as the town's button opens them
//   die         the program is killed and cannot save anything more
//   spend 45    gold, and quits in the same frame
#include "engine/app/Journey.hpp"
#include "engine/base/Text.hpp"
#include "engine/host/Platform.hpp"
#include "game/core/CorePort.hpp"
#include "game/features/dev/Steps.hpp"
#include "game/screens/settings/PauseGameMediator.hpp"

#include <csignal>

namespace game {

namespace {

[[maybe_unused]] const bool added = [] {
    Steps::AddWithoutHero("state", [](const std::string& state) {
        corePort.ClientMain.SetGameState(static_cast<eGameState>(Steps::Number(state)));
    });
    Steps::AddWithoutHero("settings", [](const std::string&) { PauseGameMediator::GetInst().Open(true); });
    Steps::AddWithoutHero("die", [](const std::string&) { std::raise(SIGKILL); });
    Steps::Add("spend", [](const std::string& gold) {
        Player().AddGold(-Steps::Number(gold), false);
        engine::Platform::RequestQuit();
    });
    return true;
}();

} // namespace

} // namespace game
