/*
 * Wraps an Ogg file as a sound asset, keeping it encoded and taking its length from a trial
 * opening; a file that fails this gives no clip.
 */
#include "engine/audio/Clip.hpp"

#include "engine/audio/OggReader.hpp"

namespace engine {

namespace {

const AssetKind clips("clip", &Clip::Read);

} // namespace

Ref<Clip> Clip::FromOgg(Bytes file) {
    const OggReader reader(file);
    const float seconds = reader.Good() ? static_cast<float>(reader.Seconds()) : 0;
    return seconds > 0 ? MakeShared<Clip>(std::move(file), seconds) : nullptr;
}

Ref<Asset> Clip::Read(ByteReader& bytes, AssetLinks&) {
    const std::span<const uint8_t> file = bytes.GetRaw(bytes.Left());
    return FromOgg(Bytes(file.begin(), file.end()));
}

} // namespace engine
