/*
 * Turns a picture of an atlas into quads for a widget: stretched, sliced by its borders, tiled, or
 * filled in part. The setters pass their values through SetLook, and Fill builds the geometry from
 * them. Fill gathers places, texture parts and borders in a Painting, AddMirrored hands it on once
 * for each mirrored part, and a helper for the type adds the quads. A straight fill is cut out of
 * the finished quads at the end, while a radial one is built as triangles around a centre.
 * Pictures that the atlas holds in pieces take a shorter path of their own.
 */
#include "engine/ui/Sprite.hpp"

#include <algorithm>
#include <numbers>
#include <span>

namespace engine {

REGISTER_COMPONENT(Sprite);

namespace {

// A picture on its way into a rectangle.
struct Painting {
    Geometry& geometry;
    Color color;
    Rect place; // in units
    Rect uv;
    Edges border;    // in units
    Edges borderUv;  // the same in the texture
    Vector2 size{0}; // natural, in units
};

void AddTiles(Geometry& geometry, const Rect& place, const Rect& uv, Vector2 tile, Color color) {
    constexpr float MostTiles = 100; // in each direction
    // Small tiles are enlarged to limit the number of quads: a tile 4 wide in a place 1000 wide
    // grows to 10.
    tile = glm::max(tile, Vector2(place.width, place.height) / MostTiles);
    if (tile.x <= 0 || tile.y <= 0) {
        return;
    }
    for (float y = 0; y < place.height; y += tile.y) {
        for (float x = 0; x < place.width; x += tile.x) {
            // The last tile shows only what fits, with its texture cut in the same proportion: in
            // 250 units a third tile of 100 shows 50 and half of the texture's width.
            const Vector2 shown = glm::min(tile, Vector2(place.width - x, place.height - y));
            geometry.AddQuad(Rect{place.x + x, place.y + y, shown.x, shown.y},
                             Rect{uv.x, uv.y, uv.width * shown.x / tile.x, uv.height * shown.y / tile.y}, color);
        }
    }
}

// Cuts the place into three columns and three rows. With borders of zero the outer ones have no
// width or height and are skipped, so a single quad is left, which is how Fill draws the simple
// type.
void AddSliced(const Painting& painting, bool tiledMiddle) {
    const Rect& place = painting.place;
    const Rect& uv = painting.uv;
    const Edges& border = painting.border;
    // A frame smaller than its borders squeezes them.
    const float shrinkX = std::min(1.0f, place.width / std::max(border.left + border.right, 0.001f));
    const float shrinkY = std::min(1.0f, place.height / std::max(border.bottom + border.top, 0.001f));
    // Borders of 30 and 30 in a width of 40 shrink by 40 / 60 to 20 each, and the middle vanishes.
    // The texture lines below are not shrunk, so the whole border still shows.
    const float xs[] = {place.x, place.x + border.left * shrinkX, place.x + place.width - border.right * shrinkX,
                        place.x + place.width};
    const float ys[] = {place.y, place.y + border.bottom * shrinkY, place.y + place.height - border.top * shrinkY,
                        place.y + place.height};
    const float us[] = {uv.x, uv.x + painting.borderUv.left, uv.x + uv.width - painting.borderUv.right,
                        uv.x + uv.width};
    const float vs[] = {uv.y, uv.y + painting.borderUv.bottom, uv.y + uv.height - painting.borderUv.top,
                        uv.y + uv.height};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect part{xs[column], ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]};
            const Rect partUv{us[column], vs[row], us[column + 1] - us[column], vs[row + 1] - vs[row]};
            if (part.width <= 0 || part.height <= 0) {
                continue;
            }
            if (tiledMiddle && row == 1 && column == 1) {
                const Vector2 tile = painting.size - Vector2(border.left + border.right, border.bottom + border.top);
                AddTiles(painting.geometry, part, partUv, tile, painting.color);
            } else {
                painting.geometry.AddQuad(part, partUv, painting.color);
            }
        }
    }
}

// A picture in pieces stands several times in the list, one behind the other.
std::span<const Atlas::Picture> PiecesOf(const Atlas& atlas, const Atlas::Picture& first) {
    const std::vector<Atlas::Picture>& all = atlas.Pictures();
    // The index comes from the address, so first must be an element of the atlas's own list and
    // the start of its run. The span looks into that same list.
    const size_t start = static_cast<size_t>(&first - all.data());
    size_t end = start + 1;
    while (end < all.size() && all[end].name == first.name) {
        ++end;
    }
    return std::span(all).subspan(start, end - start);
}

