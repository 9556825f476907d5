// The weather of a place, around whom its camera follows: drops that fall, hail, a wet ground, thunder, and how it all
// sounds. A place has what its scene names: an object for each kind stands below "weather".
#pragma once

#include "engine/base/Ref.hpp"
#include "game/core/Singleton.hpp"

namespace engine {
class Object;
} // namespace engine

namespace game {

class CSound;

enum class eWeatherType { THUNDER = 1, RAIN = 2, SNOW = 4, HAIL = 8, OTHER = 16, GROUND = 32 };

class RainOrSnow : public SingletonObject<RainOrSnow> {
public:
    // --- a place ---

    void ResetState(engine::Object* scene); // another one; its weather waits for somebody to fall around
    void StartRain(engine::Object& followed, engine::Object& camera); // begins with the next update, or goes with him
    void ForUpdate();                                                 // once a frame
    void SetLeaveState();                                             // everything ends

    // --- its kinds ---

    // What falls already goes on falling. False when the place has no such thing to show or to hide.
    bool OpenOrCloseWeatherType(eWeatherType kind, bool open);
    void OpenOrCloseAll(bool open); // only what one hears all the time
    void Thunder();                 // a flash and a clap, now

private:
    engine::Object* Find(eWeatherType kind) const;
    void Begin();
    void UpdateThunder();

    engine::Ref<engine::Object> m_sceneObject;
    engine::Ref<engine::Object> m_followTran;
    engine::Ref<engine::Object> m_followCam;
    engine::Ref<engine::Object> m_cube; // the flash, before the camera
    engine::Ref<CSound> m_audioSourceRain;
    enum class eWeatherState { None, Init, Update } m_state = eWeatherState::None;
    bool m_thunders = false;
    float m_nowTime = 0; // since the last clap
    float m_randomThunderTime = 0;
};

} // namespace game
