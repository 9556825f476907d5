#include "engine/audio/Speakers.hpp"

#include "engine/audio/OggReader.hpp"
#include "engine/audio/Source.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/QuietLibraries.hpp"

#include <al.h>
#include <alc.h>
#include <alext.h>
#include <cstdlib>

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

// How far the waves go, from 0 to 1.
float HighestIn(std::span<const int16_t> samples) {
    int height = 0;
    for (const int16_t sample : samples) {
        height = std::max(height, std::abs(int{sample}));
    }
    return static_cast<float>(height) / 32768;
}

int starts = 0; // of the card

// All samples of a short clip. Goes with the clip, or with the card.
struct Samples {
    explicit Samples(const Clip& clip) {
        OggReader reader(clip.File());
        alGenBuffers(1, &buffer);
        const std::vector<int16_t> samples = reader.Read(
            static_cast<size_t>(std::ceil(reader.Seconds() * reader.Rate())) * static_cast<size_t>(reader.Channels()));
        Fill(buffer, reader, samples);
        const size_t part = std::max<size_t>(static_cast<size_t>(reader.Rate() * reader.Channels() / PartsASecond), 1);
        for (size_t begin = 0; begin < samples.size(); begin += part) {
            heights.push_back(HighestIn(std::span(samples).subspan(begin, std::min(part, samples.size() - begin))));
        }
    }
    ~Samples() {
        if (start == starts) {
            alDeleteBuffers(1, &buffer);
        }
    }
    Samples(const Samples&) = delete;
    Samples& operator=(const Samples&) = delete;

    static std::shared_ptr<const Samples> Of(Clip& clip) {
        auto samples = std::static_pointer_cast<Samples>(clip.OnCard);
        if (!samples || samples->start != starts) {
            samples = std::make_shared<Samples>(clip);
            clip.OnCard = samples;
        }
        return samples;
    }

    // The highest waves from this second on, for as long as a slow frame takes.
    float HeightAt(float second) const {
        const size_t begin = std::min(static_cast<size_t>(second * PartsASecond), heights.size());
        const size_t end = std::min(begin + 3, heights.size());
        return begin < end ? *std::max_element(heights.begin() + static_cast<std::ptrdiff_t>(begin),
                                               heights.begin() + static_cast<std::ptrdiff_t>(end))
                           : 0;
    }

    static constexpr int PartsASecond = 20;
    std::vector<float> heights; // of each part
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

    const Ref<Source>& GetSource() const { return m_source; }
    bool Plays(const Source& source) const { return m_source.Get() == &source; }
    bool Ended() const { return !m_source || !m_source->Playing(); }
    float Loudness() const { return m_source ? m_source->Loudness() : 0; }
    virtual float Height() const = 0; // of the waves that come next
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
    explicit ShortVoice(Source& source) : Voice(source), m_samples(Samples::Of(*m_clip)) {
        alSourcei(m_voice, AL_BUFFER, static_cast<ALint>(m_samples->buffer));
        Update();
        alSourcePlay(m_voice);
    }
    void Update() override {
        alSourcei(m_voice, AL_LOOPING, m_source->Loops());
        Voice::Update();
    }
    float Height() const override {
        float second = 0;
        alGetSourcef(m_voice, AL_SEC_OFFSET, &second);
        const float share = Lerp(0.71f, 1, std::abs(m_source->Side())); // what is ahead comes from both speakers
        return m_samples->HeightAt(second) * share;
    }

private:
    std::shared_ptr<const Samples> m_samples;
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
    float Height() const override { return std::ranges::max(m_heights); }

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
            std::ranges::rotate(m_heights, m_heights.begin() + 1);
            m_heights.back() = HighestIn(samples);
        }
    }

    OggReader m_reader;
    ALuint m_pieces[Pieces] = {};
    std::vector<ALuint> m_free;
    std::array<float, Pieces> m_heights = {}; // of the last pieces
};

struct Card {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::vector<std::unique_ptr<Voice>> voices;
    bool muted = false;
    float gain = 1;
    double nextTry = 0; // to find another one in its place
};
Card card;

ALCdevice* FindDevice() {
    setenv("ALSOFT_LOGLEVEL", "0", 0); // that it has gone is no matter for the player's terminal
    const QuietLibraries quiet;
    return alcOpenDevice(nullptr);
}

bool HasGone() {
    ALCint isThere = ALC_TRUE;
    if (card.device) {
        alcGetIntegerv(card.device, ALC_CONNECTED, 1, &isThere);
    }
    return !isThere;
}

void Use(ALCdevice* device) {
    card.device = device;
    card.context = device ? alcCreateContext(device, nullptr) : nullptr;
    if (!card.context) {
        Log::Info("Speakers: there is no sound card, the game is silent");
        Speakers::Stop();
        return;
    }
    alcMakeContextCurrent(card.context);
    ++starts;
}

// The whole is as loud as it can be without overdriving the card: what each voice plays next is known, so it gives way
// before high waves meet, and comes back within half a second.
void SetWhole() {
    constexpr float Loudest = 1.4f;
    constexpr float Ceiling = 0.78f;
    constexpr float Meets = 0.6f; // waves seldom meet at their highest
    float highest = 0.01f, sum = 0;
    for (const std::unique_ptr<Voice>& voice : card.voices) {
        const float height = voice->Loudness() * voice->Height();
        highest = std::max(highest, height);
        sum += height;
    }
    const float whole = highest + Meets * std::max(sum - highest, 0.0f);
    card.gain = std::min({Loudest, Ceiling / whole, card.gain});
    alListenerf(AL_GAIN, card.muted ? 0 : card.gain);
}

} // namespace

void Speakers::Start() {
    Stop();
    Use(FindDevice());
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

// The desktop's sound may end and begin anew. What still plays then begins again.
void Speakers::FollowCard() {
    constexpr double Patience = 2; // seconds
    if (!HasGone() || Clock::RealTime() < card.nextTry) {
        return;
    }
    card.nextTry = Clock::RealTime() + Patience;
    if (ALCdevice* const device = FindDevice()) {
        std::vector<Ref<Source>> playing;
        for (const std::unique_ptr<Voice>& voice : card.voices) {
            playing.push_back(voice->GetSource());
        }
        Stop();
        Use(device);
        for (const Ref<Source>& source : playing) {
            Play(*source);
        }
    }
}

void Speakers::Update() {
    std::erase_if(card.voices, [](const std::unique_ptr<Voice>& voice) { return voice->Ended(); });
    FollowCard();
    for (const std::unique_ptr<Voice>& voice : card.voices) {
        voice->Update();
    }
    if (card.context) {
        constexpr float Return = 1.04f;
        card.gain *= Return;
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
    SetWhole();
}

} // namespace engine
