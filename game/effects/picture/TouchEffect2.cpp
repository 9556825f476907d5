/*
 * Loads an effect once, copies it onto a layer that a camera of its own draws, and moves the copy
 * under the pointer while that is down. Init has to come first; until its load has answered,
 * ForUpdate returns at once. The copy and the camera outlive scene changes and are switched on and
 * off together, so the extra camera costs nothing between touches.
 */
#include "game/effects/picture/TouchEffect2.hpp"

#include "engine/base/Clock.hpp"
#include "engine/input/Input.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/Template.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

namespace {

constexpr const char* Path = "resources/effect/other/toucheffect.x";
constexpr float DistanceToCam = 2;

} // namespace

void TouchEffect2::Init() {
    if (m_touchEffect) {
        return;
    }
    LoadHelp::LoadObject(Path, Path, LoadPriority::Normal, [this](const std::string& path, const auto& asset) {
        if (const auto source = asset.template As<engine::Template>()) {
            Stand(source->Root());
        } else {
            MyLog::LogError("加载资源失败:" + path);
        }
    });
}

void TouchEffect2::Stand(const engine::Object& source) {
    engine::Object& eye = engine::Object::Make("touchcam");
    eye.SurviveSceneChanges();
    m_cam = &eye.Add<engine::Camera>();
    m_cam->settings.depth = 100;
    // Only depth is cleared, so the picture drawn before stays visible behind the sparks.
    m_cam->settings.clear = engine::Camera::Clear::DepthOnly;
    m_cam->settings.layers = 1u << DEFINE::TOUCHEFFECT;
    m_cam->settings.fieldOfView = 40;
    m_cam->settings.farthest = DistanceToCam + 1;

    engine::Object& effect = engine::Copy(source);
    effect.SurviveSceneChanges();
    Common::SetObjectAlllayer(effect, DEFINE::TOUCHEFFECT);
    m_touchEffect = &effect;
    Switch(false);
}

void TouchEffect2::Switch(bool on) {
    m_cam->GetObject().SetActive(on);
    m_touchEffect->SetActive(on);
}

void TouchEffect2::ForUpdate() {
    constexpr double GoesOn = 1; // seconds after the finger has left
    if (!m_touchEffect || !m_cam) {
        return;
    }
    const bool down = engine::Input::PointerIsDown();
    // m_able still holds the last frame's state here, so this runs once a touch. It also cancels a
    // switch-off still pending from the touch before.
    if (down && !m_able) {
        Switch(true);
        m_closeAt = 0;
    }
    if (down) {
        const engine::Vector2 finger = engine::Input::PointerPosition();
        m_touchEffect->GetTransform().SetPosition(m_cam->ScreenToWorld(engine::Vector3(finger, DistanceToCam)));
    }
    if (std::exchange(m_able, down) != down) {
        for (auto* const layer : m_touchEffect->GetAllBelow<engine::ParticleSystem>()) {
            down ? layer->Play() : layer->Stop();
        }
        // Particles already born get time to fade: a finger lifted at 12.0 sets 13.0, and only
        // then are both objects switched off.
        m_closeAt = down ? 0 : engine::Clock::RealTime() + GoesOn;
    }
    if (m_closeAt != 0 && engine::Clock::RealTime() >= m_closeAt) {
        m_closeAt = 0;
        Switch(false);
    }
}

} // namespace game
