/*
 * Pins down the order in which a scene calls its components, and what hooks may do to the scene
 * while it is being walked. Witness components write what happens to them into the shared story,
 * and tests compare that text as a whole, so order and repetition both count. Frame plays 0.1
 * seconds: update, repeats, late update, then the sweep that ends objects marked for destruction.
 * Waking and enabling do not wait for a frame; they come as soon as an object is active.
 */
#include "engine/base/Clock.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/SceneWork.hpp"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace engine;

namespace {

std::string story; // what the hooks did, in order

// Writes its name and the hook to the story, then runs the callback a test has set, if there is
// one. Late updates leave no trace of their own.
struct Witness : Component {
    explicit Witness(std::string name = "") : m_name(std::move(name)) {}
    void Write(const char* what) { story += m_name + what + " "; }
    void OnWake() override { Write(".wake"); }
    void OnEnable() override { Write(".enable"); }
    void OnDisable() override { Write(".disable"); }
    void OnStart() override { Write(".start"); }
    void OnUpdate() override {
        Write(".update");
        if (m_onUpdate) {
            m_onUpdate();
        }
    }
    void OnLateUpdate() override {
        if (m_onLateUpdate) {
            m_onLateUpdate();
        }
    }
    void OnDestroyed() override {
        Write(".destroyed");
        if (m_onDestroyed) {
            m_onDestroyed();
        }
    }
    std::function<void()> m_onUpdate, m_onLateUpdate, m_onDestroyed;
    std::string m_name;
};

struct Quiet : Component {};

class SceneTest : public testing::Test {
protected:
    SceneTest() {
        Clock::Reset();
        story.clear();
    }
    ~SceneTest() override { SceneWork::Clear(); }

    std::string Frame() {
        // Forgets what happened before the frame, so a test that wants to see waking or disabling
        // must look at the story first.
        story.clear();
        Clock::Advance(0.1f);
        SceneWork::Update();
        SceneWork::RunRepeats();
        SceneWork::LateUpdate();
        SceneWork::Sweep();
        return story;
    }
};

} // namespace

TEST_F(SceneTest, HooksRunInOrderAndFollowTheActiveFlags) {
    Object& parent = Object::Make("parent");
    parent.SetActive(false);
    Object& child = Object::Make("child", &parent);
    Witness& witness = child.Add<Witness>("w");
    EXPECT_EQ(story, "");
    parent.SetActive(true);
    EXPECT_EQ(story, "w.wake w.enable ");
    EXPECT_EQ(Frame(), "w.start w.update ");
    witness.SetEnabled(false);
    EXPECT_EQ(Frame(), "");
    witness.SetEnabled(true);
    EXPECT_EQ(Frame(), "w.update ");
    story.clear();
    parent.DestroyNow();
    EXPECT_EQ(story, "w.disable w.destroyed ");
}

TEST_F(SceneTest, DestructionFromInsideHooksIsSafe) {
    Object& first = Object::Make("first");
    Object& second = Object::Make("second");
    Ref<Object> self = &first;
    Ref<Witness> other = &second.Add<Witness>("2");
    Witness& killer = first.Add<Witness>("1");
    killer.m_onUpdate = [&] {
        // References turn false at once and the last hooks run here, yet killer may go on until
        // the sweep. The new witness wakes right away but starts in the next frame, and the
        // exception ends just this one hook.
        second.DestroyNow();
        first.DestroyNow();
        EXPECT_FALSE(self);
        EXPECT_FALSE(other);
        killer.Write(".alive"); // the memory stays until the end of the frame
        Object::Make("new").Add<Witness>("3");
        throw std::runtime_error("and the frame goes on");
    };
    // 2 comes first because its component was added first, although its object was made second.
    EXPECT_EQ(Frame(), "2.start 1.start 2.update 1.update 2.disable 2.destroyed 1.disable 1.destroyed 1.alive "
                       "3.wake 3.enable ");
    EXPECT_EQ(Frame(), "3.start 3.update ");
}

TEST_F(SceneTest, DestroyingWhatIsAboveFromAHookEndsEverythingOnce) {
    Object& parent = Object::Make("parent");
    Object& child = Object::Make("child", &parent);
    Witness& first = child.Add<Witness>("1");
    child.Add<Witness>("2");
    first.m_onDestroyed = [&] { parent.DestroyNow(); };
    story.clear();
    child.DestroyNow();
    // Both are disabled before either is destroyed, and destroying the parent from the hook does
    // not repeat what is already under way.
    EXPECT_EQ(story, "1.disable 2.disable 1.destroyed 2.destroyed ");
    EXPECT_TRUE(Scene::Roots().empty());
}

