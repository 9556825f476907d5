/*
 * Runs the one shared camera through its effects at 0.1 s a frame and checks the view, the time
 * scale and the end callbacks. The fixture fills the global effect table and lets the camera enter
 * a scene, and takes both back at the end because they outlive a test. Tests begin effects with
 * Start, which notes their ends in m_ended, and let time pass with Frames, so expected values can
 * be worked out from frame counts. Covers and objects led along a path are tested here too, on the
 * same scene and clock.
 */
#include "engine/render/Camera.hpp"
#include "engine/render/Renderer.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/camera/AddAnimation.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/camera/CCameraBase.hpp"
#include "game/effects/camera/WeatherCommon.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "tests/game/core/PackagedFiles.hpp"
#include "tests/game/save/Rows.hpp"

#include <gmock/gmock.h>

using namespace game;
using engine::Object;
using engine::Vector3;
using engine::Clock::SetTimeScale;
using testing::ElementsAre;
using testing::FloatNear;

namespace {

// A scene with a camera and somebody to follow, ten frames a second.
class GameCamera : public PackagedFiles {
protected:
    // Each value is the Key of the row with the same name below and also what m_ended records, so
    // a new effect needs both an entry here and a row.
    enum Effect { Follow = 1, Pause, Bullet, ZoomIn, ZoomOut, Shake, LongShake, Shelter, Describe, Back };

    GameCamera() {
        using namespace eCAMERATYPE;
        const auto row = [](int32_t id, int32_t type, StringList arguments, float delay, float last) {
            return Row<CameraHolder>({{"Key", id},
                                      {"CameraType", type},
                                      {"ExtraArgToSingleList", arguments},
                                      {"DelayTime", delay},
                                      {"LastTime", last}});
        };
        // The last two numbers are DelayTime and LastTime in seconds: Bullet waits 0.2 and lasts
        // 0.4. Shake has -1 and runs for the 0.3 of its own first argument, while LongShake is cut
        // off at 0.5 although its argument says 9.
        HolderManager::m_CameraHolder.Init({
            row(Follow, CAMERA_TYPE_FOLLOW, {"90", "40", "3", "4", "1", "90"}, 0, 0),
            row(Pause, CAMERA_TYPE_PAUSE_FOLLOW, {}, 0, 0.5f),
            row(Bullet, CAMERA_TYPE_BULLET_TIME, {"0.5"}, 0.2f, 0.4f),
            row(ZoomIn, CAMERA_TYPE_DRAG, {"1", "30", "40"}, 0, 0),
            row(ZoomOut, CAMERA_TYPE_DRAG_BACK, {"1", "30", "40"}, 0, 0),
            row(Shake, CAMERA_TYPR_SHAKE, {"0.3", "1", "1", "0"}, 0, -1),
            row(LongShake, CAMERA_TYPR_SHAKE, {"9", "1", "1", "0"}, 0, 0.5f),
            row(Shelter, CAMERA_TYPE_SHELTER, {"0", "0.5", "0.3", "0.2"}, 0, 0),
            row(Describe, CAMERA_TYPE_SPECIAL_DESRIBE, {"0"}, 0, 0),
            row(Back, CAMERA_TYPE_SPECIAL_DESRIBE, {"1"}, 0, 0),
        });
        camera.Init();
        Object& view = Object::Make("Main Camera", &Object::Make("scene"));
        m_view = &view.Add<engine::Camera>();
        camera.EnterScene(view, Follow);
        m_hero = &Object::Make("hero");
    }
    ~GameCamera() override {
        // Leaving ends the effects that still run, and their callbacks write to m_ended, so it has
        // to happen in this body, while the members still exist. One test has already left the
        // scene by then, so a second call must do no harm.
        camera.LeaveScene();
        Common::SetTimeScale(1);
        HolderManager::m_CameraHolder.Init({});
    }

