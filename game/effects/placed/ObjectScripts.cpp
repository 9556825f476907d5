/*
 * Gives placed objects behaviours of their own: facing a camera, hiding after a delay, staying
 * centred, steering particles, following a path and drawing with a material made at the start. The
 * engine drives each through its hooks, and none relies on another. References left unset are
 * mostly looked up on the object or in the scene, and several components switch themselves off
 * when nothing is found.
 */
#include "game/effects/placed/ObjectScripts.hpp"

#include "engine/base/Clock.hpp"
#include "engine/scene/Scene.hpp"
#include "game/core/shaders/DynamicShader.hpp"

namespace game {

REGISTER_COMPONENT(LookCamera);
REGISTER_COMPONENT(HideMyself);
REGISTER_COMPONENT(FixingBP_Buff);
REGISTER_COMPONENT(ParticleRotateControl);
REGISTER_COMPONENT(CreateSwoop);
REGISTER_COMPONENT(CreateShaderParticleAdd);

using engine::Object;
using engine::Vector3;

void LookCamera::OnUpdate() {
    // Tried again each frame while the reference is empty, so a camera that appears later is still
    // found.
    if (!targetCameraObj) {
        targetCameraObj = engine::Scene::Find("Main Camera");
    }
    if (targetCameraObj) {
        Vector3 eye = targetCameraObj->GetTransform().Position();
        // Lending the target this object's height keeps the look level: from height 1, a camera at
        // (3, 5, 4) is looked at as (3, 1, 4).
        eye.y = m_parallel ? GetTransform().Position().y : eye.y;
        GetTransform().LookAt(eye);
    }
}

void LookCamera::Describe(engine::Fields& fields) {
    fields.Add("camera", &LookCamera::targetCameraObj);
    fields.Add("upright", &LookCamera::m_parallel);
}

// --- gone after a while ---

void HideMyself::OnStart() {
    _startTime = engine::Clock::GameTime();
}

void HideMyself::OnUpdate() {
    // Time counts from OnStart, not from when DelayTime was set: started at 10 with a delay of 2,
    // it acts at 12.
    if (DelayTime == -1 || engine::Clock::GameTime() - _startTime < static_cast<double>(DelayTime)) {
        return;
    }
    // Makes it act once. Otherwise children shown again later would be hidden in the next frame.
    DelayTime = -1;
    if (_state == eHideMySelfState::MeAndChildren) {
        return GetObject().SetActive(false);
    }
    for (const auto& child : GetObject().Children()) {
        child->SetActive(false);
    }
}

void HideMyself::Describe(engine::Fields& fields) {
    fields.Add("hides", &HideMyself::_state, {"children", "all"});
    fields.Add("delay", &HideMyself::DelayTime);
}

// --- above a body ---

void FixingBP_Buff::OnStart() {
    BP_Buff = GetObject().Descendant("BP_Buff");
}

void FixingBP_Buff::OnLateUpdate() {
    if (BP_Buff) {
        engine::Transform& place = BP_Buff->GetTransform();
        // Only the height is kept. Running late in the frame, this overrides sideways moves made
        // in OnUpdate.
        place.SetLocalPosition({0, place.LocalPosition().y, 0});
    }
}

// --- particles ---

void ParticleRotateControl::OnStart() {
    // The particles have to be settled first, because the heading falls back to their object.
    m_ps = m_ps ? m_ps.Get() : GetObject().Get<engine::ParticleSystem>();
    m_go = m_go ? m_go.Get() : m_ps ? &m_ps->GetObject() : nullptr;
}

void ParticleRotateControl::OnUpdate() {
    if (!m_ps || !m_go) {
        SetEnabled(false);
    } else if (m_ps->Playing()) {
        m_ps->settings.turn = engine::Vector2(m_go->GetTransform().Angles().y);
    }
}

void ParticleRotateControl::Describe(engine::Fields& fields) {
    fields.Add("heading", &ParticleRotateControl::m_go);
    fields.Add("particles", &ParticleRotateControl::m_ps);
}

void CreateShaderParticleAdd::OnStart() {
    auto* const renderer = GetObject().Get<engine::Renderer>();
    if (!renderer) {
        // Being switched off also keeps OnUpdate from using m_material, which is not set in this
        // case.
        return SetEnabled(false);
    }
    m_material = engine::MakeShared<engine::Material>(DynamicShader::GetShader("VeZizivi/Particles/ParticleAdd"));
    m_material->SetColor("_Alpha", m_alpha);
    m_material->SetColor("_Color", m_color);
    m_material->SetTexture("_MainTex", m_particleTexture);
    m_material->SetTexture("_MaskTex", m_mask);
    renderer->SetSharedMaterial(m_material);
}

void CreateShaderParticleAdd::OnUpdate() {
    constexpr int Transparent = 3000;
    // Repeated each frame because the depth may change at any time; 25 is set back to 10 and gives
    // queue 3010.
    m_depth = std::clamp(m_depth, -10, 10);
    m_material->SetQueue(Transparent + m_depth);
}

void CreateShaderParticleAdd::Describe(engine::Fields& fields) {
    fields.Add("depth", &CreateShaderParticleAdd::m_depth);
    fields.Add("alpha", &CreateShaderParticleAdd::m_alpha);
    fields.Add("color", &CreateShaderParticleAdd::m_color);
    fields.Add("picture", &CreateShaderParticleAdd::m_particleTexture);
    fields.Add("mask", &CreateShaderParticleAdd::m_mask);
}

// --- on its way ---

CreateSwoop::CreateSwoop() {
    style = Style::Loop;
    realTime = false;
}

void CreateSwoop::OnStart() {
    // m_path wins over m_pathName. With neither, no points are gathered, the way is empty and the
    // component switches itself off.
    const Object* const path = m_path ? m_path.Get() : m_pathName.empty() ? nullptr : engine::Scene::Find(m_pathName);
    std::vector<Vector3> points;
    for (size_t i = 0; path && i < path->Children().size(); ++i) {
        // World positions are copied once, so moving the children afterwards does not bend the
        // way.
        points.push_back(path->Children()[i]->GetTransform().Position());
    }
    m_way = Way(points);
    if (m_way.Empty()) {
        return SetEnabled(false);
    }
    Show(0);
}

void CreateSwoop::Apply(float part) {
    // m_way is empty until OnStart has filled it, and stays so without points.
    if (!m_way.Empty()) {
        GetTransform().SetPosition(m_way.At(part));
        GetTransform().SetForward(m_way.Direction(part));
    }
}

void CreateSwoop::Describe(engine::Fields& fields) {
    DescribeTween(fields);
    fields.Add("path", &CreateSwoop::m_path);
    fields.Add("pathName", &CreateSwoop::m_pathName);
}

} // namespace game
