// A blurred picture of what a camera and those before it show when it is made. It lies over all that this camera sees.
#pragma once

#include "engine/render/Camera.hpp"
#include "engine/render/RenderTexture.hpp"
#include "engine/scene/Object.hpp"

namespace engine {
class Material;
}

namespace game {

class FastBlur {
public:
    FastBlur(engine::Camera& camera, int layer); // the picture comes with the next frame
    ~FastBlur();
    FastBlur(const FastBlur&) = delete;

    engine::Camera* GetCamera() const { return m_camera.Get(); }
    bool IsThere() const { return m_camera && m_cover; } // else its camera has gone, or nothing can be blurred
    bool IsTaken() const { return m_taken; }
    bool LiesOver(const FastBlur& other) const;

    static void WarmUp(); // makes one where nobody sees it: the first one takes its time

    float Shown() const { return m_shown; } // 0 to 1
    void Fade(float step);                  // once a frame, when it has been taken

private:
    void Cover(int layer);
    void Fit();
    static engine::Ref<engine::RenderTexture> Blurred(engine::RenderTexture& source);

    engine::Ref<engine::Camera> m_camera;
    engine::Ref<engine::Object> m_cover;
    engine::Ref<engine::Material> m_material; // of the cover
    engine::Ref<engine::RenderTexture> m_picture;
    bool m_taken = false;
    float m_shown = 0;
};

} // namespace game
