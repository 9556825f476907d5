/*
 * Checks what the gold shop, the two diamond shops and the skill shop put on offer, what they
 * charge and what a purchase leaves behind. The fixture fills the item and equipment tables with a
 * handful of rows, and tests that need shop or skill rows add them before the first refresh, since
 * offers are drawn from these tables. A test then refreshes a shop, buys or sells by position or
 * record, and looks at the hero's lists. Where the stored state matters it calls Reload() first,
 * so references taken earlier are used only for what they still hold themselves. The managers are
 * singletons, so timers and levels are set explicitly by the tests that depend on them.
 */
#include "FeaturesTest.hpp"
#include "engine/base/Clock.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillTables.hpp"

#include <set>

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

constexpr int32_t Herb = 48000010;
constexpr int32_t GreatHerb = 48000011; // from level 30 on
constexpr int32_t Book = 48000001;
constexpr int32_t Soul = 46000001;
constexpr int32_t Ring = 30400001;

class Shop : public FeaturesTest {
protected:
    using Item = ItemManager::Item;

    // Herb can be offered from the start and GreatHerb only from level 30. Book and Soul are in
    // the table so that a test can show the gold shop leaves them out although their rows exist.
    Shop() {
        HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", Herb}, {"BasePrice", 104}, {"MaxPileNum", 10}}),
                                          Row<ItemHolder>({{"Key", GreatHerb}, {"Level", 30}}),
                                          Row<ItemHolder>({{"Key", Book}}),
                                          Row<ItemHolder>({{"Key", Soul}, {"MaxPileNum", 99}})});
        std::vector<FileStreamElement> pieces;
        // One piece for every equipment type, all allowed to drop in the shop. The keys are
        // shifted so that the piece of type Ring gets exactly the id Ring, and the type after it
        // gets 30400002.
        for (int32_t type = eEquipType::Head; type <= eEquipType::Hallows; ++type) {
            pieces.push_back(Row<EquipHolder>(
                {{"Key", Ring + type - eEquipType::Ring}, {"EquipType", type}, {"DropType", eDropBattleType::Shop}}));
        }
        HolderManager::m_EquipHolder.Init(pieces);
    }

    // Gives a record that is not yet in the bag. That is enough to ask for a price; a test that
    // wants to sell must add it to the hero first.
    Item Make(int32_t id, int32_t num = 1) {
        const Item item = hero().MakeRecord<ItemData>();
        item->ItemID = id;
        item->Num = num;
        return item;
    }
    // The attributes are left blank because the price cases here differ only in how many there
    // are.
    Item MakeRing(int32_t level, uint8_t quality, int32_t attributes) {
        const Item ring = Make(Ring);
        ring->EquipLevel = level;
        ring->Quality = quality;
        for (int32_t i = 0; i < attributes; ++i) {
            ring->AddItemAttr(ring->MakeRecord<ItemAttr>(), false);
        }
        return ring;
    }

    ItemManager& items = ItemManager::GetInst();
    SkillManager& skills = SkillManager::GetInst();
};

// Keeps the order of the list, so a check with ElementsAre covers the order of the offers as well
// as their positions.
std::vector<int32_t> Places(const auto& offers) {
    std::vector<int32_t> places;
    for (const auto& offer : offers) {
        places.push_back(offer->Pos());
    }
    return places;
}

} // namespace

// --- the gold shop ---

