// All sound goes through here: effects on scene objects and screens, and one music track at a time.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/core/Singleton.hpp"
#include "game/core/sound/CBaseAudio.hpp"

#include <functional>
#include <memory>

namespace game {

class CMusicManager : public SingletonObject<CMusicManager> {
public:
    void Init();   // once at the start
    void Update(); // once a frame, in every game state

    // Ids are rows of the sound table.

    // The track that plays fades out; one that is the same piece plays on instead.
    void CreateMusic(int32_t dwAudioID);
    // Nothing without an object, without such a row, or while sound is switched off; one without an end is silent then.
    // Keep the result in a Ref: a sound goes when it has ended, and then calls `released`.
    CSound* CreateSound(engine::Object* gameobj, int32_t uiSoundID, std::function<void(CSound&)> released = {});
    CSound* CreateUISound(int32_t dwAudioID);          // for screens
    void RemoveSound(const CSound& sound);             // at once, also one that would never end
    void RemoveSoundsOf(const engine::Object& object); // and of all below it: nobody inherits them

    // The player's switches, stored at once. Music falls silent but plays on, and so do sounds without an end; others
    // that play already end by themselves.
    bool GetMusicState() const { return m_musicEnabled; }
    void SetMusicState(bool enabled);
    bool GetSoundState() const { return m_soundEnabled; }
    void SetSoundState(bool enabled);

    void SetFollowObj(const engine::Ref<engine::Object>& object) { m_followObj = object; } // the ears go with it
    void SetView(const engine::Quaternion& view); // and look where the camera looks, so that left is left

private:
    void Remove(const std::vector<uint32_t>& indices);
    engine::Source& CreateAudioSouce(engine::Object& audioParent, float spatial);
    template <class T>
    T& Add(engine::Source& source, const AudioContent& row, bool audible);

    engine::OrderedMap<uint32_t, std::unique_ptr<CBaseAudio>> m_AudioDict; // all that live, by running number
    uint32_t m_nIndex = 0;
    bool m_musicEnabled = true;
    bool m_soundEnabled = true;

    engine::Ref<engine::Object> m_followObj;
    engine::Ref<engine::Object> m_AudioListenerObj;
    engine::Ref<engine::Object> m_musicSourceObj;
    engine::Ref<engine::Object> m_uiSourceObj;
};

} // namespace game
