// The blurred picture behind an open screen: it shows what a camera and those before it showed when it was asked for,
// and lies over all that this camera sees. There is one at a time.
#pragma once

#include "engine/render/RenderTexture.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/Singleton.hpp"

namespace engine {
class Camera;
class Material;
} // namespace engine

namespace game {

class ImageEffectManager : public SingletonObject<ImageEffectManager> {
public:
    void CreateFastBlur(engine::Camera& camera, int layer); // takes the place of the last one at once
    void CloseFastBlur();                                   // fades it out
    engine::Camera* GetCamera() const { return m_camera.Get(); } // nullptr when nothing is blurred

    void Update(); // once a frame

private:
    void TakePicture(engine::RenderTexture& source);
    void Cover(int layer);
    void Release();

    engine::Ref<engine::Camera> m_camera;
    engine::Ref<engine::Object> m_cover;
    engine::Ref<engine::Material> m_material; // of the cover
    engine::Ref<engine::RenderTexture> m_picture;
    bool m_taken = false;
    bool m_closing = false;
    float m_shown = 0; // 0 to 1
};

} // namespace game
