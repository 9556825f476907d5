/*
 * Checks the boxes, tips, awards and banners that appear over the other screens, above all how
 * they queue. A question goes to PopFrameMediator with a callback that writes to m_answers, so one
 * string records which questions were answered, how and in what order. Tips and awards are cards
 * in a list that rise as they age, while banners take turns according to their news and the state
 * of the game. Most steps depend on time, so the waits between them are part of what is tested.
 */
#include "game/core/GameState.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/HUDTextMediator.hpp"
#include "game/ui/notices/PopFrameMediator.hpp"
#include "tests/game/ui/ScreenTest.hpp"

using namespace engine;
using namespace game;

namespace {

constexpr float PopIn = 0.4f; // until the buttons listen

class DialogTest : public ScreenTest {
protected:
    DialogTest() {
        HolderManager::m_PanelHolder.Init(
            {PanelRow("panel_ui_messagebox", {{"IsFixed", 1}, {"Depth", 80}}),
             PanelRow("panel_ui_systip", {{"AddCollider", 1}}), PanelRow("panel_ui_publicaward", {{"AddCollider", 1}}),
             PanelRow("level", {{"IsFade", 1}}), PanelRow("opening"), PanelRow("panel_ui_pause")});
        // The area gives the pointer something to hit; the four buttons of the box share this
        // list.
        const Data::List button = {Part("Sprite"), Area(100, 50), Part("Button")};
        WritePanel("panel_ui_messagebox",
                   {{"(Button)Close", button},
                    {"box",
                     {},
                     {0, 0},
                     {{"msg",
                       {},
                       {0, 0},
                       {{"(Label)msg_text", {Text()}},
                        {"(Sprite)itemicon1", {Part("Sprite")}},
                        {"(Sprite)itemicon2", {Part("Sprite")}},
                        {"(Button)msg_cancel", button},
                        {"(Button)msg_ok", button}}},
                      {"tip",
                       {},
                       {0, 0},
                       {{"(Label)tip_title", {Text()}}, {"(Label)tip_text", {Text()}}, {"(Button)tip_ok", button}}}}}});
    }

    // What the box says now.
    std::string Asked(const char* label = "(Label)msg_text") const {
        // An empty string means that no box is open, which keeps the tests from reaching into a
        // closed panel.
        return m_box.IsOpen() ? m_box.Panel()->Get<CLabel>(label)->Text() : "";
    }
    // An answer is written as the question and a number: 0 for a tap beside the box, 1 for OK, 2
    // for cancel. The callback holds its own copy of the text, because it runs long after this
    // call has returned.
    void Ask(const std::string& text, bool beside = true) {
        m_box.SetPopFrameText(
            PopFrameType::okCancelButton, text,
            [this, text](PopFrameMediator::ClickType answer) { m_answers += Concat(text, int(answer), " "); }, beside);
    }

    PopFrameMediator m_box;
    std::string m_answers;
};

} // namespace

TEST_F(DialogTest, QuestionsWaitForEachOther) {
    Ask("a");
    Ask("b");
    Ask("a"); // is asked already
    Ask("");
    // After 0.25 seconds the box can be read, but its buttons do not listen before 0.4, so the
    // press below is lost.
    Turn(0.25f);
    EXPECT_EQ(Asked(), "a");
    Press("(Button)msg_ok"); // still pops in
    EXPECT_EQ(m_answers, "");

    Turn(PopIn);
    Press("(Button)msg_ok");
    EXPECT_EQ(m_answers, "a1 ");
    EXPECT_EQ(Asked(), "b");
    // The next question pops in like the first, so its buttons need the same wait.
    Turn(PopIn);
    Press("(Button)msg_cancel");
    EXPECT_EQ(m_answers, "a1 b2 ");
    // The box closes after two answers, which shows that the repeated question and the empty one
    // never joined the queue.
    EXPECT_FALSE(m_box.IsOpen());
}

TEST_F(DialogTest, AFingerAnswersOnlyTheQuestionThatItFound) {
    Ask("a");
    Ask("b");
    Turn(PopIn);
    // The place is looked up only when the box is there, as the result is dereferenced at once.
    const Vector2 ok = *EventCamera::Find("(Button)msg_ok");
    // Pointer 1 goes down on OK while question a shows and is held until b has taken its place.
    // Letting go there must not answer b, because the press began on another question.
    Input::Pointer(1, true, ok);
    Frame();
    Press("(Button)msg_cancel");
    Turn(PopIn);
    Input::Pointer(1, false, ok);
    Frame();
    EXPECT_EQ(m_answers, "a2 ");
    Press("(Button)msg_ok");
    EXPECT_EQ(m_answers, "a2 b1 ");
}

