/*
 * Checks meshes that follow bones, from stored content to pixels. TwoHalves makes the content,
 * AddBody hangs a shape and its two bones below one body, and the tests then move, turn or destroy
 * bones and look at the next frame or at the mesh the renderer works out. The last test needs no
 * scene: it damages content, writes it to bytes and expects reading to give nothing.
 */
#include "engine/render/SkinnedRenderer.hpp"
#include "tests/engine/render/PictureTest.hpp"

using namespace engine;

namespace {

// A red square that looks at the camera from -z. Its left half follows the first bone, the right one the second.
SkinnedMesh::Content TwoHalves() {
    SkinnedMesh::Content content;
    for (const uint8_t half : {0, 1}) {
        const float left = half == 0 ? -1 : 0;
        const uint32_t first = half * 4u;
        for (const Vector2 corner : {Vector2(0, -1), Vector2(0, 1), Vector2(1, 1), Vector2(1, -1)}) {
            content.positions.emplace_back(left + corner.x, corner.y, 0);
            content.normals.push_back(-Forward);
            content.outwards.push_back(-Forward);
            content.colors.push_back(0x0000FF);
            // Four bone slots and their weights, which add up to 255; here the first slot has all
            // of it.
            content.follows.push_back({{half, half, half, half}, {255, 0, 0, 0}});
        }
        for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) {
            content.triangles.push_back(first + corner);
        }
    }
    content.toBones.resize(2, Matrix(1));
    return content;
}

class SkinnedTest : public PictureTest {
protected:
    SkinnedRenderer& AddBody(SkinnedMesh::Content content) {
        Object& body = Object::Make("body");
        SkinnedRenderer& renderer = Object::Make("shape", &body).Add<SkinnedRenderer>();
        // The order of the bones counts: the numbers in the content's follows are places in this
        // list, so 1 means b.
        renderer.SetSkin(SkinnedMesh::Make(std::move(content)), {&Object::Make("a", &body), &Object::Make("b", &body)});
        renderer.SetSharedMaterial(MakeShared<Material>(Shader::Find("Unlit/Transparent Colored")));
        return renderer;
    }
};

} // namespace

TEST_F(SkinnedTest, BodiesFollowTheirBones) {
    AddCamera();
    SkinnedRenderer& body = AddBody(TwoHalves());
    EXPECT_EQ(Frame().At(40, 32).r > 0, true);
    EXPECT_EQ(body.GetMesh(), body.GetMesh());

    body.Bones()[1]->GetTransform().SetLocalPosition({0, 1, 0});
    const Image image = Frame();
    EXPECT_GT(image.At(16, 16).r, 0);
    // Moved up by 1, the right half spans y from 0 to 2, so its lower pixels are empty and the
    // bounds end at 2.
    EXPECT_EQ(image.At(48, 16).r, 0) << "the right half has gone up";
    EXPECT_GT(image.At(48, 48).r, 0);
    EXPECT_FLOAT_EQ(body.GetBounds().Max().y, 2);

    body.GetObject().Parent()->GetTransform().SetPosition({3, 0, 0}); // what nobody sees costs nothing
    EXPECT_EQ(Frame().At(32, 32).r, 0);
    body.Bones()[0]->DestroyNow();
    EXPECT_FALSE(body.GetMesh()) << "a body that has lost a bone is not drawn";
}

TEST_F(SkinnedTest, FacesKnowHowFarTheyLookToTheSun) {
    SkinnedMesh::Content content = TwoHalves();
    content.colors[7] |= 0xFF000000; // shines by itself
    SkinnedRenderer& body = AddBody(std::move(content));
    // The top byte of a colour: 255 faces the sun, 0 faces away, and about 127 looks sideways.
    const auto sunny = [&](size_t vertex) { return body.GetMesh()->GetContent().colors[vertex] >> 24; };
    const uint32_t before = sunny(0);
    EXPECT_GT(before, 127u); // the sun stands behind the camera
    EXPECT_EQ(sunny(7), 255u);
    body.Bones()[0]->GetTransform().SetLocalAngles({0, 180, 0});
    // Half a turn reverses the normal, so the value is mirrored around 127.5, give or take
    // rounding. Vertex 4 hangs on the other bone and must not change.
    EXPECT_NEAR(sunny(0), 255 - before, 2);
    EXPECT_EQ(sunny(4), before);
}

TEST(SkinnedMesh, DamagedOnesAreAbsent) {
    struct : AssetLinks {
        Ref<Asset> Find(const std::string&) override { return nullptr; }
    } links;
    const auto read = [&](const SkinnedMesh::Content& content) {
        const Bytes bytes = SkinnedMesh::Write(content);
        ByteReader reader(bytes);
        return SkinnedMesh::Read(reader, links);
    };
    EXPECT_TRUE(read(TwoHalves()));
    const std::pair<const char*, std::function<void(SkinnedMesh::Content&)>> faults[] = {
        {"a bone that is not there", [](auto& content) { content.follows[3].bones[2] = 2; }},
        {"no bones", [](auto& content) { content.toBones.clear(); }},
        {"a vertex that is not there", [](auto& content) { content.triangles[5] = 8; }},
        {"half a triangle", [](auto& content) { content.triangles.pop_back(); }},
        {"a vertex without a colour", [](auto& content) { content.colors.pop_back(); }},
    };
    for (const auto& [what, damage] : faults) {
        // Fresh content for each fault, so a refusal comes from that fault alone. The missing bone
        // is refused although its weight is 0.
        SkinnedMesh::Content content = TwoHalves();
        damage(content);
        EXPECT_FALSE(read(content)) << what;
    }
}
