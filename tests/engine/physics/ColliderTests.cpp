/*
 * Checks the geometry of colliders: where a ray enters a shape, what a ball overlaps, and which
 * objects a search through the scene takes into account. The first tests ask a single collider
 * through Hit, so other objects in the scene do not matter; later ones go through Physics::Cast
 * and Physics::Overlap, which search all that stands there. The last two deal with boxes filled
 * from data and with the table of layers that touch. Expected values are worked out by hand or
 * taken from a second shape that must agree.
 */
#include "engine/base/Data.hpp"
#include "engine/base/Random.hpp"
#include "engine/physics/MeshCollider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/SceneWork.hpp"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class ColliderTest : public testing::Test {
protected:
    // Runs after each test, so that what one leaves standing is not found by the searches of the
    // next.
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
    // The centre moves the box inside its object: it now spans y from -1 to 3, and z from 7 to 13.
    box.SetCentre({0, 1, 0});
    struct Case {
        Vector3 origin, direction;
        float length, distance; // negative: no hit
        Vector3 normal;
    };
    // The rays pass just inside or just outside an edge: 2.9 is below the top at 3 and hits, 3.1
    // misses. A length of 6.9 ends 0.1 before the face at 7.
    const Case cases[] = {
        {{0, 0, 0}, {0, 0, 1}, 100, 7, {0, 0, -1}},   {{0, 0, 0}, {0, 0, 1}, 6.9f, -1, {}},
        {{0, 0, 0}, {0, 0, -1}, 100, -1, {}}, // behind it
        {{0, 0, 10}, {0, 0, 1}, 100, -1, {}}, // from inside
        {{0, 10, 10}, {0, -1, 0}, 100, 7, {0, 1, 0}}, {{0.9f, 2.9f, 0}, {0, 0, 1}, 100, 7, {0, 0, -1}},
        {{0, 3.1f, 0}, {0, 0, 1}, 100, -1, {}},       {{-1, 0, 7}, {0, 0, 1}, 0, -1, {}}, // no length
    };
    for (const Case& each : cases) {
        const std::optional<RayHit> hit = box.Hit({each.origin, each.direction}, each.length);
        // Stops the test on a mismatch, and a negative distance in the table stands for a ray that
        // must find nothing.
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
        // Stretched, tiny, mirrored and flattened to nothing along z. With the box turned inside
        // its parent, unequal scales also skew it.
        for (const Vector3 scale : {Vector3(3, 0.5f, 1), Vector3(0.01f), Vector3(-1, 2, 1), Vector3(2, 2, 0)}) {
            Object& parent = Object::Make("parent");
            parent.GetTransform().SetLocalPosition({5, -3, 2});
            parent.GetTransform().SetLocalAngles({0, 0, 40});
            parent.GetTransform().SetLocalScale(scale);
            BoxCollider& box = MakeBox({1, 2, 0}, size, &parent);
            box.GetTransform().SetLocalAngles({0, 0, 30});
            // All turns are around z, so moving 50 metres back along the world's z puts the eye in
            // front of the face that is aimed at, whatever the pose.
            const Vector3 eye = box.GetTransform().ToWorld({0, 0, 0}) + Vector3(0, 0, -50);
            for (const float across : {-0.98f, 0.0f, 0.98f, 1.02f}) {
                // Goes from the middle of the face to its edge in units of half the width: 0.98 is
                // just on it, 1.02 just beside it. The -1 picks the near face.
                const Vector3 target = box.GetTransform().ToWorld(size / 2.0f * Vector3(across, 0.9f, -1));
                const std::optional<RayHit> hit = box.Hit({eye, Normalized(target - eye)}, 100);
                ASSERT_EQ(hit.has_value(), across < 1) << across << " " << scale.x << " " << size.z;
                if (hit) {
                    EXPECT_NEAR(glm::length(hit->point - target), 0, 1e-3);
                    // Neither mirroring along x nor flattening may turn the normal around; it
                    // still faces the eye.
                    EXPECT_NEAR(hit->normal.z, -1, 1e-5);
                }
            }
        }
    }
}

