// Pictures in tests: one hidden window with software OpenGL for the whole test program.
#pragma once

#include "engine/app/Window.hpp"
#include "engine/base/Clock.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "engine/scene/SceneWork.hpp"

#include <gtest/gtest.h>

namespace engine {

// What it draws is 64 × 64 pixels large.
class PictureTest : public testing::Test {
protected:
    static constexpr int Size = 64;

    PictureTest() {
        // It stays open: the driver's own memory would look like leaks after its end.
        static std::string problem;
        static const bool open = Window::Open("tests", Size, Size, true, problem);
        EXPECT_TRUE(open && Painter::Start(Painter::Mode::Picture, Size, Size, problem)) << problem;
        Clock::Reset();
    }
    ~PictureTest() override {
        SceneWork::Clear();
        Painter::Stop();
    }

    // Sees 2 units up and down and 10 ahead, so that a quad of scale 2 fills the picture.
    static Camera& AddCamera(float depth = 0, Color background = {0, 0, 0, 1}) {
        Camera& camera = Object::Make("camera").Add<Camera>();
        camera.GetTransform().SetPosition({0, 0, -5});
        camera.settings = {.depth = depth, .background = background, .orthographic = true, .size = 1, .farthest = 10};
        return camera;
    }
    static MeshRenderer& AddMesh(const Ref<Mesh>& mesh, const char* shader, const Ref<Texture>& texture = nullptr) {
        MeshRenderer& renderer = Object::Make("mesh").Add<MeshRenderer>();
        renderer.SetMesh(mesh);
        renderer.SetSharedMaterial(MakeShared<Material>(Shader::Find(shader)));
        renderer.SharedMaterial()->SetTexture("_MainTex", texture);
        return renderer;
    }
    // Left half of the picture, right half, or all of it.
    static Ref<Mesh> Cover(Color tint, float left = -1, float right = 1) {
        return MakeShared<Mesh>(Mesh::Content{
            .positions = {{left, -1, 0}, {left, 1, 0}, {right, 1, 0}, {right, -1, 0}},
            .uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}},
            .colors = std::vector<uint32_t>(4, tint.ToBytes()),
            .parts = {{0, 1, 2, 0, 2, 3}},
        });
    }
    static Image Frame() {
        Painter::DrawFrame();
        return Painter::Picture()->ReadBack();
    }
};

// "204060ff"; two steps of 255 are no difference.
inline testing::AssertionResult Shows(const Image& image, int x, int y, const char* wanted) {
    const uint32_t is = image.At(x, y).ToBytes(), should = Color::FromText(wanted).ToBytes();
    for (int part = 0; part < 32; part += 8) {
        if (std::abs(static_cast<int>(is >> part & 255) - static_cast<int>(should >> part & 255)) > 2) {
            std::string text;
            for (int i = 0; i < 32; i += 4) {
                text += "0123456789abcdef"[is >> (i ^ 4) & 15];
            }
            return testing::AssertionFailure() << "(" << x << ", " << y << ") is " << text << ", not " << wanted;
        }
    }
    return testing::AssertionSuccess();
}

} // namespace engine
