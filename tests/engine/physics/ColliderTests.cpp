#include "engine/base/Data.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/SceneWork.hpp"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class ColliderTest : public testing::Test {
protected:
    ~ColliderTest() override { SceneWork::Clear(); }

    static BoxCollider& MakeBox(Vector3 position, Vector3 size, Object* parent = nullptr) {
        Object& object = Object::Make("box", parent);
        object.GetTransform().SetLocalPosition(position);
        BoxCollider& box = object.Add<BoxCollider>();
        box.SetSize(size);
        return box;
    }
};

} // namespace

TEST_F(ColliderTest, ARayHitsTheSideWhereItEnters) {
    BoxCollider& box = MakeBox({0, 0, 10}, {2, 4, 6});
    box.SetCentre({0, 1, 0});
    struct Case {
        Vector3 origin, direction;
        float length, distance; // negative: no hit
        Vector3 normal;
    };
    const Case cases[] = {
        {{0, 0, 0}, {0, 0, 1}, 100, 7, {0, 0, -1}},   {{0, 0, 0}, {0, 0, 1}, 6.9f, -1, {}},
        {{0, 0, 0}, {0, 0, -1}, 100, -1, {}}, // behind it
        {{0, 0, 10}, {0, 0, 1}, 100, -1, {}}, // from inside
        {{0, 10, 10}, {0, -1, 0}, 100, 7, {0, 1, 0}}, {{0.9f, 2.9f, 0}, {0, 0, 1}, 100, 7, {0, 0, -1}},
        {{0, 3.1f, 0}, {0, 0, 1}, 100, -1, {}},       {{-1, 0, 7}, {0, 0, 1}, 0, -1, {}}, // no length
    };
    for (const Case& each : cases) {
        const std::optional<RayHit> hit = box.Hit({each.origin, each.direction}, each.length);
        ASSERT_EQ(hit.has_value(), each.distance >= 0) << &each - cases;
        if (hit) {
            EXPECT_NEAR(hit->distance, each.distance, 1e-5) << &each - cases;
            EXPECT_EQ(hit->normal, each.normal) << &each - cases;
            EXPECT_EQ(hit->object, &box.GetObject());
        }
    }
}

// Aims at points of a box whose parents turn, mirror, skew and flatten it, and just beside its edge.
TEST_F(ColliderTest, ParentsMayPoseTheBoxInAnyWay) {
    for (const Vector3 size : {Vector3(2, 1, 3), Vector3(2, 1, 0)}) {
        for (const Vector3 scale : {Vector3(3, 0.5f, 1), Vector3(0.01f), Vector3(-1, 2, 1), Vector3(2, 2, 0)}) {
            Object& parent = Object::Make("parent");
            parent.GetTransform().SetLocalPosition({5, -3, 2});
            parent.GetTransform().SetLocalAngles({0, 0, 40});
            parent.GetTransform().SetLocalScale(scale);
            BoxCollider& box = MakeBox({1, 2, 0}, size, &parent);
            box.GetTransform().SetLocalAngles({0, 0, 30});
            const Vector3 eye = box.GetTransform().ToWorld({0, 0, 0}) + Vector3(0, 0, -50);
            for (const float across : {-0.98f, 0.0f, 0.98f, 1.02f}) {
                const Vector3 target = box.GetTransform().ToWorld(size / 2.0f * Vector3(across, 0.9f, -1));
                const std::optional<RayHit> hit = box.Hit({eye, Normalized(target - eye)}, 100);
                ASSERT_EQ(hit.has_value(), across < 1) << across << " " << scale.x << " " << size.z;
                if (hit) {
                    EXPECT_NEAR(glm::length(hit->point - target), 0, 1e-3);
                    EXPECT_NEAR(hit->normal.z, -1, 1e-5);
                }
            }
        }
    }
}

TEST_F(ColliderTest, TheNearestSolidThingOnTheLayersStopsARay) {
    MakeBox({0, 0, 2}, Vector3(1)).SetTrigger(true);
    MakeBox({0, 0, 4}, Vector3(1)).SetEnabled(false);
    Object& near = MakeBox({0, 0, 6}, Vector3(1)).GetObject();
    Object& far = MakeBox({0, 0, 8}, Vector3(1)).GetObject();
    near.SetLayer(9);
    const auto hit = [](uint32_t layers) {
        const std::optional<RayHit> found = Physics::Cast({{0, 0, 0}, Forward}, 100, layers);
        return found ? found->object : nullptr;
    };
    EXPECT_EQ(hit(Layers::All), &near);
    EXPECT_EQ(hit(~(1u << 9)), &far);
    EXPECT_EQ(hit(1u << 9), &near);
    near.GetTransform().Move({0, 5, 0});
    EXPECT_EQ(hit(Layers::All), &far);
    far.DestroyNow();
    EXPECT_EQ(hit(Layers::All), nullptr);
}

TEST_F(ColliderTest, TemplatesDescribeBoxes) {
    const std::unique_ptr<Object> tree = Object::MakeOutside("tree");
    const ComponentKind& kind = *ComponentKind::Find("BoxCollider");
    Component& added = tree->Add(kind.make(), kind);
    FieldReader reader;
    kind.fields.Read(&added, Data::Map{{"trigger", true}, {"size", Data::List{1, 2, 3}}}, reader);
    EXPECT_TRUE(reader.faults.empty());
    EXPECT_TRUE(tree->Get<BoxCollider>()->IsTrigger());
    EXPECT_EQ(tree->Get<BoxCollider>()->Size(), Vector3(1, 2, 3));
}

TEST(Layers, TouchBothWaysUntilSwitchedOff) {
    EXPECT_TRUE(Layers::Collide(3, 31));
    Layers::SetCollide(31, 3, false);
    EXPECT_FALSE(Layers::Collide(3, 31));
    EXPECT_TRUE(Layers::Collide(3, 30));
    EXPECT_TRUE(Layers::Collide(3, 3));
    Layers::SetCollide(3, 31, true);
    EXPECT_TRUE(Layers::Collide(31, 3));
    EXPECT_FALSE(Layers::Collide(3, 32));
}