TEST_F(DialogTest, ATapBesideTheBoxAnswersOnlyWhenItMay) {
    for (const bool may : {false, true}) {
        Ask("a", may);
        Turn(PopIn);
        // This point lies beside the box. The tap counts only if the question allowed it;
        // otherwise the box stays open and is cancelled by hand for the next round.
        Input::Pointer(0, true, {40, 40});
        Frame();
        Input::Pointer(0, false, {40, 40});
        Frame();
        EXPECT_EQ(m_answers, may ? "a0 " : "");
        EXPECT_EQ(m_box.IsOpen(), !may);
        if (!may) {
            Press("(Button)msg_cancel");
            m_answers.clear();
        }
    }
}

TEST_F(DialogTest, TheBackKeyAnswersLikeATapBeside) {
    // TapBeside tells whether the box used the key, not whether it answered. It is false without a
    // box or when the question forbids it, and true without an answer while the box pops in.
    EXPECT_FALSE(m_box.TapBeside());
    Ask("a", false);
    Turn(PopIn);
    EXPECT_FALSE(m_box.TapBeside());
    Press("(Button)msg_ok");
    Ask("b");
    EXPECT_TRUE(m_box.TapBeside()); // still pops in
    EXPECT_EQ(m_answers, "a1 ");
    Turn(PopIn);
    EXPECT_TRUE(m_box.TapBeside());
    EXPECT_EQ(m_answers, "a1 b0 ");
    EXPECT_FALSE(m_box.IsOpen());
}

TEST_F(DialogTest, ABoxOutlivesTheClosingOfAllScreensButNotItsAnswer) {
    Ask("a");
    Turn(PopIn);
    UIManager::GetInst().CloseAllWnd(false); // a scene plays
    EXPECT_EQ(Asked(), "a");
    Turn(PopIn);
    Press("(Button)msg_ok");
    // Bringing the screens back must not reopen a box that was answered in the meantime.
    UIManager::GetInst().OpenCurrentWnd();
    EXPECT_FALSE(m_box.IsOpen());
    EXPECT_EQ(m_answers, "a1 ");
}

TEST_F(DialogTest, TextsAreLaidOut) {
    // The $ parts the title from the text.
    m_box.SetPopFrameText(PopFrameType::tips, "Title$Text");
    Turn(PopIn);
    EXPECT_EQ(Asked("(Label)tip_title"), "Title");
    EXPECT_EQ(Asked("(Label)tip_text"), "Text");
    Press("(Button)tip_ok");

    // The sprite is looked up at each call, after the box has opened for the question at hand.
    const auto icon = [this] { return m_box.Panel()->Get<CSprite>("(Sprite)itemicon1"); };
    for (const bool marked : {true, false}) {
        // The name of an icon in the text gives way to seven blanks, which leave room for the
        // sprite. The mark %p vanishes too and decides whether the sprite shows; its name is set
        // either way.
        Ask(Concat("Pay ", marked ? "%p" : "", "resource_gold1 5?"));
        Turn(PopIn);
        EXPECT_EQ(Asked(), "Pay " + std::string(7, ' ') + " 5?");
        EXPECT_EQ(icon()->GetSpriteName(), "resource_gold1");
        EXPECT_EQ(icon()->IsActive(), marked);
        Press("(Button)msg_ok");
    }
}

// --- tips and awards ---

namespace {

// Adds the strips for tips and awards to the panel table of DialogTest. Their cards are
// components, created while the test runs.
class RisingTest : public DialogTest {
protected:
    RisingTest() {
        WritePanel("panel_ui_systip", {{"(DynamicComponent)systip"}});
        WriteComponent("component_systip", {{"(Sprite)tipframe", {Part("Sprite")}}, {"(Label)tiptext", {Text()}}});
        WritePanel("panel_ui_publicaward", {{"(DynamicComponent)publicaward"}});
        WriteComponent("component_publicaward",
                       {{"(Label)awardnumber", {Text()}},
                        {"(Texture)awardicon", {Part("PictureBox")}},
                        {"quality",
                         {},
                         {0, 0},
                         {{"(Texture)qualitybg", {Part("PictureBox")}}, {"(Sprite)qualityfloor", {Part("Sprite")}}}}});
    }

    // From the newest to the oldest, with their heights.
    static std::string Shown(const BaseMediator& screen, const char* list, const char* label) {
        std::vector<std::pair<float, std::string>> cards;
        for (const Ref<CPanel>& card : screen.Panel()->Get<CDynamicComponent>(list)->GetList()) {
            cards.emplace_back(card->LocalPosition().y, card->Get<CLabel>(label)->Text());
        }
        // Cards rise with age, so the lowest is the newest and sorting by height gives the order
        // of arrival backwards.
        std::ranges::sort(cards);
        std::string texts;
        for (const auto& [height, text] : cards) {
            texts += text + " ";
        }
        return texts;
    }
};

} // namespace