// Edges are counted in pixels of the whole, so that neighbours share them to the last bit and nothing shows between them.
void AddPieces(Geometry& geometry, const Atlas& atlas, std::span<const Atlas::Picture> pieces, const Rect& place, Color color) {
    const float scale = atlas.PixelsPerUnit();
    const Vector2 corner(place.x, place.y);
    // Units for each pixel of the whole: a picture of 200 units at 2 pixels a unit has 400 pixels,
    // and in a widget 100 wide each takes 0.25.
    const Vector2 pixel = Vector2(place.width, place.height) / (atlas.SizeOf(pieces.front()) * scale);
    const Vector2 texels(atlas.GetTexture()->Width(), atlas.GetTexture()->Height());
    for (const Atlas::Picture& piece : pieces) {
        // Rounding gives whole pixels again: a piece from 100 with a width of 100 ends at 200, the
        // same number at which its neighbour begins.
        const Vector2 from = glm::round(Vector2(piece.padding.left, piece.padding.bottom) * scale);
        const Vector2 low = corner + from * pixel;
        const Vector2 high = corner + (from + Vector2(piece.place.width, piece.place.height)) * pixel;
        const Rect uv{piece.place.x / texels.x, piece.place.y / texels.y, piece.place.width / texels.x,
                      piece.place.height / texels.y};
        geometry.AddQuad({low, {low.x, high.y}, high, {high.x, low.y}}, CornersOf(uv), color);
    }
}

// Cuts upright rectangles off at the edges of another one.
void Crop(Geometry& geometry, const Rect& to) {
    const Vector2 low(to.x, to.y);
    const Vector2 high = low + Vector2(to.width, to.height);
    for (size_t first = 0; first + 3 < geometry.positions.size(); first += 4) {
        // Kept as copies, because the loop changes the corners that these are read from. Corners 0
        // and 2 must lie opposite each other.
        const Vector2 from = geometry.positions[first];
        const Vector2 size = geometry.positions[first + 2] - from;
        const Vector2 uv = geometry.uvs[first];
        const Vector2 uvSize = geometry.uvs[first + 2] - uv;
        for (size_t i = first; i < first + 4; ++i) {
            Vector2& corner = geometry.positions[i];
            // A quad from 0 to 100 cropped at 40 gets 0.4 of its texture's width. One that lies
            // wholly outside collapses on the edge and shows nothing.
            corner = glm::clamp(corner, low, high);
            const Vector2 part = (corner - from) / size;
            geometry.uvs[i] = uv + glm::clamp(part, Vector2(0), Vector2(1)) * uvSize;
        }
    }
}

// Where a ray from inside a rectangle (or its edge) leaves it; clockwise angle from above.
Vector2 EdgeAt(const Rect& rect, Vector2 centre, float angle) {
    const Vector2 direction(std::sin(angle), std::cos(angle));
    float distance = 1e9f;
    for (int axis = 0; axis < 2; ++axis) {
        const float low = axis == 0 ? rect.x : rect.y;
        const float high = low + (axis == 0 ? rect.width : rect.height);
        // A hand lying along the edge on which the centre stands needs this limit: the computed
        // cosine of a right angle is tiny but not 0, and 0 divided by it would give a distance of
        // 0.
        if (std::abs(direction[axis]) > 1e-5f) {
            distance = std::min(distance, ((direction[axis] > 0 ? high : low) - centre[axis]) / direction[axis]);
        }
    }
    return centre + direction * distance;
}

// The part of the picture that a clock's hand has passed.
void AddSweep(const Painting& painting, Vector2 centrePart, float from, float to) {
    const Rect& place = painting.place;
    const Vector2 corner(place.x, place.y);
    const Vector2 size(place.width, place.height);
    const Vector2 centre = corner + centrePart * size;
    std::vector<float> angles = {from, to};
    // Corners passed by the hand become angles of their own; otherwise one triangle would span two
    // edges and cut off the corner between them.
    for (const Vector2 part : {Vector2(0, 0), {0, 1}, {1, 1}, {1, 0}}) {
        const Vector2 direction = (part - centrePart) * size;
        float angle = std::atan2(direction.x, direction.y);
        // atan2 gives -pi to pi while a sweep may run from -pi / 2 or up to 2 * pi, so each corner
        // is tried one turn earlier and then in steps of full turns.
        for (angle -= 2 * std::numbers::pi_v<float>; angle < to; angle += 2 * std::numbers::pi_v<float>) {
            if (angle > from && direction != Vector2(0)) {
                angles.push_back(angle);
            }
        }
    }
    std::ranges::sort(angles);
    const auto uvAt = [&](Vector2 point) {
        return Vector2(painting.uv.x, painting.uv.y) +
               (point - corner) / size * Vector2(painting.uv.width, painting.uv.height);
    };
    for (size_t i = 0; i + 1 < angles.size(); ++i) {
        const Vector2 one = EdgeAt(place, centre, angles[i]);
        const Vector2 other = EdgeAt(place, centre, angles[i + 1]);
        painting.geometry.AddQuad({centre, one, other, centre}, {uvAt(centre), uvAt(one), uvAt(other), uvAt(centre)},
                                  painting.color);
    }
}

