/*
 * Tests the playing of motions by Animator and ClipPlayer, and the curves and the reading of
 * Motion itself. Most motions here move an object along x by one metre a second, so that its
 * position tells directly which moment of which clip is shown. Time passes only through
 * AnimationWork::Advance, and the expectations follow from the sums of those steps. The scene is
 * shared by the whole process, so tests that make objects clear it at their end.
 */
#include "engine/animation/AnimationWork.hpp"
#include "engine/animation/Animator.hpp"
#include "engine/animation/ClipPlayer.hpp"
#include "engine/base/Text.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/scene/Template.hpp"

#include <gmock/gmock.h>

#include <span>

using namespace engine;
using testing::ElementsAre;

namespace {

// Moves an object along x, one metre a second.
Ref<Motion> MakeMotion(const char* name, float length, bool loops = false, const char* object = "hip") {
    Motion::Content content{.length = length, .loops = loops};
    // Two keys, at 0 and at length, with the value length at the second, give the speed of one
    // metre a second. object is a path below the player's object, and an empty one means that
    // object itself.
    content.tracks.push_back({object, {{0, length}, {Vector3(0), Vector3(length, 0, 0)}, {}}, {}, {}});
    const Ref<Motion> motion = MakeShared<Motion>(std::move(content));
    motion->SetName(name);
    return motion;
}

// Writes down each message with its number. With endsAt set, it destroys its own object while the
// message is still being delivered.
struct Ear : Component {
    std::vector<std::string> heard;
    std::string endsAt;
    void OnMessage(const std::string& name, const Value& argument) override {
        heard.push_back(Concat(name, " ", argument.AsInt()));
        // Destroying has to stay the last thing done here, since the component goes with its
        // object and heard must not be touched afterwards.
        if (heard.back() == endsAt) {
            GetObject().DestroyNow();
        }
    }
};

// A body with a hip and a head below it, and a controller with five places for motions. One bone
// that the body does not have and one motion that is null are there on purpose: the animator has
// to work in spite of them.
class AnimatorTest : public testing::Test {
protected:
    AnimatorTest() : body(Object::Make("body")), hip(Object::Make("hip", &body)), head(Object::Make("head", &hip)) {
        Motion::Content leap{.length = 1, .loops = false};
        // leap and run have no tracks, just a way of 3 metres along z in a second and two events.
        // They differ in whether they loop.
        leap.way = {{0, 1}, {Vector3(0), Vector3(0, 0, 3)}, {}};
        leap.events = {{0, "foot", 1}, {0.5f, "foot", 2}};
        const Ref<Motion> leaping = MakeShared<Motion>(leap);
        leaping->SetName("leap");
        leap.loops = true;
        const Ref<Motion> running = MakeShared<Motion>(leap);
        running->SetName("run");
        const Controller::Pose upright{{0, 1, 0}, NoRotation, Vector3(1)};
        animator.SetController(MakeShared<Controller>(
            std::vector<Controller::Bone>{{"hip", {}}, {"head", upright}, {"missing", {}}},
            std::vector<Ref<Motion>>{MakeMotion("idle", 2, true), nullptr, MakeMotion("hit", 1), leaping, running}));
    }
    ~AnimatorTest() override { SceneWork::Clear(); }

    void Turn(float seconds, int frames = 1) {
        for (int i = 0; i < frames; ++i) {
            AnimationWork::Advance(seconds);
        }
    }
    float Hip() const { return hip.GetTransform().LocalPosition().x; }

    // The order matters: the objects must exist before the animator is added to the body.
    Object &body, &hip, &head;
    Animator& animator = body.Add<Animator>();
};

} // namespace

TEST_F(AnimatorTest, TheRulesSeeAStateWhenItsFadeIsOver) {
    EXPECT_EQ(animator.State(), "idle");
    EXPECT_FLOAT_EQ(animator.Length(), 2);
    EXPECT_TRUE(animator.Loops());
    Turn(0.5f);
    EXPECT_FLOAT_EQ(Hip(), 0.5f);

    animator.speed = 2;
    // A quarter of a second at speed 2 takes 0.125 real seconds. So after 0.12 the state is still
    // idle, and after 0.13 it is hit.
    animator.CrossFade("hit", 0.25f); // of one second, at double speed
    // An unknown name must not disturb the fade that is under way.
    animator.CrossFade("nothing", 0);
    EXPECT_EQ(animator.State(), "idle");
    Turn(0.12f);
    EXPECT_EQ(animator.State(), "idle");
    Turn(0.01f);
    EXPECT_EQ(animator.State(), "hit");
    EXPECT_FLOAT_EQ(animator.Length(), 1) << "whatever the speed";
    EXPECT_FALSE(animator.Loops());
    // 0.13 seconds at double speed are 0.26 of a clip of one second: the new clip runs from the
    // start of its fade. Another 0.5 seconds add 1, and the progress of a clip that does not loop
    // goes on beyond 1.
    EXPECT_FLOAT_EQ(animator.Progress(), 0.26f);
    Turn(0.5f);
    EXPECT_FLOAT_EQ(animator.Progress(), 1.26f);
    EXPECT_FLOAT_EQ(Hip(), 1) << "it stays where the clip ends";
}

