/*
 * Draws small scenes and checks single pixels and draw call counts against values worked out by
 * hand from colours, depths and layers. A test sets up cameras and meshes, lets Frame draw them
 * and compares the image that comes back; later changes to settings, materials or objects show up
 * in the next frame. Objects stay in the scene until they are destroyed, so a test that tries
 * several quads removes them in between. The pixel numbers take a picture 64 wide and high, with y
 * counted from the bottom.
 */
#include "tests/engine/render/PictureTest.hpp"

#include "engine/render/Device.hpp"
#include "engine/render/ShaderSource.hpp"
#include "tests/engine/base/LogLines.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <stdexcept>

using namespace engine;

namespace {

constexpr const char* Widget = "Unlit/Transparent Colored";

// Adds nothing to Component: it is the owner under which hooks and picture passes are filed.
// Removing one takes this owner and the name, and switching the owner off silences them.
struct Owner : Component {};

// One pass that writes a plain colour.
Ref<Shader> PlainShader(const char* name, const char* color, Shader::Pass state = {}) {
    // One text holds both stages, and VERTEX picks the half that is compiled. The colour is pasted
    // into vec4() as text, so it has to be four GLSL numbers such as "1.0, 0.0, 0.0, 1.0".
    state.code =
        Concat("#ifdef VERTEX\nvoid main() { gl_Position = WorldToClip * ToWorld * vec4(position, 1.0); }\n#else\n"
               "void main() { result = vec4(",
               color, "); }\n#endif\n");
    return MakeShared<Shader>(Shader::Source{.name = name, .queue = 2000, .properties = {}, .passes = {state}});
}

} // namespace

TEST_F(PictureTest, WidgetShadersTintCutAndTurnGrey) {
    const Ref<Texture> red = MakeShared<Texture>(Image::Plain(1, 1, Color::FromText("ff0000")));
    const Ref<Texture> half = MakeShared<Texture>(Image::Plain(1, 1, Color::FromText("ffffff80")));
    struct Case {
        const char* shader;
        Ref<Texture> texture;
        const char* tint;
        const char* seen;
    };
    AddCamera();
    // clang-format off
    const Case cases[] = {
        {Widget, red, "ffffffff", "ff0000ff"},
        {Widget, red, "80ffffff", "800000ff"},
        {Widget, red, "ffffff80", "800000ff"},
        // no red in the tint turns pictures grey, but never texts
        {Widget, red, "00ffffff", "4d4d4dff"},
        {"Unlit/Text", half, "00ff00ff", "008000ff"},
        {"Unlit/Text", red, "ffffffff", "ffffffff"},
        {"Unlit/Texture", red, "00000000", "ff0000ff"},
    };
    // clang-format on
    for (const Case& it : cases) {
        // Half of ff over the black background gives 80, be it through the tint's red or its
        // alpha. Grey takes 0.3 of the red: 0.3 * 255 = 76.5, hence 4d. Texts take alpha from the
        // texture and colour from the tint, so the red texture shows as plain white. Unlit/Texture
        // ignores the tint, even with alpha 0.
        MeshRenderer& quad = AddMesh(Cover(Color::FromText(it.tint)), it.shader, it.texture);
        EXPECT_TRUE(Shows(Frame(), 32, 32, it.seen)) << it.shader << " " << it.tint;
        quad.GetObject().DestroyNow();
    }

    MeshRenderer& masked = AddMesh(Cover({}), "Unlit/Transparent Colored with mask", red);
    masked.SharedMaterial()->SetTexture("_AlphaTex", half);
    EXPECT_TRUE(Shows(Frame(), 32, 32, "800000ff"));
    masked.GetObject().DestroyNow();

    const Ref<Material> clipped = AddMesh(Cover({}), Widget).SharedMaterial();
    clipped->SetInt("_ClipCount", 1);
    // Centre in x and y, half the size in z and w: -0.5 with 0.5 keeps x from -1 to 0, the left
    // half.
    clipped->SetVector("_ClipArea", {-0.5f, 0, 0.5f, 1});
    clipped->SetVector("_ClipSoftness", {0.25f, 0, 0, 0});
    const Image image = Frame();
    EXPECT_TRUE(Shows(image, 16, 32, "ffffffff"));
    // The middle of pixel 29 is at 29.5 / 32 - 1 = -0.078, so 0.078 inside the edge at 0. Divided
    // by the softness of 0.25 that is 0.3125, and 0.3125 * 255 rounds to 80, hex 50.
    EXPECT_TRUE(Shows(image, 29, 32, "505050ff"));
    EXPECT_TRUE(Shows(image, 40, 32, "000000ff"));
}