TEST_F(Shop, OffersWhatTheHeroCanUse) {
    // Offers are random, so ids are gathered over 50 refreshes. One refresh could easily miss Herb
    // or the ring, and could not show that the other ids stay away.
    std::set<int32_t> seen;
    for (int i = 0; i < 50; ++i) {
        items.RefreshShop(false);
        // Exactly three places after every round means that a refresh replaces the old offers
        // instead of adding to them.
        EXPECT_THAT(Places(hero().ShopData()), ElementsAre(0, 1, 2));
        for (const auto& offer : hero().ShopData()) {
            seen.insert(offer->ItemID());
        }
    }
    EXPECT_TRUE(seen.contains(Herb) && seen.contains(Ring));
    EXPECT_FALSE(seen.contains(GreatHerb) || seen.contains(Book) || seen.contains(Soul));
    hero().Level = 30;
    for (int i = 0; i < 50; ++i) {
        // The set is not cleared, but GreatHerb was shown to be absent just before, so it can only
        // come from these draws at level 30.
        seen.insert(items.RandomCreateItem(30)->ItemID());
    }
    EXPECT_TRUE(seen.contains(GreatHerb));

    // The key of the item's record has to be copied before the purchase, because the offer then
    // leaves the shop and can no longer be asked for it.
    const std::string bought = hero().ShopData()[1]->gameDataStr;
    items.BuyItem(1);
    Reload();
    // The remaining offers keep their positions 0 and 2. Position 1 stays empty, so a position
    // must not be taken for an index into the list once something is bought.
    EXPECT_THAT(Places(hero().ShopData()), ElementsAre(0, 2));
    EXPECT_NE(engine::MakeShared<ItemData>(bought)->ItemID(), 0) << "it belongs to the hero now";
}

TEST_F(Shop, OnlyAnAutomaticRefreshStartsTheCountdown) {
    CTimerManager& timers = CTimerManager::GetInst();
    // 50 is an arbitrary value unlike the full 600, so it shows whether a refresh touched the
    // countdown. A refresh with false keeps it; one with true restarts it and also writes it to
    // the hero.
    timers.SetShopLeftTime(50);
    items.RefreshShop(false);
    EXPECT_EQ(timers.GetShopLeftTime(), 50);
    items.RefreshShop(true);
    EXPECT_EQ(timers.GetShopLeftTime(), 600);
    EXPECT_EQ(hero().LeftShopRefreshTime(), 600);
}

TEST_F(Shop, PricesFollowFromWhatAThingIs) {
    // Seven herbs cost 104, so a price is for one piece and not for the stack. Ids without a row
    // cost 100, and a ring without attributes or an empty reference costs 0. Each selling price
    // here is a fifth of the buying price with the fraction cut off: 104 / 5 = 20.8 gives 20.
    const struct {
        Item item;
        int32_t buy, sell;
    } cases[] = {{Make(Herb, 7), 104, 20},           {Make(49999999), 100, 20},  {Make(50), 100, 20},
                 {MakeRing(40, 5, 4), 80000, 16000}, {MakeRing(40, 5, 0), 0, 0}, {{}, 0, 0}};
    for (const auto& each : cases) {
        EXPECT_EQ(items.BuyPrice(each.item), each.buy);
        EXPECT_EQ(items.SellPrice(each.item), each.sell);
    }
    hero().Level = 35;
    // 1750 is 50 for each of the 35 levels.
    EXPECT_EQ(items.GetRefreshGold(), 1750);
    // Kind 2 is a percentage. The 93.6 left of the herb's price becomes 94, so this fraction is
    // not cut off, and a cut of 200 % stops at 0 instead of making the refresh pay out.
    Turn(eTarotEffectType::ShopItemPrice, 2, -10);
    Turn(eTarotEffectType::RefreshPrice, 2, -200);
    EXPECT_EQ(items.BuyPrice(Make(Herb)), 94); // 104 - 10.4
    EXPECT_EQ(items.GetRefreshGold(), 0);
}

TEST_F(Shop, SellingTakesTheWholeStack) {
    items.AddItem(Herb, 7);
    const Item worthless = MakeRing(40, 5, 0);
    items.AddEquip(worthless);
    // The reference is held over the sale so that the same record can be offered a second time
    // after it has left the bag.
    const Item herbs = hero().ItemData()[0];
    // A thing worth nothing is not taken: the sale returns 0 and the ring is still there after the
    // reload.
    EXPECT_EQ(items.SellItem(worthless, true), 0);
    // Seven herbs at 20 each.
    EXPECT_EQ(items.SellItem(herbs, true), 140);
    EXPECT_EQ(items.SellItem(herbs, true), 0) << "it is sold already";
    Reload();
    ASSERT_EQ(hero().ItemData().size(), 1);
    EXPECT_EQ(hero().ItemData()[0]->ItemID(), Ring);
}

