/*
 * Builds scenes from JSON and checks the objects, lights and tables that come back. The yard is
 * one source from which three rules make a scene, its zones and a placement table; Load opens each
 * and keeps its bundle until the test ends. Much of the checking is about the change of space: x
 * and turns about y change their sign between the file and the engine. Another test spoils the
 * yard one text at a time, and the last one builds the game's own stages.
 */
#include "engine/animation/ClipPlayer.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/DataRecord.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/GroundLight.hpp"
#include "engine/render/LightMaps.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/scene/Template.hpp"
#include "tests/engine/base/LogLines.hpp"
#include "tests/engine/base/TestFolder.hpp"
#include "tests/tools/content/FaultLines.hpp"
#include "tools/content/Builder.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace content;
using namespace engine;

namespace {

constexpr const char* Yard = R"({
  "name": "yard",
  "camera": {"yaw": 0, "back": 9, "up": 10, "field_of_view": 40},
  "sky": {"top": "#000000", "middle": "#808080", "horizon": "#ffffff"},
  "sun": {"direction": [-1, -1, 0]},
  "fog": {"colour": "#ff0000", "start": 10, "end": 50, "most": 0.5},
  "ground_light": {"from": [0, 0], "step": 4, "columns": 2, "colours": ["#000000", "#808080"]},
  "points": {
    "born": {"at": [3, 0, 5], "turn": 90},
    "gate": {"at": [1, 0, 1], "size": [4, 3, 2]},
    "chuansong1": {"at": [0, 0, 0]}
  },
  "colliders": [
    {"kind": "wall", "box": {"at": [2, 1, 0], "size": [4, 2, 1], "turn": 30}},
    {"kind": "ground", "polygon": [[0, 0, 0], [0, 0, 20], [10, 0, 20], [10, 0, 0]]}
  ],
  "things": [{"name": "moth", "picture": "yard_light_0.png", "at": [1, 2, 3], "components": [{"kind": "ClipPlayer"}]}],
  "pieces": [{"piece": "shed", "category": "building", "at": [4, 0, 2], "turn": 45, "scale": 2, "light": [0, 0.5, 0.25, 0.1, 0.2]}]
})";

class SceneSourceTest : public testing::Test {
protected:
    SceneSourceTest() {
        m_root.Write("content/places.txt", "*.png -\n"
                                           "*.scene.json scene *.scene\n"
                                           "*.scene.json zones *_rvd.x\n"
                                           "*.scene.json placement *.config\n");
        // Serves twice: as the light map that goes with the name yard and as the picture of the
        // moth.
        Image::Plain(2, 2, Color::FromText("808080")).SavePng(m_root / "content/yard_light_0.png");
    }
    // Runs before the members are destroyed, so the scene is cleared while the bundles in
    // m_bundles are still there.
    ~SceneSourceTest() override { SceneWork::Clear(); }

    // With an empty scene nothing is written: the test has then put its own files into the folder.
    std::vector<std::string> Make(const std::string& scene) const {
        if (!scene.empty()) {
            m_root.Write("content/yard.scene.json", scene);
        }
        return LinesOf(Build(m_root / "content", m_root / "packaged", [](const std::string&) {}).faults);
    }
    // Call it only for files that a build has written, as the bundle is used without a check.
    template <class T>
    Ref<T> Load(const std::string& file, const std::string& name) {
        m_bundles.push_back(Bundle::FromBytes(m_root.Read("packaged/" + file + ".android"), file));
        return m_bundles.back()->template Load<T>(name);
    }

    const TestFolder m_root;
    std::vector<Ref<Bundle>> m_bundles;
};

void ExpectNear(Vector3 is, Vector3 should) {
    EXPECT_NEAR(glm::length(is - should), 0, 1e-3) << is.x << " " << is.y << " " << is.z;
}

} // namespace