TEST_F(PictureTest, DrawsByQueueThenNearToFarOrFarToNear) {
    AddCamera();
    const auto add = [](float z, const char* color, int queue) {
        // With the depth test at Always the last thing drawn wins, so the colour seen tells the
        // order of drawing.
        const Ref<Shader> shader = PlainShader(color, color, {.depthTest = Shader::DepthTest::Always});
        MeshRenderer& quad = AddMesh(Cover({}), Widget);
        quad.GetTransform().SetPosition({0, 0, z});
        quad.SharedMaterial()->SetShader(shader);
        quad.SharedMaterial()->SetQueue(queue);
        static std::vector<Ref<Shader>> kept;
        kept.push_back(shader);
        return Ref<MeshRenderer>(&quad);
    };
    add(1, "1.0, 0.0, 0.0, 1.0", 2000);
    add(2, "0.0, 1.0, 0.0, 1.0", 2000);
    EXPECT_TRUE(Shows(Frame(), 32, 32, "00ff00ff")); // solid: the farther one comes last
    const Ref<MeshRenderer> near = add(1, "0.0, 0.0, 1.0, 1.0", 3000);
    add(2, "1.0, 1.0, 0.0, 1.0", 3000);
    EXPECT_TRUE(Shows(Frame(), 32, 32, "0000ffff")); // transparent: the nearer one
    add(3, "1.0, 0.0, 1.0, 1.0", 3001);
    EXPECT_TRUE(Shows(Frame(), 32, 32, "ff00ffff"));
    near->SharedMaterial()->SetQueue(3002);
    EXPECT_TRUE(Shows(Frame(), 32, 32, "0000ffff"));
}

TEST_F(PictureTest, SolidThingsHideEachOtherAndShowTheirFrontOnly) {
    Camera& camera = AddCamera();
    // The camera stands at z = -5, so a near plane at -3 reaches back to -8 and takes in the quad
    // at -7.
    camera.settings.nearest = -3; // also sees what lies behind it
    const Ref<Texture> red = MakeShared<Texture>(Image::Plain(1, 1, Color::FromText("ff0000")));
    MeshRenderer& quad = AddMesh(Mesh::Quad(), "Unlit/Texture", red);
    MeshRenderer& cube = AddMesh(Mesh::Cube(), "Unlit/Texture");
    quad.GetTransform().SetPosition({0, 0, -7});
    EXPECT_TRUE(Shows(Frame(), 32, 32, "ff0000ff"));
    quad.GetTransform().SetAngles({0, 180, 0}); // from behind it is not there
    EXPECT_TRUE(Shows(Frame(), 32, 32, "ffffffff"));
    // Mirroring swaps the winding of the triangles, and drawing has to make up for it: still
    // turned by 180 degrees the quad stays unseen, and back at 0 degrees it shows, mirrored as it
    // is.
    quad.GetTransform().SetLocalScale({-1, 1, 1}); // a mirrored thing keeps its front
    EXPECT_TRUE(Shows(Frame(), 32, 32, "ffffffff"));
    quad.GetTransform().SetAngles({0, 0, 0});
    EXPECT_TRUE(Shows(Frame(), 32, 32, "ff0000ff"));
    quad.SetEnabled(false);
    for (const Vector3 angles :
         {Vector3(0), Vector3(90, 0, 0), Vector3(0, 90, 0), Vector3(0, 180, 0), Vector3(-90, 0, 0)}) {
        cube.GetTransform().SetAngles(angles);
        EXPECT_TRUE(Shows(Frame(), 32, 32, "ffffffff"));
    }
}

