// Steps for journeys with a hero, besides those in game/features/dev/HeroSteps.cpp:
//
//   enrich      gold, a worn piece of equipment with attributes, a trained skill
//   die         the program is killed and cannot save anything more
//   spend 45    gold, and quits in the same frame
//   state 3     the game goes to this state: 1 loads, 2 is the title, 3 the town
//   settings    as the town's button opens them
#include "engine/app/Journey.hpp"
#include "engine/base/Text.hpp"
#include "engine/host/Platform.hpp"
#include "game/core/CorePort.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/ui/battle/PauseGameMediator.hpp"

#include <csignal>

using namespace game;
using engine::Journey;

namespace {

bool Enrich(const std::string&) {
    AvatarDataManager& player = AvatarDataManager::GetInst();
    player.AddGold(345, false);
    const auto item = player.MyAvatarData->MakeRecord<ItemData>();
    item->ItemID = 30100001;
    item->Quality = eItemQuality::Gold;
    for (const auto& [key, value] : {std::pair(eEquipAttr::ATTR_ATTACK, 12.5), {eEquipAttr::ATTR_CRITRATE, 0.25}}) {
        const auto attribute = item->MakeRecord<ItemAttr>();
        attribute->Key = key;
        attribute->Value = value;
        item->AddItemAttr(attribute, true);
    }
    player.MyAvatarData->AddEquip(item, true);
    player.MyAvatarData->SkillData().front()->Level = 4;
    return true;
}

bool Die(const std::string&) {
    return std::raise(SIGKILL) == 0;
}

bool SpendAndQuit(const std::string& gold) {
    AvatarDataManager::GetInst().AddGold(-engine::ParseInt32(gold).value_or(0), false);
    engine::Platform::RequestQuit();
    return true;
}

bool GoToState(const std::string& state) {
    corePort.ClientMain.SetGameState(static_cast<eGameState>(engine::ParseInt32(state).value_or(0)));
    return true;
}

bool OpenSettings(const std::string&) {
    PauseGameMediator::GetInst().Open(true);
    return true;
}

[[maybe_unused]] const bool added = [] {
    Journey::AddStep("enrich", Enrich);
    Journey::AddStep("die", Die);
    Journey::AddStep("spend", SpendAndQuit);
    Journey::AddStep("state", GoToState);
    Journey::AddStep("settings", OpenSettings);
    return true;
}();

} // namespace
