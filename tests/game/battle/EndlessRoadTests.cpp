/*
 * Checks things along the road that show or hide their child as the hero passes or his floor
 * number changes. Objects are built from template data, then frames are turned by hand and the
 * child's active flag is read. The floor comes from the player's record, which the tests write
 * directly. Nothing reacts before Turn has run, so each change is followed by one.
 */
#include "engine/physics/CharacterController.hpp"
#include "engine/render/Fog.hpp"
#include "engine/scene/Template.hpp"
#include "tests/game/battle/BattleTest.hpp"

using engine::Data;
using engine::Object;

namespace game {

namespace {

// Finds nothing for any name. That is enough here, as the templates below name no assets.
struct NoAssets : engine::AssetLinks {
    engine::Ref<engine::Asset> Find(const std::string&) override { return {}; }
};

class EndlessRoadTest : public BattleTest {
protected:
    // A thing of a place with one child, which is what comes and goes.
    static Object& Make(Data::List components) {
        NoAssets none;
        std::vector<std::string> faults;
        const Data thing =
            Data::Map{{"components", std::move(components)}, {"children", Data::List{Data::Map{{"name", "shown"}}}}};
        // The template is a temporary that lives until the end of this statement, so the copy has
        // to be taken within it.
        Object& made = engine::Copy(engine::Template::FromData(thing, none, faults)->Root());
        EXPECT_THAT(faults, testing::IsEmpty());
        return made;
    }
    // Physics goes before the scene in each frame, so contacts are worked out before components
    // update. Three frames are a tenth of a second.
    static void Turn(int frames = 3) {
        for (int i = 0; i < frames; ++i) {
            engine::Clock::Advance(1.0f / 30);
            engine::PhysicsWork::Update();
            engine::SceneWork::Update();
        }
    }
    static bool Shows(const Object& thing) { return thing.Children()[0]->Active(); }
};

} // namespace

TEST_F(EndlessRoadTest, LampsBurnBehindTheHeroUntilTheNextMile) {
    const Object& lamp = Make({Data::Map{{"kind", "BoxCollider"}, {"trigger", true}}, Data::Map{{"kind", "RoadLamp"}}});
    Turn();
    EXPECT_FALSE(Shows(lamp));
    Object& hero = Object::Make("hero");
    hero.Add<engine::CharacterController>();
    Turn();
    EXPECT_FALSE(Shows(lamp)) << "a monster came by";
    // Moved out and given a frame or more to leave the trigger. The tag is set while he is away,
    // so that his return counts as a new entry, this time as the hero.
    hero.GetTransform().SetPosition({20, 0, 0});
    Turn();
    hero.SetTag(DEFINE::AVATAR_OBJECT_TAG);
    hero.GetTransform().SetPosition({0, 0, 0});
    Turn();
    EXPECT_TRUE(Shows(lamp));
    hero.GetTransform().SetPosition({20, 0, 0});
    Turn();
    EXPECT_TRUE(Shows(lamp));
    // Walking away has left the lamp burning. The new floor number alone puts it out.
    player.ForverData.ForverFloor = 1;
    Turn();
    EXPECT_FALSE(Shows(lamp));
}

TEST_F(EndlessRoadTest, AnotherLandComesEveryTenMiles) {
    const auto land = [](int number, const char* colour) -> const Object& {
        return Make({Data::Map{{"kind", "RoadStretch"}, {"number", number}, {"of", 2}, {"distance", colour}}});
    };
    const Object& valley = land(0, "#0000FF");
    const Object& ice = land(1, "#FFFFFF");
    const struct {
        int32_t floor;
        bool isValley;
    } Cases[] = {{0, true}, {9, true}, {10, false}, {19, false}, {20, true}};
    // Ten floors make a stretch, and the two lands take turns: 9 / 10 = 0 is the valley, 10 / 10 =
    // 1 the ice, and 20 / 10 = 2 comes round to the valley again.
    for (const auto& [floor, isValley] : Cases) {
        player.ForverData.ForverFloor = floor;
        // 200 frames are nearly seven seconds, which gives the fog time to reach its new colour.
        // Red tells the two apart: none in blue, full in white.
        Turn(200);
        EXPECT_EQ(Shows(valley), isValley) << floor;
        EXPECT_EQ(Shows(ice), !isValley) << floor;
        EXPECT_NEAR(engine::Fog::Current().color.r, isValley ? 0 : 1, 0.02f) << floor;
    }
    // Cleared here rather than left to the fixture, because the fog has to be looked at once the
    // lands are gone.
    engine::SceneWork::Clear();
    EXPECT_EQ(engine::Fog::Current(), engine::Fog()); // the next place has its own
}

} // namespace game