TEST_F(RisingTest, TipsRiseInRealTimeAndPushEachOtherUp) {
    HUDTextMediator tips;
    const auto shown = [&] { return Shown(tips, "(DynamicComponent)systip", "(Label)tiptext"); };
    // While the strip loads only the latest tip is kept, so "a" takes the place of "lost".
    tips.ShowTextTip("lost");
    tips.ShowTextTip("a"); // the strip still loads
    Turn(1);
    tips.ShowTextTip("b");
    Turn(0.5f);
    EXPECT_EQ(shown(), "b a ");

    Clock::SetTimeScale(0); // the game is paused
    // Game time stands still, yet both tips run out, so their age is counted in real time.
    Turn(4);
    EXPECT_EQ(shown(), "");
    // Ten calls within 0.9 seconds give one card, as the same tip is held back for a while. By 2.1
    // seconds after the first call it is accepted again, while the earlier card still shows.
    for (int i = 0; i < 10; ++i) {
        tips.ShowTextTip("again", HUDTextMediator::Green, 1);
        Turn(0.1f);
    }
    EXPECT_EQ(shown(), "again ");
    Clock::SetTimeScale(1);
    Turn(1.1f);
    tips.ShowTextTip("again", HUDTextMediator::Green, 1);
    EXPECT_EQ(shown(), "again again ");
}

TEST_F(RisingTest, OfManyAwardsEachIsSeen) {
    HUDAwardMediator awards;
    const auto shown = [&] { return Shown(awards, "(DynamicComponent)publicaward", "(Label)awardnumber"); };
    awards.Open();
    Turn(0.2f);
    for (const int number : {1, 2, 3, 4, -5, 6, 7, 8, 9}) {
        awards.ShowAward(41900100 + number, 0, number);
    }
    // The id is that of number 9, which has not been shown yet, so the two become one card with
    // x10.
    awards.ShowAward(41900109, 0, 1); // joins those that wait
    // A card appears about every 0.3 seconds: two by now, and the last of the nine by 2.6 seconds.
    Turn(0.5f);
    EXPECT_EQ(shown(), "x2 x1 ");
    Turn(0.3f * 7);
    // Only the newest five are compared, since older cards may already be gone. A negative number
    // is written without the x.
    EXPECT_TRUE(shown().starts_with("x10 x8 x7 x6 -5 ")) << shown();

    awards.Close();
    EXPECT_TRUE(awards.IsEmpty());
    // Closing has dropped what was waiting. A new award shows one frame later without a call of
    // Open here.
    awards.ShowAward(30100001, 0, 1);
    Frame();
    EXPECT_EQ(shown(), "x1 ");
    const CPanel& card = *awards.Panel()->Get<CDynamicComponent>("(DynamicComponent)publicaward")->GetList()[0];
    EXPECT_TRUE(card.FindChild("quality")->Active());
}

TEST_F(DialogTest, BannersComeOneAfterTheOther) {
    // The news is a counter: a banner wants to open while it is above 0, and each showing uses up
    // one.
    struct Banner : BannerMediator {
        using BannerMediator::BannerMediator;
        bool HasNews() const override { return news > 0; }
        void UpdatePanel() override { --news; }
        int news = 0;
    };
    WritePanel("level");
    WritePanel("opening");
    // The opening banner is made first, yet the level banner goes before it when both have news.
    // The order follows the Turn and not the construction.
    Banner opening("opening", BannerMediator::Turn::Opening), level("level", BannerMediator::Turn::Level);
    const auto seen = [&] {
        Turn(0.2f);
        // Both names would appear if both were open, so each comparison also checks that the other
        // banner is closed.
        return Concat(level.IsOpen() ? "level" : "", opening.IsOpen() ? "opening" : "");
    };
    opening.news = 1;
    SetCurrentState(eGameState::LOADING);
    EXPECT_EQ(seen(), "");
    SetCurrentState(eGameState::Home);
    EXPECT_EQ(seen(), "opening");
    level.news = 2;
    opening.news = 1;
    EXPECT_EQ(seen(), "opening"); // it is not pushed aside
    opening.Close();
    EXPECT_EQ(seen(), "level");
    level.Close();
    EXPECT_EQ(seen(), ""); // it still fades
    // Level had news for two showings. It comes back once its fade has ended, and the opening
    // banner waits until that second one is closed.
    Turn(0.4f);
    EXPECT_EQ(seen(), "level");
    level.Close();
    Turn(0.4f);
    EXPECT_EQ(seen(), "opening");

    // A paused fight ends the one that is there, and lets the others wait.
    SetCurrentState(eGameState::Battle);
    // The opening banner is still there from above, and the pause closes it. Level has news but
    // must wait until the fight goes on.
    level.news = 1;
    FightClock::Pause(true);
    Turn(0.4f);
    EXPECT_EQ(seen(), "");
    Turn(0.4f);
    EXPECT_EQ(seen(), "");
    FightClock::Pause(false);
    EXPECT_EQ(seen(), "level");

    // All screens make way for a story and come back. It does not: it has nothing new to tell.
    UIManager::GetInst().CloseAllWnd(false);
    UIManager::GetInst().OpenCurrentWnd();
    EXPECT_EQ(seen(), "");
    // The state is global and would otherwise reach the next test.
    SetCurrentState(eGameState::None);
}