// --- shops for diamonds ---

TEST_F(Shop, DiamondsBuyWhatTheTablesHave) {
    // For ItemType 1 the list holds an id and a number, here four of Soul. For ItemType 2, below,
    // it holds an equipment type and a quality. With a single row in each table all three offers
    // of a shop are known in advance.
    const std::vector<std::pair<std::string, Cell>> soul{
        {"Key", 1}, {"ItemType", 1}, {"ItemList", IntList{Soul, 4}}, {"ItemPrice", 100}};
    const std::vector<std::pair<std::string, Cell>> ring{
        {"Key", 2}, {"ItemType", 2}, {"ItemList", IntList{eEquipType::Ring, 6}}, {"ItemPrice", 100}};
    HolderManager::m_SecretShopHolder.Init({Row<SecretShopHolder>(soul)});
    HolderManager::m_SponsorShopHolder.Init({Row<SponsorShopHolder>(ring)});
    hero().Level = 35;
    CTimerManager::GetInst().SerSecretShopLeftTime(50);

    // The two flags differ on purpose: false must leave the 50 set above alone, while true must
    // start the sponsor's countdown at 3600.
    items.RefreshSecretShop(false);
    items.RefreshSponsorShop(true);
    EXPECT_EQ(CTimerManager::GetInst().GetSecretShopLeftTime(), 50);
    EXPECT_EQ(CTimerManager::GetInst().GetSponsorTime(), 3600);
    Reload();
    ASSERT_EQ(hero().SecretShopData().size(), 3);
    // Sponsor offers belong to the player's lasting data and not to the hero, which is why each
    // offer keeps a level of its own.
    ASSERT_EQ(player.ForverData.SponsorShopData().size(), 3);
    const auto secret = hero().SecretShopData()[2];
    EXPECT_EQ(secret->ShopItemData()->ItemID(), Soul);
    EXPECT_EQ(secret->ShopItemData()->Num(), 4);
    EXPECT_EQ(secret->ShopItemData()->Pos(), 2);
    EXPECT_EQ(items.GetSecretPrice(HolderManager::m_SecretShopHolder.GetStaticInfo(secret->ShopID()), 35), 100);
    const auto sponsored = player.ForverData.SponsorShopData()[0];
    EXPECT_EQ(sponsored->ShopItemData()->Quality(), 6);
    const auto price = [&](int32_t level) {
        return items.GetSponsorPrice(HolderManager::m_SponsorShopHolder.GetStaticInfo(sponsored->ShopID()), level);
    };
    EXPECT_EQ(price(0), 400);
    hero().Level = 90; // another one looks: it is still a piece for level 35
    EXPECT_EQ(price(sponsored->Level()), 400);

    // Keys and items are copied while the offers still exist; afterwards they are the only way to
    // look for what was removed and what was kept.
    const std::vector<std::string> offers{hero().SecretShopData()[1]->gameDataStr, sponsored->gameDataStr};
    const std::vector bought{hero().SecretShopData()[1]->ShopItemData(), sponsored->ShopItemData()};
    items.BuySecretItem(1);
    items.BuySponsorItem(0);
    // Position 0 was emptied by the purchase before, and the offers do not move up, so this takes
    // nothing and two remain.
    items.BuySponsorItem(0); // nothing is left there
    Reload();
    EXPECT_EQ(hero().SecretShopData().size(), 2);
    EXPECT_EQ(player.ForverData.SponsorShopData().size(), 2);
    // A field is stored under the record's key plus a suffix. Every suffix is tried on both
    // offers, so the list serves both kinds of offer.
    for (const std::string suffix : {"_id", "_itemdata", "_f_sponsor_id", "_f_sponsor_itemdata", "_for_level"}) {
        for (const std::string& offer : offers) {
            EXPECT_FALSE(engine::Store::Has(offer + suffix)) << "a bought offer leaves nothing behind";
        }
    }
    for (const Item& item : bought) {
        // Built anew from its key, the item must show the same id as the one held in memory.
        // Removing the offer must therefore spare the item it contained.
        EXPECT_EQ(ItemData(item->gameDataStr).ItemID(), item->ItemID()) << "it belongs to the hero now";
    }
}

