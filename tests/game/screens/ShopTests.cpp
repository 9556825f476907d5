#include "engine/store/Store.hpp"
#include "game/features/News.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/shops/ShopMediator.hpp"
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
        WriteTexts({2000214});
        WriteMessageBox();
        std::vector<Widget> widgets =
            Keyed({"(Button)back", "(Button)goldresouce", "(Button)refresh", "(Label)time", "(Label)tip"});
        widgets.push_back({"(DynamicComponent)shop", {Part("Grid")}, {0, -200}});
        WritePanel("panel_ui_shop", widgets);
        WriteComponent("component_shopitem",
                       Keyed({"(Label)name", "(Label)level", "(Label)price", "(Label)num", "(Sprite)cardframe",
                              "(Texture)icon", "(Texture)cardbg", "(Button)buy", "(Button)shopitem"}));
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
    static void Offer(int32_t quality) {
        const auto ware = Player().MyAvatarData->MakeRecord<ItemData>();
        ware->ItemID = 31000001;
        ware->Quality = static_cast<uint8_t>(quality);
        Player().MyAvatarData->AddShopItem(ware, false);
    }
};

} // namespace

TEST_F(ShopTest, GoodsThatComeWhileTheQuestionWaitsAreNotGivenUp) {
    for (const bool othersCome : {true, false}) {
        ShopMediator shop;
        Player().MyAvatarData->ClearShopItem();
        Offer(Precious);
        shop.Open();
        Turn(0.5f);
        Press("(Button)refresh");
        if (othersCome) {
            UIManager::GetInst().Tell(News::RefreshShop);
        }
        Answer(true);
        EXPECT_EQ(Account().Gold(), othersCome ? 1000 : 500);
        shop.Close();
        Turn(0.5f);
    }
}
