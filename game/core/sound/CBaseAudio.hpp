// Sounds and music tracks that play: each loads its clip, waits, plays it as often as its row in the sound table says,
// and finishes. CMusicManager makes them, updates them and takes them away.
#pragma once

#include "engine/audio/Source.hpp"
#include "game/core/time/Timer.hpp"

#include <cstdint>
#include <functional>

namespace game {

struct AudioContent;

enum class eAudioState { Loading = 0, Wait = 1, FadeOut = 3, Play = 4, Stop = 5, Loop = 6, Finish = 7 };

class CBaseAudio : public engine::Referable {
public:
    CBaseAudio(engine::Source& source, const AudioContent& row, bool audible);

    void Load(); // asks for the clip, unless the row's chance says no
    virtual void Play();
    // One that has plays left goes on after its interval; one that has not begun never does.
    virtual void Stop() = 0;
    virtual void Update();
    virtual void Release() = 0; // gives its source back

    const AudioContent& AudioLoader() const { return m_row; }
    eAudioState AudioState() const { return m_state; }
    bool IsPlay() const { return m_state == eAudioState::Play; }
    bool IsLoop() const; // has plays left

    float AudioVolume() const; // what is heard: 0 while it is switched off
    void SetAudioVolume(float volume);
    void SetAudioEnabled(bool audible);

protected:
    virtual bool SavedInMemory() const = 0; // the clip stays loaded for the next time
    virtual void LoadSoundCompleted(const engine::Ref<engine::Clip>& clip);

    engine::Ref<engine::Source> m_AudioSource; // its object may go at any time; then nothing happens any more
    const AudioContent& m_row;
    eAudioState m_state = eAudioState::Loading;

private:
    void WaitToPlay();

    Timer m_pTimer;         // of the present wait
    double m_playedOut = 0; // real time: a clip sounds as long as it is, however fast the game runs
    bool m_bCanPlay;
    float m_volume = 0;
    int32_t m_nPlayCount = 0;
};

class CMusic : public CBaseAudio {
public:
    using CBaseAudio::CBaseAudio;

    void InsertAnotherMusic(); // another track takes its place: it fades out
    bool IsEnding() const;

    void Play() override;
    void Stop() override;
    void Update() override;
    void Release() override;

protected:
    bool SavedInMemory() const override { return false; }
    void LoadSoundCompleted(const engine::Ref<engine::Clip>& clip) override;

private:
    bool m_bHasInsertAnother = false;
    float m_fLerpValue = 0; // 1 to 0 while it fades
    float m_fMaxVolume = 0; // where the fade began
};

class CSound : public CBaseAudio {
public:
    using CBaseAudio::CBaseAudio;
    std::function<void(CSound&)> released; // for whoever keeps a list of its sounds

    bool IsOn(const engine::Object& object) const; // or below it

    void Play() override;
    void Stop() override;
    void Release() override;

protected:
    bool SavedInMemory() const override { return true; }
};

} // namespace game
