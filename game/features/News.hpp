// What the managers tell every open screen (UIManager::Tell), and the arguments that come with it.
#pragma once

namespace game::News {

constexpr const char* DoEquip = "DoEquip"; // the piece put on, and the one that went back to the bag, if any
constexpr const char* UnEquip = "UnEquip"; // the piece, and where it was worn (eEquipPos)
constexpr const char* UpdateUseItem = "UpdateUseItem";   // the hero has more or fewer potions
constexpr const char* RefreshMission = "RefreshMission"; // other missions than before

constexpr const char* ReceiveItem = "ReceiveItem";         // the record of the bag that holds it now
constexpr const char* LoseItems = "LoseItems";             // some pieces of the bag were sold or split at once
constexpr const char* ChongzhuSuccess = "ChongzhuSuccess"; // the attribute that was reforged
constexpr const char* FumoSuccess = "FumoSuccess";         // a piece was enchanted
constexpr const char* GetInItem = "GetInItem";             // the record that left the bag, and that of the depot
constexpr const char* GetOutItem = "GetOutItem"; // the record of the bag that holds it now, and the place in the depot

constexpr const char* UpdateExp = "UpdateExp";         // of the hero
constexpr const char* UpdateHpAndMp = "UpdateHpAndMp"; // of the hero

constexpr const char* Support = "Support"; // the player has paid, or watched an advert: a gift may wait for him

constexpr const char* NewDay = "NewDay"; // the calendar has moved on

// A countdown has brought something new.
constexpr const char* RefreshShop = "RefreshShop";
constexpr const char* RefreshSkillShop = "RefreshSkillShop";
constexpr const char* RefreshMercenary = "RefreshMercenary";
constexpr const char* RefreshSponsorShop = "RefreshSponsorShop";
constexpr const char* CreateTarot = "CreateTarot";
constexpr const char* InitLotteryEveryday = "InitLotteryEveryday";
constexpr const char* CloseSecretShop = "CloseSecretShop"; // its time is over: whoever is in it leaves

} // namespace game::News
