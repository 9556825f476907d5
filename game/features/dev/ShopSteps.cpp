// What journeys can do in the town, as its people do it for the player. Prices are paid. What is refused fails the
// journey.
//
//   buy 0, learn 1, hire 2    the offer at that place of the gold, the skill and the mercenary shop
//   restock                   the countdowns of all shops and the wheel end; the stranger leaves
//   sell 48000004             all of that item
//   use 48000004 3            so many of it
//   reforge, enchant          the first piece of equipment in the bag
//   split                     all pieces in the bag
//   transmute 49000001 3 3    three things of the bag, by their ids
//   collect 1                 raises a monster of the collection
//   store 48000004, fetch 0   into the first page of the depot, and out of that place
//   spin                      the lottery's wheel
//   fate 3                    a random event
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/dev/Steps.hpp"
#include "game/features/forge/TransformManager.hpp"
#include "game/features/growth/CollectManager.hpp"
#include "game/features/items/Gains.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/features/shops/LotteryManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

using namespace Steps;

namespace {

ItemManager& Items() {
    return ItemManager::GetInst();
}

engine::Ref<ItemData> Find(int32_t itemID) {
    const auto item = Items().FindItem(itemID);
    Require(bool(item), "it is not in the bag");
    return item;
}

void Pay(int32_t gold) {
    Require(gold == 0 || Player().AddGold(-gold, true), "there is too little gold");
}

template <class T>
engine::Ref<T> OfferAt(const std::vector<engine::Ref<T>>& offers, const std::string& place) {
    const engine::Ref<T> offer = RecordAt(offers, Number(place));
    Require(bool(offer), "nothing is offered there");
    return offer;
}

// --- shops ---

void Buy(const std::string& place) {
    const auto offer = OfferAt(TheHero().ShopData(), place);
    Require(!Items().IsBagFull(offer->ItemID()), "the bag is full");
    Pay(Items().BuyPrice(offer));
    Items().BuyItem(offer->Pos());
    Items().AddItem(offer);
}

void Learn(const std::string& place) {
    const auto offer = OfferAt(TheHero().SkillShopData(), place);
    const int32_t price = SkillManager::GetLearnPrice(*offer);
    Require(Account().Gold() >= price, "there is too little gold");
    Require(SkillManager::GetInst().LearnSkillFromShop(offer->Pos()), "it cannot be learned");
    Pay(price);
}

void Hire(const std::string& place) {
    const auto offer = OfferAt(TheHero().MercenaryShopData(), place);
    Require(MercenaryManager::GetInst().EmployMercenary(offer, true), "it cannot be hired");
}

void Restock(const std::string&) {
    constexpr float Now = 0.01f;
    CTimerManager& timers = CTimerManager::GetInst();
    timers.SetShopLeftTime(Now);
    timers.SetMercenaryShopLeftTime(Now);
    timers.SerSponsorShopLeftTime(Now);
    timers.SerSecretShopLeftTime(Now);
    timers.SetLotteryTime(Now);
}

void Sell(const std::string& itemID) {
    const int64_t gold = Items().SellItem(Find(Number(itemID)), true);
    Require(Player().AddGold(gold, true), "it is worth nothing");
}

void Spin(const std::string&) {
    const auto prize = LotteryManager::GetInst().Doit();
    Require(bool(prize), "the wheel does not turn");
    prize->deleteKey();
    GainItem(prize->ItemID(), prize->Num());
}

// --- the smith ---

engine::Ref<ItemData> FirstEquip() {
    const auto& bag = TheHero().ItemData();
    const auto found = std::ranges::find_if(bag, [](const auto& item) { return IsEquipID(item->ItemID()); });
    Require(found != bag.end(), "there is no equipment in the bag");
    return *found;
}

void Reforge(const std::string&) {
    const auto equip = FirstEquip();
    Require(Items().ChongzhuItem(equip, equip->GetItemAttr(0)), "it cannot be reforged");
}

void Enchant(const std::string&) {
    Require(Items().FumoEquip(FirstEquip()) == ItemManager::Enchanting::Done, "it cannot be enchanted");
}

void Split(const std::string&) {
    std::vector<engine::Ref<ItemData>> equips = TheHero().ItemData();
    std::erase_if(equips, [](const auto& item) { return !IsEquipID(item->ItemID()); });
    Items().MultiSplit(equips);
}

void Transmute(const std::string& itemIDs) {
    Require(TransformManager::GetInst().MultiTransfer(Numbers(itemIDs)).errorCode == TransformManager::Error::None,
            "nothing comes of it");
}

// --- the rest of the town ---

void UseItems(const std::string& arguments) {
    const std::vector<int32_t> itemAndCount = Numbers(arguments);
    Require(itemAndCount.size() == 2, "an item is an id and a number");
    const auto item = Find(itemAndCount[0]);
    const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(item->ItemID());
    const bool asksFirst = row && row->ScriptID == eItemUseType::PhypleMap;
    Require(Items().UseItem(item, itemAndCount[1]) || asksFirst, "it is not used up");
}

void Collect(const std::string& collectID) {
    Require(CollectManager::GetInst().QualityUp(Number(collectID)) == CollectManager::Raising::Done,
            "it cannot be raised");
}

void Store(const std::string& itemID) {
    const auto item = Find(Number(itemID));
    const int32_t pos = Items().GetDepotEmptyPos(0, item->ItemID());
    Require(pos >= 0, "the depot is full");
    Items().GetInItem(item, pos);
}

void Fetch(const std::string& place) {
    const auto item = Account().GetDepotItem(Number(place));
    Require(bool(item), "nothing lies there");
    Items().GetOutItem(item);
}

void MeetFate(const std::string& eventID) {
    const RandomEventContent* const event = HolderManager::m_RandomEventHolder.GetStaticInfo(Number(eventID));
    Require(event, "there is no such event");
    Items().RandomEvent(*event);
}

[[maybe_unused]] const bool added = [] {
    Add("buy", Buy);
    Add("learn", Learn);
    Add("hire", Hire);
    Add("restock", Restock);
    Add("sell", Sell);
    Add("spin", Spin);
    Add("reforge", Reforge);
    Add("enchant", Enchant);
    Add("split", Split);
    Add("transmute", Transmute);
    Add("use", UseItems);
    Add("collect", Collect);
    Add("store", Store);
    Add("fetch", Fetch);
    Add("fate", MeetFate);
    return true;
}();

} // namespace

} // namespace game