TEST_F(AnimatorTest, NobodySnaps) {
    Turn(1);
    animator.CrossFade("hit", 0);
    EXPECT_EQ(animator.State(), "hit");
    Turn(0.05f);
    // Even with a fade of 0 the pose is blended for about 0.1 seconds, though the state changes at
    // once. Halfway between idle's 1 and hit's 0.05 lies 0.525. After 0.1 seconds only hit's own
    // 0.1 is left.
    EXPECT_NEAR(Hip(), 0.5f, 0.05f) << "halfway";
    Turn(0.05f);
    EXPECT_FLOAT_EQ(Hip(), 0.1f);

    animator.Play("idle");
    EXPECT_FLOAT_EQ(Hip(), 0) << "but when it is told to jump";
    Turn(1);
    // Fading to the state that already plays starts it from its beginning, so 0.2 seconds later
    // the hip is at 0.2 and not at 1.2.
    animator.CrossFade("idle", 0.1f); // the same one anew
    Turn(0.2f);
    EXPECT_FLOAT_EQ(Hip(), 0.2f);
}

TEST_F(AnimatorTest, BonesWithoutACurveRest) {
    head.GetTransform().SetLocalPosition({5, 5, 5});
    Turn(0.1f);
    // idle has no track for the head, so the head returns to the pose that the controller holds
    // for it.
    EXPECT_EQ(head.GetTransform().LocalPosition(), Vector3(0, 1, 0));
    animator.Play("leap");
    EXPECT_FLOAT_EQ(Hip(), 0);
    // A bone that is destroyed while the animator knows it must do no harm in later frames.
    head.DestroyNow();
    animator.SetEnabled(false);
    Turn(0.1f);
    EXPECT_FLOAT_EQ(animator.Progress(), 0) << "frozen";
}

TEST_F(AnimatorTest, LoopsGoOnForWeeks) {
    // The clip is 2 seconds long, so a million seconds end exactly at its beginning. A float of
    // that size has steps of 0.0625 and would lose an added 0.03 altogether, so the time must not
    // simply be summed up in one.
    Turn(1'000'000);
    Turn(0.03f, 10);
    EXPECT_NEAR(Hip(), 0.3f, 1e-3);
}

TEST_F(AnimatorTest, RootMotionGoesTheClipsWay) {
    animator.Play("run");
    Turn(0.5f);
    EXPECT_EQ(body.GetTransform().Position(), Vector3(0)) << "only when it is wanted";
    animator.rootMotion = true;
    body.GetTransform().SetLocalAngles({0, 90, 0});
    body.GetTransform().SetLocalScale(Vector3(2));
    Turn(1); // beyond the clip's end
    // From 0.5 to 1.5 seconds the clip goes one full round, 3 metres along z. The scale makes 6 of
    // them, and the turn by 90 degrees leads them along x.
    EXPECT_NEAR(glm::distance(body.GetTransform().Position(), Vector3(6, 0, 0)), 0, 1e-4);
    EXPECT_NEAR(glm::distance(animator.RootStep(), Vector3(6, 0, 0)), 0, 1e-4);
    body.Add<CharacterController>(); // it has no ground to end on
    Turn(0.5f);
    // Half a round more is 1.5 metres, doubled by the scale to 3, now by way of the controller.
    EXPECT_NEAR(glm::distance(body.GetTransform().Position(), Vector3(9, 0, 0)), 0, 1e-4);
}

TEST_F(AnimatorTest, ClipsTellWhatHappens) {
    Ear& listener = body.Add<Ear>();
    animator.Play("leap");
    Turn(0.3f, 10);
    // Three seconds pass, but a clip that does not loop tells each event once. The one at 0 is
    // told as well.
    EXPECT_THAT(listener.heard, ElementsAre("foot 1", "foot 2"));
    listener.heard.clear();
    animator.Play("run");
    Turn(0.3f, 5);
    // Five frames reach 1.5 seconds: the events at 0 and 0.5, and at 1 the first one of the next
    // round. The one due at 1.5, just where the step ends, is left for the next step.
    EXPECT_THAT(listener.heard, ElementsAre("foot 1", "foot 2", "foot 1"));
    const Ref<Object> alive = &body;
    listener.endsAt = "foot 2";
    // One long step covers several rounds. The body ends at the first "foot 2", with more events
    // still due in the same step.
    Turn(3);
    EXPECT_FALSE(alive) << "who hears it may end the body";
}

