/*
 * Opens the screens around the title and checks what they show as time passes. A test writes the
 * layout of a panel, opens its mediator, lets the clock turn and then reads labels, visible parts
 * or whether the screen is open. The fixture fills the panel and tip tables beforehand. Where
 * screens call out through uiPort or screensPort, the tests put counters there or connect the real
 * screens first.
 */
#include "game/screens/ConnectScreens.hpp"
#include "game/screens/settings/ChangeLanguageMediator.hpp"
#include "game/screens/shared/LoadingCircleMediator.hpp"
#include "game/screens/title/MainMediator.hpp"
#include "game/screens/title/SplashMediator.hpp"
#include "game/screens/title/SystemNoticeMediator.hpp"
#include "game/ui/UIPort.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

using namespace engine;
using namespace game;

namespace {

class TitleTest : public KeyedScreenTest {
protected:
    TitleTest() {
        HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_systemnotice"), PanelRow("panel_ui_loading_circle")});
        // The tip row points at text 29000001, so that text is written below as well. The tests
        // read a text as its own number, which tells from a label which id was picked.
        HolderManager::m_TipsHolder.Init({Row<TipsHolder>({{"Key", 1}, {"Loadtips", 29000001}})});
        WriteTexts({9000011, 29000001});
    }
};

} // namespace

TEST_F(TitleTest, TheTitleHasAMenuAndTheLoadingScreenATip) {
    WritePanel("panel_ui_loading",
               Keyed({"(Texture)load_map", "(Texture)logo", "(Label)info", "(Label)version", "(Button)begin",
                      "(Button)continue", "(Button)set", "(Button)huddle", "(Button)language"}));
    MainMediator title;
    // One title goes through these three openings in order. The last one therefore also checks
    // that the buttons shown by the second are hidden again, and that a tip now stands where the
    // first opening had no text.
    struct {
        bool menu;
        const char* text;
    } const openings[] = {{false, ""}, {true, "9000011"}, {false, "29000001"}};
    for (const auto& [menu, text] : openings) {
        title.Open([&] { title.ShowMainMenu(menu); });
        Turn(0.2f);
        EXPECT_EQ(Text(title, "(Label)info"), text);
        for (const char* const key :
             {"(Button)begin", "(Button)set", "(Button)language", "(Texture)logo", "(Label)version"}) {
            EXPECT_EQ(Shown(title, key), menu) << key;
        }
        EXPECT_FALSE(Shown(title, "(Button)huddle"));
        title.Close();
        Frame();
    }
}

TEST_F(TitleTest, TheSplashHandsOverOnce) {
    WritePanel("panel_ui_splash", {{"(Texture)bg", {Part("PictureBox")}},
                                   {"(Texture)quol", {Part("PictureBox")}},
                                   {"center",
                                    {},
                                    {0, 0},
                                    {{"notice",
                                      {Part("Panel")},
                                      {0, 0},
                                      Keyed({"(Label)title", "(Label)content", "(Label)tip1", "(Label)tip2",
                                             "(Label)tip3", "(Label)tip4", "(Label)tip5"})}}}});
    int ends = 0;
    screensPort.ResourceManager.SplashedCompleted = [&] { ++ends; };
    SplashMediator splash;
    splash.Open();
    // The splash is still open after 6.9 seconds and must be over by 11.9. A counter instead of a
    // flag would also reveal a second hand-over.
    Turn(6.9f);
    EXPECT_EQ(ends, 0);
    EXPECT_TRUE(splash.IsOpen());
    Turn(5);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(splash.IsOpen());
}

TEST_F(TitleTest, AStartWithoutItsSplashGoesOnAtOnce) {
    int ends = 0;
    screensPort.ResourceManager.SplashedCompleted = [&] { ++ends; };
    ConnectScreens();
    // No splash panel is written in this test, so there is nothing to load. The callback ignores
    // its arguments and opens the splash anyway, and the start must still go on within a second.
    LoadHelp::LoadObject("", UITool::GetPanelRelativePath("panel_ui_splash"), LoadPriority::Normal,
                         [](auto&&...) { uiPort.SplashMediator.Open(); });
    Turn(1);
    EXPECT_EQ(ends, 1);
    // uiPort is global, so the connected screens are taken out again before the next test.
    uiPort = {};
}

TEST_F(TitleTest, NewsComesOnlyToTheTitle) {
    WritePanel("panel_ui_systemnotice",
               Keyed({"(Label)content", "(Label)title2", "(Label)fanhuitip", "(Button)fanhui", "(Texture)texttipsbg"}));
    SystemNoticeMediator notice;
    // The cases that must stay closed come first, because the notice remains open after the one
    // that succeeds.
    const auto opensWith = [&](eGameState state, const char* text) {
        SetCurrentState(state);
        notice.UpdateNotice(text);
        Turn(0.2f);
        return notice.IsOpen();
    };
    EXPECT_FALSE(opensWith(eGameState::Home, "New@roads"));
    EXPECT_FALSE(opensWith(eGameState::Login, ""));
    EXPECT_TRUE(opensWith(eGameState::Login, "New@roads"));
    // An @ in the news stands for a line break.
    EXPECT_EQ(Text(notice, "(Label)content"), "New\nroads");
    Press("(Button)fanhui");
    EXPECT_FALSE(notice.IsOpen());
}

TEST_F(TitleTest, TheSpinnerShowsAfterHalfASecondOfRealTime) {
    WritePanel("panel_ui_loading_circle", Keyed({"(Sprite)circle"}));
    LoadingCircleMediator spinner;
    // The waits add up within one opening: nothing shows at 0.4 seconds, and the circle is there
    // at 0.6.
    const auto showsAfter = [&](float seconds) {
        Turn(seconds);
        return Shown(spinner, "(Sprite)circle");
    };
    Clock::SetTimeScale(0); // the game is paused
    // The second round shows that the delay starts afresh with each opening.
    for (int opening = 0; opening < 2; ++opening) {
        spinner.Open();
        EXPECT_FALSE(showsAfter(0.4f));
        EXPECT_TRUE(showsAfter(0.2f));
        spinner.Close();
        Frame();
    }
    spinner.OpenNoSprite();
    EXPECT_FALSE(showsAfter(1));
}

TEST_F(TitleTest, ANewLanguageIsConfirmedAndLeadsToTheTitle) {
    // Init replaces the fixture's rows, so both panels that this test needs are listed here.
    HolderManager::m_PanelHolder.Init(
        {PanelRow("panel_ui_changelanguage"), PanelRow("panel_ui_messagebox", {{"IsFixed", 1}, {"Depth", 80}})});
    WritePanel("panel_ui_changelanguage",
               Keyed({"(Label)select", "(Button)chinese", "(Button)english", "(Button)close"}));
    WriteMessageBox();
    WriteTexts({2000030});
    ChangeLanguageMediator screen;
    screen.Open();
    Turn(0.2f);
    // The refusal comes first and must leave the language at SimpleChinese; the same button then
    // asks again.
    for (const bool agreed : {false, true}) {
        Press("(Button)english");
        Answer(agreed);
        EXPECT_EQ(CGameConfig::GetInst().LanguageType(),
                  agreed ? eLanguageType::English : eLanguageType::SimpleChinese);
        // The bool counts as 0 or 1: m_asked is empty after the refusal and has one entry after
        // the consent.
        EXPECT_EQ(m_asked.size(), agreed);
    }
}
