/*
 * Buys goods and refreshes the shop through its screen, and checks when the player is asked first
 * and what gold is then taken. The fixture prepares the shop and message box panels and a hero of
 * level 10 with 1000 gold. Tests put wares on the hero before opening the shop, press a button and
 * answer the question if there is one. Account and hero are shared, so the destructor clears both.
 */
#include "engine/store/Store.hpp"
#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/shops/ShopMediator.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

using namespace engine;
using namespace game;

namespace {

class ShopTest : public KeyedScreenTest {
protected:
    static constexpr int32_t Precious = 5; // quality

    ShopTest() {
        Store::DeleteAll();
        HolderManager::m_PanelHolder.Init(
            {PanelRow("panel_ui_shop"), PanelRow("panel_ui_messagebox", {{"IsFixed", 1}, {"Depth", 80}})});
        WriteTexts({2000214, 2000222});
        WriteMessageBox();
        std::vector<Widget> widgets =
            Keyed({"(Button)back", "(Button)goldresouce", "(Button)refresh", "(Label)time", "(Label)tip"});
        widgets.push_back({"(DynamicComponent)shop", {Part("Grid")}, {0, -200}});
        WritePanel("panel_ui_shop", widgets);
        std::vector<Widget> card = Keyed({"(Label)name", "(Label)price", "(Label)num", "(Sprite)cardframe",
                                          "(Texture)icon", "(Texture)cardbg", "(Button)buy", "(Button)shopitem"});
        card.push_back({"level", {}, {}, Keyed({"(Label)level"})}); // hidden for what everybody can use
        WriteComponent("component_shopitem", card);
        Account().Load();
        Account().Gold = 1000;
        Player().MyAvatarData = MakeShared<AvatarData>("hero");
        Player().MyAvatarData->Level = 10;
    }
    ~ShopTest() override {
        Player().MyAvatarData = nullptr;
        Store::DeleteAll();
        Account().Load();
    }
    // Puts one ware of the given quality into the hero's shop. Only goods worth keeping make a
    // refresh ask first, so the quality decides whether there is a question.
    static void Offer(int32_t quality) {
        const auto ware = Player().MyAvatarData->MakeRecord<ItemData>();
        ware->ItemID = 31000001;
        ware->Quality = static_cast<uint8_t>(quality);
        Player().MyAvatarData->AddShopItem(ware, false);
    }
};

} // namespace

TEST_F(ShopTest, GoodsThatComeWhileTheQuestionWaitsAreNotGivenUp) {
    // Gold is not reset between passes, so the one that costs nothing comes first: 1000 stays
    // 1000, and then the plain refresh takes 500.
    for (const bool othersCome : {true, false}) {
        ShopMediator shop;
        Player().MyAvatarData->ClearShopItem();
        Offer(Precious);
        shop.Open();
        Turn(0.5f);
        Press("(Button)refresh");
        if (othersCome) {
            // News of changed goods arrives while the question is open. The yes given afterwards
            // was meant for the old goods, so it must not refresh or cost anything.
            UIManager::GetInst().Tell(News::RefreshShop);
        }
        Answer(true);
        EXPECT_EQ(Account().Gold(), othersCome ? 1000 : 500);
        shop.Close();
        Turn(0.5f);
    }
}

TEST_F(ShopTest, WhoeverWouldGainNothingByItIsAskedFirst) {
    constexpr int32_t Fruit = 48000018; // one level more: a hundred of them are the most
    constexpr int32_t Price = 100;
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>(
        {{"Key", Fruit}, {"ScriptID", eItemUseType::MaxLevel}, {"BasePrice", Price}, {"MaxPileNum", 999}})});
    // With 99 eaten there is one level left to gain, so the fruit is sold without a question. At
    // 100 it would do nothing: the player is asked, and 100 gold go only if he agrees.
    const struct {
        int32_t eaten;
        bool asks, agrees;
        int32_t paid;
        int32_t moreCells = 0;
    } cases[] = {{100, false, false, 0, -100}, // who has no room for it is told that, and asked nothing
                 {99, false, false, Price},
                 {100, true, false, 0},
                 {100, true, true, Price}};
    for (const auto& each : cases) {
        ShopMediator shop;
        // Gold, level, room and wares are all set again, because the case before may have bought
        // something.
        Account().Gold = 1000;
        Player().MyAvatarData->ExtraLevel = each.eaten;
        // Taking away 100 cells leaves no room in the bag, which is checked before the question
        // about the level.
        ItemManager::GetInst().ExtraBagNum = each.moreCells;
        Player().MyAvatarData->ClearShopItem();
        // Three equal wares make it unimportant which of the overlapping cards receives the press.
        for (int32_t pos = 0; pos < 3; ++pos) { // the cards lie over each other
            const auto ware = Player().MyAvatarData->MakeRecord<ItemData>();
            ware->ItemID = Fruit;
            ware->Num = 1;
            ware->Pos = pos;
            Player().MyAvatarData->AddShopItem(ware, false);
        }
        shop.Open();
        Turn(0.5f);
        Press("(Button)buy");
        Turn(0.2f);
        // The message box must be open exactly in the cases that ask; in the others there is
        // nothing to answer.
        EXPECT_EQ(PopFrameMediator::GetInst().IsOpen(), each.asks);
        if (each.asks) {
            Answer(each.agrees);
        }
        EXPECT_EQ(1000 - Account().Gold(), each.paid);
        shop.Close();
        Turn(0.5f);
    }
    // The destructor resets neither the bag room nor the item table, so both are put back here.
    ItemManager::GetInst().ExtraBagNum = 0;
    HolderManager::m_ItemHolder.Init({});
}
