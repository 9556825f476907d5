/*
 * Opens font files through FreeType and draws their letters into one square texture a font, row by
 * row. GetGlyph looks in the list first; on a miss Draw renders the letter, FindPlace finds room
 * for it and the texture takes its pixels. When there is no room, StartAnew empties texture and
 * list and raises the generation, which makes places handed out earlier worthless. Advance is
 * apart from this: it reads unscaled measures and draws nothing.
 */
#include "engine/ui/Font.hpp"

#include "engine/assets/FileRequest.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <filesystem>
#include <mutex>
#include <unordered_map>

namespace engine {

namespace {

constexpr int FirstTextureSize = 512;
constexpr int LargestTextureSize = 4096;
constexpr int LargestLetter = 400; // pixels
constexpr const char* SystemFonts = "/usr/share/fonts/opentype/noto/";

// One count for all fonts: a restart of any of them changes it.
uint32_t s_generation = 1;

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// Faces are opened and closed one at a time: the library keeps a list of them. Each is used by one thread only.
std::mutex s_opening;

Image Blank(int size) {
    Image image;
    image.width = size;
    image.height = size;
    // Four bytes a pixel, all zero: transparent.
    image.pixels.resize(static_cast<size_t>(size) * static_cast<size_t>(size) * 4);
    return image;
}

// White, with the letter's coverage as alpha; bottom row first.
Image ToImage(const FT_Bitmap& bitmap) {
    Image image;
    image.width = static_cast<int>(bitmap.width);
    image.height = static_cast<int>(bitmap.rows);
    image.pixels.assign(size_t{bitmap.width} * bitmap.rows * 4, 255);
    for (size_t row = 0; row < bitmap.rows; ++row) {
        // FreeType's first row is the top one, so of 3 rows the last is read first. The pitch is
        // the step between rows, which may be longer than the width.
        const uint8_t* const line = bitmap.buffer + (bitmap.rows - 1 - row) * static_cast<size_t>(bitmap.pitch);
        for (size_t column = 0; column < bitmap.width; ++column) {
            image.pixels[(row * bitmap.width + column) * 4 + 3] = line[column];
        }
    }
    return image;
}

} // namespace

struct Font::Face {
    FT_Face face = nullptr;
    Ref<Texture> texture;
    int size = FirstTextureSize;
    int penX = 1; // where the next letter goes
    int penY = 1;
    int rowHeight = 0;
    std::unordered_map<uint64_t, Glyph> glyphs;
    mutable std::unordered_map<char32_t, float> advances;

    ~Face() {
        const std::lock_guard lock(s_opening);
        FT_Done_Face(face);
    }

    // Uses the size that FindPlace has just set. Letters are not drawn again here, only when they
    // are next asked for.
    void StartAnew() {
        texture->Replace(Blank(size));
        glyphs.clear();
        penX = penY = 1;
        rowHeight = 0;
        ++s_generation;
    }

    // The lower left corner of a free place; everything drawn so far may have gone.
    void FindPlace(int width, int height) {
        // One pixel stays free beside and above a letter, so neighbours do not bleed into each
        // other. At size 512 with the pen at 500, a width of 11 still fits and 12 starts a new
        // row.
        if (penX + width + 1 > size) {
            penX = 1;
            penY += rowHeight + 1;
            rowHeight = 0;
        }
        if (penY + height + 1 > size) {
            // Grows from 512 by doubling up to 4096; from then on a full texture is emptied at the
            // same size.
            size = std::min(size * 2, LargestTextureSize);
            StartAnew();
        }
        rowHeight = std::max(rowHeight, height);
    }

    Glyph Draw(char32_t character, int pixels, int shift) {
        Glyph glyph;
        // Must come before loading, as the face keeps the size of the last letter drawn. A width
        // of 0 means the same as the height.
        FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(pixels));
        if (FT_Load_Char(face, character, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) {
            return glyph;
        }
        // Outline units are 64ths of a pixel: a shift of 3 gives 48, three quarters. It has to
        // happen before rendering, while there is still an outline to move.
        FT_Outline_Translate(&face->glyph->outline, shift * 16, 0);
        if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0 || face->glyph->bitmap.width == 0) {
            return glyph;
        }
        const Image image = ToImage(face->glyph->bitmap);
        FindPlace(image.width, image.height);
        texture->ReplacePart(penX, penY, image);
        // Read only after FindPlace, which may have changed the size.
        const float whole = static_cast<float>(size);
        glyph.size = Vector2(image.width, image.height);
        glyph.uv = {static_cast<float>(penX) / whole, static_cast<float>(penY) / whole, glyph.size.x / whole,
                    glyph.size.y / whole};
        // bitmap_top is the height of the top edge above the baseline: a letter 14 high with its
        // top at 10 starts 4 below it.
        glyph.offset = Vector2(face->glyph->bitmap_left, face->glyph->bitmap_top - image.height);
        penX += image.width + 1;
        return glyph;
    }
};

