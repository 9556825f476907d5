// A sound.
#pragma once

#include "engine/assets/Asset.hpp"

#include <memory>

namespace engine {

class Clip final : public Asset {
public:
    // Ogg Vorbis. Absent when it is damaged.
    static Ref<Clip> FromOgg(Bytes file);

    float Length() const { return m_seconds; }
    const Bytes& File() const { return m_file; }
    std::shared_ptr<void> OnCard; // for the speakers: its samples, when it is short

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links); // the bytes are the Ogg file

private:
    template <class T, class... Arguments>
    friend auto MakeShared(Arguments&&... arguments);
    Clip(Bytes file, float seconds) : m_file(std::move(file)), m_seconds(seconds) {}
    Bytes m_file;
    float m_seconds = 0;
};

} // namespace engine