TEST_F(PictureTest, CamerasDrawByDepthWithTheirLayersAndClearModes) {
    Camera& below = AddCamera(0, Color::FromText("0000ff"));
    Camera& above = AddCamera(1, Color::FromText("ff0000"));
    below.settings.layers = 1;
    above.settings.layers = 2;
    AddMesh(Cover({}, 0, 1), Widget).GetObject().SetLayer(1);
    above.settings.clear = Camera::Clear::DepthOnly;
    EXPECT_TRUE(Shows(Frame(), 16, 32, "0000ffff"));
    EXPECT_TRUE(Shows(Frame(), 48, 32, "ffffffff"));
    // The camera now fills the left half, and its mesh the right half of that: red up to x = 16,
    // white up to 32, and the other camera's blue beyond.
    above.settings.viewport = {0, 0, 0.5f, 1};
    above.settings.clear = Camera::Clear::Color;
    const Image image = Frame();
    EXPECT_TRUE(Shows(image, 8, 32, "ff0000ff"));
    EXPECT_TRUE(Shows(image, 24, 32, "ffffffff"));
    EXPECT_TRUE(Shows(image, 48, 32, "0000ffff"));
    above.settings.depth = -1;
    EXPECT_TRUE(Shows(Frame(), 8, 32, "0000ffff"));
}

TEST_F(PictureTest, CamerasSeeTheirOwnThingsBehindThoseOfEarlierOnes) {
    constexpr const char* Colors[] = {"330000ff", "660000ff", "990000ff", "cc0000ff"};
    for (const int layer : {0, 1, 2, 3}) {
        Camera& camera = AddCamera(static_cast<float>(layer));
        camera.settings.layers = 1u << layer;
        // Clearing depth lets a camera show a quad that lies farther away than earlier ones.
        // Camera 2 follows one that wrote no depth, but without a clear its quad at z = 2 would
        // still fail against what camera 0 left at z = 0.
        camera.settings.clear = layer == 0 ? Camera::Clear::Color : Camera::Clear::DepthOnly;
        const Ref<Texture> picture = MakeShared<Texture>(Image::Plain(1, 1, Color::FromText(Colors[layer])));
        const char* const shader = layer == 1 ? Widget : "Unlit/Texture"; // the second one leaves no depth
        MeshRenderer& quad = AddMesh(Mesh::Quad(), shader, picture);
        quad.GetObject().SetLayer(layer);
        quad.GetTransform().SetPosition({0, 0, static_cast<float>(layer)});
        EXPECT_TRUE(Shows(Frame(), 32, 32, Colors[layer])) << layer;
    }
}

TEST_F(PictureTest, NothingIsDrawnBehindACover) {
    Camera& world = AddCamera(0);
    Camera& screen = AddCamera(1);
    world.settings.layers = 1;
    screen.settings.layers = 2;
    screen.settings.clear = Camera::Clear::DepthOnly;
    AddMesh(Cover({}), Widget);
    AddMesh(Cover({}), Widget).GetObject().SetLayer(1);
    MeshRenderer& cover = AddMesh(Cover(Color::FromText("ff0000")), Widget);
    cover.GetObject().SetLayer(1);
    cover.SharedMaterial()->SetQueue(3500);
    // Checks that the look has not changed and gives the draw calls: one for the world's quad and
    // two for the screen's, or a single one when the cover hides the rest.
    const auto drawCalls = [] {
        EXPECT_TRUE(Shows(Frame(), 32, 32, "ff0000ff"));
        return Painter::DrawCalls();
    };
    EXPECT_EQ(drawCalls(), 3);
    Painter::SetCover(screen, &cover);
    EXPECT_EQ(drawCalls(), 1);
    Owner& owner = Object::Make("owner").Add<Owner>();
    world.AddPicturePass(owner, "looks",
                         [](RenderTexture& source, RenderTexture& target) { CopyTexture(source, target); });
    EXPECT_GT(drawCalls(), 3) << "somebody wants the picture behind it";
    world.RemoveHook(owner, "looks");
    int laidOver = 0;
    // With true as the last argument the hook does not ask for the hidden picture: the count stays
    // at 1, and the hook is passed over until the cover is taken away.
    world.AddHook(
        Camera::Moment::AfterDraw, owner, "lens", [&](Camera&) { ++laidOver; }, true);
    EXPECT_EQ(drawCalls(), 1);
    EXPECT_EQ(laidOver, 0);
    Painter::SetCover(screen, nullptr);
    EXPECT_EQ(drawCalls(), 3);
    EXPECT_EQ(laidOver, 1);
    Painter::SetCover(screen, &cover);
    // A destroyed cover must stop hiding things: the two plain quads are drawn again. The red is
    // gone, so the helper with its colour check no longer fits.
    cover.GetObject().DestroyNow();
    Painter::DrawFrame();
    EXPECT_EQ(Painter::DrawCalls(), 2);
}

