/*
 * Opens the warning of low health and checks that its picture is as large as the screen at two
 * window shapes, after a resize while it is open.
 */
#include "game/screens/battle/BattleHpWarning.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

using namespace game;

using BattleScreenTest = KeyedScreenTest;

TEST_F(BattleScreenTest, TheRimOfLittleHealthStaysRoundTheWholeWindow) {
    HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_hpwarning")});
    WritePanel("panel_ui_hpwarning", Keyed({"(Texture)hpwarning"}));
    SetCurrentState(eGameState::Battle);
    BattleHpWarning& warning = BattleHpWarning::GetInst();
    warning.Warn(true);
    Turn(0.3f);
    ASSERT_TRUE(warning.IsOpen());
    for (const int width : {1024, 1600}) {
        Resize(width, 768);
        Turn(0.1f);
        const auto* const rim = warning.FindChild("(Texture)hpwarning")->Get<engine::Widget>();
        EXPECT_EQ(engine::Vector2(rim->Width(), rim->Height()), UIManager::GetInst().GetScreenSize());
    }
    // The warning is a single shared instance, so it is switched off for the tests that follow.
    warning.Warn(false);
}