// Switches itself off and its child away while the tree is waking.
TEST_F(SceneTest, HooksMayChangeTheTreeThatIsBeingActivated) {
    struct Shy : Component {
        void OnWake() override {
            // Relies on waking just once: on the second activation there is no child "gone" to be
            // found.
            GetObject().Child("gone")->DestroyNow();
            GetObject().SetActive(false);
        }
    };
    Object& parent = Object::Make("parent");
    parent.SetActive(false);
    parent.Add<Shy>();
    parent.Add<Witness>("w");
    Object::Make("gone", &parent).Add<Witness>("g");
    Object::Make("stays", &parent).Add<Witness>("s");
    parent.SetActive(true);
    // Switching off in the middle of waking stops the walk, so neither w nor s has woken. g was
    // destroyed before it woke and so gets no destroyed call.
    EXPECT_EQ(story, "");
    parent.SetActive(true);
    EXPECT_EQ(story, "w.wake w.enable s.wake s.enable ");
}

TEST_F(SceneTest, WhatComesDuringAFrameStartsBeforeItUpdates) {
    Witness& maker = Object::Make("maker").Add<Witness>("m");
    maker.m_onUpdate = [&] {
        Witness& made = Object::Make("made").Add<Witness>("n");
        made.m_onLateUpdate = [&made] { made.Write(".late"); };
        // Stays last, because it destroys the lambda that is running.
        maker.m_onUpdate = nullptr;
    };
    EXPECT_EQ(Frame(), "m.start m.update n.wake n.enable ");
    EXPECT_EQ(Frame(), "n.start m.update n.update n.late ");
}

TEST_F(SceneTest, MarkedObjectsGoAtTheEndOfTheFrame) {
    Object& object = Object::Make("object");
    const Ref<Object> ref = &object;
    const Ref<Quiet> part = &object.Add<Quiet>();
    object.Destroy();
    object.Destroy();
    EXPECT_TRUE(ref);
    Frame();
    EXPECT_FALSE(ref);
    EXPECT_FALSE(part);
    EXPECT_EQ(Scene::Find("object"), nullptr);
}

TEST_F(SceneTest, LookUpsAreDepthFirstAndFindInactiveObjects) {
    Object& root = Object::Make("root");
    Object& a = Object::Make("a", &root);
    Object& deep = Object::Make("same", &a);
    Object& shallow = Object::Make("same", &root);
    deep.Add<Quiet>();
    Quiet& second = shallow.Add<Quiet>();
    a.SetActive(false);
    // The search goes down into a before it comes to a's sibling, and inactive objects count, so
    // deep is found first. Child looks at direct children unless a path leads further down.
    EXPECT_EQ(root.Descendant("same"), &deep);
    EXPECT_EQ(root.Child("same"), &shallow);
    EXPECT_EQ(root.Child("a/same"), &deep);
    EXPECT_EQ(Scene::Find("root/a/same"), &deep);
    EXPECT_EQ(Scene::Find("same"), &deep);
    Object& below = Object::Make("below", &shallow);
    EXPECT_EQ(Scene::Find("same/below"), &below); // the first "same" has none
    EXPECT_EQ(root.GetBelow<Quiet>(Object::Find::Active), &second);
    EXPECT_EQ(root.GetAllBelow<Quiet>().size(), 2u);
    EXPECT_EQ(root.GetAllBelow<Component>()[1], &second);
    EXPECT_EQ(second.GetObject().GetAbove<Witness>(), nullptr);
}

TEST_F(SceneTest, ReparentingKeepsTheWorldPoseOrTheLocalOne) {
    Object& parent = Object::Make("parent");
    parent.GetTransform().SetLocalPosition({10, 0, 0});
    parent.GetTransform().SetLocalAngles({0, 90, 0});
    parent.GetTransform().SetLocalScale(Vector3(2));
    Object& child = Object::Make("child");
    child.GetTransform().SetLocalPosition({0, 0, 4});
    child.SetParent(&parent);
    EXPECT_NEAR(glm::length(child.GetTransform().Position() - Vector3(0, 0, 4)), 0, 1e-4);
    EXPECT_NEAR(child.GetTransform().LocalScale().x, 0.5f, 1e-5);
    child.SetParent(nullptr);
    child.GetTransform().SetLocalPosition({0, 0, 4});
    child.SetParent(&parent, Object::Keep::LocalPose);
    // 4 forward, times the parent's scale of 2, turned by 90 degrees towards +x and added to 10,
    // gives 18.
    EXPECT_NEAR(glm::length(child.GetTransform().Position() - Vector3(18, 0, 0)), 0, 1e-4);
    parent.SetParent(&child); // below itself: refused
    EXPECT_EQ(parent.Parent(), nullptr);
    // Moving a parent must raise the revision of its child too, so that whoever remembers the
    // child's pose can notice.
    const uint32_t before = child.GetTransform().Revision();
    parent.GetTransform().Move({1, 0, 0});
    EXPECT_GT(child.GetTransform().Revision(), before);
}