TEST_F(PictureTest, AScreenDrawnIntoATextureLooksTheSameLaidOverAPicture) {
    const Ref<Texture> glass = MakeShared<Texture>(Image::Plain(1, 1, Color::FromText("ff800080")));
    const Ref<RenderTexture> target = MakeShared<RenderTexture>(Size, Size);
    Camera& screen = AddCamera(0, {0, 0, 0, 0});
    screen.settings.layers = 2;
    MeshRenderer& quad = AddMesh(Cover({}), Widget, glass);
    quad.GetObject().SetLayer(1);
    Camera& world = AddCamera(-1, Color::FromText("0000ff"));
    world.settings.layers = 1;
    screen.settings.clear = Camera::Clear::DepthOnly;
    const Image straight = Frame();
    EXPECT_TRUE(Shows(straight, 32, 32, "80407fff"));

    screen.settings.clear = Camera::Clear::Color;
    screen.settings.target = target;
    AddMesh(Cover({}), Widget, target);
    // Before the world at -1, so the texture is filled by the time the world's quad shows it.
    screen.settings.depth = -2;
    EXPECT_TRUE(Shows(Frame(), 32, 32, "80407fff"));
    // The texture holds colour already multiplied by alpha: ff8000 at 80 gives 804000. Multiplying
    // again when it is laid over the world would halve the red to 40.
    EXPECT_TRUE(Shows(target->ReadBack(), 32, 32, "80400080"));
}

TEST_F(PictureTest, HooksAndPicturePassesRunInTheirOrder) {
    Owner& owner = Object::Make("owner").Add<Owner>();
    Camera& camera = AddCamera(0, Color::FromText("400000"));
    std::string story;
    camera.AddHook(Camera::Moment::AfterDraw, owner, "after", [&](Camera&) { story += "after "; });
    // Same moment, owner and name as the next hook, which takes its place, so "old" must not turn
    // up in the story.
    camera.AddHook(Camera::Moment::BeforeCull, owner, "before", [&](Camera&) { story += "old "; });
    camera.AddHook(Camera::Moment::BeforeCull, owner, "before", [&](Camera& it) {
        story += "before ";
        it.settings.background.g = 0.25f;
    });
    const Ref<Shader> addBlue = PlainShader("blue", "0.0, 0.0, 0.5, 1.0", {.blend = Shader::Blend::Add});
    const Ref<Material> blue = MakeShared<Material>(addBlue);
    for (const char* const name : {"first", "second"}) {
        // The name is copied because the loop variable is gone by the time a frame runs the pass.
        camera.AddPicturePass(owner, name, [&, name](RenderTexture& source, RenderTexture& target) {
            story += std::string(name) + " ";
            CopyTexture(source, target);
            DrawFullScreen(source, &target, *blue);
        });
    }
    camera.AddPicturePass(owner, "broken", [&](RenderTexture&, RenderTexture&) { throw std::runtime_error("x"); });
    // Green is 0.25 * 255 = 64, hex 40, from the hook, and blue is 0.5 added twice. The pass that
    // throws neither ends the frame nor spoils the picture of the two before it.
    EXPECT_TRUE(Shows(Frame(), 32, 32, "4040ffff"));
    EXPECT_EQ(story, "before after first second ");
    camera.RemoveHook(owner, "first");
    EXPECT_TRUE(Shows(Frame(), 32, 32, "404080ff"));
    owner.SetEnabled(false);
    story.clear();
    // Neither hooks nor passes run for a disabled owner, but the green stays: the hook wrote it
    // into the camera's settings in an earlier frame.
    EXPECT_TRUE(Shows(Frame(), 32, 32, "404000ff"));
    EXPECT_EQ(story, "");
}