TEST(ClipPlayer, PlaysForwardsAndBackwards) {
    Object& box = Object::Make("box");
    Object& lid = Object::Make("lid", &Object::Make("upper", &box));
    ClipPlayer& player = box.Add<ClipPlayer>();
    player.Add(MakeMotion("open", 2, false, "upper/lid"));
    player.Add(MakeMotion("move", 1, false, ""));
    player.Play("nothing");
    EXPECT_FALSE(player.Playing());
    // Without a name, Length and Play mean the clip that was added first.
    EXPECT_FLOAT_EQ(player.Length(), 2);
    player.Play();
    AnimationWork::Advance(1.5f);
    EXPECT_TRUE(player.Playing());
    AnimationWork::Advance(1.5f);
    EXPECT_FALSE(player.Playing());
    EXPECT_FLOAT_EQ(lid.GetTransform().LocalPosition().x, 2);
    player.speed = -1;
    // Played backwards, the clip has to start from its end: 2 less half a second is 1.5.
    player.Play("open", player.Length("open"));
    AnimationWork::Advance(0.5f);
    EXPECT_FLOAT_EQ(player.Time(), 1.5f);
    EXPECT_FLOAT_EQ(lid.GetTransform().LocalPosition().x, 1.5f);
    player.speed = 1;
    player.Play("move");
    AnimationWork::Advance(0.25f);
    EXPECT_FLOAT_EQ(box.GetTransform().LocalPosition().x, 0.25f);

    box.SetActive(false);
    box.SetActive(true);
    // Becoming active again starts the first clip, not move, which was playing last. Its first
    // pose is there without any step of time.
    EXPECT_FLOAT_EQ(player.Time(), 0) << "begins by itself";
    EXPECT_FLOAT_EQ(lid.GetTransform().LocalPosition().x, 0);
    SceneWork::Clear();
}

TEST(Motion, KeysMayHaveSlopes) {
    const Motion::Keys<Vector3> straight{{1, 3}, {Vector3(0), Vector3(4)}, {}};
    // Two slopes for each key. With slopes of 0 the curve starts and ends flat: at 1.5, a quarter
    // of the way, it is 3/16 - 2/64 = 0.15625 of 4, which is 0.625.
    const Motion::Keys<Vector3> curved{{1, 3}, {Vector3(0), Vector3(4)}, std::vector<Vector3>(4, Vector3(0))};
    // A slope of 2 is that of the straight line itself, 4 in 2 seconds, so the curve must coincide
    // with it.
    const Motion::Keys<Vector3> sloped{{1, 3}, {Vector3(0), Vector3(4)}, std::vector<Vector3>(4, Vector3(2))};
    // The first and last cases lie outside the keys, where the nearest key's value holds.
    const std::tuple<float, float, float> cases[] = {{0, 0, 0}, {1.5f, 1, 0.625f}, {2, 2, 2}, {9, 4, 4}};
    for (const auto& [time, onLine, onCurve] : cases) {
        EXPECT_FLOAT_EQ(straight.At(time).x, onLine) << time;
        EXPECT_FLOAT_EQ(curved.At(time).x, onCurve) << time;
        EXPECT_FLOAT_EQ(sloped.At(time).x, onLine) << time;
    }
}

TEST(Motion, DamagedOnesAreAbsentOrLeaveOutWhatIsWrong) {
    struct : AssetLinks {
        Ref<Asset> Find(const std::string&) override { return nullptr; }
    } links;
    Motion::Content content{.length = 1, .loops = false};
    // The position's times are not in ascending order, and the rotation has a time without a
    // value.
    content.tracks.push_back({"hip", {{0, 2, 1}, std::vector<Vector3>(3), {}}, {{0}, {}, {}}, {}});
    const Bytes whole = Motion::Write(content);
    // Every shorter piece of the file must give no motion at all, whereas the whole one below
    // gives a motion without the two faulty curves.
    for (size_t size = 0; size < whole.size(); ++size) {
        ByteReader reader{std::span(whole).first(size)};
        EXPECT_FALSE(Motion::Read(reader, links)) << size;
    }
    ByteReader reader(whole);
    const Ref<Motion> motion = Motion::Read(reader, links).As<Motion>();
    ASSERT_TRUE(motion);
    EXPECT_TRUE(motion->GetContent().tracks[0].position.Empty());
    EXPECT_TRUE(motion->GetContent().tracks[0].rotation.Empty());
}