    void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            // The clock goes first, so that scene and camera work with the same new time; the
            // camera comes after the scene and sees where its target has moved in this frame.
            engine::Clock::Advance(0.1f);
            engine::SceneWork::Update();
            camera.Update();
            engine::SceneWork::Sweep();
        }
    }
    void Start(Effect effect, const CameraStart& start = {}) {
        // No owner is passed, so a locked camera refuses what is started here. The callback
        // appends the effect, so m_ended shows the order of the ends as well.
        camera.SetCameraEffect(
            effect, nullptr, [this, effect] { m_ended.push_back(effect); }, start);
    }
    float FieldOfView() const { return m_view->settings.fieldOfView; }
    // Following moves the view's parent, shaking the view's own local position, so each can be
    // measured without the other.
    engine::Transform& Rig() const { return m_view->GetObject().Parent()->GetTransform(); }
    engine::Transform& Hero() const { return m_hero->GetTransform(); }
    // The 4 and the 3 are the distance and height among the arguments of the Follow row; change
    // both places together.
    float RigToGoal() const { return glm::distance(Rig().Position(), Hero().Position() + Vector3(-4, 3, 0)); }

    CCamera& camera = CCamera::GetInst();
    engine::Ref<engine::Camera> m_view;
    engine::Ref<Object> m_hero;
    std::vector<int> m_ended;
};

} // namespace

TEST_F(GameCamera, EffectsWaitInGameTimeAndLastAsLongAsTheirRowSays) {
    Start(Bullet);
    Frames(1);
    EXPECT_EQ(engine::Clock::TimeScale(), 1);
    Frames(1); // the delay is over
    EXPECT_EQ(engine::Clock::TimeScale(), 0.5f);
    Frames(4); // one to enter, and 0.3 seconds of real time
    EXPECT_TRUE(m_ended.empty());
    Frames(1);
    EXPECT_EQ(engine::Clock::TimeScale(), 1);
    EXPECT_THAT(m_ended, ElementsAre(Bullet));

    Common::BaseTimeScale = 2; // a fast battle stays as fast
    Common::SetTimeScale(1);
    Start(Bullet);
    Frames(2);
    // Two frames were enough for the delay of 0.2 at normal pace, so by now it is over here too.
    // The 2 means that the row's 0.5 did not slow down a clock whose base was raised.
    EXPECT_EQ(engine::Clock::TimeScale(), 2);
    // The base is global and the destructor does not touch it; left at 2, it would speed up the
    // tests that follow.
    Common::BaseTimeScale = 1;
}

TEST_F(GameCamera, ACallbackMayStartTheSameEffectAgain) {
    int runs = 0;
    // The type is spelled out because the function captures itself, which a variable declared with
    // auto cannot do. The limit of 3 keeps a wrong restart from going on forever.
    const std::function<void()> again = [&] {
        if (++runs < 3) {
            camera.SetCameraEffect(Bullet, nullptr, again);
        }
    };
    camera.SetCameraEffect(Bullet, nullptr, again);
    Start(Bullet); // ends the first one, whose callback starts the second one, which this one replaces without a word
    EXPECT_EQ(runs, 1);
    // Three seconds are far more than the seven frames one Bullet takes, so a replaced effect that
    // still ran would have reported by now.
    Frames(30);
    EXPECT_THAT(m_ended, ElementsAre(Bullet));
}

TEST_F(GameCamera, FollowsWithoutTurning) {
    Start(Follow, {.target = m_hero});
    EXPECT_NEAR(RigToGoal(), 0, 0.001f);
    // The rig is 3 up and looks at a point 1 above the hero, which gives the -2 over a distance of
    // 4.
    EXPECT_NEAR(glm::distance(Rig().Forward(), engine::Normalized({4, -2, 0})), 0, 0.001f);
    const Vector3 forward = Rig().Forward();

    Hero().SetPosition({0, 0, 8});
    Frames(1); // half of the way
    EXPECT_NEAR(RigToGoal(), 4, 0.001f);
    EXPECT_EQ(Rig().Forward(), forward);

    SetTimeScale(0.5f); // from the next frame on
    // A frame covers half of the gap at normal pace. At half the time scale it covers a quarter if
    // the effect obeys the scale, from 4 to 3, and still half if it does not, from 3 to 1.5.
    Start(Follow, {.target = m_hero, .follow = eCAMERAFOLLOW::SMOOTH, .effectTimeScale = true});
    Frames(1);
    EXPECT_NEAR(RigToGoal(), 3, 0.001f);
    Start(Follow, {.target = m_hero, .follow = eCAMERAFOLLOW::SMOOTH, .effectTimeScale = false});
    Frames(1);
    EXPECT_NEAR(RigToGoal(), 1.5f, 0.001f);

    // The effect still runs while its target disappears; the next frame has to cope with that and
    // must not turn the view.
    m_hero->DestroyNow();
    Frames(1);
    EXPECT_EQ(Rig().Forward(), forward);
}