Font::Font(std::unique_ptr<Face> face) : m_face(std::move(face)) {}

// Stands here because deleting the Face needs its full type, which the header does not have.
Font::~Font() = default;

Ref<Font> Font::Open(const std::string& file, int face) {
    // A slash would lead out of the two folders that are searched.
    if (file.empty() || file.find('/') != std::string::npos) {
        Log::Error("Font: ", file, " is no plain file name");
        return nullptr;
    }
    std::string path = Folders::Packaged() + "/fonts/" + file;
    // Packaged files win over system ones of the same name. An error while looking counts as
    // absent.
    if (std::error_code error; !std::filesystem::exists(path, error)) {
        path = SystemFonts + file;
    }
    auto opened = std::make_unique<Face>();
    {
        // The lock ends with this block: on failure the Face is destroyed further down, and its
        // destructor takes the same lock.
        const std::lock_guard lock(s_opening);
        if (FT_New_Face(Library(), path.c_str(), face, &opened->face) != 0) {
            opened->face = nullptr;
        }
    }
    if (!opened->face) {
        Log::Error("Font: cannot read ", path);
        return nullptr;
    }
    opened->texture = MakeShared<Texture>(Blank(FirstTextureSize));
    return MakeShared<Font>(std::move(opened));
}

float Font::Advance(char32_t character) const {
    // Entered before loading, so a letter that fails to load stays at 0 and is not tried again.
    const auto [entry, isNew] = m_face->advances.try_emplace(character, 0.0f);
    if (isNew && FT_Load_Char(m_face->face, character, FT_LOAD_NO_SCALE) == 0) {
        // Font units over units to the em: 1024 of 2048 is 0.5. The lower bound of 1 avoids
        // dividing by zero.
        entry->second = static_cast<float>(m_face->face->glyph->metrics.horiAdvance) /
                        static_cast<float>(std::max<int>(m_face->face->units_per_EM, 1));
    }
    return entry->second;
}

const Font::Glyph& Font::GetGlyph(char32_t character, int pixels, int shift) {
    pixels = std::clamp(pixels, 1, LargestLetter);
    // Pixels are at most 400 and fit in the bits below 16; a shift above 3 would run into them.
    // For 'A' (65), 20 pixels and shift 1 the key is 65 * 65536 + 80 + 1.
    const uint64_t key =
        (uint64_t{character} << 16) | (static_cast<uint64_t>(pixels) << 2) | static_cast<uint64_t>(shift);
    const auto found = m_face->glyphs.find(key);
    if (found != m_face->glyphs.end()) {
        return found->second;
    }
    const Glyph glyph = m_face->Draw(character, pixels, shift); // may empty the list
    // Entered after drawing, or a restart would drop it at once. The reference holds until a later
    // letter causes a restart, so copy it before asking for more. Failed letters are kept too, as
    // blanks.
    return m_face->glyphs[key] = glyph;
}

// Draws for shift 0 only; other shifts are still drawn when first needed.
void Font::Prepare(std::string_view text, int pixels) {
    for (size_t position = 0; position < text.size();) {
        GetGlyph(NextCharacter(text, position), pixels);
    }
}

const Ref<Texture>& Font::GetTexture() const {
    return m_face->texture;
}

uint32_t Font::Generation() {
    return s_generation;
}

Ref<Asset> Font::Read(ByteReader& bytes, AssetLinks& /*links*/) {
    const std::string file = bytes.GetText();
    // Same order and width as in Write; a change to one needs the other.
    const int face = bytes.Get<int32_t>();
    return bytes.Failed() ? nullptr : Open(file, face);
}

Bytes Font::Write(const std::string& file, int face) {
    ByteWriter bytes;
    bytes.PutText(file);
    bytes.Put(int32_t{face});
    return bytes.Take();
}

namespace {
const AssetKind fonts("font", &Font::Read);
}

} // namespace engine
