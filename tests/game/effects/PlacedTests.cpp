/*
 * Tests components that are put on objects in a scene and work from then on without an effect
 * manager: animated sheets, route lines, platforms, merged meshes, small helpers and shadows. A
 * test builds the objects, sets the public fields, turns frames and reads the result from the
 * renderer, the transform or the messages received. Fields have to be set before the first frame
 * that uses them, and one test keeps its component disabled for this reason. Fight time is shared,
 * so a test that pauses it must let it go on.
 */
#include "engine/physics/Collider.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/effects/placed/ObjectScripts.hpp"
#include "game/effects/placed/PlatformMove.hpp"
#include "game/effects/placed/SpriteSheets.hpp"
#include "game/effects/placed/WayPointLines.hpp"
#include "game/effects/shadows/ShadowManagerEx.hpp"
#include "tests/game/effects/EffectsTest.hpp"

using namespace game;
using engine::Material;
using engine::MeshRenderer;
using engine::Ref;
using testing::ElementsAre;

namespace {

// What stands in a place and works by itself.
class Placed : public EffectsTest {
protected:
    static Ref<Object> Point(const char* name, Vector3 place) {
        Object& point = Object::Make(name);
        point.GetTransform().SetPosition(place);
        return &point;
    }
    static MeshRenderer& AddMesh(Object& object, const Ref<Material>& material) {
        auto& renderer = object.Add<MeshRenderer>();
        renderer.SetMesh(engine::Mesh::Quad());
        renderer.SetSharedMaterial(material);
        return renderer;
    }
    // Counts the indices of the first part only, three to a triangle, so the mesh needs at least
    // one part. The quad of AddMesh gives 2.
    static size_t Triangles(const Object& object) {
        return object.Get<MeshRenderer>()->GetMesh()->GetContent().parts[0].size() / 3;
    }
};

// Keeps the names of the messages its object is told, in order and with repeats, so a test can see
// that nothing came twice.
struct Hears final : engine::Component {
    std::vector<std::string> messages;
    void OnMessage(const std::string& name, const engine::Value&) override { messages.push_back(name); }
};

} // namespace

TEST_F(Placed, ASheetIsReadInFourOrders) {
    using Order = ReadArrayTexture::ReadOrder;
    const auto blocks = [](Order order) {
        std::vector<int> all;
        // The sheet has two rows of three blocks, numbered along the rows. U2D goes down a column
        // first, so 0 is followed by 3 and then by 1; R2L and D2U are L2R and U2D read backwards.
        for (int frame = 0; frame < 6; ++frame) {
            all.push_back(ReadArrayTexture::BlockOf(frame, order, 2, 3));
        }
        return all;
    };
    EXPECT_THAT(blocks(Order::L2R), ElementsAre(0, 1, 2, 3, 4, 5));
    EXPECT_THAT(blocks(Order::R2L), ElementsAre(5, 4, 3, 2, 1, 0));
    EXPECT_THAT(blocks(Order::U2D), ElementsAre(0, 3, 1, 4, 2, 5));
    EXPECT_THAT(blocks(Order::D2U), ElementsAre(5, 2, 4, 1, 3, 0));
}

TEST_F(Placed, ASheetKeepsThePaceOfItsEffect) {
    Object& object = Object::Make("fire");
    MeshRenderer& renderer = AddMesh(object, engine::MakeShared<Material>());
    auto& sheet = object.Add<TextureUVAnimation>();
    sheet.m_targetTex = engine::Texture::White();
    sheet.m_column = 4;
    sheet.changeInterval = 0.6f;
    sheet.LoopTimes = -1;
    sheet.Pace = 2;
    const auto shown = [&] { return renderer.GetMaterial()->TextureOffset("_MainTex").x; };
    Turn(0.4f);
    EXPECT_EQ(shown(), 0);
    Turn(0.35f);
    // One of four columns is a quarter of the texture, so 0.25 is the second picture.
    EXPECT_EQ(shown(), 0.25f);
    // At pace 0 the sheet stands still on its picture instead of starting over.
    sheet.Pace = 0;
    Turn(2);
    EXPECT_EQ(shown(), 0.25f);
}

