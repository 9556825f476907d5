#include "game/features/ConnectFeatures.hpp"

#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/features/shops/LotteryManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/save/SavePort.hpp"

namespace game {

namespace {

void ConnectItems() {
    auto& slots = savePort.ItemManager;
    slots.GetEquipAttrValue = [] { return ItemManager::GetInst().GetEquipAttrValue(); };
    slots.EquipSpecialAddLevel = [] { return ItemManager::GetInst().EquipSpecialAddLevel(); };
    slots.EquipSpecialAddDrop = [] { return ItemManager::GetInst().EquipSpecialAddDrop(); };
    slots.EquipSpecialSkillList = [] { return ItemManager::GetInst().EquipSpecialSkillList(); };
    slots.AddItem = [](int32_t itemID, int32_t count) { ItemManager::GetInst().AddItem(itemID, count); };
    slots.RefreshShop = [](bool automatic) { ItemManager::GetInst().RefreshShop(automatic); };
}

void ConnectSkills() {
    auto& slots = savePort.SkillManager;
    slots.GetTechAttrDict = [] { return SkillManager::GetInst().GetTechAttrDict(); };
    slots.CountTechByAttr = [](auto& sum, double strength, double agility, double intelligence) {
        SkillManager::GetInst().CountTechByAttr(sum, strength, agility, intelligence);
    };
    slots.JewelSkillUpList = [] { return SkillManager::GetInst().JewelSkillUpList(); };
    slots.RefreshShop = [](bool automatic) { SkillManager::GetInst().RefreshShop(automatic); };
    slots.SetLeftTime = [](int32_t seconds) { SkillManager::GetInst().SetLeftTime(static_cast<float>(seconds)); };
}

void ConnectMercenaries() {
    auto& slots = savePort.MercenaryManager;
    slots.RefreshMercenary = [](bool automatic) { return MercenaryManager::GetInst().RefreshMercenary(automatic); };
    slots.CreateMercenary = [](int32_t mercenaryID, int32_t pos, bool special) {
        return MercenaryManager::GetInst().CreateMercenary(mercenaryID, pos, special);
    };
    slots.EmployMercenary = [](const auto& mercenary, bool fromShop) {
        return MercenaryManager::GetInst().EmployMercenary(mercenary, fromShop);
    };
}

void ConnectGrowth() {
    savePort.FuwenManager.CheckFuwenEffect = [](int32_t type) {
        return FuwenManager::GetInst().CheckFuwenEffect(type);
    };
    savePort.TarotManager.GetTarotAttr = [](double base, int32_t type, bool amounts) {
        return TarotManager::GetInst().GetTarotAttr(base, type, amounts);
    };
    savePort.TarotManager.CreateTarot = [](bool) { TarotManager::GetInst().CreateTarot(); };
    savePort.GodRoadManager.GetExtraArg = [](int32_t type) { return GodRoadManager::GetInst().GetExtraArg(type); };
    savePort.ReliceManager.GetExtraArg = [](int32_t type) { return ReliceManager::GetInst().GetExtraArg(type); };
}

void ConnectProgress() {
    savePort.MissionManager.RefreshMissionEveryday = [] { MissionManager::GetInst().RefreshMissionEveryday(); };
    savePort.AchieveManager.UpdateAchieve = [](int32_t type, int32_t progress) {
        AchieveManager::GetInst().UpdateAchieve(type, progress);
    };
    savePort.OpenManager.IsOpen = [](int32_t openID) { return OpenManager::GetInst().IsOpen(openID); };
    savePort.OpenManager.InitOpenDict = [](bool newPlayer) { OpenManager::GetInst().InitOpenDict(newPlayer); };
}

void ConnectCountdowns() {
    // With the number of seconds, which records keep in whole ones.
    const auto start = [](void (CTimerManager::*timer)(float)) {
        return [=](int32_t seconds) { (CTimerManager::GetInst().*timer)(static_cast<float>(seconds)); };
    };
    auto& slots = savePort.CTimerManager;
    slots.SetShopLeftTime = start(&CTimerManager::SetShopLeftTime);
    slots.SerSecretShopLeftTime = start(&CTimerManager::SerSecretShopLeftTime);
    slots.SetMercenaryShopLeftTime = start(&CTimerManager::SetMercenaryShopLeftTime);
    slots.SerSponsorShopLeftTime = start(&CTimerManager::SerSponsorShopLeftTime);
    slots.SetTarotLeftTime = start(&CTimerManager::SetTarotLeftTime);
    slots.SetLotteryTime = start(&CTimerManager::SetLotteryTime);
    slots.SetTowerTime = start(&CTimerManager::SetTowerTime);
    slots.SetForverTime = start(&CTimerManager::SetForverTime);

    savePort.LotteryManager.ClearLottery = [] { LotteryManager::GetInst().ClearLottery(); };
    savePort.LotteryManager.InitLotteryEveryday = [] { LotteryManager::GetInst().InitLotteryEveryday(); };
}

} // namespace

void ConnectFeatures() {
    ConnectItems();
    ConnectSkills();
    ConnectMercenaries();
    ConnectGrowth();
    ConnectProgress();
    ConnectCountdowns();
    savePort.FeaturesConnected = true;
}

} // namespace game
