/*
 * Checks the saved records themselves: the keys they are stored under, the limits of their values,
 * and what adding, removing and deleting leave in the store. Each record carries a prefix in
 * gameDataStr, and a field is stored under that prefix and an ending of its own. Lists hold the
 * prefixes of their records, so an owner finds its records again by loading the list. Most tests
 * write with one object, call Restart and read with another one, so the values have to come from
 * the store.
 */
#include "Rows.hpp"
#include "SaveFixture.hpp"
#include "game/save/AvatarData.hpp"
#include "game/save/ForverData.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
namespace Store = engine::Store;

namespace {

class Records : public SaveFixture {};

// Two objects can stand for the same record, so comparing prefixes shows whether a list holds the
// right record even after a reload has made new objects.
template <class T>
std::vector<std::string> Prefixes(const std::vector<engine::Ref<T>>& records) {
    std::vector<std::string> prefixes;
    for (const auto& record : records) {
        prefixes.push_back(record->gameDataStr);
    }
    return prefixes;
}

// The owner only lends its prefix to the new item and does not get it into a list. That is why a
// temporary such as AvatarData("H") can be the owner.
engine::Ref<ItemData> NewItem(const BaseData& owner, int32_t itemID, int32_t pos = 0) {
    const auto item = owner.MakeRecord<ItemData>();
    item->ItemID = itemID;
    item->Pos = pos;
    return item;
}

// One of them with the id 0, as if its entries were lost.
template <class T, class Owner>
void AddFour(Owner& owner, Saved<int32_t> T::*id, void (Owner::*add)(const engine::Ref<T>&, bool)) {
    for (const int32_t number : {30, 10, 0, 20}) {
        const auto record = owner.template MakeRecord<T>();
        (*record).*id = number;
        (owner.*add)(record, true);
    }
}

// Reads the same field that AddFour wrote. The records are looked at in the order of the list, so
// the result shows the order as well as the contents.
template <class T>
std::vector<int32_t> Ids(const std::vector<engine::Ref<T>>& records, Saved<int32_t> T::*id) {
    std::vector<int32_t> ids;
    for (const auto& record : records) {
        ids.push_back(((*record).*id)());
    }
    return ids;
}

} // namespace

// Saves of players hold these keys: none may change.
TEST_F(Records, KeysAreThoseOfExistingSaves) {
    ForverData account;
    AvatarData hero("H");
    CollectData monster("C");
    SponsorShopData offer("S");
    ItemData item("I");
    account.Gold = 1;
    account.Diamond = 2;
    account.TowerFloor = 3;
    account.ResetForver = 4;
    account.LeftTarotTime = 5;
    account.GiftList = {7, 12};
    account.HeldGoods = {"item~45010001~2"};
    account.AddUnlockHero(10101);
    hero.LeftSecretShopTime = 6;
    // 200 does not fit in a signed byte and would come back negative from one.
    hero.WeaponQuality = 200;
    hero.FuwenList = {3};
    monster.CollectID = 7;
    offer.ShopID = 8;
    item.ChongzhuStr = "bound";
    item.FumoNum = 9;

    EXPECT_EQ(Store::GetInt("gd_fd_gold"), 1);
    EXPECT_EQ(Store::GetInt("gd_fd_diamond"), 2);
    EXPECT_EQ(Store::GetInt("gd_fdgd_fd_tower_floor"), 3);
    EXPECT_EQ(Store::GetInt("gd_fd_reset_f"), 4);
    EXPECT_EQ(Store::GetInt("gd_fd_f_tarot_time"), 5);
    // Each entry of a list ends with "$", the last one too. A list of records holds their
    // prefixes, and the fields are stored under each of these.
    EXPECT_EQ(Store::GetText("_f_giftlist"), "7$12$");
    EXPECT_EQ(Store::GetText("gd_fd_f_held"), "item~45010001~2$");
    EXPECT_EQ(Store::GetText("gd_fd_unlockhero"), "gd_fd_unlockhero_1$");
    EXPECT_EQ(Store::GetInt("gd_fd_unlockhero_1_playerid"), 10101);
    // The counter holds the last number given out, here the 1 of the unlock entry.
    EXPECT_EQ(Store::GetInt("gd_fd_gd_index"), 1);
    EXPECT_EQ(Store::GetInt("H_secret_shop_time"), 6);
    EXPECT_EQ(Store::GetInt("H_sw_quality"), 200);
    EXPECT_EQ(Store::GetText("H_fuwen"), "3$");
    EXPECT_EQ(Store::GetInt("Cgd_ct_id"), 7);
    EXPECT_EQ(Store::GetInt("S_f_sponsor_id"), 8);
    EXPECT_EQ(Store::GetText("I_fumo"), "bound");
    EXPECT_EQ(Store::GetInt("I_has_fumo"), 9);
}

