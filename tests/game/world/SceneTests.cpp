/*
 * Tests how a place is loaded, furnished and cleared away. The fixture writes a small village as
 * packaged files and table rows, and Load drives the loading by hand until it completes or gives
 * up. The town is a single shared object that outlives a test, so the fixture releases it at the
 * end. Tests look at the resulting object tree, at the game states asked for and at the log, which
 * also shows the order in which files were read.
 */
#include "engine/audio/Source.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Fog.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Scene.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/placed/WayPointLines.hpp"
#include "game/places/CBaseSceneLoading.hpp"
#include "game/places/CGuangmuBehaviour.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/StageTables.hpp"
#include "game/world/ConnectWorld.hpp"
#include "game/world/town/HomeScene.hpp"
#include "tests/engine/base/LogLines.hpp"
#include "tests/game/core/PackagedFiles.hpp"
#include "tests/game/save/Rows.hpp"

#include <gmock/gmock.h>

using namespace game;
using engine::Data;
using engine::Object;
using engine::Vector3;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Gives the town to the loading code and counts completions. Its name matters: Load goes on only
// while CLoadingManager reports a current type of that same name, so changing one without the
// other ends the loop at once.
class Loading : public CBaseSceneLoading {
public:
    std::string Name() const override { return "Loading"; }
    int completed = 0;

private:
    CBaseScene& InitScene(uint32_t uiSceneID) override {
        HomeScene::GetInst().Init(uiSceneID);
        return HomeScene::GetInst();
    }
    void LoadSceneCompleted() override { ++completed; }
};

Data Node(const char* name, Data::List children = {}, Data::List components = {}) {
    return Data::Map{{"name", name}, {"children", std::move(children)}, {"components", std::move(components)}};
}
Data Box(const char* name, double thickness = 1, double turn = 0) {
    Data box = Node(name, {}, {Data::Map{{"kind", "BoxCollider"}}});
    box.Set("scale", Data::List{1, thickness, 1});
    box.Set("rotation", Data::List{0, turn, 0});
    return box;
}

// A village with a ground and a wall, two groups of points, and things of every sort.
class Scenes : public PackagedFiles {
protected:
    Scenes() {
        ConnectWorld();
        // Scene 1 leads through MapInfo 1 to village. The other two break off at different depths:
        // scene 2 names MapInfo 9, which has no row, and scene 3 reaches the path nowhere, for
        // which no file is written.
        HolderManager::m_SceneHolder.Init({
            Row<SceneHolder>({{"Key", 1}, {"MapInfo", 1}, {"TriggerFatherName", "day"}}),
            Row<SceneHolder>({{"Key", 2}, {"MapInfo", 9}}),
            Row<SceneHolder>({{"Key", 3}, {"MapInfo", 2}}),
        });
        HolderManager::m_SceneInfoHolder.Init({
            Row<SceneInfoHolder>({{"Key", 1}, {"Path", "village"}, {"CameraID", 7}}),
            Row<SceneInfoHolder>({{"Key", 2}, {"Path", "nowhere"}}),
        });
        const Data camera = Node("Main Camera", {}, {Data::Map{{"kind", "Camera"}}});
        const Data walls = Node("pengzhuang_zong", {Box("dimian_1", 2), Box("dimian_2", 2, 30), Box("wall")});
        WriteTemplate("resources/scenes/scene/village.scene",
                      Node("", {camera, walls, Node("DynamicObject", {Node("Building"), Node("AdornEffect")})}));
        // Both zone groups hold a point called born, and the row of scene 1 names day, so a test
        // can prove that the search stays in the right group. The point called 0 is there to be
        // refused.
        WriteTemplate("resources/scenes/rvd/village_rvd.x",
                      Node("", {Node("Boundaries", {Node("edge")}),
                                Node("Zones", {Node("night", {Node("born")}),
                                               Node("day", {Node("born"), Node("guangmu1"), Node("0"),
                                                            Node("chuansong1", {Node("place")})})})}));
        WriteTemplate(DEFINE::ASSETBUNDLE_PATH_GUANGMU,
                      Node("", {Node("effect_pinzhang"), Node("effect_pingzhangposui")},
                           {Data::Map{{"kind", "BoxCollider"}, {"size", Data::List{6, 3, 2}}}}));
        WriteTemplate(DEFINE::ASSETBUNDLE_PATH_CHUANSONG2, Node(""));

        const Data renderer = Data::Map{{"kind", "MeshRenderer"}};
        WriteTemplate("resources/scenes/prefab/building/house.x",
                      Node("house", {Node("roof", {}, {renderer})}, {renderer}));
        WriteTemplate("resources/scenes/prefab/adorneffect/bell.x", Node("bell", {}, {Data::Map{{"kind", "Source"}}}));
        // One number, place, serves as x position, as light index and as the last part of the
        // light offset. With place 2 and one light the lists are {2} and {{1, 1, 0, 2}}. The round
        // brackets give a count and a value; braces would list both as items.
        const auto thing = [](const char* name, const char* kind, int place, int lights) {
            return Data::Map{{"sName", name},
                             {"sParentName", kind},
                             {"position", Data::List{place, 0, 0}},
                             {"lightmapIndex", Data::List(static_cast<size_t>(lights), Data(place))},
                             {"lightmapOffset", Data::List(static_cast<size_t>(lights), Data::List{1, 1, 0, place})}};
        };
        Write("resources/scenes/texture/brick.tex", "text", {'b'});
        WriteRecord("resources/scenes/config/dynamicdependencies/house.config",
                    Data::Map{{"textureList", Data::List{"0", "brick"}}});
        // No file is written for lost, so the loading must finish without it and leave two houses.
        WriteRecord(
            "resources/scenes/config/sceneconfig/village.config",
            Data::Map{{"content", Data::List{thing("house", "building", 1, 2), // the second lacks a light
                                             thing("house", "building", 2, 1), thing("bell", "adorneffect", 3, 0),
                                             thing("lost", "building", 4, 0)}}});

        corePort.ClientMain.SetGameState = [this](eGameState state) { m_states.push_back(state); };
    }
    ~Scenes() override {
        HomeScene::GetInst().Release();
        HolderManager::m_SceneHolder.Init({});
        HolderManager::m_SceneInfoHolder.Init({});
    }

