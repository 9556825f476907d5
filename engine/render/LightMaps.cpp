/*
 * Keeps the list of light maps in use, and reads and writes such lists as assets. A bundle holds a
 * count and then that many texture references, and their order matters, since renderers name a map
 * by its number.
 */
#include "engine/render/LightMaps.hpp"

#include "engine/scene/Fields.hpp"

namespace engine {

namespace {

const AssetKind lightMaps("lightmaps", &LightMapAsset::Read);

LightMaps::List& Current() {
    static auto& current = *new LightMaps::List; // the textures may outlive every static thing
    return current;
}

} // namespace

const LightMaps::List& LightMaps::Get() {
    return Current();
}

void LightMaps::Set(List maps) {
    Current() = std::move(maps);
}

void LightMapPlace::Describe(Fields& fields) {
    fields.Add("index", &LightMapPlace::index);
    fields.Add("scaleOffset", &LightMapPlace::scaleOffset);
}

Ref<Asset> LightMapAsset::Read(ByteReader& bytes, AssetLinks& links) {
    const Ref<LightMapAsset> asset = MakeShared<LightMapAsset>();
    for (uint32_t left = bytes.GetCount(sizeof(uint32_t)); left > 0; --left) {
        // Whatever Find answers is added, so that the numbers of the pictures after it stay right.
        asset->lightmapFar.push_back(links.Find<Texture>(bytes.GetText()));
    }
    // A broken list is given up whole.
    return bytes.Failed() ? nullptr : asset;
}

Bytes LightMapAsset::Write(const std::vector<std::string>& references) {
    ByteWriter writer;
    writer.Put(static_cast<uint32_t>(references.size()));
    for (const std::string& reference : references) {
        writer.PutText(reference);
    }
    return writer.Take();
}

} // namespace engine