TEST_F(PictureTest, OffScreenFramesAreDrawnOnlyWhenWanted) {
    std::string problem;
    Painter::Start(Painter::Mode::OffScreen, Size, Size, problem);
    AddCamera(0, Color::FromText("ff0000"));
    AddMesh(Cover({}, 0, 1), Widget);
    EXPECT_TRUE(Shows(Frame(), 0, 0, "00000000"));
    const TestFolder folder;
    const std::string file = folder / "picture.png";
    // Makes the next frame a drawn one; before this even the camera's red background was missing.
    EXPECT_TRUE(Painter::SavePicture(file));
    EXPECT_TRUE(Shows(Frame(), 0, 0, "ff0000ff"));
    EXPECT_EQ(Painter::DrawCalls(), 1);
    EXPECT_GT(std::filesystem::file_size(file), 100u);
}

TEST_F(PictureTest, AWindowKeepsItsPictureWhileWidgetsRest) {
    std::string problem;
    ASSERT_TRUE(Painter::Start(Painter::Mode::Window, Size, Size, problem)) << problem;
    Clock::Advance(0.03f); // now and then everything is drawn
    const auto isNew = [] {
        Painter::DrawFrame();
        return Painter::IsNew();
    };
    Camera& camera = AddCamera();
    MeshRenderer& widget = AddMesh(Cover({}), Widget);
    const Ref<Mesh> mesh = widget.GetMesh();
    const Ref<Material> material = widget.SharedMaterial();
    struct Case {
        const char* change;
        std::function<void()> make;
        bool staysNew = false;
    };
    // clang-format off
    const Case cases[] = {
        {"none", [] {}},
        {"color", [&] { mesh->Replace(Mesh::Content(Cover({1, 0, 0, 1})->GetContent())); }},
        {"place", [&] { widget.GetTransform().SetPosition({0.5f, 0, 0}); }},
        {"texture", [&] { material->SetTexture("_MainTex", MakeShared<Texture>(Image::Plain(1, 1, {}))); }},
        {"clip", [&] { material->SetInt("_ClipCount", 1); }},
        {"background", [&] { camera.settings.background = {0, 0, 1, 1}; }},
        {"lost", [] { Painter::Resize(Size, Size); }},
        {"another", [&] { AddMesh(Cover({}), Widget); }},
        {"gone", [&] { widget.GetObject().DestroyNow(); }},
        {"camera's picture", [&] { AddMesh(Cover({}), Widget, MakeShared<RenderTexture>(1, 1)); }, true},
        {"hook", [&] { camera.AddHook(Camera::Moment::AfterDraw, camera, "test", [](Camera&) {}); }, true},
    };
    // clang-format on
    for (const Case& it : cases) {
        // The cases build on each other. The first is new although it changes nothing, because
        // this scene has not been drawn yet. Nothing may use the widget once it is gone, and the
        // two that stay new come last, since they would make the frames of later cases new as
        // well.
        it.make();
        EXPECT_TRUE(isNew()) << it.change;
        EXPECT_EQ(isNew(), it.staysNew) << it.change;
    }
}

