/*
 * Lets a hero walk about a small town and checks whom it reaches, what opens or is given there,
 * where it stands after a return and how a mercenary keeps behind it. The TownTest fixture writes
 * templates and table rows, sets up ground, hero and people, and lets time pass through Turn,
 * which moves the engine's clock by hand. Hero, people, town and smithy are singletons that
 * outlive a test, so the constructor sets them up afresh and the destructor releases people and
 * hero before it clears the scene.
 */
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Clock.hpp"
#include "engine/host/Host.hpp"
#include "engine/input/Input.hpp"
#include "engine/navigation/NavigationMesh.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/render/Camera.hpp"
#include "engine/scene/SceneWork.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/StageTables.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/world/ConnectWorld.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/CPlayer.hpp"
#include "game/world/town/HomeScene.hpp"
#include "tests/game/core/PackagedFiles.hpp"
#include "tests/game/features/FeaturesTest.hpp"

#include <thread>

using namespace game;
using engine::Data;
using engine::Vector3;
using testing::ElementsAre;

namespace {

// What people of this town stand for.
class Smithy : public BaseMediator, public SingletonObject<Smithy> {
public:
    Smithy() : BaseMediator("smithy") {}
    using BaseMediator::Open;
    // Shows nothing and does not call the base: it counts the visit and answers the callback at
    // once. The count outlives a test, so the fixture sets it back to 0.
    void Open(Handler<> callback = {}) override {
        ++opened;
        callback();
    }
    int opened = 0;
};
REGISTER_SCREEN(Smithy);

// A hero in the middle of an empty place, 60 by 60 metres.
class TownTest : public FeaturesTest {
protected:
    static constexpr int32_t Smith = 1, Cook = 2, Chest = 3; // people
    static constexpr int32_t Cooking = 7;                    // a feature, open from level 5 on
    static constexpr int32_t Nut = 43000001;

    TownTest() {
        ConnectWorld();
        engine::Folders::Set(m_folder.path, m_folder.path);
        engine::Clock::Reset();
        Smithy::GetInst().opened = 0;
        WriteTemplate(m_folder, "body_model.x", Data::Map());
        WriteTemplate(m_folder, "soldier_model.x",
                      Data::Map{{"components", Data::List{Data::Map{{"kind", "CharacterController"}}}}});
        WriteTemplate(m_folder, "body_ctrl.x", Data::Map{{"components", Data::List{Data::Map{{"kind", "Animator"}}}}});

        engine::Object& ground = engine::Object::Make("ground");
        ground.SetLayer(DEFINE::TERRAINLAYER);
        ground.GetTransform().SetPosition({0, -0.5f, 0});
        ground.Add<engine::BoxCollider>().SetSize({60, 1, 60});
        // Bakes from what lies on the terrain layer, so the ground needs its layer before this.
        engine::Object::Make("place").Add<engine::NavigationMesh>().Bake({&ground}, 1u << DEFINE::TERRAINLAYER);

        const std::string body = "body_model.x";
        HolderManager::m_PlayerHolder.Init(
            {Row<PlayerHolder>({{"Key", Hero}, {"ModelPath", body}, {"m_moveSpeed", 3}})});
        HolderManager::m_OpenHolder.Init({Row<OpenHolder>({{"Key", Cooking}, {"Condition", 2}, {"Arg", IntList{5}}})});
        HolderManager::m_MercenaryHolder.Init({Row<MercenaryHolder>({{"Key", 9}, {"ModelID", 1}, {"MoveSpeed", 4}})});
        HolderManager::m_MonsterModelHolder.Init({Row<MonsterModelHolder>(
            {{"Key", 1}, {"Path", std::string("soldier_model.x")}, {"AniPath", std::string("body_ctrl.x")}})});
        // Adds the columns that people share to those given for one. EventDistance 2 stops the
        // hero short: the smith at z = 12 is spoken to from z = 10.
        const auto person = [&](int32_t id, Vector3 place, std::vector<std::pair<std::string, Cell>> more) {
            more.insert(more.end(), {{"Key", id},
                                     {"Position", place},
                                     {"Size", 1},
                                     {"ResPath", body},
                                     {"AnimatorPath", std::string("0")},
                                     {"EventDistance", 2}});
            return Row<HomeNPCHolder>(more);
        };
        // The cook has an OpenID and so stays away below level 5. The chest is 1 metre from the
        // start, within its EventDistance of 2, so tapping it needs no walk.
        HolderManager::m_HomeNPCHolder.Init({
            person(Smith, {0, 0, 12}, {{"UiName", std::string("smithy")}}),
            person(Cook, {12, 0, 0}, {{"UiName", std::string("kitchen")}, {"OpenID", Cooking}}),
            person(Chest, {0, 0, 1}, {{"UiName", std::string("0")}, {"ClickEvent", 1}, {"EventArg", IntList{Nut, 3}}}),
        });
        Stock({{Nut, 0}});
        CPlayer::GetInst().Init(Vector3(0), engine::NoRotation, Hero);
        CHomeNpc::GetInst().CreateHomeNpc();
        Turn(0.5f);
    }
    ~TownTest() override {
        CHomeNpc::GetInst().ReleaseHomeNpc();
        CPlayer::GetInst().Release();
        LoadHelp::LetGoOfAll();
        engine::SceneWork::Clear();
        engine::Clock::Reset();
    }