TEST_F(GameCamera, TurnsToWhomItFollowsWithinASecond) {
    Hero().SetPosition({0, 0, 8});
    Start(Follow, {.target = m_hero, .follow = eCAMERAFOLLOW::ROTATE});
    Frames(5);
    // Turning is faster than moving: after 0.5 s the rig is still on its way but already looks at
    // the point one unit above the hero's position.
    EXPECT_GT(RigToGoal(), 0.001f);
    EXPECT_NEAR(glm::distance(Rig().Forward(), engine::Normalized(Hero().Position() + engine::Up - Rig().Position())),
                0, 0.001f);
    Frames(5);
    EXPECT_NEAR(RigToGoal(), 0, 0.011f);
}

TEST_F(GameCamera, APauseLeavesItWhereItIsAndThenItGlidesBack) {
    Start(Follow, {.target = m_hero});
    Start(Pause);
    Hero().SetPosition({0, 0, 8});
    Frames(6);
    // The hero went 8 along z and the rig stayed, so the gap is the full 8. Follow was ended by
    // the start of Pause, and Pause itself is not over after six frames.
    EXPECT_NEAR(RigToGoal(), 8, 0.001f);
    EXPECT_THAT(m_ended, ElementsAre(Follow));
    Frames(2);
    EXPECT_THAT(m_ended, ElementsAre(Follow, Pause));
    // Nobody started Follow again here; the end of Pause did, and the rig has begun to close the
    // gap.
    EXPECT_LT(RigToGoal(), 8);
}

TEST_F(GameCamera, ZoomsEndEachOther) {
    Start(ZoomIn);
    Frames(7);
    EXPECT_NEAR(FieldOfView(), 35, 0.001f);
    Start(ZoomOut);
    Frames(1); // goes on from where the other one was
    EXPECT_THAT(m_ended, ElementsAre(ZoomIn));
    // Ten degrees in 1 s make one degree a frame. ZoomIn still went from 35 to 34 before ZoomOut
    // took over, which then climbs back to 35.
    Frames(2);
    EXPECT_NEAR(FieldOfView(), 35, 0.001f); // 34 when it took over
    Frames(10);
    EXPECT_THAT(m_ended, ElementsAre(ZoomIn, ZoomOut));
    EXPECT_EQ(FieldOfView(), 40);
}

TEST_F(GameCamera, AShakeThatEndsByItselfIsNotDisturbed) {
    const engine::Transform& view = m_view->GetTransform();
    Start(Shake);
    Frames(2);
    EXPECT_NE(view.LocalPosition(), Vector3(0));
    // Refused, because Shake is still running: five frames later only Shake has reported and the
    // view rests at zero. The caller of a refused shake hears nothing.
    Start(LongShake);
    Frames(5);
    EXPECT_THAT(m_ended, ElementsAre(Shake));
    EXPECT_EQ(view.LocalPosition(), Vector3(0));

    Start(LongShake);
    Frames(3);
    EXPECT_NE(view.LocalPosition(), Vector3(0));
    Frames(5);
    EXPECT_THAT(m_ended, ElementsAre(Shake, LongShake));
    EXPECT_EQ(view.LocalPosition(), Vector3(0));
}

