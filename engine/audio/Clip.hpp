// A sound.
#pragma once

#include "engine/assets/Asset.hpp"

namespace engine {

class Clip final : public Asset {
public:
    // Ogg Vorbis. Absent when it is damaged.
    static Ref<Clip> FromOgg(Bytes file);
    ~Clip() override;

    float Length() const { return m_seconds; }

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links); // the bytes are the Ogg file

private:
    friend class Speakers;
    Clip() = default;
    template <class T, class... Arguments>
    friend auto MakeShared(Arguments&&... arguments);
    Bytes m_file;
    float m_seconds = 0;
    uint32_t m_buffer = 0;
};

} // namespace engine
