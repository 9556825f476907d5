// The graphics card, through OpenGL ES 3.0: the only place that calls it. Without a device every operation does
// nothing. Everything here is for the render room; others use Painter, Camera and the assets.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/render/DeviceObject.hpp"
#include "engine/render/DrawValues.hpp"

#include <string>

namespace engine {

class DepthPicture;
class Material;
class Mesh;
class RenderTexture;

class Device {
public:
    // The window's context must be current, from now until the stop. False with a sentence when it is not good enough.
    static bool Start(std::string& problem);
    static void Stop();
    static bool Running();

    static DeviceObject MakeTexture(const Image& image, Filter filter, Wrap wrap);
    static void WritePart(const DeviceObject& texture, int x, int y, const Image& part, Filter filter);

    static void Prepare(RenderTexture& target);   // transparent black
    static void GiveDepth(RenderTexture& target); // what is near hides what is far: only cameras need that
    static Image Read(RenderTexture& target);
    static void Copy(RenderTexture& source, RenderTexture& target); // smoothly where sizes differ
    static void CopyDepth(RenderTexture& source, DepthPicture& target);
    // From now on what is drawn into this picture goes straight into the window, which is of its size, and is read from
    // there. It cannot be looked up as a texture. Absent: the picture has its own pixels again. To be called each
    // frame.
    static void SetWindowPicture(const RenderTexture* picture);
    // In the middle of the window, which is higher by a black bar above and below.
    static void ShowBetweenBars(RenderTexture& picture, int bar);

    // Where the next draws go, and from where they are seen.
    struct View {
        Matrix worldToClip{1};
        Vector3 eye{0};
    };
    static void Aim(RenderTexture& target, const Rect& pixels, const View& view);
    static void Clear(const Color* color); // within these pixels; the depth always
    // One part of the mesh, or all of it when there is no such part.
    static void Draw(Mesh& mesh, size_t part, const Material& material, int pass, const Matrix& toWorld,
                     const DrawValues& values = {});
    static int DrawCalls(); // since the start

    static uint32_t Number(); // which start this is; 0 without a device
    // The lists of Mesh::Content in their order, as shaders call them.
    static constexpr const char* VertexLists[] = {"position", "normal", "uv", "uv2", "color"};

private:
    friend class DeviceObject;
    static void Free(DeviceObject::Kind kind, uint32_t id);
    static void Upload(Mesh& mesh);
    static uint32_t FramebufferOf(RenderTexture& target);
};

} // namespace engine