TEST_F(GameCamera, CloudsCoverAllButThoseWhoFight) {
    WriteTemplate("resources/effect/camera/camera_yun.x",
                  engine::Data::Map{{"components", engine::Data::List{engine::Data::Map{{"kind", "MeshRenderer"}}}}});
    Start(Shelter);
    Frames(3); // they are not there yet
    EXPECT_EQ(m_view->settings.layers, DEFINE::CAMERA_FOLLOW_ORIGINAL_CULLING_MASK);
    // The clouds come from a packaged file, and frames alone do not finish its loading. Until it
    // is there the camera's layers must stay untouched.
    PumpUntilAllIsAnswered();
    Frames(1);
    const auto* const clouds = m_view->GetObject().GetBelow<engine::MeshRenderer>();
    const Object* const fighters = m_view->GetObject().Child("ShelterCamera");
    ASSERT_TRUE(clouds && clouds->Running() && fighters);
    // The main camera gives up the layers that the fighters' camera draws; a layer in both masks
    // would be drawn by both.
    EXPECT_EQ(m_view->settings.layers & fighters->Get<engine::Camera>()->settings.layers, 0u);
    Frames(13); // over in 0.5, wait 0.3, away in 0.5
    EXPECT_TRUE(m_ended.empty());
    Frames(2);
    EXPECT_THAT(m_ended, ElementsAre(Shelter));
    EXPECT_EQ(m_view->settings.layers, DEFINE::CAMERA_FOLLOW_ORIGINAL_CULLING_MASK);
    EXPECT_TRUE(m_view->GetObject().Children().empty());
}

TEST_F(GameCamera, ShowsABossFromAheadAndTurnsBackToTheHero) {
    Object& boss = Object::Make("boss");
    boss.GetTransform().SetPosition({0, 0, 20});
    Start(Describe, {.target = &boss, .bodyHeight = 2});
    Frames(1);
    // The boss looks along z, so the rig stands beyond him at about 20 + 6.34, at half of his
    // height of 2, and looks back at him.
    EXPECT_NEAR(glm::distance(Rig().Position(), Vector3(0, 1, 20 + 3.4f * 0.5f * 3.732f)), 0, 0.01f);
    EXPECT_NEAR(glm::distance(Rig().Forward(), -engine::Forward), 0, 0.001f);
    Start(Back, {.target = m_hero});
    Frames(1);
    EXPECT_NEAR(RigToGoal(), 0, 0.001f);
    Start(Describe); // nobody
    // No frame has passed since the last start, so without a target the effect ends, and reports,
    // within the call itself.
    EXPECT_THAT(m_ended, ElementsAre(Describe, Back, Describe));
}

TEST_F(GameCamera, WhoHoldsItKeepsOthersOut) {
    // Only the addresses count as owners; that both values are 0 makes no difference.
    const int owner = 0, other = 0;
    EXPECT_TRUE(camera.Lock(&owner));
    EXPECT_FALSE(camera.Lock(&owner));
    Start(Follow, {.target = m_hero});
    camera.SetCameraEffect(ZoomIn, &other);
    camera.SetCameraEffect(Bullet, &owner);
    camera.PauseAllCameraEffect(&other);
    const auto runs = [&](eCAMERATYPE::Value type) { return camera.GetExistEffect(type)->IsOperate(); };
    EXPECT_FALSE(runs(eCAMERATYPE::CAMERA_TYPE_FOLLOW));
    EXPECT_FALSE(runs(eCAMERATYPE::CAMERA_TYPE_DRAG));
    EXPECT_TRUE(runs(eCAMERATYPE::CAMERA_TYPE_BULLET_TIME));
    // An effect that has a row can be asked for even when it does not run, which the lambda above
    // relies on. This type has no row and gives null.
    EXPECT_EQ(camera.GetExistEffect(eCAMERATYPE::CAMERA_TYPE_LIGHTING), nullptr);

    camera.Unlock();
    Start(Follow, {.target = m_hero});
    // Follow is spared along with the type that is named; the Bullet begun under the lock is
    // stopped.
    camera.PauseOtherCameraEffect(eCAMERATYPE::CAMERA_TYPR_SHAKE);
    EXPECT_TRUE(runs(eCAMERATYPE::CAMERA_TYPE_FOLLOW));
    EXPECT_FALSE(runs(eCAMERATYPE::CAMERA_TYPE_BULLET_TIME));
}

