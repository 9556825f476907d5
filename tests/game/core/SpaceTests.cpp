/*
 * Checks the helpers of Common that work with places, colliders, bones, renderers and the screen.
 * Some tests are plain arithmetic; others build a small world out of boxes and ask where the
 * ground is, where a body fits or where people can walk. The layer of a box decides whether it
 * acts as ground or as a wall. The scene is shared by the whole process, so the fixture clears it
 * after each test, and a test that changes the input resets that itself.
 */
#include "engine/input/Input.hpp"
#include "engine/navigation/NavigationMesh.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/render/GroundShadow.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/ui/Panel.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"

#include <gtest/gtest.h>

#include <set>

using namespace game;
using engine::Object;
using engine::Vector3;

namespace {

struct Space : testing::Test {
    ~Space() override { engine::SceneWork::Clear(); }

    // The collider is one unit wide and gets its size from the scale. A middle at height -1 and a
    // height of 2 therefore put the top at 0.
    static engine::BoxCollider& AddBox(Vector3 middle, Vector3 size, int layer) {
        Object& box = Object::Make("box");
        box.SetLayer(layer);
        box.GetTransform().SetPosition(middle);
        box.GetTransform().SetLocalScale(size);
        return box.Add<engine::BoxCollider>();
    }
};

bool Near(Vector3 one, Vector3 other) {
    return glm::distance(one, other) < 0.001f;
}

} // namespace

TEST_F(Space, DistancesAndTurnsOnTheGround) {
    // Heights do not count: 3 and 4 along the ground give 5.
    EXPECT_EQ(Common::GetHorizontalDis({0, 5, 0}, {3, -2, 4}), 5);
    // A quarter turn takes +x to -z, and the result has the pivot's height instead of the point's
    // 7.
    EXPECT_TRUE(Near(Common::PointRotate({0, 0, 0}, {1, 7, 0}, 3.14159265 / 2), {0, 0, -1}));
    EXPECT_TRUE(Near(Common::GetRayPosition({1, 0, 0}, {1, 0, 9}, 2), {1, 0, 2}));
    EXPECT_NEAR(glm::length(Common::RandomOnCircle(3)), 3, 0.001f);
    // Half of the size 2 divided by the tangent of half of 90 degrees is 1.
    EXPECT_NEAR(Common::GetCameraDistance(90, 2), 1, 0.001f);
    // The start itself is not between the ends, nor is a point beyond the end or one beside the
    // line.
    const std::pair<Vector3, bool> points[] = {
        {{0, 0, 1}, true}, {{0, 0, 0}, false}, {{0, 0, 3}, false}, {{2, 0, 1}, false}};
    for (const auto& [point, between] : points) {
        EXPECT_EQ(Common::IsInLine(point, {0, 0, 0}, {0, 0, 2}), between) << point.x << " " << point.z;
    }
}

TEST_F(Space, AWalkInASquareVisitsEveryCellOnce) {
    int x = 0, z = 0, ring = 0;
    std::set<std::pair<int, int>> cells{{0, 0}};
    // The start is already in the set, so 48 steps have to fill the other cells of a 7 by 7
    // square. The outermost ring is then number 3.
    for (int i = 1; i < 7 * 7; ++i) {
        Common::GetNextOffset(x, z, ring);
        EXPECT_EQ(std::max(std::abs(x), std::abs(z)), ring);
        cells.emplace(x, z);
    }
    EXPECT_EQ(cells.size(), 49u);
    EXPECT_EQ(ring, 3);
    // Cells are counted from the middle: 5 - 1 * 0.5 = 4.5 and 5 + 2 * 0.5 = 6, while the height
    // is kept.
    EXPECT_TRUE(Near(Common::GetJiugongPosition(-1, 2, {5, 1, 5}, 0.5f), {4.5f, 1, 6}));
}

TEST_F(Space, GroundAndFreePlaces) {
    AddBox({0, -1, 0}, {20, 2, 20}, DEFINE::TERRAINLAYER);
    // The point lies below the surface, and the top of the ground is found all the same.
    EXPECT_TRUE(Near(Common::GroundPosition({1, -3, 1}, DEFINE::TERRAINLAYER).value(), {1, 0, 1}));
    // Only the layer asked for counts, and the ground is not on this one. The next point misses
    // because the ground ends at 10.
    EXPECT_FALSE(Common::GroundPosition({1, 0, 1}, DEFINE::AIR_WALL));
    EXPECT_FALSE(Common::GroundPosition({50, 0, 1}, DEFINE::TERRAINLAYER));

    // The wall covers x from 1 to 5. The places are random, so 20 of them are tried, and each has
    // to lie on the near side.
    AddBox({3, 0, 0}, {4, 9, 40}, DEFINE::AIR_WALL); // as thick as the circle is wide
    for (int i = 0; i < 20; ++i) {
        const std::optional<Vector3> spot = Common::SummonRandomPosition(2, 3, {0, 0, 0});
        ASSERT_TRUE(spot);
        EXPECT_LT(spot->x, 1);
        EXPECT_EQ(spot->y, 1);
    }
    // Together with the first wall these close off a small cell around the middle, with sides no
    // more than 1 away, so no place is left to find.
    AddBox({-1, 0, 0}, {0.2f, 9, 40}, DEFINE::AIR_WALL);
    AddBox({0, 0, 1}, {40, 9, 0.2f}, DEFINE::AIR_WALL);
    AddBox({0, 0, -1}, {40, 9, 0.2f}, DEFINE::AIR_WALL);
    EXPECT_FALSE(Common::SummonRandomPosition(2, 3, {0, 0, 0}));
}

