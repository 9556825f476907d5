/*
 * Draws full-screen passes and meshes into textures, and lends textures out for short use. Both
 * kinds of draw first aim the device at the whole target and leave it aimed there, so a later draw
 * elsewhere must aim anew. Borrow takes from a pool that GiveBack fills, matched by exact size;
 * nothing is cleared on the way.
 */
#include "engine/render/RenderTexture.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/Device.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Mesh.hpp"
#include "engine/render/Painter.hpp"

namespace engine {

namespace {

// Temporaries that nobody has borrowed for so many frames go.
constexpr int64_t KeptFrames = 60;

struct Idle {
    Ref<RenderTexture> texture;
    int64_t since;
};
std::vector<Idle>& Pool() {
    static std::vector<Idle> pool;
    return pool;
}

// Covers what the device aims at, when seen from nowhere.
Mesh& Screen() {
    // One quad of two triangles with its corners at -1 and 1: drawn with the unit matrix they are
    // the corners of the target. Built at first use, then shared by all passes.
    static const Ref<Mesh> screen = MakeShared<Mesh>(Mesh::Content{
        .positions = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}},
        .uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}},
        .parts = {{0, 1, 2, 0, 2, 3}},
    });
    return *screen;
}

Rect Whole(const Texture& texture) {
    return {0, 0, static_cast<float>(texture.Width()), static_cast<float>(texture.Height())};
}

} // namespace

RenderTexture::RenderTexture(int width, int height) : Texture(std::max(width, 1), std::max(height, 1)) {}

Image RenderTexture::ReadBack() {
    return Device::Read(*this);
}

void RenderTexture::Clear(Color color) {
    Device::Aim(*this, Whole(*this), {});
    Device::Clear(&color);
}

Ref<Texture> RenderTexture::TakeDepth() {
    // Made at the first call and filled again by later ones, so whoever kept the Ref from an
    // earlier call sees the new distances too.
    if (!m_depthPicture) {
        m_depthPicture = MakeShared<DepthPicture>(Width(), Height());
    }
    Device::CopyDepth(*this, *m_depthPicture);
    return m_depthPicture;
}

void RenderTexture::CopyTo(RenderTexture& target) {
    Device::Copy(*this, target);
}

Ref<RenderTexture> RenderTexture::Borrow(int width, int height) {
    std::vector<Idle>& pool = Pool();
    // The pool shrinks by age only here: a texture given back at frame 100 is still lent at frame
    // 160, and dropped by a Borrow at 161.
    std::erase_if(pool, [](const Idle& idle) { return Clock::Frame() - idle.since > KeptFrames; });
    for (size_t i = 0; i < pool.size(); ++i) {
        // A Ref of its own, not a reference into the pool, which the erase below would invalidate.
        const Ref<RenderTexture> texture = pool[i].texture;
        if (texture->Width() == width && texture->Height() == height) {
            pool.erase(pool.begin() + static_cast<ptrdiff_t>(i));
            return texture;
        }
    }
    return MakeShared<RenderTexture>(width, height);
}

void RenderTexture::GiveBack(Ref<RenderTexture> texture) {
    if (texture) {
        Pool().push_back({std::move(texture), Clock::Frame()});
    }
}

void DrawFullScreen(Texture& source, RenderTexture* target, Material& material, int pass) {
    const Ref<RenderTexture> picture = Painter::Picture();
    RenderTexture& into = target ? *target : *picture;
    // Remembered and put back after the draw, so that the caller's material keeps its own picture.
    const Ref<Texture> before = material.GetTexture("_MainTex");
    material.SetTexture("_MainTex", &source);
    Device::Aim(into, Whole(into), {});
    Device::Draw(Screen(), 0, material, pass, Matrix(1));
    material.SetTexture("_MainTex", before);
}

void CopyTexture(Texture& source, RenderTexture& target) {
    static const Ref<Material> copy = MakeShared<Material>(Shader::Find("Hidden/Copy"));
    DrawFullScreen(source, &target, *copy);
}

void DrawMesh(Mesh& mesh, RenderTexture& target, Material& material, int pass) {
    Device::Aim(target, Whole(target), {});
    Device::Draw(mesh, mesh.GetContent().parts.size(), material, pass, Matrix(1));
}

} // namespace engine