// A surface in the shape of the box, and round shapes around points: every ray must find the same.
TEST_F(ColliderTest, OtherShapesAreHitLikeBoxesAndPoints) {
    Object& object = Object::Make("object");
    object.GetTransform().SetLocalPosition({1, 2, 3});
    object.GetTransform().SetLocalAngles({20, 50, 10});
    object.GetTransform().SetLocalScale({1, 2, 1});
    const BoxCollider& box = object.Add<BoxCollider>();
    MeshCollider& mesh = object.Add<MeshCollider>();
    std::vector<Vector3> corners;
    std::vector<uint32_t> triangles;
    for (uint32_t i = 0; i < 8; ++i) {
        // The bits of i choose the sides: 5 is 101 in binary, which gives x = 0.5, y = -0.5 and z
        // = 0.5.
        corners.emplace_back((i & 1) - 0.5f, (i >> 1 & 1) - 0.5f, (i >> 2) - 0.5f);
    }
    // Twelve triangles cover the six faces. The last one, 8 9 10, names corners that do not exist
    // and must not change what a ray finds.
    for (const uint32_t i : {0, 2, 1, 2, 3, 1, 4, 5, 6, 6, 5, 7, 0, 4, 2, 4, 6, 2, 1, 3,
                             5, 5, 3, 7, 0, 1, 4, 4, 1, 5, 2, 6, 3, 3, 6, 7, 8, 9, 10}) {
        triangles.push_back(i);
    }
    mesh.SetSurface(corners, triangles);
    CapsuleCollider& capsule = object.Add<CapsuleCollider>();
    capsule.SetRadius(0.5f);
    // The object's scale of 2 along y doubles the height but not the radius. Less 0.5 at both
    // ends, 3 remain, which is 0.75 up and down before scaling.
    capsule.SetHeight(2); // 4 in the world: 3 between the middles of its ends
    const Vector3 ends[] = {object.GetTransform().ToWorld({0, -0.75f, 0}),
                            object.GetTransform().ToWorld({0, 0.75f, 0})};
    int hits = 0;
    for (int i = 0; i < 500; ++i) {
        // Starts 6 metres from the object and aims within 2 metres of it, so some rays hit and
        // some miss. The added 0.01 avoids normalizing a zero vector.
        const Vector3 eye = Vector3(1, 2, 3) + Normalized(Random::InUnitSphere() + Vector3(0.01f)) * 6.0f;
        const Ray ray{eye, Normalized(Vector3(1, 2, 3) + Random::InUnitSphere() * 2.0f - eye)};
        const std::optional<RayHit> onBox = box.Hit(ray, 20), onMesh = mesh.Hit(ray, 20);
        ASSERT_EQ(onBox.has_value(), onMesh.has_value()) << i;
        if (onBox) {
            EXPECT_NEAR(onBox->distance, onMesh->distance, 1e-3f);
            EXPECT_NEAR(glm::distance(onBox->normal, onMesh->normal), 0, 1e-3f);
        }
        if (const std::optional<RayHit> hit = capsule.Hit(ray, 20)) {
            ++hits;
            // Going in by the radius against the normal must lead to the line between the two
            // middles. There the distances to both add up to its length of 3, anywhere else to
            // more.
            const Vector3 inside = hit->point - hit->normal * 0.5f;
            EXPECT_NEAR(glm::distance(inside, ends[0]) + glm::distance(inside, ends[1]), 3, 0.01f);
        }
    }
    // Makes sure that the check inside the loop has really run often enough to mean something.
    EXPECT_GT(hits, 100);
}