TEST_F(Space, WherePeopleCanWalk) {
    EXPECT_TRUE(Near(Common::NavSamplePosition({9, 9, 9}), {9, 9, 9})); // there is no mesh
    const Object& ground = AddBox({0, -1, 0}, {20, 2, 20}, DEFINE::TERRAINLAYER).GetObject();
    // Bake takes a mask of layers, not a layer's number, hence the shift.
    Object::Make("place").Add<engine::NavigationMesh>().Bake({&ground}, 1u << DEFINE::TERRAINLAYER);
    // The ground ends at x = 10, so a point at 30 is drawn back to about there. The tolerance
    // allows for a mesh that does not reach quite to the edge.
    EXPECT_NEAR(Common::NavSamplePosition({30, 0, 0}).x, 10, 1);
}

TEST_F(Space, ThingsPassThroughEachOtherUntilToldOtherwise) {
    engine::Collider& one = AddBox({0, 0, 0}, Vector3(1), 0);
    engine::Collider& other = AddBox({0, 0, 0}, Vector3(1), 0);
    Common::IgnoreCollision(&one, nullptr, true);
    other.SetEnabled(false);
    // With one of the two disabled the call has no effect, so they still meet once it is enabled
    // again.
    Common::IgnoreCollision(&one, &other, true);
    other.SetEnabled(true);
    EXPECT_TRUE(one.Meets(other));
    Common::IgnoreCollision(&one, &other, true);
    EXPECT_FALSE(one.Meets(other));
    Common::IgnoreCollision(&one, &other, false);
    EXPECT_TRUE(one.Meets(other));
}

TEST_F(Space, BonesAreFoundByName) {
    Object& body = Object::Make("body");
    Object& spine = Object::Make("spine", &body);
    Object& head = Object::Make("head", &spine);
    // A bone of this name exists, yet a search for "0" must find nothing, as for an empty name.
    // Inactive bones and the body itself can be found.
    Object::Make("0", &body);
    head.SetActive(false);
    EXPECT_EQ(Common::GetBone(body, "head"), &head);
    EXPECT_EQ(Common::GetBone(body, "body"), &body);
    for (const char* const none : {"", "0", "tail"}) {
        EXPECT_EQ(Common::GetBone(body, none), nullptr);
    }
}

TEST_F(Space, ABodyIsShownPlainOrWhole) {
    Object& avatar = Object::Make("avatar");
    const auto& clothes = Object::Make("clothes", &avatar).Add<engine::SkinnedRenderer>();
    const auto& shadow = Object::Make("shadow", &avatar).Add<engine::GroundShadow>();
    const auto& body = Object::Make("body", &avatar).Add<engine::SkinnedRenderer>();
    // Without an avatar the call must simply do nothing.
    Common::ShowAvatarClothes(nullptr, true);
    for (const bool plain : {true, false}) {
        Common::ShowAvatarClothes(&avatar, plain);
        EXPECT_EQ(clothes.Enabled(), plain);
        EXPECT_EQ(shadow.Enabled(), !plain);
        EXPECT_EQ(body.Enabled(), !plain);
    }
}

TEST_F(Space, TipsOpenTowardsTheMiddleOfTheScreen) {
    engine::Painter::Resize(2048, 1536); // two pixels a unit
    const auto tip = [](float x, float y, int index = 0) {
        engine::Input::Pointer(0, false, {x, y});
        engine::Input::BeginFrame();
        return Common::GetTipsPos(100, 200, index);
    };
    // The result is the tip's upper left corner in units from the middle of the screen. At the
    // middle the tip opens to the right and upwards, so its top is at 200.
    EXPECT_TRUE(Near(tip(1024, 768), {0, 200, 0}));
    // 200 pixels are 100 units. Right of the middle the tip opens to the left, 100 - 100 = 0, and
    // above it downwards, so its top stays at 100. An index of 2 moves it on by two widths.
    EXPECT_TRUE(Near(tip(1224, 968), {0, 100, 0}));
    EXPECT_TRUE(Near(tip(1224, 968, 2), {200, 100, 0}));
    // The pointer is at -384, the lower edge of the screen, and -384 + 200 = -184.
    EXPECT_TRUE(Near(tip(824, 0), {-100, -184, 0})); // it stays on the screen
    engine::Input::Reset();
}

TEST_F(Space, AMovedPanelShowsWhatItShowed) {
    engine::Panel& panel = Object::Make("panel").Add<engine::Panel>();
    // The clip moves against the panel by the same amount, so the visible window stays where it
    // was.
    Common::SetPanelClip(panel, {10, -20, 0});
    EXPECT_EQ(panel.ClipOffset(), engine::Vector2(-10, 20));
    EXPECT_EQ(panel.GetTransform().LocalPosition(), Vector3(10, -20, 0));
}
