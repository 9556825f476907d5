// A texture that cameras and full-screen passes draw into. It has colour, depth, and an alpha that gathers how much of
// the picture is covered, so that a screen drawn into one can be laid over another picture.
#pragma once

#include "engine/render/Texture.hpp"

namespace engine {

class Material;

class RenderTexture final : public Texture {
public:
    RenderTexture(int width, int height);
    ~RenderTexture() override;

    Image ReadBack(); // waits for the graphics card
    void Clear(Color color);

    // From a pool, for one or a few frames; hand it back when done.
    static Ref<RenderTexture> Borrow(int width, int height);
    static void GiveBack(Ref<RenderTexture> texture);

    uint32_t Framebuffer(); // for the render room only

private:
    uint32_t m_framebuffer = 0;
    uint32_t m_depth = 0;
};

// Draws `source` (as "_MainTex") over the whole target through one pass of the material; scales when sizes differ.
// Without a target it goes into the picture that the window shows.
void DrawFullScreen(Texture& source, RenderTexture* target, Material& material, int pass = 0);
void CopyTexture(Texture& source, RenderTexture& target); // scaled

} // namespace engine
