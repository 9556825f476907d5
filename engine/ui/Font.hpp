// A font whose letters are drawn into a texture when they are first needed, in the very size in which they are shown.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"
#include "engine/render/Texture.hpp"

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class Font final : public Asset {
public:
    // A file of the packaged files or of the system's fonts, by its plain name, and the face inside it. Absent when it
    // cannot be read.
    static Ref<Font> Open(const std::string& file, int face);
    ~Font() override;

    // --- measures, for a size of 1; they do not depend on the screen ---

    float Advance(char32_t character) const; // a missing letter counts as the box that stands for it
    float Kerning(char32_t left, char32_t right) const;
    bool Has(char32_t character) const;
    static constexpr float LineHeight = 1.2f;
    float Ascent() const; // baseline below the line's top

    // --- letters ---

    struct Glyph {
        Rect uv;
        Vector2 offset{0}; // from the pen on the baseline to the lower left corner, in pixels
        Vector2 size{0};   // 0 for a blank
    };
    // `shift`: quarters of a pixel by which the pen stands right of a whole one, 0 to 3.
    Glyph GetGlyph(char32_t character, int pixels, int shift = 0);
    void Prepare(std::string_view text, int pixels); // draws all letters in advance

    const Ref<Texture>& GetTexture() const;
    // Grows when the texture was full and started anew: what has been drawn with it must be drawn again.
    uint32_t Generation() const;

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const std::string& file, int face); // of the kind "font"

private:
    struct Face;
    explicit Font(std::unique_ptr<Face> face);
    std::unique_ptr<Face> m_face;
};

} // namespace engine