TEST_F(ColliderTest, ABallFindsWhatItTouches) {
    Object& turned = MakeBox({0, 0, 0}, {4, 1, 1}).GetObject();
    turned.GetTransform().SetLocalAngles({0, 45, 0});
    Object& capsule = Object::Make("capsule");
    capsule.GetTransform().SetLocalPosition({0, 5, 0});
    capsule.Add<CapsuleCollider>();
    const auto found = [](Vector3 centre, float radius) { return Physics::Overlap(centre, radius).size(); };
    // At 45 degrees the end of the box is 2 metres out along this diagonal. The ball's centre is
    // at 2.12, so a radius of 0.2 reaches it; the other diagonal is empty.
    EXPECT_EQ(found({1.5f, 0, -1.5f}, 0.2f), 1); // positive yaw turns the right end backwards
    EXPECT_EQ(found({1.5f, 0, 1.5f}, 0.2f), 0);
    // The box ends at a height of 0.5 and the capsule begins at 4. The ball's centre is 1.75 from
    // both, so 1.7 touches neither and 1.8 both.
    EXPECT_EQ(found({0, 2.25f, 0}, 1.7f), 0);
    EXPECT_EQ(found({0, 2.25f, 0}, 1.8f), 2);
}

TEST_F(ColliderTest, TheNearestSolidThingOnTheLayersStopsARay) {
    // This one and the next are nearer than the two that count, but a trigger and a disabled
    // collider must let the ray pass.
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
    // Taking layer 9 out of the mask makes the ray go through the nearer box to the one behind.
    EXPECT_EQ(hit(~(1u << 9)), &far);
    EXPECT_EQ(hit(1u << 9), &near);
    // A move, a removal and a move back must each show in the very next cast, with no step in
    // between.
    near.GetTransform().Move({0, 5, 0});
    EXPECT_EQ(hit(Layers::All), &far);
    far.DestroyNow();
    EXPECT_EQ(hit(Layers::All), nullptr);
    near.GetTransform().Move({0, -5, 0});
    EXPECT_EQ(hit(Layers::All), &near);
    // From here on a ray leaves out things on layer 31, even when it asks for all layers.
    Layers::SetOnlyTouched(31);
    near.SetLayer(31);
    MakeBox({0, 0, 10}, Vector3(1)); // whoever comes, the lists are looked through again
    EXPECT_NE(hit(Layers::All), &near);
}

TEST_F(ColliderTest, TemplatesDescribeBoxes) {
    // Kept out of the scene and owned by this pointer alone, as a template is.
    const std::unique_ptr<Object> tree = Object::MakeOutside("tree");
    const ComponentKind& kind = *ComponentKind::Find("BoxCollider");
    // The box is made and filled through its kind, found by name, without the test naming its
    // type. Reading the result back through Get shows that both ways lead to the same component.
    Component& added = tree->Add(kind.make(), kind);
    FieldReader reader;
    kind.fields.Read(&added, Data::Map{{"trigger", true}, {"size", Data::List{1, 2, 3}}}, reader);
    // The reader gathers its complaints instead of throwing, so an empty list means that both
    // fields were understood. The whole numbers 1, 2, 3 are accepted for a vector.
    EXPECT_TRUE(reader.faults.empty());
    EXPECT_TRUE(tree->Get<BoxCollider>()->IsTrigger());
    EXPECT_EQ(tree->Get<BoxCollider>()->Size(), Vector3(1, 2, 3));
}

TEST(Layers, TouchBothWaysUntilSwitchedOff) {
    EXPECT_TRUE(Layers::Collide(3, 31));
    // Set in one order and asked in the other, since a pair counts the same both ways. The next
    // two checks show that neighbouring pairs are untouched.
    Layers::SetCollide(31, 3, false);
    EXPECT_FALSE(Layers::Collide(3, 31));
    EXPECT_TRUE(Layers::Collide(3, 30));
    EXPECT_TRUE(Layers::Collide(3, 3));
    // Also puts the shared table back as it was for other tests.
    Layers::SetCollide(3, 31, true);
    EXPECT_TRUE(Layers::Collide(31, 3));
    // Layers run from 0 to 31, so 32 touches nothing.
    EXPECT_FALSE(Layers::Collide(3, 32));
}
