// Many small pictures in one texture, found by name.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"
#include "engine/render/Texture.hpp"

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

struct Edges {
    float left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const Edges&) const = default;
};

class Atlas final : public Asset {
public:
    struct Picture {
        std::string name;
        Rect place;    // in the texture, pixels from the bottom left
        Edges border;  // what stays as it is when the picture is stretched, in units
        Edges padding; // empty rim that was cut off for packing, in units
    };
    struct Content {
        std::string texture;     // reference to the asset, as AssetLinks takes it
        float pixelsPerUnit = 2; // a unit is 1/768 of the screen's height
        std::vector<Picture> pictures; // one in pieces stands there several times, one behind the other
    };

    Atlas(Content content, Ref<Texture> texture);

    const Picture* Find(std::string_view name) const; // nullptr when there is none
    const std::vector<Picture>& Pictures() const { return m_content.pictures; }
    const Ref<Texture>& GetTexture() const { return m_texture; }
    float PixelsPerUnit() const { return m_content.pixelsPerUnit; }
    Vector2 SizeOf(const Picture& picture) const; // in units, padding included

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const Content& content); // of the kind "atlas"

private:
    Content m_content;
    Ref<Texture> m_texture;
    std::unordered_map<std::string_view, size_t> m_places;
};

} // namespace engine