// A new prefix is the owner's prefix, the kind of record and a number. All kinds and all owners
// draw from one counter in the store, so the item gets 2 although it is the hero's first. The
// counter must outlast a restart: starting again at 1 would give a new record the entries of an
// old one.
TEST_F(Records, EachGetsAPrefixOfItsOwn) {
    const ForverData account;
    const auto hero = account.MakeRecord<AvatarData>();
    const auto item = hero->MakeRecord<ItemData>();
    EXPECT_EQ(hero->gameDataStr, "gd_fd_herodata_1");
    EXPECT_EQ(item->gameDataStr, "gd_fd_herodata_1_item_2");
    Restart();
    EXPECT_EQ(item->MakeRecord<ItemAttr>()->gameDataStr, "gd_fd_herodata_1_item_2_itemattr_3");
    EXPECT_EQ(account.MakeRecord<SponsorShopData>()->gameDataStr, "gd_fd_sponsorshopdata_4");
}

TEST_F(Records, ValuesComeBackAsTheyWereSaved) {
    AvatarData hero("H");
    EXPECT_EQ(hero.Level() + hero.WeaponQuality(), 0);
    // Adding 5 to this value in an int32_t would overflow. The sum stops at 2,000,000,000, which
    // is below the value it started from.
    hero.Exp = std::numeric_limits<int32_t>::max() - 1;
    hero.Exp += 5;
    EXPECT_EQ(hero.Exp(), 2'000'000'000);
    // These limits apply on reading only. The store keeps 150, so the number is not lost should
    // the limit be raised.
    hero.ExtraLevel = 150;
    hero.ExtraSkillLevel = 70;
    EXPECT_EQ(hero.ExtraLevel(), 100);
    EXPECT_EQ(hero.ExtraSkillLevel(), 50);
    EXPECT_EQ(Store::GetInt("H_extralevel"), 150);

    BattleData battle("B");
    battle.Wave = 50;
    EXPECT_EQ(battle.Wave(), 50);
    // Too high a wave is not cut to 50 but read as 0, as if the challenge had not been begun.
    battle.Wave = 51;
    EXPECT_EQ(battle.Wave(), 0);

    MercenaryData mercenary("M");
    // Fractions are stored as float, so 0.1 comes back as 0.1f and not as the double that was
    // assigned. The list keeps both its sevens, and a stored 2 counts as true for IsGetAward.
    mercenary.HpRate = 0.1;
    mercenary.UnActiveSkill = {7, 7, 9};
    Store::SetInt("A_getaward", 2);
    Restart();
    EXPECT_EQ(MercenaryData("M").HpRate(), double{0.1f});
    EXPECT_THAT(MercenaryData("M").UnActiveSkill(), ElementsAre(7, 7, 9));
    EXPECT_TRUE(AchieveData("A").IsGetAward());
}

// The price paid is kept in PaidRevival, and Load gives it back: 5 + 100 = 105. The second round
// loads once more and must find nothing left to pay, or the diamonds would be 205.
TEST_F(Records, ARevivalIsPaidBackWhenTheProgramEndsBeforeTheFight) {
    ForverData account;
    account.Diamond = 5;
    account.PaidRevival = 100;
    for (int start = 0; start < 2; ++start) {
        Restart();
        account.Load();
        EXPECT_EQ(account.Diamond(), 105);
    }
}

TEST_F(Records, WithoutAPrefixLiveInMemoryOnly) {
    ItemData item;
    item.Num = 5;
    item.Quality = 3;
    ItemAttr attribute;
    attribute.Value = 0.1;
    MercenaryData mercenary;
    mercenary.UnActiveSkill = {4};
    mercenary.deleteKey();
    EXPECT_EQ(item.Num() + item.Quality(), 8);
    EXPECT_EQ(attribute.Value(), 0.1);
    EXPECT_THAT(mercenary.UnActiveSkill(), ElementsAre(4));
    for (const char* const key : {"_num", "_quality", "_value", "_unactive_skill"}) {
        EXPECT_FALSE(Store::Has(key)) << key;
    }
}

// deleteKey only marks the entries, and CommitFrame removes them, so they can still be read until
// then. Writing to a marked key saves it from removal. This must hold even for an equal value: the
// 5 written here is the 5 that was there already.
TEST_F(Records, DeletedEntriesGoWithTheirFrame) {
    TanxianData gone("T");
    gone.TanxianID = 3;
    gone.Times = 4;
    SkillData skill("S");
    skill.SkillUpID = 5;
    gone.deleteKey();
    skill.deleteKey();
    EXPECT_EQ(TanxianData("T").Times(), 4); // until the frame ends
    SkillData("S").SkillUpID = 5;           // needed after all
    Store::CommitFrame();
    EXPECT_FALSE(Store::Has("T_times"));
    EXPECT_EQ(Store::GetInt("S_skillupid"), 5);
}

TEST_F(Records, ADeletedItemLivesOnInMemory) {
    const auto item = NewItem(AvatarData("H"), 43000001, 2);
    for (const int32_t key : {1, 2}) {
        const auto attribute = item->MakeRecord<ItemAttr>();
        attribute->Key = key;
        item->AddItemAttr(attribute, true);
    }
    const std::string prefix = item->gameDataStr;
    // A second object for the same record. Since its fields are not read yet, deleteKey has to
    // fetch them before the entries go; otherwise ItemID and Pos would be 0 afterwards. A deleted
    // record no longer writes either, so the 7 stays in memory and no "_num" appears.
    ItemData other(prefix); // has read nothing but its attributes
    other.deleteKey();
    other.Num = 7;
    GameDataManager::SaveAll();
    EXPECT_EQ(other.ItemID(), 43000001);
    EXPECT_EQ(other.Pos(), 2);
    EXPECT_EQ(other.GetItemAttr(1)->Key(), 2);
    // The item took the number 1, so its attributes have 2 and 3. Their entries must go together
    // with the item's, because nothing would lead to them any more.
    for (const std::string suffix : {"_itemid", "_pos", "_num", "_attr", "_itemattr_2_key", "_itemattr_3_key"}) {
        EXPECT_FALSE(Store::Has(prefix + suffix)) << suffix;
    }
}

TEST_F(Records, ItemsKeepTheirAttributesInOrder) {
    const auto item = NewItem(AvatarData("H"), 30000001);
    for (const int32_t key : {5, 1, 3}) {
        const auto attribute = item->MakeRecord<ItemAttr>();
        attribute->Key = key;
        attribute->Value = key / 10.0;
        // With false the list is not written for each attribute. SaveItemAttr then writes it once
        // for all three.
        item->AddItemAttr(attribute, false);
    }
    item->SaveItemAttr();
    // Sorting changes the order in memory alone. The reloaded item has 5 in front again, as it was
    // saved before the sorting.
    item->SortItemAttr([](const ItemAttr& left, const ItemAttr& right) { return left.Key() < right.Key(); });
    EXPECT_EQ(item->GetItemAttr(0)->Key(), 1);
    Restart();

    ItemData loaded(item->gameDataStr);
    ASSERT_EQ(loaded.ItemAttrCount(), 3);
    EXPECT_EQ(loaded.GetItemAttr(0)->Key(), 5);
    EXPECT_EQ(loaded.GetItemAttr(2)->Value(), double{0.3f});
    // An attribute can be found by its position or its prefix. A position below 0 or past the end
    // and an unknown prefix give null, so callers can ask without checking first.
    EXPECT_EQ(loaded.GetItemAttr(loaded.GetItemAttr(1)->gameDataStr)->Key(), 1);
    EXPECT_FALSE(loaded.GetItemAttr(-1) || loaded.GetItemAttr(3) || loaded.GetItemAttr("other"));
    // Clearing reaches the store too: a fresh object with the same prefix finds no attributes.
    loaded.ClearItemAttr();
    EXPECT_EQ(ItemData(item->gameDataStr).ItemAttrCount(), 0);
}

TEST_F(Records, AHerosListsReloadInOrder) {
    AvatarData hero("H");
    // Several lists hold the same type of record under one hero, so each needs a key of its own,
    // or the goods of a shop would turn up among the worn equipment. A record whose id reads as 0
    // is left out on loading, and the others move up without changing their order.
    AddFour(hero, &ItemData::ItemID, &AvatarData::AddItem);
    AddFour(hero, &ItemData::ItemID, &AvatarData::AddEquip);
    AddFour(hero, &ItemData::ItemID, &AvatarData::AddShopItem);
    AddFour(hero, &ItemData::ItemID, &AvatarData::AddFuwenShopItem);
    AddFour(hero, &SkillData::SkillUpID, &AvatarData::AddSkill);
    AddFour(hero, &SkillData::SkillUpID, &AvatarData::AddShopSkill);
    AddFour(hero, &MercenaryData::MercenaryID, &AvatarData::AddMercenary);
    AddFour(hero, &MercenaryData::MercenaryID, &AvatarData::AddMercenaryShop);
    AddFour(hero, &TanxianData::TanxianID, &AvatarData::AddTanxianItem);
    AddFour(hero, &CollectData::CollectID, &AvatarData::AddCollect);
    Restart();

    AvatarData loaded("H");
    loaded.Load();
    const auto withoutTheLost = ElementsAre(30, 10, 20);
    EXPECT_THAT(Ids(loaded.ItemData(), &ItemData::ItemID), withoutTheLost);
    EXPECT_THAT(Ids(loaded.EquipData(), &ItemData::ItemID), withoutTheLost);
    EXPECT_THAT(Ids(loaded.ShopData(), &ItemData::ItemID), withoutTheLost);
    EXPECT_THAT(Ids(loaded.FuwenShopData(), &ItemData::ItemID), withoutTheLost);
    EXPECT_THAT(Ids(loaded.SkillData(), &SkillData::SkillUpID), withoutTheLost);
    EXPECT_THAT(Ids(loaded.SkillShopData(), &SkillData::SkillUpID), withoutTheLost);
    EXPECT_THAT(Ids(loaded.MyMercenaryData(), &MercenaryData::MercenaryID), withoutTheLost);
    EXPECT_THAT(Ids(loaded.MercenaryShopData(), &MercenaryData::MercenaryID), withoutTheLost);
    EXPECT_THAT(Ids(loaded.TanxianData(), &TanxianData::TanxianID), withoutTheLost);
    EXPECT_THAT(Ids(loaded.CollectData(), &CollectData::CollectID), withoutTheLost);
    EXPECT_EQ(loaded.GetCollectData(10), loaded.CollectData()[1]);
    EXPECT_FALSE(loaded.GetTanxianData(11));
}

TEST_F(Records, TheAccountsListsReloadInOrder) {
    ForverData account;
    AddFour(account, &MissionData::MissionID, &ForverData::AddMission);
    AddFour(account, &ItemData::ItemID, &ForverData::AddLotteryData);
    AddFour(account, &TarotData::TarotID, &ForverData::AddTarotData);
    AddFour(account, &BattleData::ChallengeID, &ForverData::AddBattleData);
    Restart();

    ForverData loaded;
    loaded.Load();
    EXPECT_THAT(Ids(loaded.MissionList(), &MissionData::MissionID), ElementsAre(30, 10, 20));
    EXPECT_THAT(Ids(loaded.LotteryList(), &ItemData::ItemID), ElementsAre(30, 10, 20));
    // Tarot and battle records with the id 0 are kept, unlike missions and lottery items. Dropping
    // them would shift the cards that follow.
    EXPECT_THAT(Ids(loaded.TarotData(), &TarotData::TarotID), ElementsAre(30, 10, 0, 20));
    EXPECT_THAT(Ids(loaded.BattleDataList(), &BattleData::ChallengeID), ElementsAre(30, 10, 0, 20));

    // The record without an id is gone already, so the position 1 is the item 10. The same object
    // is loaded again afterwards, which must replace its lists: if it added to them, the lottery
    // would read 30, 20, 30, 20.
    loaded.RemoveLotteryData(loaded.LotteryList()[1]); // won
    loaded.ClearMission(true);
    Restart();
    loaded.Load();
    EXPECT_THAT(Ids(loaded.LotteryList(), &ItemData::ItemID), ElementsAre(30, 20));
    EXPECT_TRUE(loaded.MissionList().empty());
}

TEST_F(Records, OnlyWhatIsGoneForGoodLosesItsEntries) {
    AvatarData hero("H");
    const auto item = NewItem(hero, 43000001);
    // SaveAll comes first so that a deletion that is only marked takes effect before the store is
    // asked.
    const auto isSaved = [&](const engine::Ref<ItemData>& each) {
        GameDataManager::SaveAll();
        return Store::Has(each->gameDataStr + "_itemid");
    };
    // One item on its way: bought, worn, taken off, thrown away.
    hero.AddShopItem(item, true);
    hero.RemoveShopItem(item);
    hero.AddItem(item, true);
    // The last argument tells whether the item is gone for good. With false it only leaves the
    // list and keeps its entries, as it is about to be worn; with true, further down, the entries
    // go as well.
    hero.RemoveItem(item, true, false);
    hero.AddEquip(item, true);
    EXPECT_TRUE(hero.IsEquip(item));
    // The item is recognised by its prefix and not by its address, so another object for the same
    // record removes it too.
    hero.RemoveEquip(engine::MakeShared<ItemData>(item->gameDataStr)); // the same record
    EXPECT_FALSE(hero.IsEquip(item));
    hero.AddItem(item, true);
    EXPECT_TRUE(isSaved(item));
    EXPECT_EQ(Store::GetText("H_item"), item->gameDataStr + "$");
    EXPECT_EQ(Store::GetText("H_shop") + Store::GetText("H_equip"), "");
    hero.RemoveItem(item, true, true);
    EXPECT_FALSE(isSaved(item));
    EXPECT_TRUE(hero.ItemData().empty());

    const auto offer = hero.MakeRecord<SecretShopData>();
    offer->SetShopItemData(NewItem(hero, 43000002));
    // The prefix is noted before the offers are cleared, to check that the entries of the item
    // inside an offer go along with the offer.
    const std::string offered = offer->ShopItemData()->gameDataStr;
    hero.AddSecretShopItem(offer, true);
    hero.ClearSecretShopItem();
    GameDataManager::SaveAll();
    EXPECT_FALSE(Store::Has(offered + "_itemid"));

    // New offers follow a cleared mercenary shop, and only they are saved.
    const auto mercenary = hero.MakeRecord<MercenaryData>();
    hero.AddMercenaryShop(mercenary, true);
    const std::string saved = Store::GetText("H_mercenary_shop");
    // Clearing this shop empties the list in memory and leaves the stored one as it was. The next
    // offer added with true will write it anew.
    hero.ClearMercenaryShop();
    EXPECT_EQ(Store::GetText("H_mercenary_shop"), saved);
}

TEST_F(Records, ShopOffersReloadWithTheirItem) {
    ForverData account;
    // Three offers are saved and two come back. The one whose item has the id 0 is dropped,
    // because its item was lost. The one that never had an item is kept and gives null for it, so
    // callers have to check.
    for (const int32_t itemID : {0, 43000001}) {
        const auto offer = account.MakeRecord<SponsorShopData>();
        offer->SetShopItemData(NewItem(account, itemID, 2));
        account.AddSponsorShopItem(offer, true);
    }
    account.AddSponsorShopItem(account.MakeRecord<SponsorShopData>(), true); // without one
    Restart();
    ForverData loaded;
    loaded.Load();
    ASSERT_EQ(loaded.SponsorShopData().size(), 2);
    EXPECT_EQ(loaded.SponsorShopData()[0]->ShopItemData()->Pos(), 2);
    EXPECT_FALSE(loaded.SponsorShopData()[1]->ShopItemData());
}

TEST_F(Records, TheAccountRefusesWhatItHas) {
    ForverData account;
    // Adding what is there already does nothing for heroes, eggs and gifts. In the depot the first
    // item keeps its place, so the second one with the position 3 is turned away. An achievement
    // is the exception: a later record with the same id takes the place of the earlier one, here
    // with the progress 2.
    account.AddUnlockHero(10101);
    account.AddUnlockHero(10101);
    account.AddUnlockHero(10202);
    account.AddEgg(5);
    account.AddEgg(5);
    account.AddGift(7);
    account.AddGift(7);
    const auto stored = NewItem(account, 43000001, 3);
    account.AddDepot(stored, true);
    account.AddDepot(NewItem(account, 43000002, 3), true);
    for (const int32_t progress : {1, 2}) {
        const auto achievement = account.MakeRecord<AchieveData>();
        achievement->AchieveID = 9;
        achievement->Process = progress;
        account.AddUnlockAchieve(achievement, true);
    }
    Restart();

    ForverData loaded;
    loaded.Load();
    EXPECT_EQ(loaded.UnlockHeroList().size(), 2);
    EXPECT_FALSE(loaded.IsHeroLocked(10202));
    EXPECT_TRUE(loaded.IsHeroLocked(10303));
    EXPECT_EQ(loaded.GetUnlockHeroData(10101)->IsNewPlayer(), 1);
    EXPECT_TRUE(loaded.HasGetEgg(5));
    EXPECT_THAT(loaded.GiftList(), ElementsAre(7));
    ASSERT_EQ(loaded.AchieveList().size(), 1);
    EXPECT_EQ(loaded.AchieveList()[0]->Process(), 2);
    EXPECT_THAT(Prefixes(loaded.DepotList()), ElementsAre(stored->gameDataStr));
    // The argument is a position in the depot and not an index in the list. Nothing lies at 4, so
    // the call leaves the item at 3 alone.
    loaded.RemoveDepot(4);
    EXPECT_TRUE(loaded.GetDepotItem(3));
    loaded.RemoveDepot(3);
    EXPECT_EQ(Store::GetText("gd_fd_depot"), "");
    GameDataManager::SaveAll();
    EXPECT_EQ(stored->ItemID(), 43000001);
}

TEST_F(Records, AWonChallengeOpensThoseThatWaitForIt) {
    // The challenges 6 and 8 wait for 5 in the same way, while 7 names it with another UnlockType
    // and must stay locked when 5 is won.
    HolderManager::m_ChallengeHolder.Init({
        Row<ChallengeHolder>({{"Key", 5}}),
        Row<ChallengeHolder>({{"Key", 6}, {"UnlockType", 1}, {"UnlockArgs", 5}}),
        Row<ChallengeHolder>({{"Key", 7}, {"UnlockType", 2}, {"UnlockArgs", 5}}),
        Row<ChallengeHolder>({{"Key", 8}, {"UnlockType", 1}, {"UnlockArgs", 5}}),
    });
    ForverData account;
    // IsLocked does not make a record and answers false when there is none. GetBattleData makes
    // one from the row, locked if the row has a condition, so the same question has another answer
    // afterwards.
    EXPECT_FALSE(account.IsLocked(6)); // nobody came there yet
    EXPECT_EQ(account.GetBattleData(6)->First(), 1);
    EXPECT_EQ(account.GetBattleData(7)->Lock(), 1);
    EXPECT_TRUE(account.IsLocked(6));
    account.UpdateWave(5, 12);
    EXPECT_EQ(account.GetBattleData(5)->Wave(), 12);
    // Winning sets Wave and First back to 0 and opens those that wait. Nobody had asked for 8
    // before, so its record is made on this occasion, which brings the number of records to four.
    account.SetChallengeSuccess(5);
    EXPECT_EQ(account.GetBattleData(5)->Wave() + account.GetBattleData(5)->First(), 0);
    EXPECT_FALSE(account.IsLocked(6));
    EXPECT_TRUE(account.IsLocked(7));
    EXPECT_TRUE(account.IsContainChallengeID(8));
    EXPECT_EQ(account.BattleDataList().size(), 4);
    HolderManager::m_ChallengeHolder.Init({});
}

// Who won the last floor finds the next one open when the game has more of them.
TEST_F(Records, AHigherTowerGoesOnWhereItEnded) {
    // Builds a tower in which each floor from 2002 on waits for the one below it. The first floor
    // has the UnlockType 0 and is open from the start.
    const auto floors = [](int32_t count) {
        std::vector<FileStreamElement> rows;
        for (int32_t id = 2001; id < 2001 + count; ++id) {
            rows.push_back(Row<ChallengeHolder>({{"Key", id}, {"UnlockType", id > 2001}, {"UnlockArgs", id - 1}}));
        }
        HolderManager::m_ChallengeHolder.Init(rows);
    };
    floors(3);
    ForverData before;
    for (const int32_t floor : {2001, 2002, 2003}) {
        before.SetChallengeSuccess(floor);
    }
    before.TowerFloor = 2; // the last one that leads to another
    // The table grows while the save stays the same, as after an update of the game. When 2003 was
    // won there was no 2004 to open, so Load has to make up for it. TowerFloor goes from 2 to 3
    // and 2004 is open, but 2005 still waits for 2004.
    floors(5);
    ForverData account;
    account.Load();
    EXPECT_EQ(account.TowerFloor(), 3);
    EXPECT_EQ(account.GetBattleData(2004)->Lock(), 0);
    EXPECT_EQ(account.GetBattleData(2005)->Lock(), 1);
    HolderManager::m_ChallengeHolder.Init({});
}

TEST_F(Records, GodRoadRunesAndBonuses) {
    AvatarData hero("H");
    const auto nodes = [&] {
        std::string text;
        for (const auto& [id, learned] : hero.GetGodRoadData()) {
            text += engine::Concat(id, learned ? "+ " : "- ");
        }
        return text;
    };
    // A hero with nothing saved has learned 1001. This node is also added at the end when the text
    // lacks it.
    EXPECT_EQ(nodes(), "1001+ ");
    // A node without "~" counts as not learned, and an entry whose id is no number is skipped, so
    // one damaged entry does not cost the others.
    Store::SetText("H_data", "1002~1$1003$damaged~1$");
    EXPECT_EQ(nodes(), "1002+ 1003- 1001+ ");
    auto road = hero.GetGodRoadData();
    // Once 1001 is saved as not learned, it stays so and is not added again. Changing a node keeps
    // its place, and a new one goes to the end.
    road[1001] = false;
    road[1005] = true;
    hero.SaveGodRoadData(road);
    EXPECT_EQ(Store::GetText("H_data"), "1002~1$1003~0$1001~0$1005~1$");
    EXPECT_EQ(nodes(), "1002+ 1003- 1001- 1005+ ");

    // The second 4 is not added, so removing it once is enough and the next attempt reports false.
    hero.AddActiveFuwen(4);
    hero.AddActiveFuwen(2);
    hero.AddActiveFuwen(4);
    EXPECT_TRUE(hero.RemoveFuwen(4));
    EXPECT_FALSE(hero.RemoveFuwen(4));
    EXPECT_THAT(hero.FuwenList(), ElementsAre(2));

    // Amounts for one attribute are added up and may be negative: 500 - 100 = 400. Here 0 is a
    // proper key, not a sign of lost entries, and an attribute that was never given any reads as
    // 0.
    hero.AddExtraAttr(28, 500);
    hero.AddExtraAttr(0, 10);
    hero.AddExtraAttr(28, -100);
    Restart();
    AvatarData loaded("H");
    loaded.Load();
    EXPECT_EQ(loaded.GetExtraAttr(28), 400);
    EXPECT_EQ(loaded.GetExtraAttr(0), 10);
    EXPECT_EQ(loaded.GetExtraAttr(22), 0);
}
