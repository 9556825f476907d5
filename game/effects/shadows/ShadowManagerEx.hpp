// Shadows of everybody's own shape, on all that looks up. Along the light a camera draws who throws them, and the
// receivers' shaders lay that picture over themselves. A place's file asks for them with "shadows"; most places do
// without, for the round ones cost less (engine/render/GroundShadow.hpp), and rest here.
#pragma once

#include "engine/render/Camera.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/Singleton.hpp"

namespace game {

class ShadowManagerEx final : public SingletonBehaviour<ShadowManagerEx> {
public:
    // Shadows fall 20 metres around it. The first is for whoever leads a hero into a place, with such shadows or not.
    static void Follow(engine::Object& hero);
    void ChangeFollowTransform(engine::Object* follow) { m_followTran = follow; }
    void FallOn(const engine::Object& place); // all that stands there now and has a shader for it
    bool Open() const { return m_open; }
    void SetOpen(bool open);

    // Places say these in their files; a time of the day, or a setting, may want them otherwise.
    void SetOpaque(float opaque);                           // 0 to 1
    void SetGlobalProjectionDir(engine::Vector3 direction); // where the light goes
    void SetGlobalShadowResolution(int index);              // 0 to 4: 128 to 2048 pixels

    void OnStart() override;
    void OnLateUpdate() override;
    void OnDestroyed() override;
    static void Describe(engine::Fields& fields);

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

// On a mesh that takes them, and so do all others with its materials.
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
