// A texture that cameras and full-screen passes draw into. It has colour, depth, and an alpha that gathers how much of
// the picture is covered, so that a screen drawn into one can be laid over another picture: its colours are already
// multiplied with that alpha, and shaders are told so.
#pragma once

#include "engine/render/Texture.hpp"

namespace engine {

class Material;
class Mesh;

// What a RenderTexture knows of distances, as red: 0 at the nearest one that its camera sees, 1 at the farthest.
class DepthPicture final : public Texture {
public:
    DepthPicture(int width, int height) : Texture(width, height) {}

private:
    friend class Device;
    DeviceObject m_framebuffer;
};

class RenderTexture final : public Texture {
public:
    RenderTexture(int width, int height); // transparent black at first

    Image ReadBack();         // waits for the graphics card; transparent without a device
    void Clear(Color color);  // and its depth
    Ref<Texture> TakeDepth(); // a copy; the next one takes its place
    // What it shows now, also while it is the window's picture. Half as large, each pixel is the mean of four.
    void CopyTo(RenderTexture& target);

    // From a pool, for one or a few frames; hand it back when done. It still shows what somebody drew before.
    static Ref<RenderTexture> Borrow(int width, int height);
    static void GiveBack(Ref<RenderTexture> texture);

private:
    friend class Device;
    DeviceObject m_depth;
    DeviceObject m_framebuffer;
    Ref<DepthPicture> m_depthPicture;
};

// Draws `source` (as "_MainTex") over the whole target through one pass of the material; scales when sizes differ.
// Without a target it goes into the picture that the window shows. Source and target must differ.
void DrawFullScreen(Texture& source, RenderTexture* target, Material& material, int pass = 0);
void CopyTexture(Texture& source, RenderTexture& target);                           // scaled
void DrawMesh(Mesh& mesh, RenderTexture& target, Material& material, int pass = 0); // seen from nowhere: -1 to 1

} // namespace engine
