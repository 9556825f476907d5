/*
 * Applies opacity, outline, flash and effect materials to the renderers of an actor's body, and
 * the first three also to the looks of its weapons. TakeBody collects the body's renderers, and
 * the setters reach them through ForAll. A fade only sets a direction and a speed; Update then
 * moves m_opacity step by step and passes it on. Hiding is a fade that stops at a floor, begun and
 * ended by two timed callbacks.
 */
#include "game/battle/body/ActorLooks.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/body/BodyLook.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/core/time/BrioCallBackManager.hpp"

#include <cfloat>

namespace game {

ActorLooks::ActorLooks(CBaseNpc& npc) : m_npc(npc) {}

ActorLooks::~ActorLooks() = default;

template <class Function>
void ActorLooks::ForAll(const Function& function) const {
    for (const auto& look : m_looks) {
        function(*look);
    }
    // The weapons' looks are asked for anew on each call, so a change of weapons needs no
    // bookkeeping here.
    for (BodyLook* const look : m_npc.Weapons().Looks()) {
        function(*look);
    }
}

void ActorLooks::TakeBody(engine::Object& body) {
    m_looks.clear();
    for (const auto& child : body.Children()) {
        auto* const renderer = child->Get<engine::SkinnedRenderer>();
        // Parts with this tag are left as they are and take no part in fades, rims or flashes.
        if (renderer && child->Tag() != DEFINE::OTHER_SKINNED) {
            renderer->SetEnabled(true);
            m_looks.push_back(std::make_unique<BodyLook>(*renderer));
            if (m_npc.NpcSort() == eNpcSort::Avatar) {
                m_looks.back()->SetShader(DynamicShader::GetShader(BodyLook::Hero));
            }
        }
    }
    m_opacity = 1;
    m_outline = {};
}

void ActorLooks::LetGoOfBody() {
    m_looks.clear();
}

void ActorLooks::Release() {
    ForgetHiding();
    LetGoOfBody();
    m_fade = eLiveState::NONE;
    m_hides = false;
}

void ActorLooks::SetOpacity(float opacity) {
    // Kept without the veil, so that the two change independently: opacity 0.4 under a veil of 0.5
    // gives 0.2, and lifting the veil gives 0.4 again.
    m_opacity = opacity;
    ForAll([&](BodyLook& look) { look.SetOpacity(opacity * m_veil); });
}

void ActorLooks::SetVeil(float veil) {
    if (veil != m_veil) {
        m_veil = veil;
        SetOpacity(m_opacity);
    }
}

void ActorLooks::SetOutline(engine::Color colour) {
    m_outline = colour;
    ForAll([&](BodyLook& look) { look.SetOutline(colour); });
}

void ActorLooks::LookLikeBody(BodyLook& look) const {
    if (m_outline) {
        look.SetOutline(*m_outline);
    }
    look.SetOpacity(m_opacity * m_veil);
}

void ActorLooks::SetFlash(float strength) {
    ForAll([&](BodyLook& look) { look.SetFlash(strength); });
}

// --- fades ---

void ActorLooks::StartFade(eLiveState state, float seconds) {
    // A fade that already runs in the same direction keeps its speed; the new seconds are ignored.
    if (m_npc.Fades() && m_fade != state) {
        m_fade = state;
        // 0.1 seconds give a speed of 10; FLT_MIN keeps zero seconds from dividing by zero.
        m_fadeSpeed = 1 / std::max(seconds, FLT_MIN);
        m_npc.Body().SetFootEffect(state == eLiveState::Grow);
    }
}

void ActorLooks::Vanish(float seconds) {
    if (m_npc.Fades()) {
        m_npc.Signs().HpComponentEnable(false);
    }
    StartFade(eLiveState::Fade, seconds);
}

void ActorLooks::Appear(float seconds) {
    StartFade(eLiveState::Grow, seconds);
}

void ActorLooks::Update() {
    if (m_fade == eLiveState::NONE) {
        return;
    }
    constexpr float Hidden = 0.4f; // who hides is still seen a little
    const bool grows = m_fade == eLiveState::Grow;
    const float least = m_hides ? Hidden : 0;
    const float step = m_fadeSpeed * Timer::GetTimeForDateTime(engine::Clock::Delta());
    SetOpacity(std::clamp(m_opacity + (grows ? step : -step), least, 1.0f));
    // The clamp returns the bound itself once it is passed, so this exact comparison is met and
    // the fade ends.
    if (m_opacity == (grows ? 1.0f : least)) {
        m_fade = eLiveState::NONE;
    }
}

void ActorLooks::ShowAtOnce() {
    m_fade = eLiveState::NONE;
    m_hides = false;
    SetOpacity(1);
}

// --- hiding ---

void ActorLooks::Hide() {
    Vanish(0.1f);
    // Update reads this in each frame, so the fade just begun stops at 0.4 instead of 0.
    m_hides = true;
    m_npc.Buffs().SetAllParticleEnabled(false);
}

void ActorLooks::ShowAgain(float seconds) {
    Appear(seconds);
    m_hides = false;
    m_npc.Buffs().SetAllParticleEnabled(true);
}

void ActorLooks::HideFor(float delay, float until, float fadeIn) {
    // Else the end of an earlier hiding could show the actor in the midst of this one. Both times
    // count from now: a delay of 1 and an until of 3 hide it for two seconds.
    ForgetHiding();
    const auto later = [](float seconds, auto function) { // the callbacks end with the actor
        return BrioCallBackManager::GetInst().AddCallBack(seconds, function);
    };
    m_hideCallback = later(delay, [this] { Hide(); });
    m_showCallback = later(until, [this, fadeIn] { ShowAgain(fadeIn); });
}

// Stops only what is still to come: an actor already hidden stays so until something else shows
// it.
void ActorLooks::ForgetHiding() {
    BrioCallBackManager::GetInst().RemoveCallBack(std::exchange(m_hideCallback, 0));
    BrioCallBackManager::GetInst().RemoveCallBack(std::exchange(m_showCallback, 0));
}

// --- materials of effects ---

void ActorLooks::AddMaterial(int32_t index) {
    if (!m_looks.empty()) {
        m_looks.front()->AddMaterial(DynamicShader::GetMaterials(index));
    }
}

void ActorLooks::RestoreMaterials() {
    if (!m_looks.empty()) {
        m_looks.front()->Restore();
    }
}

engine::Ref<engine::Material> ActorLooks::ReplaceBy(const engine::Ref<engine::Material>& material) {
    return m_looks.empty() ? nullptr : m_looks.front()->ReplaceBy(material);
}

engine::Ref<engine::Material> ActorLooks::ReplaceShader(const engine::Ref<engine::Shader>& shader) {
    return m_looks.empty() ? nullptr : m_looks.front()->ReplaceShader(shader);
}

} // namespace game
