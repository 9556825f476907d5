#include "engine/audio/Speakers.hpp"

#include "engine/audio/OggReader.hpp"
#include "engine/audio/Source.hpp"
#include "engine/base/Log.hpp"

#include <al.h>
#include <alc.h>

namespace engine {

namespace {

// A sound is handed to the card in pieces, at most one a frame, so that long music costs no more than a step. The
// pieces in store last through a frame that takes long.
constexpr int Pieces = 4;
constexpr int PiecesASecond = 2;

class Voice {
public:
    explicit Voice(Source& source) : m_source(&source), m_clip(source.GetClip()), m_reader(m_clip->File()) {
        alGenSources(1, &m_voice);
        alGenBuffers(Pieces, m_pieces);
        m_free.assign(m_pieces, m_pieces + Pieces);
        alSourcei(m_voice, AL_SOURCE_RELATIVE, AL_TRUE); // loudness is reckoned by the source itself
        Update();
    }
    ~Voice() {
        alSourceStop(m_voice);
        alSourcei(m_voice, AL_BUFFER, 0);
        alDeleteSources(1, &m_voice);
        alDeleteBuffers(Pieces, m_pieces);
    }
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    bool Plays(const Source& source) const { return m_source.Get() == &source; }
    bool Ended() const { return !m_source || !m_source->Playing(); }

    void Update() {
        ALint played = 0;
        alGetSourcei(m_voice, AL_BUFFERS_PROCESSED, &played);
        for (; played > 0; --played) {
            alSourceUnqueueBuffers(m_voice, 1, &m_free.emplace_back());
        }
        if (!m_free.empty()) {
            QueuePiece();
        }
        alSourcef(m_voice, AL_GAIN, m_source->Loudness());
        ALint state = 0;
        alGetSourcei(m_voice, AL_SOURCE_STATE, &state);
        if (state != AL_PLAYING && m_free.size() < Pieces) { // also when the store ran out
            alSourcePlay(m_voice);
        }
    }

private:
    void QueuePiece() {
        const size_t wanted = static_cast<size_t>(m_reader.Rate() / PiecesASecond * m_reader.Channels());
        std::vector<int16_t> samples = m_reader.Read(wanted);
        if (samples.size() < wanted && m_source->Loops()) { // without a gap
            m_reader.Rewind();
            const std::vector<int16_t> more = m_reader.Read(wanted - samples.size());
            samples.insert(samples.end(), more.begin(), more.end());
        }
        if (samples.empty()) {
            return;
        }
        alBufferData(m_free.back(), m_reader.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                     static_cast<ALsizei>(samples.size() * sizeof(int16_t)), m_reader.Rate());
        alSourceQueueBuffers(m_voice, 1, &m_free.back());
        m_free.pop_back();
    }

    Ref<Source> m_source;
    Ref<Clip> m_clip; // which the reader reads
    OggReader m_reader;
    ALuint m_voice = 0;
    ALuint m_pieces[Pieces] = {};
    std::vector<ALuint> m_free;
};

struct Card {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::vector<std::unique_ptr<Voice>> voices;
};
Card card;

} // namespace

void Speakers::Start() {
    Stop();
    card.device = alcOpenDevice(nullptr);
    card.context = card.device ? alcCreateContext(card.device, nullptr) : nullptr;
    if (!card.context) {
        Log::Info("Speakers: there is no sound card, the game is silent");
        Stop();
        return;
    }
    alcMakeContextCurrent(card.context);
}

void Speakers::Stop() {
    card.voices.clear();
    if (card.context) {
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(card.context);
    }
    if (card.device) {
        alcCloseDevice(card.device);
    }
    card.context = nullptr;
    card.device = nullptr;
}

void Speakers::Update() {
    std::erase_if(card.voices, [](const std::unique_ptr<Voice>& voice) { return voice->Ended(); });
    for (const std::unique_ptr<Voice>& voice : card.voices) {
        voice->Update();
    }
}

void Speakers::SetMuted(bool muted) {
    if (card.context) {
        alListenerf(AL_GAIN, muted ? 0 : 1);
    }
}

int Speakers::Voices() {
    return static_cast<int>(card.voices.size());
}

void Speakers::Play(Source& source) {
    std::erase_if(card.voices, [&](const std::unique_ptr<Voice>& voice) { return voice->Plays(source); });
    if (card.context) {
        card.voices.push_back(std::make_unique<Voice>(source));
    }
}

} // namespace engine
