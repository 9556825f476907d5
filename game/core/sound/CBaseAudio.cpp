/*
 * Carries one sound or track through its states, driven by Update. The arriving clip leads to
 * Wait, the timer's end to Play, and the clip's end to Stop(), which picks Loop for another round
 * or a way to Finish. The base class keeps time, play count and volume, while CMusic and CSound
 * decide how the source starts, stops and is given back.
 */
#include "game/core/sound/CBaseAudio.hpp"

#include "engine/base/Random.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/ScreenTables.hpp"

namespace game {

CBaseAudio::CBaseAudio(engine::Source& source, const AudioContent& row, bool audible)
    : m_AudioSource(&source), m_row(row), m_bCanPlay(audible) {}

void CBaseAudio::Load() {
    // Random is in hundredths of a percent: 5000 becomes 50, so a draw of 50 still loads and one
    // of 51 finishes at once.
    const int32_t percent = static_cast<uint8_t>(m_row.Random / 100);
    if (percent < engine::Random::Between(0, 101)) {
        m_state = eAudioState::Finish;
        return;
    }
    LoadHelp::LoadObject(
        "", m_row.Path, LoadPriority::Normal,
        [self = engine::Ref<CBaseAudio>(this)](const std::string&, const engine::Ref<engine::Referable>& asset) {
            // The sound may have been removed while its clip was loading; the Ref is empty then. A
            // missing asset, or one of another kind, is passed on as a null clip, which ends the
            // sound.
            if (self) {
                self->LoadSoundCompleted(dynamic_cast<engine::Clip*>(asset.Get()));
            }
        },
        false, SavedInMemory());
}

void CBaseAudio::LoadSoundCompleted(const engine::Ref<engine::Clip>& clip) {
    if (m_state == eAudioState::Finish) {
        return; // stopped before it began
    }
    if (!clip || !m_AudioSource) {
        m_state = eAudioState::Finish;
        return;
    }
    m_AudioSource->SetClip(clip);
    m_state = eAudioState::Wait;
    m_pTimer.SetTimer(m_row.DelayTime);
}

void CBaseAudio::Update() {
    if (!m_AudioSource) {
        m_state = eAudioState::Finish;
        return;
    }
    switch (m_state) {
    case eAudioState::Wait:
        if (m_pTimer.IsExpired(false)) {
            WaitToPlay();
        }
        break;
    case eAudioState::Play:
        // The virtual Stop() decides what follows, so a clip that has run out and a stop from
        // outside take the same path.
        if (engine::Clock::RealTime() >= m_playedOut) {
            Stop();
        }
        break;
    case eAudioState::Stop:
        m_state = eAudioState::Finish;
        break;
    case eAudioState::Loop:
        m_pTimer.SetTimer(m_row.Interval);
        m_state = eAudioState::Wait;
        break;
    // Loading waits for the clip's callback, and CMusic::Update handles FadeOut after this call.
    default:
        break;
    }
}

void CBaseAudio::WaitToPlay() {
    const engine::Ref<engine::Clip>& clip = m_AudioSource->GetClip();
    if (!clip) {
        MyLog::LogError(engine::Concat(" WaitToPlay :: AudioSouce or Clip is null ! SoundID :  ", m_row.Key));
        m_state = eAudioState::Finish;
        return;
    }
    // A clip of 2.5 seconds begun at 100.0 is over at the first Update from 102.5 on.
    m_playedOut = engine::Clock::RealTime() + static_cast<double>(clip->Length());
    Play();
}

void CBaseAudio::Play() {
    ++m_nPlayCount;
    m_state = eAudioState::Play;
}

// Play has already counted the current round when Stop() asks. With a LoopCount of 3, counts 1 and
// 2 leave plays over and 3 does not; 0 still gives one play, as the question comes after it.
bool CBaseAudio::IsLoop() const {
    return m_row.LoopCount == -1 || m_nPlayCount < m_row.LoopCount;
}

float CBaseAudio::AudioVolume() const {
    return m_AudioSource ? m_AudioSource->Volume() : 0;
}

void CBaseAudio::SetAudioVolume(float volume) {
    m_volume = volume;
    // Goes through the switch so that a muted sound stays at 0 but remembers the volume for when
    // it is switched on.
    SetAudioEnabled(m_bCanPlay);
}

void CBaseAudio::SetAudioEnabled(bool audible) {
    m_bCanPlay = audible;
    if (m_AudioSource) {
        m_AudioSource->SetVolume(audible ? m_volume : 0);
    }
}

// --- music ---

void CMusic::LoadSoundCompleted(const engine::Ref<engine::Clip>& clip) {
    if (m_bHasInsertAnother) {
        return; // too late: it is fading out without ever having played
    }
    CBaseAudio::LoadSoundCompleted(clip);
    if (m_AudioSource) {
        m_AudioSource->SetLoops(m_row.LoopCount == -1);
    }
}

void CMusic::InsertAnotherMusic() {
    // Must be set before Stop(), which reads it to choose the fade.
    m_bHasInsertAnother = true;
    Stop();
}

bool CMusic::IsEnding() const {
    return m_state == eAudioState::FadeOut || m_state == eAudioState::Stop || m_state == eAudioState::Finish;
}

void CMusic::Play() {
    CBaseAudio::Play();
    SetAudioVolume(CGameConfig::GetInst().GetMaxMusicVolume());
    // An endless track still comes through here after each clip length, and must not be started
    // again while its source loops.
    if (!m_AudioSource->Playing()) {
        m_AudioSource->Play();
    }
}

// The source plays on, it loops by itself: a track falls silent by fading out or by being released.
void CMusic::Stop() {
    // The fade starts from what is heard now, so a second call during a fade goes on from the
    // volume reached, without a jump.
    m_fMaxVolume = AudioVolume();
    m_fLerpValue = 1;
    if (m_bHasInsertAnother) {
        m_state = eAudioState::FadeOut;
    } else {
        m_state = IsLoop() ? eAudioState::Loop : eAudioState::Stop;
    }
}

void CMusic::Update() {
    constexpr float FadeOutVelocity = 0.01f; // a frame

    // Runs first because it leaves FadeOut when the source is gone; the lines below rely on the
    // source.
    CBaseAudio::Update();
    if (m_state != eAudioState::FadeOut) {
        return;
    }
    m_fLerpValue -= FadeOutVelocity;
    // From 0.6 the first step gives 0.594, and silence comes after about a hundred. A muted track
    // is at 0 already and ends at the first step.
    SetAudioVolume(engine::Lerp(0.0f, m_fMaxVolume, m_fLerpValue));
    if (AudioVolume() <= 0) {
        m_AudioSource->Stop();
        m_state = eAudioState::Stop;
    }
}

void CMusic::Release() {
    if (m_AudioSource) {
        m_AudioSource->DestroyNow();
    }
}

// --- sounds ---

bool CSound::IsOn(const engine::Object& object) const {
    return m_AudioSource && m_AudioSource->GetObject().IsBelow(object);
}

void CSound::Play() {
    CBaseAudio::Play();
    SetAudioVolume(CGameConfig::GetInst().GetMaxSoundVolume());
    const bool endless = m_row.LoopCount == -1 && m_row.Interval <= 0; // rain goes on without a gap
    if (endless && m_AudioSource->Playing()) {
        return;
    }
    m_AudioSource->SetLoops(endless);
    m_AudioSource->Play(); // silent on an inactive object, but the time passes all the same
}

void CSound::Stop() {
    if (m_state == eAudioState::Loading || m_state == eAudioState::Wait) {
        m_state = eAudioState::Finish;
        return;
    }
    // The source is left alone here, so that an endless sound without an interval has no gap
    // between rounds.
    if (IsLoop()) {
        m_state = eAudioState::Loop;
        return;
    }
    if (m_AudioSource) {
        m_AudioSource->Stop();
    }
    m_state = eAudioState::Stop;
}

void CSound::Release() {
    if (m_AudioSource) {
        // CreateAudioSouce takes only a source that is both disabled and without a clip, so both
        // steps are needed.
        m_AudioSource->SetClip(nullptr);
        m_AudioSource->SetEnabled(false); // the next sound on the object takes it
    }
    if (released) {
        released(*this);
    }
}

} // namespace game
