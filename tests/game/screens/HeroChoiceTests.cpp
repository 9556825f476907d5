/*
 * Walks through the hero selection screen and checks, for each way to unlock a hero, which group
 * is shown, what the lock button says and whether the account agrees. The constructor writes the
 * hero, shop and text tables before it opens the screen, so a test starts at hero 10101 and moves
 * on by pressing next. The account is shared with other tests, so the destructor restores it along
 * with the hero and shop tables.
 */
#include "engine/store/Store.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/title/SelectRoleMediator.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

using namespace engine;
using namespace game;

namespace {

// One hero for each way to get one, from 10101 on.
class HeroChoiceTest : public KeyedScreenTest {
protected:
    HeroChoiceTest() {
        Store::DeleteAll();
        HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_selectrole")});
        std::vector<FileStreamElement> heroes;
        // The way doubles as an offset: way 2 gives key 10103 and name 72. The test below relies
        // on this, as its six expectations follow the order of the ways, 0 to 5.
        for (int32_t way = eUnlockHeroType::None; way <= eUnlockHeroType::Pay; ++way) {
            heroes.push_back(Row<PlayerHolder>(
                {{"Key", 10101 + way}, {"NpcName", 70 + way}, {"UnLockCondition", way}, {"UnLockArg", 300}}));
        }
        HolderManager::m_PlayerHolder.Init(heroes);
        // The 300 in UnLockArg serves two heroes differently. For the last one it is the key of
        // this row, whose first price number appears on the button as 128; for 10104 it is the
        // support that has to be reached.
        HolderManager::m_ShopHolder.Init({Row<ShopHolder>({{"Key", 300}, {"Price", IntList{128, 20}}})});
        // A text reads as its own number here, which is why the tests compare labels with strings
        // such as "2000010".
        WriteTexts({70, 71, 72, 73, 74, 75, 2000007, 2000009, 2000010, 2000019, 2000020, 2000022, 2000202});
        std::vector<Widget> widgets = Keyed({"(Button)back",
                                             "(Button)diamondresouce",
                                             "(Button)last",
                                             "(Button)next",
                                             "(Button)herogift",
                                             "(Label)name",
                                             "(Label)job",
                                             "(Label)describe",
                                             "(Texture)skillbg",
                                             "(Label)globalskill",
                                             "(Button)strength",
                                             "(Label)strength",
                                             "(Label)strengthvalue",
                                             "(Button)agility",
                                             "(Label)agility",
                                             "(Label)agilityvalue",
                                             "(Button)intelligence",
                                             "(Label)intelligence",
                                             "(Label)intelligencevalue",
                                             "(Button)tianfu",
                                             "(Texture)tianfu",
                                             "(Button)skill1",
                                             "(Texture)skill1",
                                             "(Button)skill2",
                                             "(Texture)skill2",
                                             "(Button)skill3",
                                             "(Texture)skill3"});
        widgets.push_back({"open", {}, {0, -100}, Keyed({"(Button)ok"})});
        widgets.push_back({"locked", {}, {0, -200}, Keyed({"(Button)lock", "(Label)lockcondition"})});
        // The last widget is the locked group and its first child the lock button. The label put
        // inside gives the button a caption to read; the price group is then added beside the
        // button, where "locked/price" finds it.
        widgets.back().inside[0].inside = {{"caption", {Part("Label")}}};
        widgets.back().inside.push_back({"price", {}, {0, 0}, Keyed({"(Label)costnum"})});
        WritePanel("panel_ui_selectrole", widgets);
        m_screen.Open(); // there is no stage; one can choose all the same
        Turn(1);
    }
    ~HeroChoiceTest() override {
        // The store is emptied before the account loads, so that the support set by a test is not
        // read back.
        Store::DeleteAll();
        HolderManager::m_PlayerHolder.Init({});
        HolderManager::m_ShopHolder.Init({});
        Account().Load();
    }
    bool GroupShown(const char* group) const { return m_screen.FindChild(group)->Active(); }

    SelectRoleMediator m_screen;
};

} // namespace

TEST_F(HeroChoiceTest, TellsHowEachHeroIsWon) {
    // The rows follow the unlock ways. The usable column tells whether the lock button can be
    // pressed, and an empty condition stands for a hidden label as well.
    struct {
        const char* button; // nullptr: the hero may be chosen
        bool usable;
        const char* condition;
    } const heroes[] = {
        {nullptr, false, ""},          {"2000010", false, "2000020"}, {"2000009", true, ""},
        {"2000010", false, "2000022"}, {"2000010", false, "2000007"}, {"2000202 ¥ 128", true, ""},
    };
    int32_t id = 10101;
    for (const auto& [button, usable, condition] : heroes) {
        EXPECT_EQ(Text(m_screen, "(Label)job"), "LV 1");
        // The two groups exclude each other, and the account must give the same verdict as the
        // screen.
        EXPECT_EQ(GroupShown("open"), !button) << id;
        EXPECT_EQ(GroupShown("locked"), button != nullptr) << id;
        EXPECT_EQ(Account().IsHeroLocked(id), button != nullptr) << id;
        if (button) {
            const CButton& lock = *m_screen.Panel()->Get<CButton>("(Button)lock");
            EXPECT_EQ(lock.Text(), button) << id;
            EXPECT_EQ(lock.Enabled(), usable) << id;
            // A hidden label counts as no condition, whatever text it may still hold.
            EXPECT_EQ(Shown(m_screen, "(Label)lockcondition") ? Text(m_screen, "(Label)lockcondition") : "", condition);
            EXPECT_EQ(GroupShown("locked/price"), id == 10103);
        }
        // The walk stops at both ends: no last at 10101, no next at 10106. The final pass still
        // presses next, but the loop is over by then.
        EXPECT_EQ(m_screen.Panel()->Get<CButton>("(Button)last")->Enabled(), id > 10101);
        EXPECT_EQ(m_screen.Panel()->Get<CButton>("(Button)next")->Enabled(), id < 10106);
        Press("(Button)next");
        ++id;
    }
}

TEST_F(HeroChoiceTest, WhoHasHelpedEnoughIsGivenTheHeroAtOnce) {
    // The limit is inclusive: 299 leaves the hero locked and 300 unlocks it.
    for (const int32_t support : {299, 300}) {
        Account().TotalPay = support;
        m_screen.UpdatePanel();
        // Name 73 belongs to 10104. Going by the name instead of counting presses works from any
        // hero that UpdatePanel leaves selected, as long as 10104 is not behind it.
        while (Text(m_screen, "(Label)name") != "73") {
            Press("(Button)next");
        }
        EXPECT_EQ(Account().IsHeroLocked(10104), support < 300);
        EXPECT_EQ(GroupShown("open"), support >= 300);
    }
}