    // Runs whole frames of 1/30 second until the time is used up. A shorter rest still costs a
    // full frame: Turn(0.02f) passes 1/30 second.
    static void Turn(float seconds) {
        for (float left = seconds; left > 0; left -= 1.0f / 30) {
            engine::Clock::Advance(1.0f / 30);
            engine::Input::BeginFrame();
            engine::Host::DeliverMessages();
            LoadHelp::Update();
            // Waits in real time while the engine's clock stands still, so that the number of
            // frames a load takes does not hang on the speed of the disk.
            while (engine::FileRequest::Outstanding() > 0) {
                std::this_thread::sleep_for(std::chrono::microseconds(100));
            }
            engine::SceneWork::Update();
            HomeScene::GetInst().Update();
            BrioCallBackManager::GetInst().Update();
            engine::SceneWork::Sweep();
        }
    }
    // For somebody who is there now, as the result is dereferenced at once: the cook can be asked
    // for after Welcome has brought him.
    static engine::Object& Person(int32_t id) { return *CHomeNpc::GetInst().GetNpcTrans(id)->gameObject(); }
    static std::vector<int32_t> People() {
        std::vector<int32_t> ids;
        for (const auto& npc : CHomeNpc::GetInst().All()) {
            ids.push_back(npc->homeNpcLoader().Key);
        }
        return ids;
    }

    CPlayer& walker = CPlayer::GetInst();
};

} // namespace

TEST_F(TownTest, TheHeroGoesToWhomIsTappedAndTalksFromAfar) {
    // The walk is 12 - 2 = 10 metres: after one second about 6 are done and nothing opens, within
    // two the hero is there.
    walker.ClickNpc(Person(Smith));
    Turn(1); // 6 metres a second
    EXPECT_EQ(Smithy::GetInst().opened, 0);
    Turn(1);
    EXPECT_EQ(Smithy::GetInst().opened, 1);
    EXPECT_NEAR(walker.GetPosition().z, 10, 0.3f);
    const Vector3 there = walker.GetPosition();
    Turn(1);
    EXPECT_EQ(walker.GetPosition(), there);

    walker.ClickNpc(Person(Smith)); // near enough
    EXPECT_EQ(Smithy::GetInst().opened, 2);

    walker.SetDestPosition(Vector3(0));
    Turn(3);
    walker.ClickNpc(Person(Smith));
    Turn(0.5f);
    walker.Steer({0, 0, 1}); // the player has thought better of it
    // Long enough to reach the smith, had the steering not called the visit off.
    Turn(3);
    EXPECT_EQ(Smithy::GetInst().opened, 2);
}

TEST_F(TownTest, WhoGoesOnTappingSomebodyGetsToHimThoughTheCameraMovesOn) {
    engine::Object& eye = engine::Object::Make("eye");
    eye.SetTag("MainCamera");
    const engine::Camera& camera = eye.Add<engine::Camera>();
    const engine::Vector2 place(camera.WorldToScreen(Person(Smith).GetTransform().Position() + engine::Up));
    for (int i = 0; i < 10; ++i) {
        engine::Input::Pointer(0, true, place);
        Turn(0.1f);
        engine::Input::Pointer(0, false, place);
        Turn(0.2f);
        // The same place each time, so the camera jumps once, after the first tap. The later taps
        // then point elsewhere in the world but must not turn the hero away. Ten rounds give 3
        // seconds for a walk of 10 metres.
        eye.GetTransform().SetPosition(engine::Right * 20.0f);
    }
    EXPECT_EQ(Smithy::GetInst().opened, 1);
}