// Angles run clockwise from above: a quarter turns round the lower left corner from up to right, a
// half round the middle of the bottom edge from left to right, and the full circle round the
// centre.
void AddRadial(const Painting& painting, Sprite::FillDirection direction, float amount, bool backwards) {
    constexpr float Quarter = std::numbers::pi_v<float> / 2;
    Vector2 centre(0.5f);
    float from = 0;
    float whole = 4 * Quarter;
    if (direction == Sprite::FillDirection::Radial90) {
        centre = {0, 0};
        whole = Quarter;
    } else if (direction == Sprite::FillDirection::Radial180) {
        centre = {0.5f, 0};
        from = -Quarter;
        whole = 2 * Quarter;
    }
    // Backwards the end stays fixed and the start moves: a full circle at 0.25 covers 270 to 360
    // degrees.
    if (backwards) {
        AddSweep(painting, centre, from + whole * (1 - amount), from + whole);
    } else {
        AddSweep(painting, centre, from, from + whole * amount);
    }
}

// Draws each half of the widget with the whole picture, the second one turned round.
template <class Draw>
void AddMirrored(Painting painting, bool sideways, bool upright, const Draw& draw) {
    const Rect whole = painting.place;
    const Rect uv = painting.uv;
    const Edges border = painting.border;
    const Edges borderUv = painting.borderUv;
    // Bit 0 of part is right and bit 1 is lower; without mirroring only part 0 passes and fills
    // the whole widget.
    for (int part = 0; part < 4; ++part) {
        const bool right = part % 2 == 1;
        const bool lower = part / 2 == 1;
        if ((right && !sideways) || (lower && !upright)) {
            continue;
        }
        painting.place = whole;
        painting.uv = uv;
        painting.border = border;
        painting.borderUv = borderUv;
        if (sideways) {
            painting.place.width /= 2;
            painting.place.x += right ? painting.place.width : 0;
        }
        if (upright) {
            painting.place.height /= 2;
            painting.place.y += lower ? 0 : painting.place.height;
        }
        if (right) {
            // Reading starts at the far end and runs back: 0.2 with a width of 0.3 becomes 0.5
            // with -0.3. The borders change sides with the picture, and their texture widths turn
            // negative to match.
            painting.uv.x += uv.width;
            painting.uv.width = -uv.width;
            std::swap(painting.border.left, painting.border.right);
            painting.borderUv.left = -borderUv.right;
            painting.borderUv.right = -borderUv.left;
        }
        if (lower) {
            painting.uv.y += uv.height;
            painting.uv.height = -uv.height;
            std::swap(painting.border.bottom, painting.border.top);
            painting.borderUv.bottom = -borderUv.top;
            painting.borderUv.top = -borderUv.bottom;
        }
        draw(painting);
    }
}

} // namespace

void Sprite::SetType(Type type) {
    SetLook(m_type, type);
}

void Sprite::SetAtlas(Ref<Atlas> atlas) {
    SetLook(m_atlas, atlas);
}

void Sprite::SetPictureName(const std::string& name) {
    SetLook(m_picture, name);
}

void Sprite::SetVariant(const std::string& ending) {
    SetLook(m_variant, ending);
}

const Atlas::Picture* Sprite::FindPicture() const {
    // The name with the ending comes first, and the plain name steps in when the atlas has no such
    // picture. Without an atlas the result is null.
    const Atlas::Picture* const variant =
        m_atlas && !m_variant.empty() ? m_atlas->Find(m_picture + m_variant) : nullptr;
    return variant || !m_atlas ? variant : m_atlas->Find(m_picture);
}

void Sprite::SetFillAmount(float amount) {
    SetLook(m_fillAmount, std::clamp(amount, 0.0f, 1.0f));
}

void Sprite::SetFillDirection(FillDirection direction, bool backwards) {
    SetLook(m_fillDirection, direction);
    SetLook(m_fillBackwards, backwards);
}

void Sprite::SetMirror(Mirror mirror) {
    SetLook(m_mirror, mirror);
}

void Sprite::MakePixelPerfect() {
    if (const Atlas::Picture* const picture = FindPicture()) {
        const Vector2 size = glm::round(m_atlas->SizeOf(*picture));
        SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
    }
}

