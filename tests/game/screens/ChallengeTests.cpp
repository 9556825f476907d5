/*
 * Plays through the board of challenges with a small table of escort, tower and endless entries.
 * The fixture empties the store, writes tables, texts and layout, loads the account and then opens
 * the screen, in that order, because each step builds on the earlier ones. Tests change the
 * account or press buttons on a card, and then look at the card, the diamonds or the maps that
 * were entered. Entering a scene is replaced by a note of its map, so no battle is loaded.
 */
#include "engine/store/Store.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/challenges/ChallengeMediator.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

#include <gmock/gmock.h>

using namespace engine;
using namespace game;

namespace {

// Two modes of the escort, of which the second waits for the first, and three floors of the tower.
class ChallengeTest : public KeyedScreenTest {
protected:
    ChallengeTest() {
        Store::DeleteAll();
        HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_challenge"),
                                           PanelRow("panel_ui_messagebox", {{"IsFixed", 1}, {"Depth", 80}}),
                                           PanelRow("panel_ui_systip")});
        // UnlockType becomes 1 when there is a challenge to wait for and 0 otherwise. MapID equals
        // the key, so the noted maps name the challenges directly.
        const auto row = [](int32_t id, int32_t kind, int32_t mode, int32_t waitsFor) {
            return Row<ChallengeHolder>({{"Key", id},
                                         {"Name", 70},
                                         {"BattleType", kind},
                                         {"Mode", mode},
                                         {"UnlockType", waitsFor != 0},
                                         {"UnlockArgs", waitsFor},
                                         {"MapID", id},
                                         {"MaxWave", 50}});
        };
        // Each tower floor waits for the one before, and the endless entry waits for the second
        // escort mode, which itself waits for the first.
        HolderManager::m_ChallengeHolder.Init({
            row(1001, eBattleType::Protect, 1, 0),
            row(1002, eBattleType::Protect, 2, 1001),
            row(2001, eBattleType::Tower, 1, 0),
            row(2002, eBattleType::Tower, 2, 2001),
            row(2003, eBattleType::Tower, 3, 2002),
            row(3001, eBattleType::Forver, 0, 1002),
        });
        WriteTexts({70, 1800002, 1800003, 1800004, 1800005, 1810004, 1810008, 1810009, 1810015, 1810018});
        WriteMessageBox();

        WritePanel("panel_ui_challenge",
                   {{"(Button)back"},
                    {"(DynamicComponent)content", {Data::Map{{"kind", "Grid"}, {"cell width", 400}}}, {-400, 0}}});
        const auto group = [](const char* name, Vector2 place, std::vector<Widget> widgets) {
            return Widget{name, {}, place, std::move(widgets)};
        };
        std::vector<Widget> escort = Keyed({"(Label)mode", "(Button)reset"});
        escort.push_back({"(PopupList)selectmode", {Part("PopupList")}});
        escort.push_back(group("going", {}, Keyed({"(Label)process"})));
        escort.push_back(group("shut", {}, Keyed({"(Label)locked"})));
        std::vector<Widget> open = Keyed({"(Button)start"});
        open.push_back(group("escort", {0, 60}, escort));
        open.push_back(
            group("tower", {0, 120},
                  Keyed({"(Label)floor", "(Button)last", "(Button)next", "(Label)towernum", "(Label)wincondition",
                         "(Label)losecondition", "(Label)forbidden", "(Label)resettowertime"})));
        open.push_back(group("endless", {0, 180},
                             Keyed({"(Label)forver_floor", "(Label)forver_difficulty", "(Button)resetforver",
                                    "(Label)resetforvertime"})));
        open.push_back(
            group("prizes", {}, {{"(Label)award", {Part("Label")}}, {"(DynamicComponent2)awardlist", {Part("Grid")}}}));
        std::vector<Widget> card = Keyed({"(Button)explain", "(Texture)titlebg", "(Label)title", "(Texture)bg"});
        card.push_back(group("open", {0, -100}, open));
        card.push_back(group("shut", {}, Keyed({"(Label)condition"})));
        WriteComponent("component_challenge", card);
        WriteComponent(ChallengeAward::Component);

        // Loaded from the emptied store, so nothing of an earlier test remains. With one entry to
        // the tower in hand, its start button enters at once and asks no question.
        Account().Load();
        Account().TowerNum = 1;
        Player().CurrTowerLevel = 0; // what was played last would be shown first
        Player().CurrProtectMode = 0;
        featuresPort.CBattleSceneLoading.EnterScene = [this](int32_t mapID) { m_entered.push_back(mapID); };
        m_screen.Open();
        Turn(0.5f);
    }
    // The account is loaded again after the store is emptied, since it would otherwise keep this
    // test's values in memory. The port is reset because its callback points to this fixture.
    ~ChallengeTest() override {
        featuresPort = {};
        Store::DeleteAll();
        HolderManager::m_ChallengeHolder.Init({});
        Account().Load();
    }

    // The result is dereferenced unchecked, so the card and the key must exist in the layout
    // written above.
    CElementBase& On(const char* card, const char* key) { return *m_screen.GetComponent("", card, key); }
    // Finds where the element is on the screen and presses there, so the press goes through the
    // input as a player's would. Down and up each get a frame of their own, for both to be
    // noticed.
    void PressOn(const char* card, const char* key) {
        const Vector3 place = m_screen.MyCamera()->WorldToScreen(On(card, key).ElementObj()->GetTransform().Position());
        Input::Pointer(0, true, Vector2(place));
        Frame();
        Input::Pointer(0, false, Vector2(place));
        Frame();
    }

    static constexpr const char *Escort = "0", *Tower = "1", *Endless = "2";
    ChallengeMediator m_screen;
    std::vector<int32_t> m_entered; // maps
};

} // namespace

