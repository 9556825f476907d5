// Light that was worked out before the game runs, in pictures. Static things show their own colours × light map × 2; in
// a light map 0.5 leaves a colour as it is.
#pragma once

#include "engine/render/Texture.hpp"

#include <vector>

namespace engine {

class Fields;

// The pictures of the place that is shown now. Renderers name theirs by its number in this list.
namespace LightMaps {
using List = std::vector<Ref<Texture>>;
const List& Get();
void Set(List maps);
} // namespace LightMaps

// Where a renderer finds its light: its second texture coordinates × scale + offset.
struct LightMapPlace {
    int32_t index = -1; // -1: nowhere; its colours are shown as they are
    Vector4 scaleOffset{1, 1, 0, 0};

    static void Describe(Fields& fields);
};

// The kind "lightmaps": the pictures of a place that has no scene file of its own, all in one bundle.
class LightMapAsset final : public Asset {
public:
    LightMaps::List lightmapFar;

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const std::vector<std::string>& references); // as AssetLinks reads them
};

} // namespace engine
