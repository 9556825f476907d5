// Shadows thrown onto meshes with pictures of their own. From far along the light a camera draws who throws them, and
// the receivers' shaders lay that picture over themselves. Most places do without: their ground has shadows of its own
// (engine/render/GroundShadow.hpp).
#pragma once

#include "engine/render/Camera.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/Singleton.hpp"

namespace game {

class ShadowManagerEx final : public SingletonBehaviour<ShadowManagerEx> {
public:
    void ChangeFollowTransform(engine::Object* follow) { m_followTran = follow; } // shadows fall 20 metres around it
    bool Open() const { return m_open; }
    void SetOpen(bool open);
    void SetOpaque(float opaque);                           // 0 to 1
    void SetGlobalProjectionDir(engine::Vector3 direction); // where the light goes
    void SetGlobalShadowResolution(int index);              // 0 to 4: 128 to 2048 pixels

    void OnStart() override;
    void OnLateUpdate() override;
    void OnDestroyed() override;

private:
    friend class ReceiverEx;
    void MakeTexture();

    engine::Ref<engine::Camera> m_projectorCamera;
    engine::Ref<engine::Object> m_followTran;
    engine::Vector3 m_globalProjectionDir{-1, -1, 0};
    int m_globalShadowResolution = 4;
    float m_opaque = 0.5f;
    bool m_open = true;
};

// On each mesh that takes them. Its materials may be those of others as well.
class ReceiverEx final : public engine::Listed<ReceiverEx> {
public:
    void OnDisable() override;

private:
    friend class ShadowManagerEx;
    void Take(const ShadowManagerEx& shadows, const engine::Matrix& toPicture);
    void Restore();
    std::vector<std::pair<engine::Ref<engine::Material>, engine::Ref<engine::Shader>>> m_before;
};

} // namespace game