TEST_F(ChallengeTest, TheTowerCanBeSeenUpToTheFirstFloorThatStands) {
    const auto arrows = [&] {
        return std::pair(On(Tower, "(Button)last").IsActive(), On(Tower, "(Button)next").IsActive());
    };
    // With no floor won, just the first can be seen and there is nothing to turn to.
    EXPECT_EQ(arrows(), std::pair(false, false));
    Account().SetChallengeSuccess(2001);
    Account().TowerFloor = 1;
    m_screen.UpdatePanel();
    Frame();
    EXPECT_EQ(arrows(), std::pair(false, true));
    PressOn(Tower, "(Button)next");
    // Floor 2002 is the first not yet won, so the way on ends there although the table has 2003.
    EXPECT_EQ(arrows(), std::pair(true, false));
    PressOn(Tower, "(Button)start");
    EXPECT_EQ(m_entered, std::vector{2002});
    EXPECT_EQ(Player().CurrChallengeID, 2002);
}

TEST_F(ChallengeTest, AnErrandLeadsToItsFloorAndTheHerosOwnStaysOnTheBoard) {
    Account().SetChallengeSuccess(2001);
    Account().TowerFloor = 1;
    // The hero's own choice is the second floor, counted from 0, which is 2002. The errand asks
    // for 2001.
    Player().ShowTowerLevel(1);
    m_screen.ShowForErrand(2001);
    // The errand's floor holds for the first visit. The second update brings back the hero's own,
    // so the same button enters 2001 and then 2002.
    for (int visit = 0; visit < 2; ++visit) {
        m_screen.UpdatePanel();
        Frame();
        PressOn(Tower, "(Button)start");
    }
    EXPECT_EQ(m_entered, (std::vector{2001, 2002}));
}

TEST_F(ChallengeTest, TheBoardRemembersWhichNightTheHeroPlayed) {
    // The board's memory belongs to the hero, so there must be one before the start is pressed. He
    // is removed again at the end because Player() outlives the test.
    Player().MyAvatarData = engine::MakeShared<AvatarData>();
    PressOn(Escort, "(Button)start");
    EXPECT_EQ(Hero().BoardNight(), 1) << "he need not choose it";
    EXPECT_EQ(Hero().BoardFloor(), 0);
    Player().MyAvatarData = nullptr;
}

TEST_F(ChallengeTest, MoreEntriesToTheTowerCostMoreEachTime) {
    Account().TowerNum = 0;
    Account().Diamond = 70;
    // The first purchase costs 20 and the second 40: 70 goes to 50 and then to 10. Each yields one
    // entry, which is set back to 0 so that the next press asks again.
    for (const int32_t left : {50, 10}) {
        Account().TowerNum = 0;
        PressOn(Tower, "(Button)start");
        Answer(true);
        EXPECT_EQ(Account().Diamond(), left);
        EXPECT_EQ(Account().TowerNum(), 1);
    }
    // Saying yes buys the entry but does not go in; that would take another press.
    EXPECT_TRUE(m_entered.empty());
    Account().TowerNum = 0;
    PressOn(Tower, "(Button)start"); // 60
    Answer(true);
    // The third costs 60 and just 10 are left, so the yes changes neither entries nor diamonds.
    EXPECT_EQ(Account().TowerNum(), 0);
    EXPECT_EQ(Account().Diamond(), 10);

    // Enough for the price of 60, so that what follows cannot be put down to a lack of diamonds.
    Account().Diamond = 100;
    PressOn(Tower, "(Button)start");
    EXPECT_NE(On(Tower, "(Label)resettowertime").Text(), "");
    Account().TowerNum = 3; // they come back while the question waits
    Frame();
    EXPECT_EQ(On(Tower, "(Label)resettowertime").Text(), "") << "no more are to come";
    EXPECT_THAT(On(Tower, "(Label)towernum").Text(), testing::HasSubstr("3[-]/3"));
    Answer(true);
    // The entries were full by the time of the answer, so nothing is bought and nothing paid.
    EXPECT_EQ(Account().TowerNum(), 3);
    EXPECT_EQ(Account().Diamond(), 100);
}

TEST_F(ChallengeTest, AModeThatWaitsForAnotherCannotBeEntered) {
    // The cast throws if the element is not a popup list, which ends the test here.
    auto& modes = dynamic_cast<CPopupList&>(On(Escort, "(PopupList)selectmode"));
    // Each test text reads as its own number, so this is the mode's name 1800003 followed directly
    // by text 1800005. The label below shows the name alone.
    EXPECT_EQ(modes.GetItem()[1], "18000031800005");
    EXPECT_TRUE(On(Escort, "(Button)start").IsActive());
    modes.SetSelection(1);
    EXPECT_FALSE(On(Escort, "(Button)start").IsActive());
    EXPECT_EQ(On(Escort, "(Label)mode").Text(), "1800003");
    // The endless entry waits for 1002, which has not been won.
    EXPECT_FALSE(On(Endless, "(Button)start").ElementObj()->ActiveInScene());

    m_screen.Close(); // the choice is remembered
    Turn(0.5f);
    // Won while the board is closed, so the reopened board has to work out anew what is unlocked.
    // The second mode is still chosen and can now be entered.
    Account().SetChallengeSuccess(1001);
    m_screen.Open();
    Turn(0.5f);
    EXPECT_EQ(On(Escort, "(Label)mode").Text(), "1800003");
    PressOn(Escort, "(Button)start");
    EXPECT_EQ(m_entered, std::vector{1002});
}
