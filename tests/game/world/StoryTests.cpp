/*
 * Tests how stories are played step by step. Rows built by Step and Line form the script, Begin
 * starts it, and Play and Touch move time and input forward while CStoryManage is updated by hand.
 * What is said, and by whom, is read back from the panel of TaskMediator. The manager, the screen
 * and the camera are shared by the tests, so the fixture breaks off a running story and rebuilds
 * the screen when it goes.
 */
#include "game/tables/StageTables.hpp"
#include "game/ui/panels/CPanel.hpp"
#include "game/world/ConnectWorld.hpp"
#include "game/world/stories/CStoryManage.hpp"
#include "game/world/stories/TaskMediator.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

#include <gmock/gmock.h>

using namespace game;
using namespace game::eCameraStoryType;
using testing::ElementsAre;

namespace {

FileStreamElement Step(int32_t id, int32_t kind, const StringList& arguments, float seconds, const IntList& next,
                       bool ends = false) {
    return Row<SceneStoryHolder>({{"Key", id},
                                  {"StoryType", kind},
                                  {"ExtraArgToSingleList", arguments},
                                  {"LastTime", seconds},
                                  {"NextStoryEffect", next},
                                  {"EndStory", ends ? 1 : 0}});
}
FileStreamElement Line(int32_t id, int32_t speaker, int32_t side) {
    return Row<TalkHolder>({{"Key", id}, {"NpcID", speaker}, {"NameType", side}, {"TalkText", id}});
}

class StoryTest : public KeyedScreenTest {
protected:
    StoryTest() {
        ConnectWorld();
        HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_task")});
        HolderManager::m_HomeNPCHolder.Init({Row<HomeNPCHolder>({{"Key", 1008}, {"Name", 8}})});
        WriteTexts({8, 101, 102, 103});
        HolderManager::m_TalkHolder.Init({Line(101, 1008, eNpcNameType::Left), Line(102, 0, eNpcNameType::None),
                                          Line(103, 1008, eNpcNameType::Middle)});
        WritePanel("panel_ui_task", {{"bottom", {}, {0, 0}, Keyed({"(Label)npcname"})},
                                     {"(Label)dialoguetext", {Part("Label")}},
                                     {"(Texture)modle", {Part("PictureBox")}},
                                     {"(Texture)plotbg", {Part("PictureBox")}},
                                     {"(Texture)plotbg2", {Part("PictureBox")}}});
        CCamera::GetInst().Init();
        SetCurrentState(eGameState::Home);
    }
    ~StoryTest() override {
        // This comes first because a running story holds a callback that refers to this fixture
        // and would otherwise outlive it.
        m_story.BreakOff();
        TaskMediator& screen = TaskMediator::GetInst(); // its panel goes with the test: the next one gets a new screen
        std::destroy_at(&screen);
        std::construct_at(&screen);
        HolderManager::m_SceneStoryHolder.Init({});
        HolderManager::m_TalkHolder.Init({});
        HolderManager::m_HomeNPCHolder.Init({});
        engine::SceneWork::Clear();
    }

    bool Begin(int32_t id) {
        return m_story.SetInitStoryEffect(id, [this, id] { m_over.push_back(id); });
    }
    // Each round runs a frame first and then the story, so the story sees the input of that frame.
    // Times are rounded up to whole frames.
    void Play(float seconds) {
        for (float left = seconds; left > 0; left -= engine::Engine::FrameLength) {
            Frame();
            m_story.Update();
        }
    }
    void Touch(float seconds) {
        engine::Input::Pointer(0, true, {300, 300});
        Play(seconds);
        engine::Input::Pointer(0, false, {300, 300});
        Play(0.1f);
    }
    static std::string Said() { return Text(TaskMediator::GetInst(), "(Label)dialoguetext"); }
    static std::string Speaker() { return Text(TaskMediator::GetInst(), "(Label)npcname"); }

    CStoryManage& m_story = CStoryManage::GetInst();
    std::vector<int32_t> m_over; // stories that told so
};

} // namespace

TEST_F(StoryTest, EachTouchShowsTheNextLine) {
    HolderManager::m_SceneStoryHolder.Init(
        {Step(1, INIT, {"0"}, 0, {2}), Step(2, TALK, {"101", "103", "0"}, -1, {}, true)});
    ASSERT_TRUE(Begin(1));
    EXPECT_TRUE(CCamera::GetInst().IsLock());
    engine::Input::Pointer(0, true, {300, 300}); // a finger that was there before skips nothing
    Play(0.2f);
    engine::Input::Pointer(0, false, {300, 300});
    Play(0.1f);
    Touch(1); // nor does a second quick tap on who speaks
    EXPECT_EQ(Said(), "101");
    EXPECT_EQ(Speaker(), "8");
    Touch(2); // however long
    EXPECT_EQ(Said(), "102");
    EXPECT_EQ(Speaker(), "");
    Touch(0.1f);
    EXPECT_EQ(Said(), "103");
    EXPECT_EQ(Speaker(), "") << "as before";
    EXPECT_FALSE(Begin(1)) << "one at a time";
    engine::Input::Key("Space", true); // he rolls, before the line can be read
    Play(1);
    engine::Input::Key("Space", true); // held, it repeats
    Play(0.1f);
    engine::Input::Key("Space", false);
    Play(0.1f);
    EXPECT_TRUE(m_over.empty());
    // Only a fresh press after the release closes the last line and so ends the story.
    engine::Input::Key("Space", true);
    Play(0.1f);
    EXPECT_THAT(m_over, ElementsAre(1));
    EXPECT_FALSE(m_story.IsInStory() || CCamera::GetInst().IsLock() || TaskMediator::GetInst().IsOpen());
}

TEST_F(StoryTest, StepsRunSideBySideUntilNoneIsLeft) {
    // Steps 2 and 3 start together. Step 2 ends after 1 second and passes to 4, which is over
    // without effect; step 3 lasts 2. So at 1.6 the story still runs, and at 2.6 it has ended and
    // told so.
    HolderManager::m_SceneStoryHolder.Init({
        Step(1, INIT, {"0"}, 0, {2, 3}),
        Step(2, ROTATE, {"0"}, 1, {4}),
        Step(3, SHAKE, {}, 2, {}),
        Step(4, NPC_LOAD, {}, 0, {}), // nobody knows this kind
        Step(5, ROTATE, {"0"}, 1, {}),
    });
    // Rows 0 and 9 do not exist, and 5 is a ROTATE step, whereas a story must start with INIT.
    EXPECT_FALSE(Begin(0) || Begin(5) || Begin(9)) << "no story begins so";
    ASSERT_TRUE(Begin(1));
    Play(1.6f);
    EXPECT_TRUE(m_story.IsInStory()) << "it shakes still";
    Play(1);
    EXPECT_THAT(m_over, ElementsAre(1));

    ASSERT_TRUE(Begin(1));
    Play(0.5f);
    // Breaking off calls nobody back, so m_over keeps the single entry of the first run; the
    // camera is unlocked all the same.
    m_story.BreakOff();
    Play(3);
    EXPECT_THAT(m_over, ElementsAre(1)) << "its place has gone";
    EXPECT_FALSE(m_story.IsInStory() || CCamera::GetInst().IsLock());
}
