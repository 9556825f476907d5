/*
 * Buys from the diamond shop and claims support rewards through their screens, then checks what
 * the account and the bag hold. The fixture empties the store, reloads the account and gives the
 * player a fresh hero of level 10. Each shop test fills the shop table, sets the game state and
 * the diamonds, opens the screen, switches to the shop tab and presses the pack. Bag room, the
 * hero and the shop table are shared, so the destructor resets them.
 */
#include "engine/store/Store.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/offers/FirstRechargeMediator.hpp"
#include "game/screens/offers/RechargeMediator.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

using namespace engine;
using namespace game;

namespace {

class OfferTest : public KeyedScreenTest {
protected:
    OfferTest() {
        Store::DeleteAll();
        HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_recharge"), PanelRow("panel_ui_firstrecharge")});
        // Loading after the store was emptied drops the diamonds, gold and support an earlier test
        // left in the account.
        Account().Load();
        Player().MyAvatarData = MakeShared<AvatarData>("hero");
        Player().MyAvatarData->Level = 10;

        WriteComponent("(component)diamondbuy");
        WriteComponent(
            "(component)diamondshop",
            Keyed({"(Label)rechargegiftbagname", "(Label)needpaid", "(Texture)background2", "(Texture)aboxofdiamond",
                   "(Label)describe", "(Sprite)skillbg", "(Button)rechargegiftbag"}));
        std::vector<Widget> widgets = Keyed({"(Button)back", "(Button)goldresouce", "(Button)diamondresouce",
                                             "(TabButton)recharge", "(TabButton)shop", "(Sprite)allbg"});
        widgets.push_back({"(DynamicComponent)diamond", {Part("Grid")}, {0, -200}});
        WritePanel("panel_ui_recharge", widgets);
    }
    ~OfferTest() override {
        Player().MyAvatarData = nullptr;
        ItemManager::GetInst().ExtraBagNum = 0;
        HolderManager::m_ShopHolder.Init({});
        Store::DeleteAll();
        Account().Load();
    }
    // Puts a label inside the button, so that the caption the screen sets can be read back with
    // Text().
    static Widget Captioned(const char* button) {
        Widget widget = Keyed({button}).front();
        widget.inside = {{"caption", {Part("Label")}}};
        return widget;
    }
};

} // namespace

TEST_F(OfferTest, DiamondsAreTakenOnlyForWhatIsHandedOver) {
    RechargeMediator screen;

    constexpr int32_t Enough = 100, Price = 60;
    // A purchase is refused where left equals diamonds. Gold needs no bag room, so a full bag
    // still leaves 100 - 60 = 40, while 59 diamonds are one too few and stay untouched.
    const struct {
        int32_t type;
        eGameState state;
        bool bagFull;
        int32_t diamonds;
        int32_t left;
    } cases[] = {
        {eDiamondShopType::Gold, eGameState::Home, true, Enough, Enough - Price},
        {eDiamondShopType::Gold, eGameState::Home, false, Price - 1, Price - 1},
        {eDiamondShopType::Equip, eGameState::Home, true, Enough, Enough},
        {eDiamondShopType::Item, eGameState::Home, true, Enough, Enough},
        {eDiamondShopType::Item, eGameState::Home, false, Enough, Enough}, // there is no such item
        {eDiamondShopType::Skill, eGameState::Battle, false, Enough, Enough},
    };
    for (const auto& each : cases) {
        HolderManager::m_ShopHolder.Init(
            {Row<ShopHolder>({{"Key", 1}, {"ShopType", each.type}, {"Price", IntList{Price}}})});
        // A large negative number of extra cells makes the bag full without any item having to be
        // put into it.
        ItemManager::GetInst().ExtraBagNum = each.bagFull ? -1000 : 0;
        Account().Diamond = each.diamonds;
        // Gold starts at 0 in each case, so that the 20000 from the first one cannot make a later
        // refusal look like a purchase.
        Account().Gold = 0;
        SetCurrentState(each.state);
        screen.Open();
        Turn(0.5f);
        Press("(TabButton)shop");
        Turn(0.1f);
        Press("(Button)rechargegiftbag");
        EXPECT_EQ(Account().Diamond(), each.left) << each.type;
        // Gold must arrive exactly when diamonds were spent, and not at all when the purchase was
        // refused.
        EXPECT_EQ(Account().Gold() >= 20000, each.left < each.diamonds);
        // The same screen serves all cases, so it is closed and given time before the next one
        // opens it with another row.
        screen.Close();
        Turn(0.5f);
    }
}

TEST_F(OfferTest, WhatJoinsItsStackNeedsNoRoom) {
    constexpr int32_t Flame = 49000007, Price = 60;
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", Flame}, {"MaxPileNum", 999}})});
    // GetItem lists pairs of item and number, here one Flame.
    HolderManager::m_ShopHolder.Init({Row<ShopHolder>({{"Key", 1},
                                                       {"ShopType", int32_t{eDiamondShopType::Item}},
                                                       {"Price", IntList{Price}},
                                                       {"GetItem", std::vector<IntList>{IntList{Flame, 1}}}})});
    // The first Flame needs a cell of its own, so it is added before the room is taken away. The
    // second fits on its stack, far below the limit of 999.
    ItemManager::GetInst().AddItem(Flame, 1);
    ItemManager::GetInst().ExtraBagNum = -1000;
    // Exactly the price is enough: 60 diamonds buy a pack for 60.
    Account().Diamond = Price;
    SetCurrentState(eGameState::Home);
    RechargeMediator screen;
    screen.Open();
    Turn(0.5f);
    Press("(TabButton)shop");
    Turn(0.1f);
    Press("(Button)rechargegiftbag");
    EXPECT_EQ(ItemManager::GetInst().GetItemNum(Flame), 2);
    screen.Close();
    Turn(0.5f);
    // The destructor does not clear the item table, so it is done here.
    HolderManager::m_ItemHolder.Init({});
}

TEST_F(OfferTest, EveryFiveThousandPointsEarnOneReward) {
    std::vector<Widget> widgets = Keyed({"(Button)back", "(Texture)gifttitle", "(Label)title1", "(Label)title2",
                                         "(Label)title3", "(Label)totalpay", "(Button)sponsor"});
    widgets.push_back(Captioned("(Button)pay"));
    widgets.back().place = {0, -200};
    WritePanel("panel_ui_firstrecharge", widgets);
    WriteTexts({4900003, 4900007});
    FirstRechargeMediator screen;
    // 12000 points hold two full five thousands, with 2000 left over. The button therefore offers
    // a reward twice and then changes its caption; the third press claims nothing more and leads
    // on to the packs.
    Account().TotalPay = 12000;
    screen.Open(eRechargeType::FateFruit);
    Turn(0.5f);
    for (const char* const next : {"4900003", "4900003", "4900007"}) {
        EXPECT_EQ(screen.Panel()->Get<CButton>("(Button)pay")->Text(), next);
        EXPECT_TRUE(screen.IsOpen());
        Press("(Button)pay");
    }
    EXPECT_EQ(Account().FateFruitNum(), 2);
    Turn(0.5f);
    EXPECT_FALSE(screen.IsOpen()); // it has led to the packs
    // The third press opened the shared recharge screen, which would otherwise stay open after
    // this test.
    RechargeMediator::GetInst().Close();
}
