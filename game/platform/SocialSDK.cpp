/*
 * Turns rewards, given as text, into goods for the player. Each reward passes through Give, which
 * tells a plain number from a record with fields parted by '$'. Numbers go to GiveByNumber, where
 * some stand for currencies, packs or unlocks and the rest are item ids. Records describe a piece
 * of equipment or a mercenary and need a hero to receive them.
 */
#include "game/platform/SocialSDK.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/texts/MyConvert_Convert.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

using MyConvert_Convert::ToByte;
using MyConvert_Convert::ToInt32;

namespace {

// "1~2" becomes the list 1, 2; `read` converts each piece.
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
    // "2001$3$10$0$1~2" means equipment 2001 of quality 3 and level 10, special skill 0,
    // attributes 1 and 2. With too few fields at() throws, and as all fields are read before
    // anything is made, such a record changes nothing.
    const auto fields = engine::Split(record, '$');
    const int32_t equipID = ToInt32(fields.at(0));
    const uint8_t quality = ToByte(fields.at(1));
    const int32_t level = ToInt32(fields.at(2));
    const int32_t extraSkill = ToInt32(fields.at(3));
    const std::vector<uint8_t> attrTypes = ReadList<uint8_t>(fields.at(4), ToByte);

    FuwenManager::GetInst().ForceActiveEquipFuwen(); // runes add to equipment as it is made
    ItemManager& items = ItemManager::GetInst();
    items.AddEquip(items.CreateSpecifiedEquip(equipID, quality, level, extraSkill, attrTypes));
}

// "mercenary$skill~skill"
void GiveMercenary(const std::string& record) {
    const auto fields = engine::Split(record, '$');
    // Give passes only text with a '$' in it, so there are at least two fields.
    const int32_t mercenaryID = ToInt32(fields.at(0));
    Player().GiveFriend(mercenaryID, ReadList<int32_t>(fields.at(1), ToInt32));
}

// Without a hero nothing happens. Otherwise the weapon gets the highest grade, 7, with no
// experience towards a next one; the skill and the avatar card are updated after that.
void GiveBestWeapon() {
    if (Player().MyAvatarData) {
        Hero().WeaponExp = 0;
        Hero().WeaponQuality = 7;
        WeaponManager::GetInst().ReplaceActiveSkill();
        Player().UpdateAvatarCard();
    }
}

// Marks each row of the challenge table as won. ClimbWonFloors comes last, when the wins and the
// tower floor are set.
void WinEveryChallenge() {
    ForverData& account = Account();
    for (const auto& [challengeID, row] : HolderManager::m_ChallengeHolder.GetDict()) {
        account.SetChallengeSuccess(challengeID);
    }
    account.TowerFloor = 29;
    account.ClimbWonFloors();
}

void AddItem(int32_t itemID, int32_t count) {
    ItemManager::GetInst().AddItem(itemID, count);
}

// One of each item that the table sorts as DiamoneItem.
void GiveEveryJewel() {
    for (const auto& [itemID, row] : HolderManager::m_ItemHolder.GetDict()) {
        if (row.Sort == eItemType::DiamoneItem) {
            AddItem(itemID, 1);
        }
    }
}

// Three stones for each rune; a stone that several runes share is added once for each of them.
void GiveStonesOfEveryRune() {
    for (const auto& [fuwenID, row] : HolderManager::m_FuwenHolder.GetDict()) {
        AddItem(row.RedItemID, 1);
        AddItem(row.GreenItemID, 1);
        AddItem(row.BlueItemID, 1);
    }
}

