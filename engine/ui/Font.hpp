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
    // A file by its plain name, among the packaged files below "fonts" or the system's own, and the face inside it.
    // Absent when it cannot be read.
    static Ref<Font> Open(const std::string& file, int face);
    ~Font() override;

    // --- measures, for a size of 1; they do not depend on the screen ---

    static constexpr float LineHeight = 1.2f;
    static constexpr float Ascent = 0.98f;   // from a line's top to its baseline
    float Advance(char32_t character) const; // a missing letter counts as the box that stands for it

    // --- letters ---

    struct Glyph {
        Rect uv;
        Vector2 offset{0}; // from the pen on the baseline to the lower left corner, in pixels
        Vector2 size{0};   // 0 for a blank
    };
    // `shift`: quarters of a pixel by which the pen stands right of a whole one, 0 to 3.
    const Glyph& GetGlyph(char32_t character, int pixels, int shift = 0);
    void Prepare(std::string_view text, int pixels); // draws all letters in advance

    const Ref<Texture>& GetTexture() const;
    // Grows when a font's texture was full and started anew: what shows letters must be drawn again.
    static uint32_t Generation();

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const std::string& file, int face); // of the kind "font"

private:
    struct Face;
    explicit Font(std::unique_ptr<Face> face);
    template <class T, class... Arguments>
    friend auto MakeShared(Arguments&&... arguments);

    std::unique_ptr<Face> m_face;
};

} // namespace engine