TEST_F(Placed, ASheetPlaysItsLoopsAndHides) {
    Object& object = Object::Make("fire");
    MeshRenderer& renderer = AddMesh(object, engine::MakeShared<Material>());
    auto& sheet = object.Add<ReadArrayTexture>();
    // Disabled while the fields are set, so that it starts with all of them and not with its
    // defaults.
    sheet.SetEnabled(false);
    sheet.m_targetTex = engine::Texture::White();
    sheet.m_column = 4;
    sheet.m_startIndex = 2;
    sheet.m_loopNum = 2;
    sheet.m_delayTime = 1;
    sheet.SetEnabled(true);
    std::vector<float> shown;
    for (int i = 0; i < 7; ++i) {
        Turn();
        shown.push_back(renderer.Enabled() ? renderer.GetMaterial()->TextureOffset("_MainTex").x : -1);
    }
    // The -1 stands for a hidden renderer. The delay of 1 is one frame, not a second, as all seven
    // turns take less than 0.25 s. Both loops begin at block 2, so each shows 2 / 4 and 3 / 4, and
    // then the renderer is switched off.
    EXPECT_THAT(shown, ElementsAre(-1, 0.5f, 0.75f, 0.5f, 0.75f, -1, -1));
}

TEST_F(Placed, ARouteIsDrawnToAPointAndDashedFromThere) {
    Object& route = Object::Make("route");
    auto& line = route.Add<MapWayPoint_line>();
    for (int i = 0; i < 4; ++i) {
        line.WayPoint.push_back(Point(engine::Concat("point", i).c_str(), {i * 5, 0, 0}));
    }
    line.cubeClone = Point("dash", Vector3(0));
    struct Case {
        const char* way;
        size_t triangles, dashes;
    };
    // The text names the point up to which the line is drawn and, after the $, the point up to
    // which dashes follow; "0" means none. A first name that is not found gives the line along the
    // whole route, hence the 78.
    for (const Case& each : {Case{"0$0", 0, 0}, {"point1$point3", 24, 14}, {"nowhere$0", 78, 0}}) {
        route.Tell("SetCurr", each.way);
        EXPECT_EQ(Triangles(route), each.triangles) << each.way;
        // The dashes hang below the last child of the route, which must exist even when there are
        // none, since back() needs a child.
        EXPECT_EQ(route.Children().back()->Children().size(), each.dashes) << each.way;
        Turn();
    }
}

TEST_F(Placed, APlatformCarriesItsPassengerOnce) {
    Object& platform = Object::Make("platform");
    auto& move = platform.Add<PlatformMove>();
    move.StartObj = Point("from", Vector3(0));
    move.WayPoint = {Point("between", {0, 0, 5})};
    move.EndObj = Point("to", {5, 0, 5});
    Object& door = Object::Make("door", &platform);
    door.Add<engine::BoxCollider>().SetTrigger(true);
    door.Add<PlatformTrigger>();
    Object& hero = AddActor("hero", {0, 0, 0});
    hero.SetTag(DEFINE::AVATAR_OBJECT_TAG);
    hero.SetParent(&door);
    auto& heard = hero.Add<Hears>();
    Turn(0.2f);
    EXPECT_THAT(heard.messages, ElementsAre("PrepareEnter"));
    // The hero already hangs on the door and has been told to prepare; boarding is a separate
    // call. The platform then waits, and after 0.9 s it has not moved yet.
    move.EnterPlatform(hero);
    Turn(0.9f);
    EXPECT_EQ(platform.GetTransform().Position(), Vector3(0));
    Turn(0.5f);
    const Vector3 onItsWay = platform.GetTransform().Position();
    // The platform runs on fight time, so it stands still during a pause although frames go on.
    // The clock is global and has to be released again.
    FightClock::Pause(true);
    Turn(2);
    EXPECT_EQ(platform.GetTransform().Position(), onItsWay);
    FightClock::Pause(false);
    Turn(1);
    EXPECT_NEAR(glm::distance(platform.GetTransform().Position(), {5, 0, 5}), 0, 0.7f);
    EXPECT_THAT(heard.messages, ElementsAre("PrepareEnter", "EnterPlatform", "LeavePlatform"));
}

