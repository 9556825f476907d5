// Looks at the world and draws it. Cameras draw by depth; without a target they share the picture that the window
// shows.
#pragma once

#include "engine/render/RenderTexture.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace engine {

class Camera final : public Listed<Camera> {
public:
    enum class Clear : uint8_t { Sky, Color, DepthOnly, Nothing }; // without a sky the first two are the same
    struct Settings {
        float depth = 0; // higher ones draw later
        Clear clear = Clear::Sky;
        Color background{0, 0, 0, 0};
        uint32_t layers = 0xFFFFFFFF; // one bit a layer that it sees
        bool orthographic = false;
        float fieldOfView = 60; // degrees, up and down
        float size = 5;         // half the height, when orthographic
        float nearest = 0.3f;   // may be negative when orthographic
        float farthest = 1000;
        float aspect = 0;                 // width / height; 0 follows the target
        Rect viewport{0, 0, 1, 1};        // part of the target
        std::optional<Matrix> projection; // instead of all that shapes it above
        Ref<RenderTexture> target;
        static void Describe(Fields& fields);
    };
    Settings settings;

    // Screen points are pixels from the bottom left with the distance from the camera as z; viewport points 0 to 1.
    Vector3 WorldToScreen(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 point) const;
    Ray RayThrough(Vector2 screenPoint) const; // starts at the nearest distance that the camera sees

    Matrix View() const;       // the object's scale does not count
    Matrix Projection() const; // as settings say, also when it is a custom one
    Vector2 PixelSize() const; // of its whole target

    // Hooks of this camera, called in the order they were added. Adding one under the same owner and name replaces it.
    // They rest while their owner is not running, and end with it. `whenSeen`: for what is laid over the picture. It is
    // only called where that is seen, and a frame that nobody looks at is not drawn for its sake.
    enum class Moment : uint8_t {
        BeforeCull, // may still change settings for this very draw
        AfterDraw,
    };
    using Hook = std::function<void(Camera& camera)>;
    void AddHook(Moment moment, Component& owner, const std::string& name, Hook hook, bool whenSeen = false);
    // Last of all: `source` is what the target shows now, earlier cameras included; what stands in `target` afterwards
    // takes its place. The source is a copy of the whole picture, which costs as much as drawing it once more.
    using PicturePass = std::function<void(RenderTexture& source, RenderTexture& target)>;
    void AddPicturePass(Component& owner, const std::string& name, PicturePass pass);
    void RemoveHook(Component& owner, const std::string& name);

    static Camera* Main(); // the first running one whose object has the tag "MainCamera"

    static void Describe(Fields& fields);

private:
    friend class Painter;
    struct Hooked {
        Ref<Component> owner;
        std::string name;
        std::optional<Moment> moment; // none for a picture pass
        Hook hook;
        PicturePass pass;
        bool whenSeen = false;
    };
    void Add(Hooked hook);
    std::vector<Hooked> HooksOf(std::optional<Moment> moment) const; // those that are to be called now
    bool MustDraw() const;                                           // for a hook, whoever looks
    Rect Pixels() const;                                             // its part of the target
    Vector2 ScreenToViewport(Vector2 point) const;
    // What one place of the picture shows, from the nearest to the farthest point, as seen from the camera.
    std::pair<Vector3, Vector3> LineThrough(Vector2 viewportPoint) const;
    std::vector<Hooked> m_hooks;
};

} // namespace engine
