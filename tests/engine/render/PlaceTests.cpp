/*
 * Checks what a whole place brings with it: the light on its ground, fog and sky, light maps and
 * shadows. MakePlace builds a place from data, the way templates are loaded, and the tests then
 * ask the static functions for the current state or draw a frame and compare pixels. Fog, sky and
 * light maps are shared by the whole program. A place takes its own away when it goes, but a test
 * that sets them directly has to put them back.
 */
#include "tests/engine/render/PictureTest.hpp"

#include "engine/base/Data.hpp"
#include "engine/render/GroundLight.hpp"
#include "engine/render/GroundShadow.hpp"
#include "engine/render/ShaderSource.hpp"
#include "engine/render/Surroundings.hpp"
#include "engine/scene/Template.hpp"

#include <gmock/gmock.h>

#include <fstream>

using namespace engine;

namespace {

// What belongs to a whole place, and how things are drawn in it.
class PlaceTest : public PictureTest {
protected:
    // Makes a place with this one component. Any fault in the data fails the test. The template
    // ends with this function, while the copy stays in the scene until it is destroyed or the
    // scene is cleared.
    static Object& MakePlace(const Data& component) {
        struct : AssetLinks {
            Ref<Asset> Find(const std::string&) override { return nullptr; }
        } links;
        std::vector<std::string> faults;
        const Ref<Template> place = Template::FromData(Data::Map{{"components", Data::List{component}}}, links, faults);
        EXPECT_THAT(faults, testing::ElementsAre());
        return Copy(place->Root());
    }
};

Data Numbers(std::initializer_list<double> numbers) {
    return Data::List(numbers.begin(), numbers.end());
}

} // namespace

TEST_F(PlaceTest, GroundLightLiesBetweenItsColours) {
    EXPECT_EQ(GroundLight::At({0, 0, 0}), Color()) << "no ground";
    const Data colors = Data::List{"#000000", "#ff0000", "#00ff00", "#0000ff", "#ffffff", "#808080"};
    // Three columns at x = -2, 0 and 2, and two rows at z = 10 and 12. The colours are given row
    // by row from the near left corner, and 0x80 stands for a light of 1, so ff gives 2.
    Object& place = MakePlace(Data::Map{{"kind", "GroundLight"},
                                        {"from", Numbers({-2, 10})},
                                        {"step", 2},
                                        {"columns", 3},
                                        {"colors", colors},
                                        {"shadowHeight", 0.5}});
    struct Case {
        Vector3 at;
        Color color;
    };
    // The height of 7 in the first case does not matter. At (1, 11) four corners count equally:
    // red is (2 + 0 + 2 + 1) / 4 = 1.25. A little outside the grid the nearest edge holds, but at
    // x = 40 the light is plain white.
    for (const Case& expected :
         {Case{{0, 7, 10}, {2, 0, 0}}, Case{{-1, 0, 10}, {1, 0, 0}}, Case{{1, 0, 11}, {1.25f, 1.25f, 0.75f}},
          Case{{-9, 0, 21}, {0, 0, 2}}, Case{{9, 0, 1}, {0, 2, 0}}, Case{{40, 0, 10}, {1, 1, 1}}}) {
        const Color is = GroundLight::At(expected.at);
        EXPECT_NEAR(is.r, expected.color.r, 0.01f) << expected.at.x << " " << expected.at.z;
        EXPECT_NEAR(is.g, expected.color.g, 0.01f) << expected.at.x << " " << expected.at.z;
        EXPECT_NEAR(is.b, expected.color.b, 0.01f) << expected.at.x << " " << expected.at.z;
    }
    place.GetTransform().SetPosition({100, 3000, 0}); // stages of screens stand far off
    place.GetTransform().SetLocalScale(Vector3(2));
    // Moved and scaled by 2, this is the point (0, 0, 10) of the place itself, the red corner. The
    // shadow height follows too: 3000 + 2 × 0.5.
    EXPECT_EQ(GroundLight::At({100, 3000, 20}), (Color{2, 0, 0}));
    EXPECT_EQ(GroundLight::ShadowHeight(), 3001);
}

TEST_F(PlaceTest, SurroundingsHoldWhileTheirPlaceIsThere) {
    const auto fogUpTo = [](double end) {
        return Data::Map{{"kind", "Surroundings"}, {"fog", Data::Map{{"on", true}, {"end", end}}}};
    };
    Object& town = MakePlace(fogUpTo(50));
    EXPECT_TRUE(Sky::Current());
    MakePlace(fogUpTo(70)); // the next place may come before the last one has gone
    // The older place goes last, and must not take the newer one's fog with it.
    town.DestroyNow();
    EXPECT_EQ(Fog::Current().end, 70);
    SceneWork::Clear();
    EXPECT_FALSE(Fog::Current().on);
    EXPECT_FALSE(Sky::Current());
}

