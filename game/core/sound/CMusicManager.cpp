/*
 * Owns the sounds and tracks that live, keyed by a running number, and moves them on once a frame.
 * The Create methods look up the row, pick a source, add the object to the map and start its
 * loading; Update later drops those that have finished. Every removal goes through Remove, which
 * gives the source back. Init must come first, because music and screen sounds need the lasting
 * objects it makes.
 */
#include "game/core/sound/CMusicManager.hpp"

#include "engine/scene/Object.hpp"
#include "engine/store/Store.hpp"
#include "game/core/CorePort.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"

namespace game {

namespace {

constexpr const char* MusicKey = "Music";
constexpr const char* SoundKey = "Sound";

// Stored is whether it is switched off.
bool ReadSwitch(const char* key) {
    // Anything but a stored 1 counts as switched on.
    return engine::Store::GetInt(key) != 1;
}

void StoreSwitch(const char* key, bool enabled) {
    engine::Store::SetInt(key, enabled ? 0 : 1);
}

bool IsEndless(const AudioContent& row) {
    return row.LoopCount == -1;
}

engine::Object& MakeLasting(const char* name) {
    engine::Object& object = engine::Object::Make(name);
    object.SurviveSceneChanges();
    return object;
}

} // namespace

void CMusicManager::Init() {
    m_musicEnabled = ReadSwitch(MusicKey);
    m_soundEnabled = ReadSwitch(SoundKey);
    m_musicSourceObj = &MakeLasting("MusicSource");
    m_AudioListenerObj = &MakeLasting("AudioListener");
    m_AudioListenerObj->Add<engine::Listener>();
    m_uiSourceObj = &MakeLasting("UISoundSource");
}

void CMusicManager::Update() {
    // Gathered first and removed after the loop, because Remove changes the map that is being
    // walked.
    std::vector<uint32_t> finished;
    for (auto& [index, audio] : m_AudioDict) {
        audio->Update();
        if (audio->AudioState() == eAudioState::Finish) {
            finished.push_back(index);
        }
    }
    // Only the position is taken over; the rotation comes from SetView. Without an active object
    // to follow, the ears stay where they were.
    if (m_followObj && m_followObj->ActiveInScene() && m_AudioListenerObj) {
        m_AudioListenerObj->GetTransform().SetPosition(m_followObj->GetTransform().Position());
    }
    Remove(finished);
}

void CMusicManager::SetView(const engine::Quaternion& view) {
    if (m_AudioListenerObj) {
        m_AudioListenerObj->GetTransform().SetRotation(view);
    }
}

void CMusicManager::Remove(const std::vector<uint32_t>& indices) {
    for (const uint32_t index : indices) {
        if (std::unique_ptr<CBaseAudio>* const found = m_AudioDict.Find(index)) { // a listener may have removed it
            // Taken out of the map before Release, whose `released` listener may call the manager
            // again. A RemoveSound for the same sound then finds nothing, and the object lives
            // until this block ends.
            const std::unique_ptr<CBaseAudio> audio = std::move(*found);
            m_AudioDict.Remove(index);
            audio->Release();
        }
    }
}

void CMusicManager::RemoveSound(const CSound& sound) {
    for (auto& [index, audio] : m_AudioDict) {
        if (audio.get() == &sound) {
            // Leaves at once, since the map has changed under the loop.
            return Remove({index});
        }
    }
}

void CMusicManager::RemoveSoundsOf(const engine::Object& object) {
    std::vector<uint32_t> found;
    for (auto& [index, audio] : m_AudioDict) {
        // Music fails this cast and is never removed by way of an object.
        const auto* const sound = dynamic_cast<const CSound*>(audio.get());
        if (sound && sound->IsOn(object)) {
            found.push_back(index);
        }
    }
    Remove(found);
}

void CMusicManager::CreateMusic(int32_t dwAudioID) {
    const AudioContent* const row = HolderManager::m_AudioHolder.GetStaticInfo(dwAudioID);
    if (!row || !m_musicSourceObj) {
        return;
    }
    for (auto& [index, audio] : m_AudioDict) {
        auto* const music = dynamic_cast<CMusic*>(audio.get());
        if (!music) {
            continue;
        }
        // A track that is already fading does not count as the same piece: asking for it again
        // starts a fresh one beside the old.
        if (music->AudioLoader().Path == row->Path && !music->IsEnding()) {
            return;
        }
        music->InsertAnotherMusic();
    }
    // Made even while music is off, only silent, so that SetMusicState can make it heard later.
    Add<CMusic>(CreateAudioSouce(*m_musicSourceObj, 0), *row, m_musicEnabled).Load();
}

CSound* CMusicManager::CreateSound(engine::Object* gameobj, int32_t uiSoundID, std::function<void(CSound&)> released) {
    const AudioContent* const row = gameobj ? HolderManager::m_AudioHolder.GetStaticInfo(uiSoundID) : nullptr;
    // With sound off, an endless sound is still made, silent, for SetSoundState to raise later; a
    // finite one is refused. A null object ends here too, as its row is null.
    if (!row || (!m_soundEnabled && !IsEndless(*row))) {
        return nullptr;
    }
    // Screen sounds have no place in the scene, so they are not spatial.
    const float spatial = gameobj == m_uiSourceObj.Get() ? 0 : 1;
    CSound& sound = Add<CSound>(CreateAudioSouce(*gameobj, spatial), *row, m_soundEnabled);
    sound.released = std::move(released);
    // The chance in the row may finish the sound right here. The caller still gets it, and the
    // next Update removes it and calls `released`.
    sound.Load();
    return &sound;
}

CSound* CMusicManager::CreateUISound(int32_t dwAudioID) {
    return CreateSound(m_uiSourceObj.Get(), dwAudioID);
}

void CMusicManager::SetMusicState(bool enabled) {
    StoreSwitch(MusicKey, enabled);
    m_musicEnabled = enabled;
    for (auto& [index, audio] : m_AudioDict) {
        if (auto* const music = dynamic_cast<CMusic*>(audio.get())) {
            music->SetAudioEnabled(enabled);
        }
    }
}

void CMusicManager::SetSoundState(bool enabled) {
    StoreSwitch(SoundKey, enabled);
    m_soundEnabled = enabled;
    corePort.RainOrSnow.OpenOrCloseAll(enabled);
    for (auto& [index, audio] : m_AudioDict) {
        // Endless music passes the first test as well, so the cast keeps it out: it obeys its own
        // switch.
        if (IsEndless(audio->AudioLoader()) && !dynamic_cast<CMusic*>(audio.get())) {
            audio->SetAudioEnabled(enabled);
        }
    }
}

// Sources that have done their work wait on their object, disabled and without a clip.
engine::Source& CMusicManager::CreateAudioSouce(engine::Object& audioParent, float spatial) {
    engine::Source* source = nullptr;
    for (engine::Source* const each : audioParent.GetAllBelow<engine::Source>(engine::Object::Find::Active)) {
        if (!each->Enabled() && !each->GetClip()) {
            source = each;
            break;
        }
    }
    if (!source) {
        source = &audioParent.Add<engine::Source>();
    }
    // Marks the source as taken while its clip is still loading; otherwise a second sound on the
    // same object could pick it too.
    source->SetEnabled(true);
    source->SetSpatial(spatial);
    return *source;
}

// The map takes over the pointer, not the object, so the returned reference holds until the entry
// is removed. Numbers start at 1.
template <class T>
T& CMusicManager::Add(engine::Source& source, const AudioContent& row, bool audible) {
    auto audio = std::make_unique<T>(source, row, audible);
    T& added = *audio;
    m_AudioDict.Add(++m_nIndex, std::move(audio));
    return added;
}

} // namespace game
