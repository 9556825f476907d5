#include "game/platform/SocialSDK.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/core/MyConvert_Convert.hpp"
#include "game/core/MyLog.hpp"
#include "game/platform/PlatformPort.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/save/SavePort.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/StageTables.hpp"
#include "game/ui/ScreensPort.hpp"

namespace game {

using MyConvert_Convert::ToByte;
using MyConvert_Convert::ToInt32;

namespace {

template <class T>
std::vector<T> ReadList(std::string_view text, T (*read)(std::string_view)) {
    std::vector<T> list;
    for (const std::string_view piece : engine::Split(text, '~')) {
        list.push_back(read(piece));
    }
    return list;
}

// "equipment$quality$level$special skill$attribute~attribute"
void GiveEquipment(const std::string& record) {
    const auto fields = engine::Split(record, '$');
    const int32_t equipID = ToInt32(fields.at(0));
    const uint8_t quality = ToByte(fields.at(1));
    const int32_t level = ToInt32(fields.at(2));
    const int32_t extraSkill = ToInt32(fields.at(3));
    const std::vector<uint8_t> attrTypes = ReadList<uint8_t>(fields.at(4), ToByte);

    platformPort.FuwenManager.ForceActiveEquipFuwen(); // runes add to equipment as it is made
    screensPort.ItemManager.AddEquip(
        platformPort.ItemManager.CreateSpecifiedEquip(equipID, quality, level, extraSkill, attrTypes));
}

// "mercenary$skill~skill"
void GiveMercenary(const std::string& record) {
    const auto fields = engine::Split(record, '$');
    const int32_t mercenaryID = ToInt32(fields.at(0));
    platformPort.MercenaryManager.SpecialMercenary(mercenaryID, ReadList<int32_t>(fields.at(1), ToInt32));
}

void GiveBestWeapon() {
    AvatarDataManager& player = AvatarDataManager::GetInst();
    if (player.MyAvatarData) {
        player.MyAvatarData->WeaponExp = 0;
        player.MyAvatarData->WeaponQuality = 7;
        platformPort.WeaponManager.ReplaceActiveSkill();
        player.UpdateAvatarCard();
    }
}

void WinEveryChallenge() {
    ForverData& account = AvatarDataManager::GetInst().ForverData;
    for (const auto& [challengeID, row] : HolderManager::m_ChallengeHolder.GetDict()) {
        account.SetChallengeSuccess(challengeID);
    }
    account.TowerFloor = 29;
}

void GiveByNumber(int32_t id, int32_t amount) {
    AvatarDataManager& player = AvatarDataManager::GetInst();
    const auto addItem = [](int32_t itemID, int32_t count) { savePort.ItemManager.AddItem(itemID, count); };
    switch (id) {
    case 41900101:
        player.AddGold(amount, true);
        break;
    case 41900102: // as if paid for
        player.AddDiamond(amount, true);
        player.ForverData.TotalPay += amount;
        if (player.ForverData.TotalPay() >= 1000 && player.ForverData.TotalPayState() == 0) {
            player.ForverData.TotalPayState = 1;
        }
        break;
    case 41900103:
        player.AddDiamond(amount, true);
        break;
    case 41900106:
        player.ForverData.FirstRecharge = 2;
        break;
    case 41900108:
        player.ForverData.TotalPayState = 1;
        break;
    case 90000001:
        for (const auto& [itemID, row] : HolderManager::m_ItemHolder.GetDict()) {
            if (row.Sort == 2) {
                addItem(itemID, 1);
            }
        }
        break;
    case 90000002:
        for (const auto& [fuwenID, row] : HolderManager::m_FuwenHolder.GetDict()) {
            addItem(row.RedItemID, 1);
            addItem(row.GreenItemID, 1);
            addItem(row.BlueItemID, 1);
        }
        break;
    case 90000003:
        GiveBestWeapon();
        break;
    case 90000004:
        addItem(49000007, 500);
        addItem(49000008, 90000);
        addItem(49000009, 90000);
        addItem(49000010, 90000);
        break;
    case 90000005:
        player.LevelUp(400);
        break;
    case 91000001:
        player.PayCallBack(4001);
        break;
    case 91000002:
        player.PayCallBack(4003);
        break;
    case 91000003:
        player.PayCallBack(4002);
        break;
    case 91000004:
        player.PayCallBack(4005);
        break;
    case 91000005:
        player.PayCallBack(4004);
        break;
    case 93000001:
        WinEveryChallenge();
        break;
    default:
        addItem(id, amount);
    }
}

void Give(const SocialReward& reward) {
    const bool isRecord = reward.typeID.find('$') != std::string::npos;
    if (!isRecord) {
        const int32_t id = ToInt32(reward.typeID);
        MyLog::Log(engine::Concat("Set itemiD =======", id));
        GiveByNumber(id, engine::ToInt32(reward.value));
    } else if (reward.name.find("装备ID") != std::string::npos) {
        GiveEquipment(reward.typeID);
    } else if (reward.name.find("佣兵ID") != std::string::npos) {
        GiveMercenary(reward.typeID);
    }
}

} // namespace

void OnHuddleRewards(const std::vector<SocialReward>& rewards) {
    for (const SocialReward& reward : rewards) {
        engine::Guarded([&] { Give(reward); });
    }
}

} // namespace game