TEST_F(PictureTest, TexturesAndMeshesCanBeRewritten) {
    AddCamera();
    const Ref<Texture> texture = MakeShared<Texture>(Image::Plain(4, 4, {}), Filter::Sharp);
    const Ref<Mesh> mesh = Cover({});
    AddMesh(mesh, "Unlit/Texture", texture);
    for (int i = 0; i < 2; ++i) { // before and after it is on the graphics card
        // Writes columns 2 to 5, then -1 to 2, of a texture 4 wide, and what sticks out is cut
        // off. So the second round turns columns 0 to 2 green, leaves red in column 3, and rows 0
        // and 1 stay white.
        texture->ReplacePart(2 - 3 * i, 2, Image::Plain(4, 4, Color::FromText(i ? "00ff00" : "ff0000")));
        const Image image = Frame();
        EXPECT_TRUE(Shows(image, 8, 56, i ? "00ff00ff" : "ffffffff"));
        EXPECT_TRUE(Shows(image, 56, 56, "ff0000ff"));
        EXPECT_TRUE(Shows(image, 8, 8, "ffffffff"));
    }
    texture->Replace(Image::Plain(1, 1, Color::FromText("0000ff")));
    Mesh::Content old = mesh->Replace(Cover({}, 0, 1)->GetContent());
    EXPECT_EQ(old.positions.size(), 4u);
    const Image image = Frame();
    EXPECT_TRUE(Shows(image, 8, 8, "000000ff"));
    EXPECT_TRUE(Shows(image, 56, 8, "0000ffff"));
    old.parts[0][4] = 9; // no such vertex
    old.colors.pop_back();
    mesh->Replace(std::move(old));
    // Just the second triangle, which used the missing vertex, is dropped. Colours that do not
    // match the number of positions are dropped as a whole.
    EXPECT_EQ(mesh->GetContent().parts[0], (std::vector<uint32_t>{0, 1, 2}));
    EXPECT_TRUE(mesh->GetContent().colors.empty());
}

TEST_F(PictureTest, EveryShaderOfTheGameCompiles) {
    const std::filesystem::path folder = "content/shaders";
    const auto read = [&](const std::string& name) -> std::optional<std::string> {
        std::ifstream file(folder / name);
        return file ? std::optional(std::string(std::istreambuf_iterator<char>(file), {})) : std::nullopt;
    };
    struct : AssetLinks {
        Ref<Asset> Find(const std::string&) override { return nullptr; }
    } links;
    const LogLines log;
    Camera& camera = AddCamera();
    camera.AddHook(Camera::Moment::AfterDraw, camera, "drawn", [](Camera&) {});
    // The path is relative, so the tests have to run from the folder that holds content; without
    // it this throws.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".shader") {
            continue;
        }
        std::string problem;
        const std::string file = entry.path().lexically_relative(folder);
        const std::optional<std::vector<Shader::Source>> family = ParseShaders(*read(file), read, problem);
        ASSERT_TRUE(family) << file << " " << problem;
        const Bytes bytes = Shader::Write(*family);
        ByteReader reader(bytes);
        ASSERT_TRUE(Shader::Read(reader, links)) << file;
        for (const Shader::Source& source : *family) {
            MeshRenderer& quad = AddMesh(Mesh::Quad(), source.name.c_str());
            // Switches on the property a pass depends on, so that optional passes are drawn too
            // and the draw calls match the number of passes.
            for (const Shader::Pass& pass : source.passes) {
                quad.SharedMaterial()->SetFloat(pass.with, 1);
            }
            const int before = Device::DrawCalls();
            Painter::DrawFrame();
            EXPECT_EQ(Device::DrawCalls() - before, static_cast<int>(source.passes.size())) << source.name;
            quad.GetObject().DestroyNow();
        }
    }
    EXPECT_THAT(log.lines, testing::ElementsAre());
}

TEST_F(PictureTest, APictureKnowsHowFarThingsAre) {
    AddCamera(); // sees 0.3 to 10 metres, and stands 5 before them
    AddMesh(Cover({}, -1, 0), "Unlit/Texture");
    Frame();
    const Ref<RenderTexture> seen = RenderTexture::Borrow(Size, Size);
    CopyTexture(*Painter::Picture()->TakeDepth(), *seen);
    const Image depth = seen->ReadBack();
    // Depth runs evenly from 0 at 0.3 metres to 1 at 10 metres: (5 - 0.3) / (10 - 0.3) = 0.4845.
    // Where nothing was drawn it stays at 1.
    EXPECT_NEAR(depth.At(10, 32).r, 0.48f, 0.01f);
    EXPECT_EQ(depth.At(50, 32).r, 1);
}