TEST_F(SceneSourceTest, PlacesStandInTheGamesSpace) {
    ASSERT_THAT(Make(Yard), testing::ElementsAre());
    const Object& place = Copy(Load<Template>("yard.scene", "yard")->Root());
    EXPECT_EQ(LightMaps::Get().size(), 1u);
    EXPECT_NEAR(GroundLight::At({-2, 0, 0}).g, 0.5f, 0.01f); // between the two, in the other direction
    ExpectNear(GroundLight::FromSun(), Normalized(Vector3(1, -1, 0)));

    const Camera* const camera = place.Child("Main Camera")->Get<Camera>();
    // Born is at (-3, 0, 5) here, and the camera stands 10 above and 9 behind it: z is 5 - 9 = -4.
    // It looks straight at that point, which is in the middle of the view and sqrt(100 + 81) =
    // sqrt(181) away.
    ExpectNear(camera->GetTransform().Position(), {-3, 10, -4});
    ExpectNear(camera->WorldToViewport({-3, 0, 5}), {0.5f, 0.5f, std::sqrt(181.0f)});

    const Object& ground = *place.Child("pengzhuang_zong/dimian");
    // The ground is a box whose top lies at height 0. The file's x from 0 to 10 runs from -10 to 0
    // here, so the corner with the greatest x and z is (0, 0, 20).
    ExpectNear(ground.GetTransform().ToWorld({0.5f, 0.5f, 0.5f}), {0, 0, 20});
    const Object& wall = *place.Child("pengzhuang_zong/wall");
    // The end of the wall is half its length of 4 from the middle. With the turn of 30 mirrored,
    // that is 2 * cos 30 in x and 2 * sin 30 = 1 in z.
    ExpectNear(wall.GetTransform().ToWorld({0.5f, 0, 0}), {-2 + 2 * std::cos(glm::radians(30.0f)), 3, 1});
    EXPECT_TRUE(wall.Get<BoxCollider>());
    EXPECT_TRUE(place.Child("DynamicObject/Building"));
    const Object& moth = *place.Child("Things/moth");
    EXPECT_TRUE(moth.Get<ClipPlayer>());
    // The moth names no size, so its picture is one unit wide and high.
    EXPECT_EQ(moth.Get<MeshRenderer>()->GetBounds().extents, Vector3(0.5f, 0.5f, 0));
    EXPECT_TRUE(moth.Get<MeshRenderer>()->SharedMaterial());

    const Data piece = Load<DataRecord>("yard.config", "yard")->data["content"][0];
    EXPECT_EQ(piece["position"][0].AsFloat(), -4);
    EXPECT_EQ(piece["rotation"][1].AsFloat(), -45);
    // The first of the five light numbers is not part of the offset, so place 2 here is the fourth
    // of them, 0.1.
    EXPECT_EQ(piece["lightmapOffset"][0][2].AsFloat(), 0.1f);

    const Ref<Template> zones = Load<Template>("yard_rvd.x", "yard_rvd");
    const Object& gate = *zones->Root().Child("Zones/points/gate");
    EXPECT_TRUE(gate.Get<BoxCollider>()->IsTrigger());
    // The gate stands on its point, so its middle is half of its height of 3 above it.
    EXPECT_EQ(gate.Get<BoxCollider>()->Centre(), Vector3(0, 1.5f, 0));
    EXPECT_EQ(zones->Root().Child("Zones/points/chuansong1")->Children().size(), 1u);
    EXPECT_EQ(zones->Root().Child("Boundaries")->Children().size(), 4u);
}

