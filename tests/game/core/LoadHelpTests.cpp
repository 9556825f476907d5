/*
 * Drives LoadHelp, which loads assets by path and answers through callbacks, with small files that
 * the tests write themselves. Load makes a request, Pump lets the work go on, and m_answers
 * collects "interim=asset name" in the order of the answers, so one comparison shows who was
 * answered and when. Files and objects can be kept in memory beyond their request, and later
 * requests are then answered from there. The last test puts CLoadingManager on top, which follows
 * a batch of such requests and tells a loading step when it has ended.
 */
#include "game/core/loading/CLoadingBase.hpp"
#include "tests/game/core/PackagedFiles.hpp"

using namespace engine;
using namespace game;

namespace {

// Loads text assets.
class LoadHelpTest : public PackagedFiles {
protected:
    ~LoadHelpTest() override { LoadHelp::ClearDeterministicList(); }

    void Write(const std::string& path, const std::string& asset, bool scrambled = false) {
        ByteWriter text;
        text.PutText("text of " + asset + std::string(100, '.'));
        PackagedFiles::Write(path, {asset, "text", text.Take()}, scrambled);
    }

    // Writes every answer down.
    LoadDelegate Answer() {
        // A null object, or one that is no Asset, is written as "nothing". The delegate holds a
        // pointer to the fixture, so it must not be called once the fixture is gone.
        return [this](const std::string& interim, const Ref<Referable>& object) {
            const Ref<Asset> asset = object.As<Asset>();
            m_answers += interim + "=" + (asset ? asset->Name() : "nothing") + " ";
        };
    }
    void Load(const std::string& interim, const std::string& path, bool keepBundle = false, bool keepObject = false) {
        LoadHelp::LoadObject(interim, path, LoadPriority::Normal, Answer(), keepBundle, keepObject);
    }

    std::string m_answers;
};

class Step : public CLoadingBase {
public:
    std::string Name() const override { return "Step"; }
    void LoadingCompleted() override {
        ++completed;
        if (next) {
            // Emptied before the call, so that a step completing again does not open the same
            // batch twice, even if that happens inside the call.
            std::exchange(next, nullptr)();
        }
    }
    std::function<void()> next;
    int completed = 0;
};

} // namespace

TEST_F(LoadHelpTest, EveryoneGetsExactlyOneAnswer) {
    Write("resources/good.x", "good");
    // The asset is not named after its file, so the request for this path is answered with nothing
    // although the file exists.
    Write("resources/other.x", "another name");
    Load("a", "resources/good.x");
    Load("joined", "resources/good.x");
    Load("unnamed", "resources/other.x");
    Load("missing", "resources/missing.x");
    Load("joined too", "resources/missing.x");
    // An empty path and "0" mean that nothing is wanted: they get no answer at all.
    Load("none", "");
    Load("none", "0");
    // A path that leads out of the folder is refused ahead of the earlier requests, so its answer
    // comes first.
    Load("outside", "resources/../../secret");
    // Asks for the same path from within an answer. The new request is still served together with
    // that file, before the answer for "other".
    LoadHelp::LoadObject("asks inside", "resources/good.x", LoadPriority::Normal,
                         [&](const std::string&, const Ref<Referable>&) { Load("late", "resources/good.x"); });
    Pump(15);
    EXPECT_EQ(m_answers,
              "outside=nothing a=good joined=good late=good unnamed=nothing missing=nothing joined too=nothing ");
    EXPECT_FALSE(LoadHelp::IsSomethingInLoading());
}

TEST_F(LoadHelpTest, ScrambledFilesArePutBackInOrder) {
    Write("resources/secret.x", "secret", true);
    Load("s", "resources/secret.x");
    Pump(10);
    EXPECT_EQ(m_answers, "s=secret ");
}

TEST_F(LoadHelpTest, KeptThingsAnswerInsideTheCall) {
    Write("resources/icon.tex", "icon");
    Write("resources/panel_ui_a.x", "panel_ui_a");
    Write("resources/effect/shader/s.x", "s");
    // One is kept as an object and two as bundles; the last one fails.
    Load("", "resources/icon.tex", false, true);
    Load("", "resources/panel_ui_a.x", true);
    Load("", "resources/effect/shader/s.x", true);
    Load("", "resources/missing.x", true);
    Pump(15);
    m_answers.clear();
    // There is no Pump before the check, so both answers must come within the calls.
    Load("icon", "resources/icon.tex");
    Load("panel", "resources/panel_ui_a.x", true);
    EXPECT_EQ(m_answers, "icon=icon panel=panel_ui_a ");
    LoadHelp::RemoveObject("resources/icon.tex", true);
    EXPECT_FALSE(LoadHelp::IsInMemory("resources/icon.tex"));

    Write("resources/missing.x", "missing"); // a failure is not kept: the next one tries again
    Load("again", "resources/missing.x", true);
    Pump(6);
    // Lets go of the bundle that has just been loaded but not of the one in the shader folder:
    // "shader" is answered at once, "gone" is not.
    LoadHelp::ClearDeterministicList();
    m_answers.clear();
    Load("shader", "resources/effect/shader/s.x", true);
    Load("gone", "resources/missing.x", true);
    EXPECT_EQ(m_answers, "shader=s ");
}