    void WriteRecord(const char* path, const Data& record) {
        engine::ByteWriter bytes;
        WriteData(bytes, record);
        Write(path, "data", bytes.Take());
    }
    // The place of a file among all that were read; -1 when it was not.
    int Read(const std::string& file) const {
        // The result is an index into all log lines, of the first read that mentions the file. It
        // is good for comparing what came earlier, not for counting reads.
        const auto line = std::ranges::find_if(m_log.lines, [&](const std::string& text) {
            return text.starts_with("URL:") && text.find(file) != text.npos;
        });
        return line == m_log.lines.end() ? -1 : static_cast<int>(line - m_log.lines.begin());
    }
    // Runs at most 500 rounds. The loop ends early when Loading is no longer the current type, or
    // when completed is above 0 and no file is on its way. completed is not reset here, so after
    // an earlier success only the second half of that condition counts. From round to round the
    // progress may not fall.
    void Load(uint32_t id) {
        m_loading.EnterScene(id, true);
        float last = 0;
        for (int i = 0; i < 500 && CLoadingManager::GetInst().CurrloadingType() == "Loading"; ++i) {
            Pump();
            CLoadingManager::GetInst().Update();
            EXPECT_GE(m_loading.GetProgress(), last);
            last = m_loading.GetProgress();
            if (m_loading.completed > 0 && !LoadHelp::IsSomethingInLoading()) {
                break;
            }
        }
    }

    HomeScene& town = HomeScene::GetInst();
    Loading m_loading;
    std::vector<eGameState> m_states;
    engine::LogLines m_log;
};

} // namespace

TEST_F(Scenes, AreLoadedStepByStepWithEverythingInItsPlace) {
    Load(1);
    EXPECT_EQ(m_loading.completed, 1);
    EXPECT_EQ(m_loading.GetProgress(), 1);
    EXPECT_THAT(m_states, ElementsAre(eGameState::LOADING));
    ASSERT_TRUE(town.GetSceneObj());
    EXPECT_EQ(town.GetSceneObj()->Name(), "village");

    const Object::List& houses = town.FindChild("DynamicObject/Building")->Children();
    ASSERT_EQ(houses.size(), 2u);
    EXPECT_EQ(houses[1]->GetTransform().LocalPosition(), Vector3(2, 0, 0));
    // Collects the light index of the house and of its roof. The first house was given two lights,
    // {1, 1}; the second only {2}, so its second renderer has -1.
    const auto lights = [](const Object& house) {
        std::vector<int32_t> indices;
        for (const engine::MeshRenderer* const renderer : house.GetAllBelow<engine::MeshRenderer>()) {
            indices.push_back(renderer->lightMap.index);
        }
        return indices;
    };
    EXPECT_THAT(lights(*houses[0]), ElementsAre(1, 1));
    EXPECT_THAT(lights(*houses[1]), ElementsAre(2, -1));
    EXPECT_THAT(m_log.lines, Contains("dynamic object:house(Clone)has no lightindex"));
    EXPECT_FALSE(town.FindChild("DynamicObject/AdornEffect/bell(Clone)")->Get<engine::Source>()->Enabled());
    EXPECT_GE(Read("texture/brick.tex"), 0); // what a thing needs comes before it
    EXPECT_GT(Read("building/house.x"), Read("texture/brick.tex"));
}