TEST_F(TownTest, WhoTapsOnceMoreOnHisWayBuysNothing) {
    walker.ClickNpc(Person(Smith));
    // Stops soon after the opening, while the lock is still on. The limit of 10 seconds on the
    // test's clock ends the loop if the hero never arrives.
    while (Smithy::GetInst().opened == 0 && engine::Clock::RealTime() < 10) {
        Turn(0.1f);
    }
    EXPECT_TRUE(UIManager::GetInst().IsLocked());
    Turn(0.5f);
    EXPECT_FALSE(UIManager::GetInst().IsLocked());
}

TEST_F(TownTest, BackFromABattleTheHeroStandsWhereItStood) {
    HomeScene& town = HomeScene::GetInst();
    walker.SetDestPosition({0, 0, 9});
    Turn(3);
    // Both rounds record the same place. The first comes back to 9, the second wipes the record
    // and so begins at 0.
    for (const float place : {9.0f, 0.0f}) { // the second time from the title
        town.RecordPlayerPosition();
        if (place == 0) {
            town.ResetLastPosition();
        }
        walker.Release();
        town.CreatePlayerMode();
        Turn(0.2f);
        EXPECT_NEAR(walker.GetPosition().z, place, 0.2f);
    }
}

TEST_F(TownTest, PeopleComeWithTheirFeatureAndGiftsAreGivenOnce) {
    EXPECT_THAT(People(), ElementsAre(Smith, Chest));
    walker.ClickNpc(Person(Chest));
    EXPECT_EQ(Has(Nut), 3);
    walker.ClickNpc(Person(Chest));
    EXPECT_EQ(Has(Nut), 3);
    const Vector3 aside = Person(Smith).GetTransform().Position() + engine::Right;
    // Moves the smith off his place in the table: were he made anew, he would stand at {0, 0, 12}
    // again.
    Person(Smith).GetTransform().SetPosition(aside);
    hero().Level = 5;
    CHomeNpc::GetInst().SeeOff();
    CHomeNpc::GetInst().Welcome();
    EXPECT_THAT(People(), ElementsAre(Smith, Cook));
    EXPECT_EQ(Person(Smith).GetTransform().Position(), aside); // who stays is not disturbed

    walker.ClickNpc(Person(Cook));
    Turn(0.5f);
    EXPECT_TRUE(walker.GoesToSomebody());
    hero().Level = 1;
    // At level 1 the cook has to go while the hero is still on its way, about 3 of 10 metres done.
    // The hero must then drop its errand.
    CHomeNpc::GetInst().SeeOff();
    Turn(0.1f);
    EXPECT_FALSE(walker.GoesToSomebody());
}

TEST_F(TownTest, TheMercenaryFollowsAtADistance) {
    const auto mercenary = hero().MakeRecord<MercenaryData>();
    mercenary->MercenaryID = 9;
    walker.ReloadMercenary(mercenary); // 4 metres behind the hero
    Turn(0.5f);
    // Looks the soldier up by name at each call. It needs the Turn above, after which the model
    // stands among the scene's roots.
    const auto follower = [] {
        const auto& roots = engine::SceneWork::Roots();
        const auto found =
            std::ranges::find_if(roots, [](const auto& object) { return object->Name() == "soldier_model.x"; });
        return (*found)->GetTransform().Position();
    };
    const auto apart = [&] { return Common::GetHorizontalDis(follower(), walker.GetPosition()); };
    EXPECT_NEAR(apart(), 4, 0.1f);
    walker.SetDestPosition({0, 0, 0.8f}); // still near
    Turn(1);
    // 4 + 0.8: the hero's small step has not moved the mercenary at all.
    EXPECT_NEAR(apart(), 4.8f, 0.1f);
    walker.SetDestPosition({0, 0, 10});
    Turn(5);
    EXPECT_NEAR(apart(), 4, 0.3f);
    // Each round is one whole frame, so this steers for 2 seconds. The mercenary stands near z =
    // 6, so getting below 5 shows that he does not bar the way.
    for (int frame = 0; frame < 60; ++frame) { // straight towards him
        walker.Steer({0, 0, -1});
        Turn(0.02f);
    }
    EXPECT_LT(walker.GetPosition().z, 5);
}
