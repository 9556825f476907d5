/*
 * Checks the camera's conversions between world and screen, and how materials and renderers keep
 * their values, with a painter that has no graphics device. The fixture starts that painter with a
 * size of 800 × 400, on which the expected screen positions rest, and clears the scene after each
 * test. Most checks go there and back: a point to the screen and into the world again, or a
 * material into bytes and out of them.
 */
#include "engine/base/Log.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "engine/scene/SceneWork.hpp"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class CameraTest : public testing::Test {
protected:
    CameraTest() {
        std::string problem;
        Painter::Start(Painter::Mode::None, 800, 400, problem);
    }
    ~CameraTest() override { SceneWork::Clear(); }
};

void ExpectNear(Vector3 is, Vector3 should) {
    EXPECT_NEAR(glm::length(is - should), 0, 1e-2) << is.x << " " << is.y << " " << is.z;
}

} // namespace

TEST_F(CameraTest, ScreenPointsLeadBackToTheWorld) {
    Camera& camera = Object::Make("camera").Add<Camera>();
    camera.GetTransform().SetPosition({10, 5, -3});
    // A quarter turn makes the camera look along +x. The point ahead is 30 - 10 = 20 away on that
    // axis, so it lands in the middle of the screen, (400, 200), with 20 as its z.
    camera.GetTransform().SetAngles({0, 90, 0});
    camera.GetTransform().SetLocalScale(Vector3(7)); // does not count
    const Vector3 ahead(30, 5, -3);
    ExpectNear(camera.WorldToScreen(ahead), {400, 200, 20});
    EXPECT_LT(camera.WorldToScreen(ahead + Forward).x, 400); // facing right, forward lies to the left

    const Matrix custom = glm::ortho(-8.0f, 8.0f, -4.0f, 4.0f, -10.0f, 50.0f);
    // The settings as they come, a narrow view in a part of the screen, an orthographic view that
    // begins behind the camera, and a matrix that is given directly.
    const Camera::Settings cases[] = {
        {},
        {.fieldOfView = 25, .viewport = {0.25f, 0.5f, 0.5f, 0.25f}},
        {.orthographic = true, .size = 12, .nearest = -10},
        {.projection = custom},
    };
    for (const Camera::Settings& settings : cases) {
        camera.settings = settings;
        const Vector3 point(25, 6, -1), screen = camera.WorldToScreen(point);
        // The z of a screen point is the distance along the view, 25 - 10 = 15, whatever the
        // projection. ScreenToWorld needs it to find the way back.
        EXPECT_NEAR(screen.z, 15, 1e-3);
        ExpectNear(camera.ScreenToWorld(screen), point);
        ExpectNear(camera.ViewportToWorld(camera.WorldToViewport(point)), point);
        const Ray ray = camera.RayThrough(Vector2(screen));
        // The dot product is how far along the ray the point lies, given a direction of length 1.
        // If the ray misses the point, At() gives a different place.
        ExpectNear(ray.At(glm::dot(point - ray.origin, ray.direction)), point);
        // A ray pointing backwards would pass the check above with a negative distance, so its
        // direction is checked too.
        EXPECT_GT(ray.direction.x, 0.5f);
    }
}

TEST_F(CameraTest, WithoutADeviceEverythingButPicturesWorks) {
    Camera& camera = Object::Make("camera").Add<Camera>();
    camera.GetObject().SetTag("MainCamera");
    EXPECT_EQ(Camera::Main(), &camera);
    MeshRenderer& cube = Object::Make("cube").Add<MeshRenderer>();
    cube.SetMesh(Mesh::Cube());
    cube.SetSharedMaterial(MakeShared<Material>(Shader::Find("Unlit/Texture")));
    cube.GetTransform().SetPosition({0, 0, 4});
    int calls = 0;
    // The hook and the picture pass each count once, so 2 after one frame means that both ran
    // although nothing is drawn.
    camera.AddHook(Camera::Moment::BeforeCull, camera, "hook", [&](Camera&) { ++calls; });
    camera.AddPicturePass(camera, "pass", [&](RenderTexture& source, RenderTexture& target) {
        CopyTexture(source, target);
        ++calls;
    });
    Painter::DrawFrame();
    EXPECT_EQ(calls, 2);
    EXPECT_FALSE(Painter::SavePicture("nowhere.png"));
    EXPECT_EQ(Painter::Picture()->ReadBack().At(0, 0), (Color{0, 0, 0, 0}));
    camera.GetObject().SetActive(false);
    EXPECT_EQ(Camera::Main(), nullptr);
}

TEST_F(CameraTest, MaterialsKeepTheirValuesAndFindTheirShaderLater) {
    // A queue of -1 leaves the choice to the shader, whose 3100 shows up below. The shader's name
    // is not known to anybody yet.
    Material::Content content{
        .shader = "Tests/Later", .queue = -1, .vectors = {{"_Power", {3, 0, 0, 0}}}, .textures = {}};
    struct : AssetLinks {
        Ref<Asset> Find(const std::string&) override { return nullptr; }
    } links;
    const Bytes bytes = Material::Write(content);
    ByteReader reader(bytes);
    const Ref<Asset> asset = Material::Read(reader, links);
    Material& material = dynamic_cast<Material&>(*asset);
    EXPECT_FALSE(material.GetShader());
    EXPECT_FALSE(material.Has("_Color"));
    EXPECT_FALSE(material.Has("_Power")); // nobody would see it
    // Making a shader of that name is enough. The material finds it when next asked, and takes the
    // colour it has no value for from the shader's properties.
    const Ref<Shader> shader =
        MakeShared<Shader>(Shader::Source{.name = "Tests/Later",
                                          .queue = 3100,
                                          .properties = {{"_Color", Shader::PropertyKind::Color, {1, 0, 0, 1}}},
                                          .passes = {}});
    EXPECT_EQ(material.GetShader(), shader);
    EXPECT_EQ(material.Queue(), 3100);
    EXPECT_EQ(material.GetColor("_Color"), (Color{1, 0, 0, 1}));
    material.SetTextureOffset("_MainTex", {0.5f, 0});
    EXPECT_EQ(material.TextureScale("_MainTex"), Vector2(1));
    material.SetShader(nullptr);
    // The value from the bytes was kept all along, though Has() denied it while there was no
    // shader to use it.
    EXPECT_EQ(material.GetInt("_Power"), 3);
    // With the last 3 bytes cut off, reading must give null and not half a material.
    ByteReader damaged({bytes.data(), bytes.size() - 3});
    EXPECT_FALSE(Material::Read(damaged, links));
}

TEST_F(CameraTest, ARenderersOwnMaterialIsACopy) {
    MeshRenderer& first = Object::Make("first").Add<MeshRenderer>();
    MeshRenderer& second = Object::Make("second").Add<MeshRenderer>();
    const Ref<Material> shared = MakeShared<Material>();
    first.SetSharedMaterials({shared, shared});
    second.SetSharedMaterial(shared);
    // Copies the material of the first slot alone. Asking again gives the same copy, while the
    // second slot and the other renderer still hold the shared one, where the value is 0.
    first.GetMaterial()->SetFloat("_Power", 1);
    EXPECT_EQ(first.GetMaterial(), first.SharedMaterial());
    EXPECT_EQ(first.SharedMaterials()[1], shared);
    EXPECT_EQ(second.SharedMaterial()->GetFloat("_Power"), 0);
    // Asking for all of them copies the remaining slots as well, so slot 1 differs from the shared
    // material afterwards.
    EXPECT_EQ(first.GetMaterials().size(), 2u);
    EXPECT_NE(first.SharedMaterials()[1], shared);
}