TEST_F(Scenes, AGroundIsThickAndBordersAreWalls) {
    Load(1);
    const Object::List& walls = town.FindChild("pengzhuang_zong")->Children();
    EXPECT_EQ(walls[0]->Layer(), DEFINE::TERRAINLAYER);
    // The box was 2 thick and centred at 0, so its top lay at 1. At 20 thick half of it is 10, and
    // a centre at -9 puts the top at 1 again.
    EXPECT_EQ(walls[0]->GetTransform().LocalScale().y, 20);
    EXPECT_EQ(walls[0]->GetTransform().LocalPosition().y, -9); // its top is where it was
    EXPECT_EQ(walls[1]->GetTransform().LocalScale().y, 2);     // turned
    EXPECT_EQ(walls[2]->Layer(), DEFINE::AIR_WALL);
    EXPECT_EQ(engine::Scene::Find("__RVD__/Boundaries/edge")->Layer(), DEFINE::AIR_WALL);
    EXPECT_EQ(CCamera::GetInst().CameraID(), 7u);
    EXPECT_EQ(CCamera::GetInst().GetCameraObj(), town.FindChild("SceneCamera/Main Camera"));
}

TEST_F(Scenes, KnowTheirPointsBarriersAndPortals) {
    Load(1);
    // The day group does hold a node called 0, yet that name finds nothing, like the empty name
    // and an unknown one.
    EXPECT_FALSE(town.FindTrigger("0") || town.FindTrigger("") || town.FindTrigger("nothing"));
    EXPECT_EQ(town.FindTrigger("born")->Parent()->Name(), "day");
    EXPECT_FALSE(engine::Scene::Find("__RVD__/Zones/night")->Active());
    EXPECT_EQ(town.FindTrigger("chuansong1")->Children().front()->Children().size(), 1u);

    std::vector<std::pair<bool, bool>> told;
    town.EnterDynamicEvent = [&](bool guangmu, bool chuansong) { told.emplace_back(guangmu, chuansong); };
    const Object& barrier = *town.FindTrigger("guangmu1");
    const auto* const wall = barrier.Get<engine::BoxCollider>();
    // Three flags: first effect, second effect, collider. ActiveDynamic with false swaps the
    // effects and turns the collider off, so {true, false, true} becomes {false, true, false}; a
    // portal instead goes inactive as a whole.
    const auto state = [&] {
        return std::array{barrier.Child("effect_pinzhang")->Active(), barrier.Child("effect_pingzhangposui")->Active(),
                          wall->Enabled()};
    };
    // The template's box is 6 by 3 by 2; loading flattens its depth to 0.
    EXPECT_EQ(wall->Size(), Vector3(6, 3, 0));
    EXPECT_THAT(state(), ElementsAre(true, false, true));
    town.ActiveDynamic("guangmu1", false);
    EXPECT_THAT(state(), ElementsAre(false, true, false));
    town.ActiveDynamic("chuansong1", false);
    EXPECT_FALSE(town.FindTrigger("chuansong1")->Active());
    town.ActiveDynamic("nothing", true);
    EXPECT_THAT(m_log.lines, Contains("map:1 can't find dynamic:nothing"));
    EXPECT_THAT(told, ElementsAre(std::pair(true, false), std::pair(false, true)));
    // The callback refers to a local of this test, and the town lives on, so it must be cleared
    // before the test returns.
    town.EnterDynamicEvent = {};
}

TEST_F(Scenes, ArrowsLeadToABarrierWhileItIsOpen) {
    Load(1);
    // The name ends in guangmu1, and nothing else here ties the arrows to that barrier.
    auto& way = Object::Make("way_guangmu1").Add<MapWayPoint_line>();
    way.WayPoint = {&Object::Make("start"), &Object::Make("end")};
    way.WayPoint[1]->GetTransform().SetPosition({0, 0, 9});
    way.cubeClone = &Object::Make("arrow");
    // Lets 40 frames of 0.02 pass, 0.8 in all, with an OnUpdate in each, and only then counts the
    // active arrows under the last child of the way.
    const auto shown = [&] {
        for (int frame = 0; frame < 40; ++frame) {
            engine::Clock::Advance(0.02f);
            way.OnUpdate();
        }
        return std::ranges::count_if(way.GetObject().Children().back()->Children(),
                                     [](const auto& arrow) { return arrow->Active(); });
    };
    for (const auto& [closed, arrows] : {std::pair(true, 0), {false, 10}, {true, 0}}) {
        town.ActiveDynamic("guangmu1", closed);
        EXPECT_EQ(shown(), arrows);
    }
}

