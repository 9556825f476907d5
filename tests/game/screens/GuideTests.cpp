/*
 * Runs the tutorial against a screen with two buttons and checks that a step waits for its screen,
 * lets only the named button be tapped and marks the guide as done in the account. The fixture
 * fills the panel and text tables, and a test puts one step into the guide table before it calls
 * CheckGuide. The guide manager, the screen and the account outlive a test, so the destructor
 * closes the screen and resets the click counts, the guide table and the mark.
 */
#include "engine/store/Store.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/guide/GuideManager.hpp"
#include "tests/engine/base/LogLines.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

#include <gmock/gmock.h>

using namespace engine;
using namespace game;

namespace {

// With one button that the tutorial leads to.
class GuidedScreen : public BaseMediator, public SingletonObject<GuidedScreen> {
public:
    GuidedScreen() : BaseMediator("panel_ui_guided") {}
    // Only the last argument picks the element, so a step reaches the same button whatever the
    // first two say.
    CElementBase* GetComponent(const std::string&, const std::string&, const std::string& name) override {
        return Panel()->GetElementBase(name);
    }
    void AddEvent() override {
        Panel()->Get<CButton>("(Button)go")->SetClickDelegate([this] { ++clicks; });
        Panel()->Get<CButton>("(Button)other")->SetClickDelegate([this] { ++others; });
    }
    int clicks = 0;
    int others = 0;
};
REGISTER_SCREEN(GuidedScreen);

class GuideTest : public KeyedScreenTest {
protected:
    GuideTest() {
        Store::Open("");
        HolderManager::m_PanelHolder.Init(
            {PanelRow("panel_ui_guided"), PanelRow("panel_ui_forceguide", {{"UIType", 5}, {"AddCollider", 1}})});
        WritePanel("panel_ui_guided", {{"(Button)go", Pressable(), {0, 0}}, {"(Button)other", Pressable(), {0, 200}}});
        WritePanel("panel_ui_forceguide", {{"BoxCollider"}, {"hint", {}, {0, 0}, Keyed({"(Label)info"})}});
        WriteTexts({1});
        m_account.IsGuideFished = 0;
    }
    ~GuideTest() override {
        GuidedScreen& screen = GuidedScreen::GetInst();
        screen.Close();
        screen.clicks = screen.others = 0;
        HolderManager::m_GuideHolder.Init({});
        m_account.IsGuideFished = 0;
        Store::Close();
    }
    // The area is 200 by 50 and the buttons stand 200 apart in height, so a tap on one cannot hit
    // the other.
    static Data::List Pressable() { return {Part("Sprite"), Part("Button"), Area(200, 50)}; }
    // A next of 0 ends the guide once this step has been done.
    static FileStreamElement Step(int32_t id, int32_t next, const char* place) {
        return Row<GuideHolder>({{"Key", id}, {"NextID", next}, {"GuideType", 2}, {"GudeiArg", place}, {"Tip", 1}});
    }
    // Updates the guide by hand after each frame. A rest shorter than a frame still runs a whole
    // one.
    void Play(float seconds) {
        for (float left = seconds; left > 0; left -= Engine::FrameLength) {
            Frame();
            m_guide.Update();
        }
    }

    GuideManager& m_guide = GuideManager::GetInst();
    ForverData& m_account = Account();
};

} // namespace

TEST_F(GuideTest, OnlyTheButtonThatItLeadsToCanBeTapped) {
    HolderManager::m_GuideHolder.Init({Step(7, 0, "panel_ui_guided~component~0~(Button)go")});
    m_guide.CheckGuide();
    Play(0.5f);
    EXPECT_TRUE(m_guide.IsGuide()) << "waits for the screen";
    GuidedScreen& screen = GuidedScreen::GetInst();
    screen.Open();
    Play(0.5f);
    EXPECT_FALSE(EventCamera::Find("(Button)other"));
    Press("(Button)go");
    Play(0.5f);
    EXPECT_EQ(screen.clicks, 1) << "its own action runs as well";
    EXPECT_FALSE(m_guide.IsGuide());
    EXPECT_EQ(m_account.IsGuideFished(), 1);
    Press("(Button)other");
    EXPECT_EQ(screen.others, 1);

    // The mark set by the first run keeps this second call from starting the same step again.
    m_guide.CheckGuide();
    EXPECT_FALSE(m_guide.IsGuide()) << "once and for all";
}

TEST_F(GuideTest, WhoHasWonAFloorKnowsTheWay) {
    HolderManager::m_GuideHolder.Init({Step(7, 0, "panel_ui_guided~component~0~(Button)go")});
    // A floor already won makes CheckGuide set the mark without starting a step. The floor is put
    // back at the end of the test because the destructor leaves it alone.
    m_account.TowerFloor = 1;
    m_guide.CheckGuide();
    EXPECT_FALSE(m_guide.IsGuide());
    EXPECT_EQ(m_account.IsGuideFished(), 1);
    m_account.TowerFloor = 0;
}

TEST_F(GuideTest, ARowThatLeadsNowhereEndsIt) {
    // The first place lacks the part that names a button, the second names a panel without a row.
    // The mark is cleared for each, since the one left by the first would keep CheckGuide from
    // looking at the second.
    for (const char* const place : {"panel_ui_guided~component~0", "panel_ui_nobody~component~0~(Button)go"}) {
        m_account.IsGuideFished = 0;
        HolderManager::m_GuideHolder.Init({Step(7, 0, place)});
        LogLines lines;
        m_guide.CheckGuide();
        EXPECT_FALSE(m_guide.IsGuide()) << place;
        EXPECT_EQ(m_account.IsGuideFished(), 1);
        EXPECT_THAT(lines.lines, testing::Contains(testing::HasSubstr("step 7 leads nowhere")));
    }
}
