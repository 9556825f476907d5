// Steps for journeys with a hero, as long as the game has no screen that makes one:
//
//   hero        enters it, new the first time, and logs what it owns
//   enrich      gold, a worn piece of equipment with attributes, a trained skill
//   die         the program is killed and cannot save anything more
//   spend 45    gold, and quits in the same frame
#include "engine/app/Journey.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "engine/host/Platform.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/save/SavePort.hpp"
#include "game/tables/ItemEnums.hpp"

#include <csignal>

using namespace game;
using engine::Journey;
using engine::Log::Info;

namespace {

constexpr int32_t Hero = 10101;

bool EnterHero(const std::string&) {
    AvatarDataManager& player = AvatarDataManager::GetInst();
    savePort.FeaturesConnected = true; // it can do without its first goods
    player.ForverData.AddUnlockHero(Hero);
    player.InitNewPlayerData(Hero);

    Info("Hero: has ", player.ForverData.Gold(), " gold");
    for (const auto& item : player.MyAvatarData->EquipData()) {
        Info("Hero: wears ", item->ItemID(), " of quality ", int32_t{item->Quality()});
        for (int32_t i = 0; i < item->ItemAttrCount(); ++i) {
            Info("Hero: attribute ", item->GetItemAttr(i)->Key(), " is ", item->GetItemAttr(i)->Value());
        }
    }
    for (const auto& skill : player.MyAvatarData->SkillData()) {
        Info("Hero: knows ", skill->SkillUpID(), " at level ", skill->Level());
    }
    return true;
}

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

[[maybe_unused]] const bool added = [] {
    Journey::AddStep("hero", EnterHero);
    Journey::AddStep("enrich", Enrich);
    Journey::AddStep("die", Die);
    Journey::AddStep("spend", SpendAndQuit);
    return true;
}();

} // namespace