TEST_F(Scenes, AMissingPlaceLeavesNobodyBehindTheLoadingPicture) {
    Load(99); // no row, then no file's name, then no file
    Load(2);
    EXPECT_THAT(m_states, ElementsAre(eGameState::Login, eGameState::Login));
    m_states.clear();
    // Scene 3 has all its rows, so LOADING is asked for before the missing file turns it back to
    // Login. The two before it failed in the tables and never got that far.
    Load(3);
    EXPECT_THAT(m_states, ElementsAre(eGameState::LOADING, eGameState::Login));
    Load(1);
    m_states.clear();
    Load(99); // the town is still there
    EXPECT_THAT(m_states, ElementsAre(eGameState::Home));
    EXPECT_EQ(m_loading.completed, 1);
}

TEST_F(Scenes, MakeRoomForEachOther) {
    Load(1);
    // Init takes the old scene away at once, while the new one is still loading. After pumping,
    // this handle must be empty, which shows that the old object is truly gone.
    const engine::Ref<Object> before = town.GetSceneObj();
    town.Init(1);
    EXPECT_EQ(town.GetSceneObj(), nullptr);
    PumpUntilAllIsAnswered();
    EXPECT_FALSE(before);
    EXPECT_TRUE(town.GetSceneObj() && town.FindTrigger("born"));
    town.Release();
    town.Release();
    engine::SceneWork::Sweep();
    EXPECT_FALSE(town.GetSceneObj() || town.FindTrigger("born") || engine::Scene::Find("__RVD__"));
}

TEST_F(Scenes, AStageBehindAScreenHasItsOwnLight) {
    HolderManager::m_UISceneHolder.Init({
        Row<UISceneHolder>(
            {{"Key", 1}, {"ScenePath", "stage.x"}, {"FogMode", 1}, {"FogEnd", 50}, {"LightmapPath", "light.x"}}),
        Row<UISceneHolder>({{"Key", 2}, {"ScenePath", "missing.x"}}),
        Row<UISceneHolder>({{"Key", 3}, {"ScenePath", "0"}}),
    });
    WriteTemplate("stage.x", Node("", {Node("Main Camera", {}, {Data::Map{{"kind", "Camera"}}})},
                                  {Data::Map{{"kind", "Listener"}}}));
    Write("light.x", "lightmaps", engine::LightMapAsset::Write({"missing picture"}));
    // These values differ from the stage's, so coming back to exactly them proves that the old fog
    // was restored and not merely switched off.
    engine::Fog::Current() = {.on = false, .end = 200};

    std::vector<engine::Ref<Object>> answers;
    const auto answer = [&](Object* stage) { answers.emplace_back(stage); };
    town.LoadUIScene(1, {1000, 0, 0}, answer, true);
    EXPECT_EQ(town.UISceneState(), eUISceneState::Loading);
    PumpUntilAllIsAnswered();
    EXPECT_EQ(town.UISceneState(), eUISceneState::Completed);
    ASSERT_TRUE(answers.size() == 1 && answers[0]);
    EXPECT_EQ(answers[0]->GetTransform().Position(), Vector3(1000, 0, 0));
    EXPECT_FALSE(answers[0]->Get<engine::Listener>()->Enabled());
    EXPECT_TRUE(town.UISceneCamera());
    EXPECT_TRUE(engine::Fog::Current().on);
    EXPECT_EQ(engine::Fog::Current().end, 50);
    EXPECT_EQ(engine::LightMaps::Get().size(), 1u);

    town.ExitUIScene();
    EXPECT_EQ(town.UISceneState(), eUISceneState::None);
    EXPECT_EQ(engine::Fog::Current(), (engine::Fog{.on = false, .end = 200}));
    EXPECT_TRUE(engine::LightMaps::Get().empty());
    EXPECT_FALSE(town.UISceneCamera() || answers[0]->ActiveInScene());

    // Row 2 names a file that is not there, row 3 has the path 0, and 4 has no row. Each must
    // still answer, with nothing. The first stage left one answer, so request 2 brings the count
    // to 2, request 3 to 3 and request 4 to 4, the same as missing itself.
    for (const uint32_t missing : {2u, 3u, 4u}) { // who waits for it must go on
        town.LoadUIScene(missing, Vector3(0), answer, true);
        PumpUntilAllIsAnswered();
        EXPECT_EQ(town.UISceneState(), eUISceneState::None);
        EXPECT_EQ(answers.size(), missing);
        EXPECT_FALSE(answers.back());
    }
    // The fog is shared by the whole program, so the default is put back for later tests.
    engine::Fog::Current() = {};
    HolderManager::m_UISceneHolder.Init({});
}