Ref<Texture> Sprite::GetTexture() const {
    return FindPicture() ? m_atlas->GetTexture() : nullptr;
}

void Sprite::Fill(Geometry& geometry, const DrawPlace& place) const {
    const Atlas::Picture* const picture = FindPicture();
    const Ref<Texture>& texture = m_atlas->GetTexture();
    if (!picture || !texture || m_width == 0 || m_height == 0) {
        return;
    }
    // Pieces are only stretched over the widget; type, fill and mirror do not apply to them.
    if (const auto pieces = PiecesOf(*m_atlas, *picture); pieces.size() > 1) {
        AddPieces(geometry, *m_atlas, pieces, LocalRect(), place.color);
        return;
    }
    const Vector2 texels(texture->Width(), texture->Height());
    const Vector2 unit = m_atlas->PixelsPerUnit() / texels;
    const Edges& padding = picture->padding;
    Painting painting{geometry, place.color, LocalRect(), {}, {}, {}, m_atlas->SizeOf(*picture)};
    painting.uv = {picture->place.x / texels.x, picture->place.y / texels.y, picture->place.width / texels.x,
                   picture->place.height / texels.y};
    // These two ignore the borders, while a straight fill is sliced by them.
    const bool whole = m_type == Type::Simple || m_type == Type::Tiled;
    if (!whole) {
        const Edges& border = picture->border;
        // Borders count from the edge of the untrimmed picture, so the rim that was cut off is
        // taken from them: a border of 12 with 5 of padding leaves 7, and one of 3 leaves 0.
        painting.border = {std::max(border.left - padding.left, 0.0f), std::max(border.bottom - padding.bottom, 0.0f),
                           std::max(border.right - padding.right, 0.0f), std::max(border.top - padding.top, 0.0f)};
        painting.borderUv = {painting.border.left * unit.x, painting.border.bottom * unit.y,
                             painting.border.right * unit.x, painting.border.top * unit.y};
    }
    // The empty rim was cut off; it grows with a picture that is stretched as a whole.
    const Vector2 stretch =
        m_type == Type::Simple ? Vector2(m_width, m_height) / glm::max(painting.size, Vector2(1)) : Vector2(1);
    // A simple picture 100 wide with 10 of padding, drawn 200 wide, gets 20 of rim; the other
    // types keep 10.
    painting.place.x += padding.left * stretch.x;
    painting.place.y += padding.bottom * stretch.y;
    painting.place.width -= (padding.left + padding.right) * stretch.x;
    painting.place.height -= (padding.bottom + padding.top) * stretch.y;

    const bool sideways = m_mirror == Mirror::Horizontal || m_mirror == Mirror::Quartered;
    const bool upright = m_mirror == Mirror::Vertical || m_mirror == Mirror::Quartered;
    // The comparison needs the radial directions to come after the straight ones in the enum.
    const bool radial = m_type == Type::Filled && m_fillDirection >= FillDirection::Radial90;
    AddMirrored(painting, sideways, upright, [&](const Painting& part) {
        if (radial) {
            AddRadial(part, m_fillDirection, m_fillAmount, m_fillBackwards);
        } else if (m_type == Type::Tiled) {
            AddTiles(geometry, part.place, part.uv, part.size, part.color);
        } else {
            AddSliced(part, m_type == Type::Advanced);
        }
    });
    // Cropped after mirroring, so the amount counts along the entire widget and not within each
    // half.
    if (m_type == Type::Filled && !radial && m_fillAmount < 1) {
        Rect shown = LocalRect();
        float& start = m_fillDirection == FillDirection::LeftToRight ? shown.x : shown.y;
        float& length = m_fillDirection == FillDirection::LeftToRight ? shown.width : shown.height;
        // Must come before the length shrinks: 200 wide at 0.25 backwards starts at 150 and is 50
        // long.
        start += m_fillBackwards ? length * (1 - m_fillAmount) : 0;
        length *= m_fillAmount;
        Crop(geometry, shown);
    }
}

void Sprite::Describe(Fields& fields) {
    DescribeWidget(fields);
    fields.Add("atlas", &Sprite::m_atlasName);
    fields.Add("picture", &Sprite::m_picture);
    fields.Add("type", &Sprite::m_type, {"simple", "sliced", "tiled", "filled", "advanced"});
    fields.Add("fill", &Sprite::m_fillAmount);
    fields.Add("fill direction", &Sprite::m_fillDirection,
               {"left to right", "bottom to top", "radial 90", "radial 180", "radial 360"});
    fields.Add("fill backwards", &Sprite::m_fillBackwards);
    fields.Add("mirror", &Sprite::m_mirror, {"none", "horizontal", "vertical", "quartered"});
}

} // namespace engine
