/*
 * Drives the pause and settings screen: its switches, the choice of what happens to drops, the
 * ways to close it, the pause of a battle, and the gift codes. The fixture builds one panel with a
 * page each for game settings, battle settings and codes, and OpenIn sets the game state before
 * opening the screen. Settings live in shared objects, so tests compare a switch with the stored
 * value or set a known value first. The codes are tried directly on GiftCodes, without the screen.
 */
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/settings/GiftCodes.hpp"
#include "game/screens/settings/PauseGameMediator.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

using namespace engine;
using namespace game;

namespace {

class SettingsTest : public KeyedScreenTest {
protected:
    SettingsTest() {
        HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_pause")});
        // Wraps the keyed widgets in a named group, so that the screen can show or hide a page as
        // a whole.
        const auto page = [](const char* name, const std::vector<const char*>& keys) {
            return Widget{name, {}, {0, 60}, Keyed(keys)};
        };
        std::vector<Widget> pages = Keyed({"(Button)screenClick", "(Button)back"});
        pages.push_back(
            page("gamesetting", {"(Label)music", "(Label)sound", "(Button)close", "(Button)battlesetting",
                                 "(Button)cdk", "(Button)09exit", "(TabButton)01music", "(TabButton)02musicXX"}));
        pages.push_back(page("battlesetting", {"(Toggle)autoskill", "(Toggle)showflyword", "(Toggle)alllowsummon",
                                               "(Toggle)autocontinue", "(Toggle)autosell", "(Toggle)autosplit",
                                               "(Toggle)normal", "(Toggle)green", "(Toggle)blue", "(Toggle)purple",
                                               "(Toggle)gold", "(Toggle)darkgold", "(Toggle)red", "(Toggle)fruit"}));
        pages.push_back(page("cdk", {"(Button)duihuan", "(Input)cdkey"}));
        WritePanel("panel_ui_pause", pages);
        HolderManager::m_OpenHolder.Init({Row<OpenHolder>({{"Key", eOpenType::Tiejiang}})});
        Player().MyAvatarData = Account().MakeRecord<AvatarData>();
    }
    ~SettingsTest() override {
        HolderManager::m_OpenHolder.Init({});
        Player().MyAvatarData = nullptr;
        // Clearing the list lets a code redeemed in one test count as unused in the next.
        Account().GiftList = std::vector<int32_t>();
    }

    // The state is set before opening, since the screen looks different at the title than in a
    // battle.
    void OpenIn(eGameState state, bool exit) {
        SetCurrentState(state);
        m_screen.Open(exit);
        Turn(0.2f);
    }

    // Tells whether the battle is paused, as seen by its triggers.
    static bool StandsStill() { return TriggerManager::GetInst().IsPause(); }

    PauseGameMediator m_screen;
};

} // namespace

TEST_F(SettingsTest, EverySwitchIsStoredAndShownAgain) {
    CGameConfig& config = CGameConfig::GetInst();
    CMusicManager& music = CMusicManager::GetInst();
    ForverData& account = Account();
    // Each value is read from where the setting is stored, not from the screen. The alllowsummon
    // switch is compared with ForbidSummon, so it is checked while summons are forbidden.
    struct {
        const char* key;
        std::function<bool()> value;
    } const switches[] = {
        {"(TabButton)01music", [&] { return music.GetMusicState(); }},
        {"(TabButton)02musicXX", [&] { return music.GetSoundState(); }},
        {"(Toggle)autoskill", [&] { return account.AutoSkill() == 1; }},
        {"(Toggle)showflyword", [&] { return config.ShowFlyWord(); }},
        {"(Toggle)alllowsummon", [&] { return config.ForbidSummon(); }},
        {"(Toggle)autocontinue", [&] { return config.FailContinue(); }},
    };
    for (const auto& [key, value] : switches) {
        // Two rounds try each switch from both sides. The second one opens the screen anew and so
        // shows whether the change made by the first is displayed; it also puts the old value
        // back.
        for (int i = 0; i < 2; ++i) {
            OpenIn(eGameState::Login, false);
            // The toggles are on the battle page, which has to be opened first; the two tab
            // buttons are on the first page.
            if (std::string(key).starts_with("(Toggle)")) {
                Press("(Button)battlesetting");
            }
            EXPECT_EQ(dynamic_cast<CToggle*>(m_screen.Panel()->GetElementBase(key))->MyCheckBox()->Value(), value())
                << key;
            // The value is taken just before the press, so the check asks only for a change and
            // works from any stored setting.
            const bool before = value();
            Press(key);
            EXPECT_NE(value(), before) << key;
            m_screen.Close();
            Frame();
        }
    }
}

