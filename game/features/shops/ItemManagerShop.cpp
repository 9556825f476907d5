// The shops of items: gold, secret and sponsor shop. What things cost, and what they bring when they are sold.
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

namespace {

using Item = engine::Ref<ItemData>;

constexpr int32_t ShelfSize = 3;
// Seconds: ten minutes here, one hour for the secret and the sponsor shop below.
constexpr int32_t GoldShopTime = 600;
constexpr int32_t DiamondShopTime = 3600;
constexpr int32_t LuckOfShop = 200;

// --- the secret and the sponsor shop, whose tables have the same form ---

namespace eWare {
enum Value : uint8_t { Item = 1, Equip = 2 };
}

// The first number of ItemList is the ID. The second is passed on to CreateEquip for equipment and
// is the count for everything else. A shorter list gives no ware, and MakeOffers then leaves that
// place of the shelf empty.
Item MakeWare(const auto& content) {
    const IntList& args = content.ItemList;
    if (args.size() < 2) {
        return {};
    }
    if (content.ItemType == eWare::Equip) {
        return ItemManager::GetInst().CreateEquip(args[0], static_cast<uint8_t>(args[1]), Hero().Level(),
                                                  eDropBattleType::Shop);
    }
    const Item item = Hero().MakeRecord<ItemData>();
    item->ItemID = args[0];
    item->Num = args[1];
    return item;
}

// Rows may be drawn twice.
template <class Offer>
std::vector<engine::Ref<Offer>> MakeOffers(const auto& table, const BaseData& owner) {
    std::vector<engine::Ref<Offer>> offers;
    std::vector<int32_t> ids;
    for (const auto& [id, row] : table.GetDict()) {
        ids.push_back(id);
    }
    for (int32_t pos = 0; pos < ShelfSize && !ids.empty(); ++pos) {
        const int32_t id = engine::Random::Pick(ids);
        if (const Item ware = MakeWare(*table.GetStaticInfo(id))) {
            ware->Pos = pos;
            offers.push_back(owner.MakeRecord<Offer>());
            // The row's ID and the hero's level are kept with the offer, as later price queries
            // take a row and a level, and the hero may have risen by then.
            offers.back()->ShopID = id;
            offers.back()->Level = Hero().Level();
            offers.back()->SetShopItemData(ware);
        }
    }
    return offers;
}

template <class Offer>
engine::Ref<Offer> OfferAt(const std::vector<engine::Ref<Offer>>& offers, int32_t pos) {
    // Searches by the place noted in the ware, not by index, because the list can have gaps. With
    // wares at places 0 and 2, asking for place 2 finds the second entry, and asking for 1 finds
    // none.
    const auto found = std::ranges::find_if(
        offers, [&](const auto& offer) { return offer->ShopItemData() && offer->ShopItemData()->Pos() == pos; });
    return found == offers.end() ? engine::Ref<Offer>() : *found;
}

int32_t DiamondPrice(const auto* content, int32_t level) {
    if (!content) {
        return 0;
    }
    // Equipment gets dearer every ten levels: at level 37 the factor is 37 / 10 + 1 = 4, so a row
    // price of 20 becomes 80. A level of 0 or less stands for the hero's present one. The factor
    // has 64 bits, so the product cannot overflow before ToInt32 narrows it.
    const int64_t factor = content->ItemType == eWare::Equip ? (level > 0 ? level : Hero().Level()) / 10 + 1 : 1;
    return engine::ToInt32(content->ItemPrice * factor);
}

} // namespace

// --- offers ---

void ItemManager::RefreshShop(bool automatic) {
    if (!Player().MyAvatarData) {
        return;
    }
    AvatarData& hero = Hero();
    // Only an automatic refresh restarts the countdown, in the save and in the timer alike. Any
    // other changes the wares and lets the time run on.
    if (automatic) {
        hero.LeftShopRefreshTime = GoldShopTime;
        CTimerManager::GetInst().SetShopLeftTime(GoldShopTime);
    }
    hero.ClearShopItem();
    for (int32_t pos = 0; pos < ShelfSize; ++pos) {
        // Each place has an even chance of an item or a piece of equipment. A draw that brings
        // nothing leaves the place empty.
        const Item ware = engine::Random::Below(2) == 1
                              ? RandomCreateItem(hero.Level())
                              : CreateEquipExtra(hero.Level(), LuckOfShop, 0, eDropBattleType::Shop);
        if (ware && !ware->IsLost()) { // there may be no piece for a hero of that level
            ware->Pos = pos;
            hero.AddShopItem(ware, false);
        }
    }
    hero.SaveShopItem();
}

ItemManager::Item ItemManager::RandomCreateItem(int32_t level) const {
    const auto isBook = [](int32_t id) {
        return id == DEFINE::ITEM_BOOK_STRENGTH_ID || id == DEFINE::ITEM_BOOK_AGILITY_ID ||
               id == DEFINE::ITEM_BOOK_INTELLIGENCE;
    };
    std::vector<int32_t> candidates;
    for (const auto& [id, row] : HolderManager::m_ItemHolder.GetDict()) {
        // Takes IDs from 48,000,000 to 48,999,999, without the three books and without items above
        // the given level.
        if (id / 1'000'000 == 48 && !isBook(id) && row.Level <= level) {
            candidates.push_back(id);
        }
    }
    if (candidates.empty()) {
        return {};
    }
    const Item item = Hero().MakeRecord<ItemData>();
    item->ItemID = engine::Random::Pick(candidates);
    item->Num = 1;
    item->IsNew = true;
    return item;
}

