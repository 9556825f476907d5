// Draws the frame: every running camera by depth, then the shared picture into the window.
#pragma once

#include "engine/render/RenderTexture.hpp"

#include <optional>
#include <string>
#include <vector>

namespace engine {

class Camera;
class Material;
class Object;
class Renderer;

class Painter {
public:
    // Picture: each frame can be read; OffScreen: those that somebody wants. Without a device everything but pictures
    // works; cameras' hooks are called all the same. Unseen: nor do pictures that are loaded keep their pixels.
    enum class Mode { Window, Picture, OffScreen, None, Unseen };
    // The window's OpenGL ES context must be current until the stop, but for None. False with a sentence when it is not
    // good enough.
    static bool Start(Mode mode, int width, int height, std::string& problem);
    static void Stop(); // before the context ends; assets may live on
    static Mode GetMode();

    // Of the picture that the window shows.
    static int Width();
    static int Height();
    static void Resize(int width, int height, int bar = 0); // the window has such a black bar above and below it

    // Off screen only frames are drawn that somebody wants to see or in which a camera has a hook. A window keeps its
    // picture while there are only widgets in it, and none of them changes.
    static void DrawFrame();
    static bool IsNew();    // the last frame was drawn, and the window has to show it
    static int DrawCalls(); // of the last frame
    static bool Sees(const Camera& camera, const Bounds& bounds); // at least a part, if nothing stands before it
    // This picture is solid and fills the camera's view: what lies behind it is no longer drawn, also by cameras before
    // this one. It ends with the picture, or with nullptr.
    static void SetCover(Camera& camera, Renderer* picture);
    // Draws all below the object once where nobody sees it: the first use of a shader, a mesh or a texture takes its
    // time, and that belongs behind a loading picture. Templates can be drawn as well.
    static void WarmUp(const Object& tree);
    static void WarmUp(const Material& material, bool isHeld = false); // on a body, or on what it holds
    static void WarmUpPicturePass(Material& material);                 // of a camera

    // What cameras without a target draw into. Another one after a resize.
    static Ref<RenderTexture> Picture();
    // Writes this frame's picture as a PNG file once it is drawn. False at once without a device.
    static bool SavePicture(const std::string& file);

private:
    friend class Camera;
    // All that the next picture is made of. Absent when it may look different each time.
    static std::optional<Bytes> LookOf(const std::vector<Ref<Camera>>& cameras);
    // `lowest`: what is drawn before it is left out.
    static void Draw(Camera& camera, bool isSeen = true, const Renderer* lowest = nullptr);
    static void RunPicturePasses(Camera& camera, RenderTexture& target);
};

} // namespace engine