// --- the skill shop ---

TEST_F(Shop, SkillsAreLearnedFromTheShelf) {
    const auto skill = [](int32_t id, int32_t name) {
        return Row<SkillUpHolder>({{"Key", id}, {"SkillName", name}, {"SkillMostLevel", 5}, {"MaxLevel", 5}});
    };
    // The ids 899999 and 910000 lie just outside the range the shop draws from, 900000 and 909999
    // at its two ends. Only the inner two may turn up, which leaves the third place empty.
    HolderManager::m_SkillUpHolder.Init({skill(899999, 1), skill(900000, 2), skill(909999, 3), skill(910000, 4)});
    for (int level = 0; level < 3; ++level) {
        skills.LearnSkill(900000);
    }
    skills.RefreshShop(true);
    EXPECT_THAT(Places(hero().SkillShopData()), ElementsAre(0, 1)); // there are no more
    for (const auto& offer : hero().SkillShopData()) {
        // Learned three times, 900000 is offered at level 4, the unknown skill at level 1. The
        // prices fit 100 times the square of the level: 1600 and 100.
        const bool isKnown = offer->SkillUpID() == 900000;
        EXPECT_EQ(offer->Level(), isKnown ? 4 : 1);
        EXPECT_EQ(skills.GetLearnPrice(*offer), isKnown ? 1600 : 100);
    }
    skills.LearnSkill(909999); // from somebody else
    // The order on the shelf is random, so the offer is searched for by its id. Learning elsewhere
    // raises the level of an offer that is already on the shelf.
    EXPECT_EQ(hero().SkillShopData()[hero().SkillShopData()[0]->SkillUpID() == 909999 ? 0 : 1]->Level(), 2);
    // Position 1 holds 909999, as 900000 was learned first and took position 0. When it is bought
    // from the shelf afterwards it begins at level 1 again.
    skills.ForgetSkill(1);

    // There is no offer at 2. Position 0 works once, and position 1 is still valid after 0 has
    // been sold.
    EXPECT_FALSE(skills.LearnSkillFromShop(2));
    EXPECT_TRUE(skills.LearnSkillFromShop(0));
    EXPECT_FALSE(skills.LearnSkillFromShop(0));
    EXPECT_TRUE(skills.LearnSkillFromShop(1));
    EXPECT_EQ(skills.GetSkill(900000)->Level(), 4);
    EXPECT_EQ(skills.GetSkill(909999)->Level(), 1);

    // Both skills are put at their highest level directly. They are still offered, but buying is
    // refused and the offer stays on the shelf.
    skills.GetSkill(900000)->Level = 5;
    skills.GetSkill(909999)->Level = 5;
    skills.RefreshShop(false);
    EXPECT_EQ(skills.GetLearnPrice(*hero().SkillShopData()[0]), 36000); // the last levels are dear
    EXPECT_FALSE(skills.LearnSkillFromShop(0));                         // it cannot be raised
    EXPECT_EQ(hero().SkillShopData().size(), 2);
}

TEST_F(Shop, TheSkillShopCountsAndSavesItsTime) {
    // The refresh with false keeps the 37. Time passes only when Update() runs after the clock has
    // moved: 37 - 10 = 27 is saved with the hero, and the next 27 use it up and start again at
    // 600.
    skills.SetLeftTime(37);
    skills.RefreshShop(false);
    EXPECT_EQ(skills.GetSkillShopLeftTime(), 37);
    engine::Clock::Advance(10);
    skills.Update();
    EXPECT_EQ(hero().LeftSkillRefreshTime(), 27);
    engine::Clock::Advance(27);
    skills.Update();
    EXPECT_EQ(skills.GetSkillShopLeftTime(), 600);
    EXPECT_EQ(hero().LeftSkillRefreshTime(), 600);
}