// The amount counts for gold, both kinds of diamonds and plain items. The other cases give fixed
// goods, whatever amount was sent.
void GiveByNumber(int32_t id, int32_t amount) {
    switch (id) {
    case DEFINE::ITEM_GOLD:
        Player().AddGold(amount, true);
        break;
    case DEFINE::ITEM_DIAM: // as if paid for
        Player().AddDiamond(amount, true);
        Account().TotalPay += amount;
        // The state moves from 0 to 1 when the total reaches the threshold; a state that has
        // already moved on is not set back.
        if (Account().TotalPay() >= DEFINE::TOTAL_PLAY_NUM && Account().TotalPayState() == 0) {
            Account().TotalPayState = 1;
        }
        break;
    // The same diamonds, but they do not count towards TotalPay.
    case DEFINE::ITEM_DIAM_FREE:
        Player().AddDiamond(amount, true);
        break;
    case DEFINE::ITEM_DOUBLE_SPEED:
        Account().FirstRecharge = 2;
        break;
    case DEFINE::ITEM_DROP_NUM:
        // Sets the state directly, without regard to the total.
        Account().TotalPayState = 1;
        break;
    case DEFINE::ITEM_SUIT_JEWEL:
        GiveEveryJewel();
        break;
    case DEFINE::ITEM_SUIT_FUWEN:
        GiveStonesOfEveryRune();
        break;
    case DEFINE::ITEM_SUIT_WEAPON:
        GiveBestWeapon();
        break;
    case DEFINE::ITEM_SUIT_GOD:
        AddItem(DEFINE::GOD_ROAD_ITEM_ID, 500);
        AddItem(DEFINE::ITEM_RELICE_RED, 90000);
        AddItem(DEFINE::ITEM_RELICE_GREEN, 90000);
        AddItem(DEFINE::ITEM_RELICE_YELLOW, 90000);
        break;
    case DEFINE::ITEM_SUIT_FULL_LEVEL:
        Player().LevelUp(400);
        break;
    case DEFINE::ITEM_GIFT:
        // The packs take the same way as a bought article, through PayCallBack with the shop row's
        // number.
        Player().PayCallBack(DEFINE::GIFT_SHOP_ID);
        break;
    case DEFINE::ITEM_GIFT_FIRST:
        Player().PayCallBack(DEFINE::GIFT_FIRST_SHOP_ID);
        break;
    case DEFINE::HERO_GIFT:
        Player().PayCallBack(DEFINE::HERO_GIFT_SHOP_ID);
        break;
    case DEFINE::YIRUISI_GIFT:
        Player().PayCallBack(DEFINE::SPECIIAL_HERO_GIFT_SHOP_ID);
        break;
    case DEFINE::MERCENARY_GIFT:
        Player().PayCallBack(DEFINE::MERCENARY_GIFT_SHOP_ID);
        break;
    case DEFINE::UNLOCK_ALL:
        WinEveryChallenge();
        break;
    default:
        // No special number, so it is taken as the id of an item.
        AddItem(id, amount);
    }
}

void Give(const SocialReward& reward) {
    // "2001" is a number, "2001$3$10$0$1~2" a record.
    const bool isRecord = reward.typeID.find('$') != std::string::npos;
    if (!isRecord) {
        const int32_t id = ToInt32(reward.typeID);
        MyLog::Log(engine::Concat("Set itemiD =======", id));
        GiveByNumber(id, engine::ToInt32(reward.value));
    } else if (!Player().MyAvatarData) {
        // A record is dropped here, not kept for a later hero. Plain numbers do not pass this
        // check.
        MyLog::Log(engine::Concat("no hero for ", reward.typeID));
    } else if (reward.name.find("装备ID") != std::string::npos) {
        // The number alone does not tell equipment from mercenaries, so the reward's name decides.
        // A record whose name has neither mark gives nothing.
        GiveEquipment(reward.typeID);
    } else if (reward.name.find("佣兵ID") != std::string::npos) {
        GiveMercenary(reward.typeID);
    }
}

} // namespace

void SocialSDK::ShowPanel() {
    Announce(Common::GetText(Texts::NoLettersTonight));
}

void OnHuddleRewards(const std::vector<SocialReward>& rewards) {
    for (const SocialReward& reward : rewards) {
        // Guarded one by one, so that a reward that fails does not keep the following ones from
        // being given.
        engine::Guarded([&] { Give(reward); });
    }
}

} // namespace game
