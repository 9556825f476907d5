/*
 * Lets snow, rain and hail fall over a made-up scene and reads the heights and the active state of
 * their objects. Enter builds the scene, hands it to the weather with the hero and the camera, and
 * waits until what it loads has arrived. RainOrSnow is one instance for all tests here, so the
 * fixture makes it leave the scene at the end. The last test uses a single box of drops and the
 * game's own camera instead.
 */
#include "engine/render/Camera.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/weather/RainManage.hpp"
#include "game/effects/weather/RainOrSnow.hpp"
#include "game/effects/weather/RainOrSnowBox.hpp"
#include "tests/game/effects/EffectsTest.hpp"

using namespace game;
using testing::ElementsAre;

namespace {

class Weather : public EffectsTest {
protected:
    Weather() {
        const Data::Map box = {{"burst", 1}, {"box", Data::List{4, 2, 4}}};
        const Data::List drops = {Data::Map{{"kind", "ParticleSystem"}, {"settings", box}}};
        WriteTemplate(DEFINE::ASSETBUNDLE_PATH_SNOW, Data::Map{{"components", drops}});
        m_hero = &Object::Make("hero");
        m_hero->GetTransform().SetPosition({3, 0, 5});
        m_camera = &Object::Make("camera");
        m_camera->GetTransform().SetPosition({3, 10, -4});
    }
    // This runs before the references below are released, so the shared weather has left the scene
    // while its objects are still held.
    ~Weather() override { m_weather.SetLeaveState(); }

    // A place with these kinds.
    void Enter(std::initializer_list<const char*> kinds) {
        // The weather finds its kinds by the names of the children under "weather". The scene has
        // to be set before the rain starts, and the first update comes before the wait for
        // loading.
        Object& scene = Object::Make("scene");
        Object& weather = Object::Make("weather", &scene);
        for (const char* const kind : kinds) {
            Object::Make(kind, &weather);
        }
        m_weather.ResetState(&scene);
        m_weather.StartRain(*m_hero, *m_camera);
        m_scene = &scene;
        m_weather.ForUpdate();
        PumpUntilAllIsAnswered();
    }
    // Groups that are switched off are left out, and the heights are rounded to whole numbers. The
    // order is that of the children, which puts the oldest group first.
    std::vector<float> Heights() const { // of the groups that fall
        std::vector<float> heights;
        for (const auto& group : m_scene->Child("weather/snow")->Children()) {
            if (group->Active()) {
                heights.push_back(std::round(group->GetTransform().Position().y));
            }
        }
        return heights;
    }

    RainOrSnow& m_weather = RainOrSnow::GetInst();
    engine::Ref<Object> m_scene, m_hero, m_camera;
};

} // namespace

TEST_F(Weather, SnowFallsFromTheHeightOfTheCameraIntoTheGround) {
    Enter({"snow"});
    Turn();
    const Object& group = *m_scene->Child("weather/snow")->Children().front();
    // The place is the hero's, 3 and 5, while the camera stands at -4 in z and gives only the
    // height.
    EXPECT_NEAR(group.GetTransform().Position().x, 3, 1e-4);
    EXPECT_NEAR(group.GetTransform().Position().z, 5, 1e-4);
    EXPECT_EQ(group.Children().size(), 2);
    Turn(1.1f);
    // A group starts at 10 and falls 5 a second, and a new one follows each second. After about
    // 1.13 seconds the first is at 4.3 and the second at 9.3.
    EXPECT_THAT(Heights(), ElementsAre(4, 9));
    Turn(1);
    EXPECT_THAT(Heights(), ElementsAre(-1, 4, 9));
    Turn(0.1f);
    EXPECT_THAT(Heights(), ElementsAre(4, 9)); // the first one has melted

    m_weather.OpenOrCloseWeatherType(eWeatherType::SNOW, false);
    Turn(0.7f);
    // In 0.7 seconds both sink by 3.5: from about 3.8 to 0.3 and from 8.8 to 5.3.
    EXPECT_THAT(Heights(), ElementsAre(0, 5)); // what falls goes on
    // The camera gives the height, so without it no group may stay active.
    m_camera->DestroyNow();
    Turn();
    EXPECT_THAT(Heights(), ElementsAre());
}

TEST_F(Weather, APlaceHasWhatItsSceneNames) {
    Enter({"rain", "hail", "ground"});
    EXPECT_TRUE(m_scene->Child("weather/ground")->Active());
    EXPECT_TRUE(m_weather.OpenOrCloseWeatherType(eWeatherType::HAIL, false));
    EXPECT_FALSE(m_scene->Child("weather/hail")->Active());
    // The result tells whether the place has that kind at all; this scene has no snow.
    EXPECT_FALSE(m_weather.OpenOrCloseWeatherType(eWeatherType::SNOW, true));
    Enter({"ground"});
    EXPECT_FALSE(m_scene->Child("weather/ground")->Active()); // dry
}

TEST_F(Weather, ABoxOfDropsFallsOnlyWhileItIsSeen) {
    CCamera::GetInst().Init();
    Object& eye = *CCamera::GetInst().GetCameraObj();
    Object& object = Object::Make("box");
    object.GetTransform().SetPosition(eye.GetTransform().Position() + eye.GetTransform().Forward() * 5.0f);
    // The box needs a renderer with a mesh, since it falls only while it is seen.
    object.Add<engine::MeshRenderer>().SetMesh(engine::Mesh::Cube());
    auto& box = object.Add<RainOrSnowBox>();
    box.cachedMinY = object.GetTransform().Position().y;
    box.cachedAreaHeight = 0.25f;
    const auto fallen = [&] { return box.cachedMinY - object.GetTransform().Position().y; };
    Turn(0.2f);
    EXPECT_NEAR(fallen(), 0.2f, 1e-3);
    Turn(0.1f);
    // After 0.3 seconds it has fallen 0.3, more than its height of 0.25. It is then lifted by
    // twice that height: 0.3 - 0.5 = -0.2.
    EXPECT_NEAR(fallen(), -0.2f, 1e-3); // anew from above
    object.GetTransform().SetPosition(eye.GetTransform().Position() - eye.GetTransform().Forward() * 5.0f);
    const float behind = object.GetTransform().Position().y;
    Turn(0.2f);
    EXPECT_EQ(object.GetTransform().Position().y, behind);
}