void ItemManager::RefreshSecretShop(bool resetTime) {
    if (!Player().MyAvatarData) {
        return;
    }
    AvatarData& hero = Hero();
    // Without resetTime the offers change but the shop closes when it would have anyway.
    if (resetTime) {
        hero.LeftSecretShopTime = DiamondShopTime;
        CTimerManager::GetInst().SerSecretShopLeftTime(DiamondShopTime);
    }
    hero.ClearSecretShopItem();
    for (const auto& offer : MakeOffers<SecretShopData>(HolderManager::m_SecretShopHolder, hero)) {
        hero.AddSecretShopItem(offer, false);
    }
    hero.SaveSecretShopItem();
}

void ItemManager::RefreshSponsorShop(bool resetTime) {
    if (!Player().MyAvatarData) {
        return;
    }
    // These offers belong to the account, not the hero, but making them needs his level, hence the
    // check above.
    ForverData& account = Account();
    if (resetTime) {
        account.LeftSponsorShopTime = DiamondShopTime;
        CTimerManager::GetInst().SerSponsorShopLeftTime(DiamondShopTime);
    }
    account.ClearSponsorShopItem();
    for (const auto& offer : MakeOffers<SponsorShopData>(HolderManager::m_SponsorShopHolder, account)) {
        account.AddSponsorShopItem(offer, false);
    }
    account.SaveSponsorShopItem();
}

void ItemManager::BuyItem(int32_t pos) {
    // Only takes the ware off the shelf; the price is a separate matter of BuyPrice.
    Hero().RemoveShopItem(RecordAt(Hero().ShopData(), pos));
}

void ItemManager::BuySecretItem(int32_t pos) {
    Hero().RemoveSecretShopItem(OfferAt(Hero().SecretShopData(), pos));
}

void ItemManager::BuySponsorItem(int32_t pos) {
    ForverData& account = Account();
    account.RemoveSponsorShopItem(OfferAt(account.SponsorShopData(), pos));
}

// --- prices ---

int32_t ItemManager::GetBaseBuyPrice(const Item& item) const {
    const int32_t id = item->ItemID();
    if (IsEquipID(id)) {
        // Level 20, quality 3 and 4 attributes make 20 * 3 * 4 * 100 = 24000. The first factor is
        // widened so that the whole product is computed in 64 bits.
        return engine::ToInt32(int64_t{item->EquipLevel()} * item->Quality() * item->ItemAttrCount() * 100);
    }
    const ItemContent* const row = ItemRow(id);
    // An item without a row costs 100.
    return row ? row->BasePrice : 100;
}

int32_t ItemManager::BuyPrice(const Item& item) const {
    return item ? TarotManager::GetInst().CorrectPrice(GetBaseBuyPrice(item), eTarotEffectType::ShopItemPrice) : 0;
}

// Other than elsewhere, only the result is cut to a whole number.
int32_t ItemManager::GetRefreshGold() const {
    const TarotManager& tarot = TarotManager::GetInst();
    double price = Hero().Level() * 50.0;
    price += tarot.GetTarotAttr(price, eTarotEffectType::RefreshPrice, true);
    // Works on the price that the line before has already changed, so the two corrections build on
    // each other. At level 20 the base is 1000; if the first adds 100, the second starts from
    // 1100.
    price += tarot.GetTarotAttr(price, eTarotEffectType::RefreshPrice, false);
    return std::max(engine::ToInt32(price), 0);
}

int32_t ItemManager::GetSecretPrice(const SecretShopContent* content, int32_t level) const {
    return DiamondPrice(content, level);
}

int32_t ItemManager::GetSponsorPrice(const SponsorShopContent* content, int32_t level) const {
    return DiamondPrice(content, level);
}

// --- selling ---

int32_t ItemManager::SellPrice(const Item& item) const {
    // A fifth of the base price, rounded down and without the tarot correction: 24000 brings 4800,
    // and a base price below 5 brings nothing.
    return item && TakesCell(ItemRow(item->ItemID())) ? GetBaseBuyPrice(item) / 5 : 0; // the bag shows nothing else
}

int64_t ItemManager::SellItem(const Item& item, bool bSave) {
    if (!item || item->gameDataStr.empty() || EntryPrice::IsPledged(item->ItemID())) { // sold already, or spent
        return 0;
    }
    const int64_t gold = int64_t{item->Num()} * SellPrice(item);
    // What brings no gold stays in the bag. The sum is returned and not added to the player's gold
    // here, so the caller has to do that. Three items with a base price of 100 give 3 * 20 = 60.
    if (gold != 0) {
        RemoveItem(item, bSave, true);
    }
    return gold;
}

} // namespace game
