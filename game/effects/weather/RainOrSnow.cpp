/*
 * Turns the objects a scene has below "weather" into running weather with its sound. ResetState
 * sets the scene and StartRain whom to follow; the next ForUpdate then runs Begin once, which
 * opens each kind found, and later updates only count towards the next thunder. Find looks up the
 * scene's objects by the names in Kinds, so a kind without an object stays off. SetLeaveState puts
 * every member back to its default, so a scene has to be set again before anything can begin.
 */
#include "game/effects/weather/RainOrSnow.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/effects/camera/WeatherCommon.hpp"
#include "game/effects/weather/RainManage.hpp"

namespace game {

using engine::Object;

namespace {

// One row for each weather type. A kind with drops is run by RainManage; one without is an object
// to switch on or off, except thunder and ground, which have rules of their own.
struct Kind {
    eWeatherType type;
    const char* name;
    int32_t sound = 0; // AudioContent
    const char* drops = nullptr;
    float speed = 0; // of the drops, metres a second
};
constexpr Kind Kinds[] = {
    {eWeatherType::THUNDER, "thunder", 3046},
    {eWeatherType::RAIN, "rain", 3044, DEFINE::ASSETBUNDLE_PATH_RAIN, 10},
    {eWeatherType::SNOW, "snow", 3045, DEFINE::ASSETBUNDLE_PATH_SNOW, 5},
    {eWeatherType::HAIL, "hail"},
    {eWeatherType::OTHER, "other"},
    {eWeatherType::GROUND, "ground"},
};

// Every value of eWeatherType needs a row in Kinds, for the result of the search is used
// unchecked.
const Kind& About(eWeatherType type) {
    return *std::ranges::find(Kinds, type, &Kind::type);
}

} // namespace

// --- a place ---

void RainOrSnow::ResetState(Object* scene) {
    // Has to come first: it resets all members and would wipe out the new scene.
    SetLeaveState();
    m_sceneObject = scene;
}

void RainOrSnow::StartRain(Object& followed, Object& camera) {
    m_followTran = &followed;
    m_followCam = &camera;
    m_state = eWeatherState::Init;
}

void RainOrSnow::ForUpdate() {
    if (m_state == eWeatherState::Init) {
        Begin();
    } else if (m_state == eWeatherState::Update && m_thunders) {
        UpdateThunder();
    }
}

void RainOrSnow::Begin() {
    m_state = eWeatherState::Update;
    for (const Kind& kind : Kinds) {
        if (Find(kind.type)) {
            OpenOrCloseWeatherType(kind.type, true);
        }
    }
    // OpenOrCloseWeatherType leaves the ground alone, so it is set here: it shows only where the
    // place has rain, not for snow or hail.
    if (Object* const ground = Find(eWeatherType::GROUND)) {
        ground->SetActive(Find(eWeatherType::RAIN));
    }
    OpenOrCloseAll(true);
}

void RainOrSnow::SetLeaveState() {
    // The sound and the flash are ended before the reset, which drops the references needed to
    // reach them.
    OpenOrCloseAll(false);
    if (m_cube) {
        m_cube->Destroy();
    }
    *this = RainOrSnow();
}

// --- its kinds ---

Object* RainOrSnow::Find(eWeatherType kind) const {
    return m_sceneObject ? m_sceneObject->Child(engine::Concat("weather/", About(kind).name)) : nullptr;
}

bool RainOrSnow::OpenOrCloseWeatherType(eWeatherType type, bool open) {
    const Kind& kind = About(type);
    Object* const object = Find(type);
    // Thunder needs no object here and answers false even though it was switched. Each switch also
    // starts the wait anew, with 2 to 10 seconds until the first clap.
    if (type == eWeatherType::THUNDER) {
        m_thunders = open;
        m_nowTime = 0;
        m_randomThunderTime = engine::Random::Between(2.0f, 10.0f);
        return false;
    }
    if (!object || type == eWeatherType::GROUND) {
        return false;
    }
    if (!kind.drops) {
        object->SetActive(open);
    } else if (open && m_followTran && m_followCam) {
        object->GetOrAdd<RainManage>().OpenRain(*m_followTran, *m_followCam, kind.drops, kind.speed);
    } else if (RainManage* const drops = object->Get<RainManage>()) {
        drops->CloseRain();
    }
    return true;
}

void RainOrSnow::OpenOrCloseAll(bool open) {
    if (!open) {
        if (m_audioSourceRain) {
            CMusicManager::GetInst().RemoveSound(*m_audioSourceRain);
        }
        return;
    }
    for (const eWeatherType type : {eWeatherType::RAIN, eWeatherType::SNOW}) {
        // One sound serves the whole place. Rain is asked first, so a place with rain and snow
        // sounds of rain, and a second Begin does not add another.
        if (Find(type) && !m_audioSourceRain) {
            m_audioSourceRain = CMusicManager::GetInst().CreateSound(m_followCam.Get(), About(type).sound);
        }
    }
}

void RainOrSnow::UpdateThunder() {
    m_nowTime += engine::Clock::Delta();
    if (m_nowTime > m_randomThunderTime) {
        m_nowTime = 0;
        m_randomThunderTime = static_cast<float>(engine::Random::Between(1, 10));
        Thunder();
    }
}

void RainOrSnow::Thunder() {
    constexpr float Brightness = 0.5f, Seconds = 0.325f;
    if (m_state != eWeatherState::Update || !m_followCam) {
        return;
    }
    // The flash is made at the first thunder and kept for the later ones. Each time its colour
    // goes back to half strength, as the fade takes it down to 0 in about a third of a second.
    if (!m_cube) {
        m_cube = WeatherCommon::CreateCameraFadeObject(engine::Mesh::Quad(), m_followCam.Get(),
                                                       DEFINE::SHADER_VERTLIT_SCREEN_ADD_3000);
    }
    if (m_cube) {
        m_cube->Get<engine::Renderer>()->GetMaterial()->SetColor("_Color", {1, 1, 1, Brightness});
        WeatherCommon::AlphaFadeTo(m_cube.Get(), Seconds, 0, true, [flash = m_cube] { flash->SetActive(false); });
    }
    CMusicManager::GetInst().CreateSound(m_followCam.Get(), About(eWeatherType::THUNDER).sound);
}

} // namespace game