// As things that stand still are drawn: content/shaders/scenery.glsl.
TEST_F(PlaceTest, ThingsTakeTheirLightFromTheirPlaceInTheLightMaps) {
    // Also handed to ParseShaders, for files that a shader refers to. Paths are relative, so the
    // test has to run in the directory that holds content.
    const auto read = [](const std::string& name) -> std::optional<std::string> {
        std::ifstream file("content/shaders/" + name);
        return std::string(std::istreambuf_iterator<char>(file), {});
    };
    std::string problem;
    const Ref<Shader> scenery =
        MakeShared<Shader>(ParseShaders(*read("scenes/scenery.shader"), read, problem).value().at(0));
    Image halves = Image::Plain(2, 1, Color::FromText("404040"));
    halves.Put(1, 0, Image::Plain(1, 1, Color::FromText("800000")));
    LightMaps::Set({nullptr, MakeShared<Texture>(halves, Filter::Sharp)});

    AddCamera();
    const Ref<Material> material = MakeShared<Material>(scenery);
    // Adds a strip a quarter of the picture wide. All its corners have the same light map
    // coordinate, so it takes its light from one spot: 0.5 × 0.5 = 0.25 is the left pixel, and
    // with an offset of 0.5 it is 0.75, the right one.
    const auto add = [&](float left, uint32_t color, LightMapPlace place) {
        Mesh::Content content = Cover({}, left, left + 0.5f)->GetContent();
        content.colors.assign(4, color);
        content.uvs2.assign(4, Vector2(0.5f));
        MeshRenderer& renderer = Object::Make("piece").Add<MeshRenderer>();
        renderer.SetMesh(MakeShared<Mesh>(std::move(content)));
        renderer.SetSharedMaterial(material);
        renderer.lightMap = place;
    };
    // The lowest byte is red and the highest is alpha. With an alpha of 0 a piece takes the light
    // of its map, with 255 it shows its own colour, here green, whatever the light.
    constexpr uint32_t Lit = 0x00FFFFFF, Shining = 0xFF00FF00;
    add(-1, Lit, {1, {0.5f, 1, 0, 0}});
    add(-0.5f, Lit, {1, {0.5f, 1, 0.5f, 0}});
    add(0, Shining, {1, {0.5f, 1, 0.5f, 0}});
    add(0.5f, Lit, {7, {}}); // there is no such light map
    Image image = Frame();
    // Light maps count double: 0x40 gives 0x80, and 0x80 gives full red in the next strip. A map
    // number that does not exist leaves the piece fully lit.
    EXPECT_TRUE(Shows(image, 8, 32, "808080ff"));
    EXPECT_TRUE(Shows(image, 24, 32, "ff0000ff"));
    EXPECT_TRUE(Shows(image, 40, 32, "00ff00ff"));
    EXPECT_TRUE(Shows(image, 56, 32, "ffffffff"));

    Fog::Current() = {.on = true, .color = Color::FromText("0000ff"), .density = 0.5f, .start = 0, .end = 5};
    image = Frame(); // everything is farther than that
    // A density of 0.5 lets the fog hide no more than half, even beyond its end.
    EXPECT_TRUE(Shows(image, 24, 32, "800080ff"));
    EXPECT_TRUE(Shows(image, 40, 32, "008080ff"));
    // These belong to no object in the scene, so clearing the scene would not undo them.
    Fog::Current() = {};
    LightMaps::Set({});
}

TEST_F(PlaceTest, SkyAndShadowsLieBehindAndBelowWhatStands) {
    Camera& camera = AddCamera();
    // Half of 22.62 degrees has a tangent of 0.2, so from 5 above, the picture shows the ground
    // from -1 to 1, at 32 pixels a unit.
    camera.settings = {.fieldOfView = 22.62f, .farthest = 10};
    Sky::Current() = Sky{Color::FromText("0000ff"), Color::FromText("00ff00"), Color::FromText("ff0000")};
    MakePlace(Data::Map{{"kind", "GroundLight"}, {"columns", 1}, {"colors", Data::List{"#808080"}}});
    // Seen from above, all the way down on the ground.
    camera.GetTransform().SetPosition({0, 5, 0});
    camera.GetTransform().SetAngles({90, 0, 0});
    // Ends at x = 0.5, which is pixel 48, so that the sky shows to the right of it.
    MeshRenderer& ground = AddMesh(Cover({}, -1, 0.5f), "Unlit/Texture");
    ground.GetTransform().SetAngles({90, 0, 0});
    MeshRenderer& body = AddMesh(Mesh::Cube(), "Unlit/Texture", MakeShared<Texture>(Image::Plain(1, 1, {0, 0, 0, 1})));
    body.GetTransform().SetPosition({-0.5f, 1, -0.5f});
    body.GetTransform().SetLocalScale({0.25f, 0.25f, 0.25f});
    Object::Make("shadow", &body.GetObject()).Add<GroundShadow>().shape = GroundShadow::Shape::Body;
    const Image image = Frame();
    EXPECT_TRUE(Shows(image, 60, 32, "ff0000ff")) << "the sky, below the horizon";
    EXPECT_TRUE(Shows(image, 40, 50, "ffffffff")) << "the ground";
    EXPECT_TRUE(Shows(image, 16, 16, "000000ff")) << "the body";
    // 0.87 m below it, along the light: once darker, though the cube has two sides.
    EXPECT_TRUE(Shows(image, 16 + 13, 16 + 14, "99999eff")) << "its shadow";
    // All three move together, so the picture would stay the same if the shadow did not depend on
    // the place. The place stays behind, and 40 is beyond its reach.
    for (Object* const far : {&camera.GetObject(), &ground.GetObject(), &body.GetObject()}) {
        far->GetTransform().Move({40, 0, 0});
    }
    EXPECT_TRUE(Shows(Frame(), 16 + 13, 16 + 14, "ffffffff")) << "models of screens throw none";
    Sky::Current() = std::nullopt;
}