TEST_F(SettingsTest, DropsAreSoldOrSplitOrKept) {
    CGameConfig& config = CGameConfig::GetInst();
    // Both settings start from 0, because other tests or stored values could have left something
    // else, and the numbers below are exact.
    config.SetAutoSell(0);
    config.SetAutoSellQuality(0);
    OpenIn(eGameState::Login, false);
    Press("(Button)battlesetting");
    Turn(0.1f);
    // The ways are 0 to keep, 1 to sell and 2 to split. Pressing the other toggle replaces the
    // choice, as from 1 to 2, while pressing the active one again goes back to 0.
    const std::pair<const char*, int> steps[] = {{"(Toggle)autosell", 1},
                                                 {"(Toggle)autosplit", 2},
                                                 {"(Toggle)autosplit", 0},
                                                 {"(Toggle)autosplit", 2},
                                                 {"(Toggle)autosell", 1}};
    for (const auto& [key, way] : steps) {
        Press(key);
        EXPECT_EQ(config.AutoSell(), way);
    }
    Press("(Toggle)green");
    Press("(Toggle)blue");
    // The chosen qualities are bits of one number, so the two toggles together give 2 + 4 = 6.
    EXPECT_EQ(config.AutoSellQuality(), 6);

    // What is stored is shown, and showing it stores nothing else.
    for (const uint8_t way : {2, 0, 1}) {
        // The value is changed behind the screen's back. Leaving the page and coming back has to
        // bring the toggles in line with it, at most one of them checked.
        config.SetAutoSell(way);
        Press("(Button)back");
        Press("(Button)battlesetting");
        Turn(0.1f);
        EXPECT_EQ(config.AutoSell(), way);
        EXPECT_EQ(m_screen.Panel()->Get<CCheckbox>("(Toggle)autosell")->IsChecked(), way == 1);
        EXPECT_EQ(m_screen.Panel()->Get<CCheckbox>("(Toggle)autosplit")->IsChecked(), way == 2);
    }
    // Refreshing the toggles must not have touched the qualities either.
    EXPECT_EQ(config.AutoSellQuality(), 6);
}

TEST_F(SettingsTest, TheTitleHasNoWayOutAndTheBackgroundClosesOnlyTheFirstPage) {
    OpenIn(eGameState::Login, false);
    EXPECT_FALSE(Shown(m_screen, "(Button)09exit"));
    EXPECT_FALSE(Shown(m_screen, "(Button)cdk"));
    // On an inner page a tap on the background does nothing. Only after going back to the first
    // page does the same tap close the screen.
    Press("(Button)battlesetting");
    Press("(Button)screenClick");
    EXPECT_TRUE(m_screen.IsOpen());
    Press("(Button)back");
    Press("(Button)screenClick");
    EXPECT_FALSE(m_screen.IsOpen());
}

TEST_F(SettingsTest, ABattleStandsStillWhileTheyAreOpen) {
    int left = 0;
    // Counts the departures in place of a real change of scene.
    screensPort.CHomeLoading.EnterScene = [&] { ++left; };
    OpenIn(eGameState::Battle, true);
    EXPECT_TRUE(StandsStill());
    m_screen.Close();
    EXPECT_FALSE(StandsStill());

    // The battle with fate would be lost that way, so the player is asked first and not struck while he reads.
    for (const int32_t challenge : {5001, 1001}) {
        // The count is not reset between passes, so 5001 has to come first: it asks and leaves the
        // count at 0, then 1001 leaves at once and makes it 1.
        Player().CurrChallengeID = challenge;
        OpenIn(eGameState::Battle, true);
        Press("(Button)09exit");
        EXPECT_EQ(StandsStill(), challenge == 5001);
        EXPECT_EQ(left, challenge != 5001);
    }
}

TEST_F(SettingsTest, AGiftCodeWorksOnce) {
    using enum GiftCodes::Answer;
    // Four entries are listed but only two reach the bag: two pieces of the first item and one
    // ring of quality 4. The entry without a number and the one with an unknown id add nothing
    // there.
    HolderManager::m_GiftHolder.Init(
        {Row<GiftHolder>({{"Key", 3},
                          {"Content", "WICK"},
                          {"ItemList", std::vector<IntList>{{43000001, 2}, {41900102}, {30100001, 4}, {7, 7}}}})});
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", 43000001}, {"MaxPileNum", 9}})});
    HolderManager::m_EquipHolder.Init({Row<EquipHolder>({{"Key", 30100001}})});
    // The order matters. The lower case "wick" shows that case counts, and the second "WICK" is
    // refused only because the first was granted.
    const std::pair<const char*, GiftCodes::Answer> tries[] = {
        {"", Empty}, {"wick", Unknown}, {"WICK", Granted}, {"WICK", UsedBefore}};
    for (const auto& [code, answer] : tries) {
        EXPECT_EQ(GiftCodes::Redeem(code), answer) << code;
    }
    const auto bag = Player().MyAvatarData->ItemData();
    // Stops here on a wrong size, because the lines below read the first two entries without
    // looking.
    ASSERT_EQ(bag.size(), 2);
    EXPECT_EQ(bag[0]->ItemID(), 43000001);
    EXPECT_EQ(bag[0]->Num(), 2);
    EXPECT_EQ(bag[1]->ItemID(), 30100001);
    EXPECT_EQ(bag[1]->Quality(), 4);
}