TEST_F(GameCamera, AnotherOneShowsWhatLiesBetweenScenes) {
    EXPECT_EQ(camera.GetCamera(), m_view.Get());
    Start(Follow, {.target = m_hero});
    Start(Pause); // whose end would start to follow again
    camera.LeaveScene();
    EXPECT_THAT(m_ended, ElementsAre(Follow, Pause));
    EXPECT_FALSE(camera.GetExistEffect(eCAMERATYPE::CAMERA_TYPE_FOLLOW)->IsOperate());
    EXPECT_EQ(camera.GetCameraObj()->Name(), "Main Camera");
    EXPECT_NE(camera.GetCamera(), m_view.Get());
    Start(Follow, {.target = m_hero}); // refused
    EXPECT_FALSE(camera.GetExistEffect(eCAMERATYPE::CAMERA_TYPE_FOLLOW)->IsOperate());
}

TEST_F(GameCamera, ACoverHidesTheWholeViewAndFades) {
    const engine::Shader shader({.name = "VeZizivi/Color/Blend_Late", .properties = {{"_Color"}}, .passes = {}});
    m_view->settings.fieldOfView = 120;
    Object* const cover = WeatherCommon::CreateCameraFadeObject(engine::Mesh::Quad());
    ASSERT_TRUE(cover && !cover->Active());
    // At a distance of 0.751 a view of 120 degrees is 2 * 0.751 * tan 60 high, about 2.6, and the
    // cover may not be smaller.
    EXPECT_GE(cover->GetTransform().LocalScale().y, 2 * 0.751f * std::tan(glm::radians(60.0f)));

    const auto alpha = [&] { return cover->Get<engine::Renderer>()->GetMaterial()->GetColor("_Color").a; };
    int told = 0;
    const auto tell = [&] { ++told; };
    WeatherCommon::AlphaFadeTo(cover, 0.4f, 1, true, tell);
    Frames(2);
    EXPECT_THAT(alpha(), FloatNear(0.5f, 0.01f));
    Frames(3);
    EXPECT_EQ(alpha(), 1);
    EXPECT_EQ(told, 1);
    WeatherCommon::AlphaFadeTo(nullptr, 0.4f, 1, true, tell); // a chain of fades never stalls
    EXPECT_EQ(told, 2);
    EXPECT_EQ(WeatherCommon::CreateCameraFadeObject(engine::Mesh::Quad(), nullptr, "no such shader"), nullptr);
}

TEST_F(GameCamera, ThingsAreLedAlongAPathOnce) {
    Object& parent = Object::Make("parent");
    parent.GetTransform().SetPosition({5, 0, 0});
    Object& thing = Object::Make("thing", &parent);
    // The parent stands at x = 5, so local and world places differ. The goal is meant in world
    // space: taken as local it would lie at (5, 0, 10).
    thing.GetTransform().SetPosition({0, 0, 0});
    int told = 0;
    thing.Add<AddAnimation>().PlayAnimation({0, 0, 10}, 1, 1, [&] { ++told; });
    Frames(5);
    EXPECT_NEAR(glm::distance(thing.GetTransform().Position(), Vector3(0, 0, 5)), 0, 0.001f);
    Frames(5);
    EXPECT_NEAR(glm::distance(thing.GetTransform().Position(), Vector3(0, 0, 10)), 0, 0.001f);
    // The component removes itself on arrival, so the path below is played by a new one.
    EXPECT_EQ(thing.Get<AddAnimation>(), nullptr);
    EXPECT_EQ(told, 1);

    thing.Add<AddAnimation>().PlayAnimation({{0, {0, 0, 0}, {0, 0, 0}}, {1, {2, 0, 0}, {0, 90, 0}}}, true, 0.5f);
    Frames(10);
    EXPECT_NEAR(thing.GetTransform().Angles().y, 90, 0.01f);
}