TEST_F(Placed, ChildrenBecomeOneMeshAMaterial) {
    Object& parent = Object::Make("fence");
    const auto wood = engine::MakeShared<Material>(), iron = engine::MakeShared<Material>();
    for (const auto& material : {wood, iron, wood}) {
        AddMesh(Object::Make("post", &parent), material);
    }
    parent.Add<CombineChildren>();
    Turn();
    ASSERT_EQ(parent.Children().size(), 2);
    // The two wooden posts are merged into one mesh, 2 * 2 triangles, and the iron one stays by
    // itself. The three posts themselves no longer hang below the parent.
    EXPECT_EQ(Triangles(*parent.Children()[0]), 4);
    EXPECT_EQ(parent.Children()[1]->Get<MeshRenderer>()->SharedMaterial(), iron);
}

TEST_F(Placed, HelpersTurnHideAndFly) {
    Object& sign = Object::Make("sign");
    sign.Add<LookCamera>().targetCameraObj = Point("eye", {0, 5, -3});
    Object& spark = Object::Make("spark");
    spark.Add<HideMyself>().DelayTime = 0.2f;
    Object& path = Object::Make("path");
    for (const Vector3 place : {Vector3(0), Vector3(2, 0, 0), Vector3(2, 0, 2)}) {
        Object::Make("point", &path).GetTransform().SetPosition(place);
    }
    Object& bird = Object::Make("bird");
    bird.Add<CreateSwoop>().m_pathName = "path";
    Turn(0.1f);
    // The eye is 5 above the sign, but the sign turns only around the vertical axis and stays
    // upright.
    EXPECT_NEAR(glm::distance(sign.GetTransform().Forward(), {0, 0, -1}), 0, 1e-4);
    EXPECT_TRUE(spark.Active());
    // The path is found by its name and its children are the points in order, so the bird first
    // heads along x. After 0.5 s it is near the corner at (2, 0, 0).
    EXPECT_GT(bird.GetTransform().Forward().x, 0.9f);
    Turn(0.4f);
    EXPECT_FALSE(spark.Active());
    EXPECT_NEAR(glm::distance(bird.GetTransform().Position(), {2, 0, 0}), 0, 0.3f);
}

TEST_F(Placed, ReceiversTakeShadowsWhileTheyFall) {
    const auto add = [](const char* name, std::vector<engine::Shader::Property> properties) {
        return engine::MakeShared<engine::Shader>(engine::Shader::Source{name, 2000, std::move(properties), {}});
    };
    const auto plain = add("Stone", {});
    // The receiver finds this shader by name, the plain name with "_Shadow" behind it, so the two
    // names have to match.
    const auto shadowed = add("Stone_Shadow", {{"_ShadowTex", engine::Shader::PropertyKind::Texture}});
    const auto stone = engine::MakeShared<Material>(plain);
    Object& floor = Object::Make("floor");
    AddMesh(floor, stone);
    floor.Add<ReceiverEx>();
    auto& shadows = Object::Make("light").Add<ShadowManagerEx>();
    shadows.SetOpaque(1.7f);
    Turn();
    // The receiver changes the shared material itself and not a copy, so the test can read
    // everything from stone.
    EXPECT_EQ(stone->GetShader(), shadowed);
    EXPECT_TRUE(stone->GetTexture("_ShadowTex"));
    // The 1.7 set above is limited to 1.
    EXPECT_EQ(stone->GetColor("_ShadowColor").a, 1);
    const engine::Vector4 middle = stone->GetMatrix("_GlobalProjector") * engine::Vector4(0, 0, 0, 1);
    // The projector leads to texture coordinates, where the middle is 0.5 and not 0.
    EXPECT_NEAR(middle.x, 0.5f, 1e-4);
    shadows.SetOpen(false);
    // Closing takes effect within the call; no frame is turned before the plain shader is back.
    EXPECT_EQ(stone->GetShader(), plain);
}
