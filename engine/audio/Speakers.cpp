#include "engine/audio/Speakers.hpp"

#include "engine/audio/OggReader.hpp"
#include "engine/audio/Source.hpp"
#include "engine/base/Log.hpp"

#include <al.h>
#include <alc.h>
#include <fcntl.h>
#include <unistd.h>

namespace engine {

namespace {

// Longer clips are handed to the card in pieces, at most one a frame, so that long music costs no more than a step. The
// pieces in store last through a frame that takes long. Shorter ones are decoded once, for all who play them.
constexpr int Pieces = 4;
constexpr int PiecesASecond = 2;
constexpr float ShortClip = 4; // seconds

constexpr size_t MostVoices = 32;

void Fill(ALuint buffer, const OggReader& reader, const std::vector<int16_t>& samples) {
    alBufferData(buffer, reader.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof(int16_t)), reader.Rate());
}

int starts = 0; // of the card

// All samples of a short clip. Goes with the clip, or with the card.
struct Samples {
    explicit Samples(const Clip& clip) {
        OggReader reader(clip.File());
        alGenBuffers(1, &buffer);
        Fill(buffer, reader,
             reader.Read(static_cast<size_t>(std::ceil(reader.Seconds() * reader.Rate())) *
                         static_cast<size_t>(reader.Channels())));
    }
    ~Samples() {
        if (start == starts) {
            alDeleteBuffers(1, &buffer);
        }
    }
    Samples(const Samples&) = delete;
    Samples& operator=(const Samples&) = delete;

    static ALuint Of(Clip& clip) {
        auto samples = std::static_pointer_cast<Samples>(clip.OnCard);
        if (!samples || samples->start != starts) {
            samples = std::make_shared<Samples>(clip);
            clip.OnCard = samples;
        }
        return samples->buffer;
    }

    ALuint buffer = 0;
    int start = starts;
};

class Voice {
public:
    explicit Voice(Source& source) : m_source(&source), m_clip(source.GetClip()) {
        alGenSources(1, &m_voice);
        alSourcei(m_voice, AL_SOURCE_RELATIVE, AL_TRUE); // loudness is reckoned by the source itself
    }
    virtual ~Voice() {
        alSourceStop(m_voice);
        alSourcei(m_voice, AL_BUFFER, 0);
        alDeleteSources(1, &m_voice);
    }
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    bool Plays(const Source& source) const { return m_source.Get() == &source; }
    bool Ended() const { return !m_source || !m_source->Playing(); }
    float Loudness() const { return m_source ? m_source->Loudness() : 0; }
    virtual void Update() {
        const float side = m_source->Side();
        alSourcef(m_voice, AL_GAIN, m_source->Loudness());
        alSource3f(m_voice, AL_POSITION, side, 0, -std::sqrt(1 - side * side)); // clips with two channels ignore it
    }

protected:
    Ref<Source> m_source;
    Ref<Clip> m_clip; // which is being read
    ALuint m_voice = 0;
};

class ShortVoice final : public Voice {
public:
    explicit ShortVoice(Source& source) : Voice(source) {
        alSourcei(m_voice, AL_BUFFER, static_cast<ALint>(Samples::Of(*m_clip)));
        Update();
        alSourcePlay(m_voice);
    }
    void Update() override {
        alSourcei(m_voice, AL_LOOPING, m_source->Loops());
        Voice::Update();
    }
};

class LongVoice final : public Voice {
public:
    explicit LongVoice(Source& source) : Voice(source), m_reader(m_clip->File()) {
        alGenBuffers(Pieces, m_pieces);
        m_free.assign(m_pieces, m_pieces + Pieces);
        Update();
    }
    ~LongVoice() override {
        alSourceStop(m_voice);
        alSourcei(m_voice, AL_BUFFER, 0);
        alDeleteBuffers(Pieces, m_pieces);
    }

    void Update() override {
        ALint played = 0;
        alGetSourcei(m_voice, AL_BUFFERS_PROCESSED, &played);
        for (; played > 0; --played) {
            alSourceUnqueueBuffers(m_voice, 1, &m_free.emplace_back());
        }
        if (!m_free.empty()) {
            QueuePiece();
        }
        Voice::Update();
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
        if (!samples.empty()) {
            Fill(m_free.back(), m_reader, samples);
            alSourceQueueBuffers(m_voice, 1, &m_free.back());
            m_free.pop_back();
        }
    }

    OggReader m_reader;
    ALuint m_pieces[Pieces] = {};
    std::vector<ALuint> m_free;
};

struct Card {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::vector<std::unique_ptr<Voice>> voices;
    bool muted = false;
};
Card card;

// Many voices at once are each a little softer, so that their sum does not overdrive the card.
void SetWhole() {
    constexpr float Room = 1.9f;
    float power = 0;
    for (const std::unique_ptr<Voice>& voice : card.voices) {
        power += voice->Loudness() * voice->Loudness();
    }
    alListenerf(AL_GAIN, card.muted ? 0 : std::min(1.0f, Room / std::sqrt(std::max(power, 0.01f))));
}

// Where there is no sound card, libraries write a dozen alarming lines about it; one of our own is enough.
class QuietLibraries {
public:
    QuietLibraries() : m_errors(dup(STDERR_FILENO)) {
        if (const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC); nowhere >= 0) {
            dup2(nowhere, STDERR_FILENO);
            close(nowhere);
        }
    }
    ~QuietLibraries() {
        if (m_errors >= 0) {
            dup2(m_errors, STDERR_FILENO);
            close(m_errors);
        }
    }
    QuietLibraries(const QuietLibraries&) = delete;

private:
    const int m_errors;
};

} // namespace

void Speakers::Start() {
    Stop();
    {
        const QuietLibraries quiet;
        card.device = alcOpenDevice(nullptr);
    }
    card.context = card.device ? alcCreateContext(card.device, nullptr) : nullptr;
    if (!card.context) {
        Log::Info("Speakers: there is no sound card, the game is silent");
        Stop();
        return;
    }
    alcMakeContextCurrent(card.context);
    ++starts;
}

void Speakers::Stop() {
    card.voices.clear();
    if (card.context) {
        ++starts; // what clips keep on the card goes with it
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
    if (card.context) {
        SetWhole();
    }
}

void Speakers::SetMuted(bool muted) {
    card.muted = muted;
    if (card.context) {
        SetWhole();
    }
}

int Speakers::Voices() {
    return static_cast<int>(card.voices.size());
}

void Speakers::Play(Source& source) {
    std::erase_if(card.voices, [&](const std::unique_ptr<Voice>& voice) { return voice->Plays(source); });
    if (!card.context) {
        return;
    }
    if (card.voices.size() >= MostVoices) { // the softest one is missed least
        const auto softest =
            std::ranges::min_element(card.voices, {}, [](const auto& voice) { return voice->Loudness(); });
        if ((*softest)->Loudness() > source.Loudness()) {
            return;
        }
        card.voices.erase(softest);
    }
    if (source.GetClip()->Length() <= ShortClip) {
        card.voices.push_back(std::make_unique<ShortVoice>(source));
    } else {
        card.voices.push_back(std::make_unique<LongVoice>(source));
    }
}

} // namespace engine
