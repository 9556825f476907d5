/*
 * Casts the shadows of some layers onto the ground through a projector camera that follows a hero.
 * The camera draws the throwers into a texture; after each update every running ReceiverEx puts
 * that texture and the matching matrix on its materials, whose shaders it swaps for shadowed ones.
 * FallOn chooses the receivers of a place. While this is open the GroundShadow kind is hidden, and
 * closing or destroying it brings that back and restores the shaders.
 */
#include "game/effects/shadows/ShadowManagerEx.hpp"

#include "engine/render/GroundShadow.hpp"

#include <set>

namespace game {

REGISTER_COMPONENT(ShadowManagerEx);
REGISTER_COMPONENT(ReceiverEx);

using engine::Camera;
using engine::Matrix;
using engine::Vector3;

namespace {

constexpr float Step = 0.8f; // metres; what lies higher above his feet takes no shadow, for it may stand before him

// The shader that shows it with shadows; absent when there is none.
engine::Ref<engine::Shader> ShadowedBy(const engine::Material& material) {
    const engine::Ref<engine::Shader>& shader = material.GetShader();
    return shader ? engine::Shader::Find(shader->GetSource().name + "_Shadow") : nullptr;
}

} // namespace

// --- who throws them ---

void ShadowManagerEx::OnStart() {
    constexpr uint32_t Throwers = 0x41800; // layers
    m_projectorCamera = &GetObject().Add<Camera>();
    Camera::Settings& eye = m_projectorCamera->settings;
    eye.clear = Camera::Clear::Color;
    eye.background = {1, 1, 1, 0};
    eye.layers = Throwers;
    eye.orthographic = true;
    eye.size = 20;
    // Negative, because the camera stands at the hero himself and must also draw throwers that are
    // behind it, towards the light.
    eye.nearest = -100;
    eye.farthest = 100;
    eye.aspect = 1;
    eye.depth = std::numeric_limits<float>::lowest(); // before all others
    SetGlobalProjectionDir(m_globalProjectionDir);
    // SetOpen does only half its work without a camera, so the state chosen before the start is
    // applied here.
    SetOpen(m_open);
}

void ShadowManagerEx::Follow(engine::Object& hero) {
    if (GetInst()) {
        GetInst()->ChangeFollowTransform(&hero);
    }
}

void ShadowManagerEx::FallOn(const engine::Object& place) {
    std::set<const engine::Material*> known;
    for (engine::MeshRenderer* const piece : place.GetAllBelow<engine::MeshRenderer>()) {
        const engine::Ref<engine::Material> material = piece->SharedMaterial();
        // Receivers change shared materials, so one piece for each material is enough to reach all
        // that use it. Materials without a shadowed shader are passed over.
        if (material && known.insert(material.Get()).second && ShadowedBy(*material)) {
            piece->GetObject().GetOrAdd<ReceiverEx>();
        }
    }
}

void ShadowManagerEx::SetOpen(bool open) {
    m_open = open;
    engine::GroundShadow::Shown = !open;
    if (!m_projectorCamera) {
        return;
    }
    m_projectorCamera->SetEnabled(open);
    // Dropped in either case, so that no texture is held while the shadows are closed.
    m_projectorCamera->settings.target = nullptr;
    if (open) {
        return MakeTexture();
    }
    for (ReceiverEx* const receiver : ReceiverEx::AllRunning()) {
        receiver->Restore();
    }
}

void ShadowManagerEx::MakeTexture() {
    // From 128 pixels a side at index 0 to 2048 at index 4.
    const int size = 128 << m_globalShadowResolution;
    m_projectorCamera->settings.target = engine::MakeShared<engine::RenderTexture>(size, size);
}

void ShadowManagerEx::SetOpaque(float opaque) {
    m_opaque = std::clamp(opaque, 0.0f, 1.0f);
}

void ShadowManagerEx::SetGlobalProjectionDir(Vector3 direction) {
    m_globalProjectionDir = direction;
    GetTransform().SetForward(direction);
}

void ShadowManagerEx::SetGlobalShadowResolution(int index) {
    const int before = std::exchange(m_globalShadowResolution, std::clamp(index, 0, 4));
    // The receivers need no notice, for they fetch the target anew at each late update.
    if (m_open && m_projectorCamera && before != m_globalShadowResolution) {
        MakeTexture();
    }
}

void ShadowManagerEx::OnLateUpdate() {
    if (!m_open || !m_projectorCamera) {
        return;
    }
    if (m_followTran) {
        // Has to come before the matrix, as the view depends on where the camera stands.
        GetTransform().SetPosition(m_followTran->GetTransform().Position());
    }
    // Read from the right: world to camera, camera to the range of -1 to 1, then halved and moved
    // by a half, so that -1 gives 0 and 1 gives 1.
    const Matrix toPicture = engine::Pose(Vector3(0.5f), engine::NoRotation, Vector3(0.5f)) * // -1 to 1 becomes 0 to 1
                             m_projectorCamera->Projection() * m_projectorCamera->View();
    for (ReceiverEx* const receiver : ReceiverEx::AllRunning()) {
        receiver->Take(*this, toPicture);
    }
}

void ShadowManagerEx::OnDestroyed() {
    engine::GroundShadow::Shown = true;
    for (ReceiverEx* const receiver : ReceiverEx::AllRunning()) {
        receiver->Restore();
    }
}

void ShadowManagerEx::Describe(engine::Fields& fields) {
    fields.Add("direction", &ShadowManagerEx::m_globalProjectionDir);
    fields.Add("resolution", &ShadowManagerEx::m_globalShadowResolution);
    fields.Add("opaque", &ShadowManagerEx::m_opaque);
}

// --- who takes them ---

void ReceiverEx::Take(const ShadowManagerEx& shadows, const Matrix& toPicture) {
    const auto* const renderer = GetObject().Get<engine::Renderer>();
    if (!renderer) {
        return;
    }
    for (const auto& material : renderer->SharedMaterials()) {
        // A material that has "_ShadowTex" already shows shadows, so its shader isn't noted as the
        // one to go back to. Where two receivers share a material, only the first to swap it keeps
        // the former shader.
        if (material && material->GetShader() && !material->Has("_ShadowTex")) {
            const auto shadowed = ShadowedBy(*material);
            if (!shadowed) {
                continue;
            }
            m_before.emplace_back(material, material->GetShader());
            material->SetShader(shadowed);
        }
        if (material) {
            material->SetTexture("_ShadowTex", shadows.m_projectorCamera->settings.target);
            material->SetMatrix("_GlobalProjector", toPicture);
            material->SetColor("_ShadowColor", {1, 1, 1, shadows.m_opaque});
            material->SetFloat("_ShadowTop", shadows.GetTransform().Position().y + Step);
        }
    }
}

void ReceiverEx::Restore() {
    // Emptying the list makes a second call harmless and lets a later Take swap the shaders again.
    for (const auto& [material, shader] : std::exchange(m_before, {})) {
        material->SetShader(shader);
    }
}

void ReceiverEx::OnDisable() {
    // A receiver that is switched off gets no more matrices, so its materials mustn't keep the
    // shadowed shader.
    Restore();
    Listed::OnDisable();
}

} // namespace game