TEST_F(LoadHelpTest, WhoeverJoinsMayWantToKeepIt) {
    Write("resources/effect/a.x", "a");
    // Has no callback; its purpose is that the object stays in memory.
    const auto keep = [] {
        LoadHelp::LoadObject("", "resources/effect/a.x", LoadPriority::Normal, nullptr, false, true);
    };
    // The wish to keep comes first while the request is still under way, then from inside its
    // answer, when the request is about to end. It must not get lost in either case.
    for (const bool afterTheAnswer : {false, true}) {
        LoadHelp::LoadObject("", "resources/effect/a.x", LoadPriority::Normal, [&](auto&&...) {
            if (afterTheAnswer) {
                keep();
            }
        });
        if (!afterTheAnswer) {
            keep();
        }
        Pump(8);
        EXPECT_TRUE(LoadHelp::IsInMemory("resources/effect/a.x"));
        LoadHelp::RemoveObject("resources/effect/a.x", false);
    }
}

TEST_F(LoadHelpTest, SweepsLetGoOfWhatTheyName) {
    const std::string folder = "resources/uiresources/texture/";
    const std::string paths[] = {folder + "headicon/a.tex", folder + "itemicon/b.tex", folder + "skillicon/c.tex",
                                 "resources/npc/d_ctrl.x", "resources/npc/e_ctrl.x"};
    // Each sweep stands with the initials of the files that survive it. With "some" the item icon
    // b stays, with an empty text it goes too. RemoveAllAnimator spares the controller it is
    // given, so d stays and e goes.
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[] { LoadHelp::RemoveAllHeadAndItemIcon("some"); }, "bcde"},
        {[] { LoadHelp::RemoveAllHeadAndItemIcon(""); }, "cde"},
        {[] { LoadHelp::RemoveAllSkillIcon(); }, "abde"},
        {[] { LoadHelp::RemoveAllAnimator("resources/npc/d_ctrl.x"); }, "abcd"},
    };
    for (const auto& [sweep, left] : cases) {
        for (const std::string& path : paths) {
            Write(path, std::filesystem::path(path).stem());
            Load("", path, false, true);
        }
        Pump(8);
        sweep();
        std::string kept;
        for (const std::string& path : paths) {
            kept += LoadHelp::IsInMemory(path) ? std::string(std::filesystem::path(path).filename()).substr(0, 1) : "";
            // Clears the rest, so that the next case does not find leftovers of this one.
            LoadHelp::RemoveObject(path, true);
        }
        EXPECT_EQ(kept, left);
    }
}

TEST_F(LoadHelpTest, OnlyTheFirstFewAdvance) {
    // With two connections a and b are answered within four pumps, while c has to wait for its
    // turn.
    LoadHelp::ConnectNum = 2;
    for (const char* name : {"a", "b", "c"}) {
        Write("resources/" + std::string(name) + ".x", name);
        Load(name, "resources/" + std::string(name) + ".x");
    }
    Pump(4);
    EXPECT_EQ(m_answers, "a=a b=b ");
    Pump(5);
    EXPECT_EQ(m_answers, "a=a b=b c=c ");
}

TEST_F(LoadHelpTest, LoadingStepsEndWhenAllIsDoneAndMayOpenTheNextOne) {
    Write("resources/a.x", "a");
    Step step;
    CLoadingManager& manager = CLoadingManager::GetInst();
    std::vector<eGameState> states;
    corePort.ClientMain.SetGameState = [&](eGameState state) { states.push_back(state); };
    const auto open = [&](std::initializer_list<const char*> paths) {
        // The requests made between StartAddUrl and EndAddUrl form the batch whose end the step is
        // told about.
        manager.StartAddUrl(step, 5, true);
        for (const char* path : paths) {
            Load("", path);
        }
        manager.EndAddUrl();
    };
    // Set before the first batch is opened. It runs inside LoadingCompleted, so the manager has to
    // cope with a new batch while it is ending the old one.
    step.next = [&] { open({}); }; // an empty batch ends in the next frame
    open({"resources/a.x", "resources/missing.x"});
    EXPECT_EQ(manager.GetProgress(), 0);
    EXPECT_EQ(states, std::vector{eGameState::LOADING});
    float last = 0;
    // The limit makes a batch that never ends fail the test instead of hanging it.
    for (int i = 0; i < 20 && step.completed < 2; ++i) {
        Pump();
        manager.Update();
        if (step.completed == 0) {
            EXPECT_GE(manager.GetProgress(), last); // a try that fails does not look like the end
            last = manager.GetProgress();
        }
    }
    EXPECT_EQ(step.completed, 2);
    EXPECT_EQ(m_answers, "=a =nothing ");
}