TEST_F(SceneTest, RepeatsRunAtOnceThenWhenDueAndEndWithTheirOwner) {
    Object& object = Object::Make("object");
    Quiet& owner = object.Add<Quiet>();
    int often = 0, seldom = 0, thrice = 0;
    // A repeat runs at once when it is added, and returns the seconds until its next run, or
    // nothing to end.
    owner.Repeat([&] {
        ++often;
        return std::optional(0.0f);
    });
    owner.Repeat([&] {
        ++seldom;
        return std::optional(0.25f);
    });
    owner.Repeat([&] { return ++thrice < 3 ? std::optional(0.0f) : std::nullopt; });
    EXPECT_EQ(often, 1);
    for (int i = 0; i < 6; ++i) {
        Frame();
    }
    // One run at once and one in each of six frames make 7. The 0.25 second repeat runs at 0, at
    // 0.3, the first frame past 0.25, and once more by 0.6.
    EXPECT_EQ(often, 7);
    EXPECT_EQ(seldom, 3);
    EXPECT_EQ(thrice, 3);
    owner.DestroyNow();
    Frame();
    EXPECT_EQ(often, 7);
}

// One repeat ends its owner, another starts a third while the list is being walked.
TEST_F(SceneTest, RepeatsMayChangeTheListOfRepeats) {
    Quiet& doomed = Object::Make("doomed").Add<Quiet>();
    Quiet& owner = Object::Make("owner").Add<Quiet>();
    int ended = 0, inner = 0;
    doomed.Repeat([&] {
        if (++ended == 2) {
            doomed.GetObject().DestroyNow();
        }
        // Asks to go on even after its owner has been destroyed, and still must not run a third
        // time.
        return std::optional(0.0f);
    });
    owner.Repeat([&] {
        owner.Repeat([&] { return ++inner < 5 ? std::optional(0.0f) : std::nullopt; });
        return inner < 2 ? std::optional(0.0f) : std::nullopt;
    });
    for (int i = 0; i < 5; ++i) {
        Frame();
    }
    EXPECT_EQ(ended, 2);
    // The outer repeat runs twice and so starts two inner ones that share the counter. The one
    // that counts to 5 ends; the other still counts to 6 and then ends as well.
    EXPECT_EQ(inner, 6);
}

TEST_F(SceneTest, NoticesReachWhatEverWoke) {
    struct Hearer : Component {
        void OnPause(bool paused) override { story += paused ? "pause " : "resume "; }
        void OnQuit() override { story += "quit "; }
        void OnMessage(const std::string& name, const Value& argument) override {
            story += name + argument.AsText() + " ";
            GetObject().Get<Witness>()->DestroyNow();
        }
    };
    Object& object = Object::Make("object");
    object.Add<Hearer>();
    object.Add<Witness>("w");
    object.Tell("hello", "you");
    EXPECT_EQ(story, "w.wake w.enable helloyou w.disable w.destroyed ");
    object.SetActive(false);
    Object& asleep = Object::Make("asleep");
    asleep.SetActive(false);
    asleep.Add<Hearer>();
    story.clear();
    SceneWork::Pause(true);
    SceneWork::Pause(false);
    SceneWork::Quit();
    // One of each: object is inactive but has woken once, so it still hears, while asleep never
    // woke.
    EXPECT_EQ(story, "pause resume quit ");
}

TEST_F(SceneTest, SurvivorsStayWhenTheSceneIsLeft) {
    Object& manager = Object::Make("manager", &Object::Make("old"));
    manager.SurviveSceneChanges();
    Scene::Leave();
    // Marked below a parent that is not: after leaving, one root is left and manager is still the
    // same object.
    EXPECT_EQ(Scene::Roots().size(), 1u);
    EXPECT_EQ(Scene::Find("manager"), &manager);
}