TEST_F(SceneSourceTest, WhatIsMissingInAPlaceIsNamed) {
    struct Case {
        const char* part;
        const char* instead;
        const char* fault;
    };
    // With 21 for 20 the corners of the ground make no rectangle any more. Three columns cannot be
    // filled from two colours. The name garden asks for garden_light_0.png, while the folder has
    // only the picture of the yard.
    for (const Case& wrong :
         {Case{"born", "lost", "has no point \"born\""}, Case{"polygon", "outline", "has no ground"},
          Case{"[10, 0, 20]", "[10, 0, 21]", "the ground is no level rectangle"},
          Case{"\"columns\": 2", "\"columns\": 3", "ground_light has 2 colours"},
          Case{"\"light\"", "\"shade\"", "the piece shed lacks its place or its light"},
          Case{"yard", "garden", "garden_light_0.png"}}) {
        EXPECT_THAT(Make(Replaced(Yard, wrong.part, wrong.instead)), testing::Contains(testing::HasSubstr(wrong.fault)))
            << wrong.part;
    }
}

// The game's own: screens and barriers look up what is in them by name.
TEST_F(SceneSourceTest, StagesOfScreensAndBarriersAreWhole) {
    namespace fs = std::filesystem;
    m_root.Write("content/places.txt", "*.png -\n"
                                       "hero_choice.backdrop.json backdrop hero_choice.x\n"
                                       "hero_choice.backdrop.json backdrop-light hero_choice_light.x\n"
                                       "barrier.json template barrier.x\n"
                                       "throwing_hook.json template hook.x\n");
    // A link is resolved from the folder that holds it, so its target must be absolute. The paths
    // under content/ start from the folder in which the tests are run, so that must be the one
    // above content/.
    fs::create_directory_symlink(fs::absolute("content/models"), m_root / "content/models");
    for (const char* const file : {"hero_choice.backdrop.json", "hero_choice_light_0.png", "barrier.json"}) {
        fs::copy(fs::path("content/scenes") / file, m_root / "content");
    }
    fs::copy("content/models/things/throwing_hook.json", m_root / "content");
    // Made before the build and the loads, since the end of the test compares what was logged
    // meanwhile.
    const LogLines log;
    ASSERT_THAT(Make({}), testing::ElementsAre());
    const Ref<Template> backdrop = Load<Template>("hero_choice.x", "hero_choice");
    const Object& stage = backdrop->Root();
    for (const char* const name : {"Main Camera", "beijing/plaza", "shipan/hero_stage", "shipan02",
                                   "3dsui_open/texiao/hezitexiao4", "3dsui_open/hero_box"}) {
        EXPECT_TRUE(stage.Child(name)) << name;
    }
    EXPECT_FALSE(stage.Child("beijing/hero_stage")) << "it stands on its own";
    EXPECT_GT(stage.Child("3dsui_open")->Get<ClipPlayer>()->Length("open"), 1);
    // The index counts in lightmapFar of the other package, which has one entry, so only 0 fits.
    EXPECT_EQ(stage.Child("shipan/hero_stage")->Get<MeshRenderer>()->lightMap.index, 0);
    EXPECT_EQ(Load<LightMapAsset>("hero_choice_light.x", "hero_choice_light")->lightmapFar.size(), 1u);

    const Ref<Template> barrier = Load<Template>("barrier.x", "barrier");
    EXPECT_TRUE(barrier->Root().Get<BoxCollider>());
    EXPECT_EQ(barrier->Root().Child("effect_pinzhang")->Get<ClipPlayer>()->Clips()[0]->Name(), "idle");
    EXPECT_EQ(barrier->Root().Child("effect_pingzhangposui")->Get<ClipPlayer>()->Clips()[0]->Name(), "open");

    const Ref<Template> thrown = Load<Template>("hook.x", "hook");
    EXPECT_TRUE(thrown->Root().Get<ClipPlayer>()->Find("Take 001"));
    ASSERT_TRUE(thrown->Root().Child("hook"));
    EXPECT_TRUE(thrown->Root().Child("hook")->Get<SphereCollider>()) << "the model's part has it";
    EXPECT_THAT(log.lines, testing::ElementsAre(testing::HasSubstr("DepthOfField"))) << "only the game knows that lens";
}
