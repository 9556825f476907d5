// How an actor appears and disappears, and what effects lay over its body.
#include "engine/base/Clock.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/body/BodyLook.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/core/time/BrioCallBackManager.hpp"

#include <cfloat>

namespace game {

template <class Function>
void CBaseNpc::ForAllLooks(const Function& function) const {
    // The weapons' looks are visited after the body's own, so opacity, outline and flash reach the
    // weapons too.
    for (const auto& look : m_looks) {
        function(*look);
    }
    for (BodyLook* const look : m_weapons->Looks()) {
        function(*look);
    }
}

void CBaseNpc::SetOpacity(float opacity) {
    // The stored opacity leaves out the veil, which is multiplied in only on the way to the looks.
    // That lets SetVeil pass the stored value in again without the veil counting twice: opacity
    // 0.5 under a veil of 0.4 shows as 0.2.
    m_alphaVertexAlpha = opacity;
    ForAllLooks([&](BodyLook& look) { look.SetOpacity(opacity * m_veil); });
}

void CBaseNpc::SetVeil(float veil) {
    if (veil != m_veil) {
        m_veil = veil;
        SetOpacity(m_alphaVertexAlpha);
    }
}

void CBaseNpc::SetOutline(engine::Color colour) {
    m_outline = colour;
    ForAllLooks([&](BodyLook& look) { look.SetOutline(colour); });
}

// Brings a single look up to the actor's present outline and opacity. An outline that was never
// set is left alone, and a flash is not carried over because its strength is not kept.
void CBaseNpc::LookLikeBody(BodyLook& look) const {
    if (m_outline) {
        look.SetOutline(*m_outline);
    }
    look.SetOpacity(m_alphaVertexAlpha * m_veil);
}

void CBaseNpc::SetFlash(float strength) {
    ForAllLooks([&](BodyLook& look) { look.SetFlash(strength); });
}

// --- fades: they take real time, and rest while the game stands ---

void CBaseNpc::StartFade(eLiveState state, float seconds) {
    // Asking again for the fade that is already running changes nothing, not even its length.
    if (m_liveState != state) {
        m_liveState = state;
        // Opacity per second: a fade of 0.1 seconds gives 10. The lower bound keeps zero seconds
        // from dividing by zero; the fade then ends with the first step that takes time.
        m_alphaVertexSpeed = 1 / std::max(seconds, FLT_MIN);
        SetFootEffect(state == eLiveState::Grow);
    }
}

void CBaseNpc::SetAlphaVertexColorOff(float seconds) {
    Signs().HpComponentEnable(false);
    StartFade(eLiveState::Fade, seconds);
}

void CBaseNpc::SetAlphaVertexColorOn(float seconds) {
    StartFade(eLiveState::Grow, seconds);
}

void CBaseNpc::ChangeAlphaVertexColor(bool add) {
    constexpr float Veiled = 0.4f; // who hides is still seen a little
    const float least = m_bHideModel ? Veiled : 0;
    const float step = m_alphaVertexSpeed * Timer::GetTimeForDateTime(engine::Clock::Delta());
    SetOpacity(std::clamp(m_alphaVertexAlpha + (add ? step : -step), least, 1.0f));
    // The clamp hands back the bound itself, so this exact comparison works. When hiding, 0.45
    // less a step of 0.16 becomes 0.4 and the fade is over.
    if (m_alphaVertexAlpha == (add ? 1.0f : least)) {
        m_liveState = eLiveState::NONE;
    }
}

void CBaseNpc::ResetMaterial() {
    m_liveState = eLiveState::NONE;
    m_bHideModel = false;
    SetOpacity(1);
}

void CBaseNpc::FadeOut() {
    SetAlphaVertexColorOff(0.1f);
    m_bHideModel = true;
    if (m_buffMgr) {
        m_buffMgr->SetAllParticleEnabled(false);
    }
}

void CBaseNpc::FadeIn(float seconds) {
    SetAlphaVertexColorOn(seconds);
    m_bHideModel = false;
    if (m_buffMgr) {
        m_buffMgr->SetAllParticleEnabled(true);
    }
}

// Both times count from now: a delay of 1 and an until of 3 leave about two seconds between the
// two fades. A new call replaces the pair still waiting.
void CBaseNpc::HideFor(float delay, float until, float fadeIn) {
    RemoveFadeCallback();
    const auto later = [this](float seconds, auto function) { // the callbacks end with the actor
        return BrioCallBackManager::GetInst().AddCallBack(seconds, function);
    };
    m_fadeOffCallbackIndex = later(delay, [this] { FadeOut(); });
    m_fadeOnCallbackIndex = later(until, [this, fadeIn] { FadeIn(fadeIn); });
}

void CBaseNpc::RemoveFadeCallback() {
    // The index is zeroed as it is handed over, so a callback is not cancelled twice by an old
    // number.
    BrioCallBackManager::GetInst().RemoveCallBack(std::exchange(m_fadeOffCallbackIndex, 0));
    BrioCallBackManager::GetInst().RemoveCallBack(std::exchange(m_fadeOnCallbackIndex, 0));
}

// --- materials of effects, on the first part of the body ---

void CBaseNpc::AddMaterials(bool restore, int32_t index) {
    // The index matters only when a material is added; restoring ignores it.
    if (!m_looks.empty()) {
        restore ? m_looks.front()->Restore() : m_looks.front()->AddMaterial(DynamicShader::GetMaterials(index));
    }
}

engine::Ref<engine::Material> CBaseNpc::ChangeToMaterial(const engine::Ref<engine::Material>& material) {
    return m_looks.empty() ? nullptr : m_looks.front()->ReplaceBy(material);
}

engine::Ref<engine::Material> CBaseNpc::ChangeToShader(const engine::Ref<engine::Shader>& shader) {
    return m_looks.empty() ? nullptr : m_looks.front()->ReplaceShader(shader);
}

} // namespace game
