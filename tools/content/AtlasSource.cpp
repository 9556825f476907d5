// A sprite atlas: all pictures of a folder in one texture, each a sprite under its file's name. The <desc> of an SVG tells
// its slice borders: "slice left=24 top=24 right=24 bottom=16". In the folder's names.txt stand more names, one a line:
//
//     resource_gold1   skin/coin      the picture's path below the folder, without its ending
//     coin             skin/coin      this settles which is meant where two bear one name
//
// Options: scale=2 (pixels a unit); layers: the source is a single SVG, each of its top groups a simple sprite as large as
// the whole; margin=60: units more at the left and right of layers; sway=24: so many units a layer may be moved sideways
// beside another. Of layers only the pieces that can be seen are kept.
#include "engine/base/Text.hpp"
#include "engine/render/Atlas.hpp"
#include "tools/content/LayerPieces.hpp"
#include "tools/content/Picture.hpp"

#include <algorithm>
#include <charconv>
#include <pugixml.hpp>
#include <set>
#include <sstream>

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

namespace content {

namespace {

using engine::Atlas;
using engine::Concat;
using engine::Edges;
using engine::Image;

constexpr int Gutter = 1; // on every side of a sprite; it repeats the sprite's edge
constexpr int LargestSide = 8192;

struct Sprite {
    std::string name;
    std::string file;
    std::string path; // below the folder, without its ending
    Image image; // with its gutter
    Edges border;
    Edges padding;
};

Image WithGutter(const Image& image) {
    const int width = image.width + 2 * Gutter, height = image.height + 2 * Gutter;
    Image all{width, height, engine::Bytes(static_cast<size_t>(width) * static_cast<size_t>(height) * 4)};
    for (const auto& [right, up] : {std::pair(-1, 0), {1, 0}, {0, -1}, {0, 1}, {0, 0}}) {
        all.Put(Gutter + right * Gutter, Gutter + up * Gutter, image);
    }
    return all;
}

// --- single sprites ---

Edges ReadBorders(std::string_view svg) {
    const size_t start = svg.find("<desc>slice ");
    const std::string_view text = start == std::string_view::npos ? "" : svg.substr(start, svg.find("</desc>", start) - start);
    const auto side = [&](std::string_view name) {
        float width = 0;
        if (const size_t place = text.find(name); place != std::string_view::npos) {
            std::from_chars(text.data() + place + name.size(), text.data() + text.size(), width);
        }
        return width;
    };
    return {side("left="), side("bottom="), side("right="), side("top=")};
}

std::vector<Sprite> ReadFolder(Source& source, float scale) {
    std::vector<Sprite> sprites;
    for (const std::string& file : source.Files()) {
        if (!IsPicture(file)) {
            continue;
        }
        const Path path = Path(file).lexically_relative(source.GetPath()).replace_extension();
        Sprite sprite{path.filename(), file, path, WithGutter(ReadPicture(source, file, scale)), {}, {}};
        if (file.ends_with(".svg")) {
            sprite.border = ReadBorders(source.ReadText(file));
        }
        sprites.push_back(std::move(sprite));
    }
    return sprites;
}

// --- layers ---

// The gutter of a piece is what lies beside it.
Sprite CutPiece(const Image& layer, const PixelRect& piece, float scale) {
    const auto units = [&](int pixels) { return static_cast<float>(pixels) / scale; };
    Sprite sprite;
    sprite.image = layer.Part(piece.x, piece.y, piece.width + 2 * Gutter, piece.height + 2 * Gutter);
    sprite.padding = {units(piece.x), units(piece.y), units(layer.width - 2 * Gutter - piece.x - piece.width),
                      units(layer.height - 2 * Gutter - piece.y - piece.height)};
    return sprite;
}

std::string ToText(const pugi::xml_document& document) {
    std::ostringstream stream;
    document.save(stream, "", pugi::format_raw);
    return stream.str();
}

std::vector<Sprite> ReadLayers(Source& source, float scale) {
    const std::string text = source.ReadText(source.GetPath());
    pugi::xml_document whole;
    if (!whole.load_string(text.c_str())) {
        throw Fault{source.GetPath(), 0, "is no SVG"};
    }
    float box[4] = {0, 0, 0, 0};
    pugi::xml_node root = whole.document_element();
    std::istringstream(root.attribute("viewBox").value()) >> box[0] >> box[1] >> box[2] >> box[3];
    const float margin = source.Number("margin", 0);
    box[0] -= margin;
    box[2] += 2 * margin;
    root.attribute("viewBox").set_value(Concat(box[0], " ", box[1], " ", box[2], " ", box[3]).c_str());
    root.attribute("width").set_value(box[2]);
    root.attribute("height").set_value(box[3]);

    std::vector<std::string> names;
    std::vector<Image> layers;
    for (const pugi::xml_node& layer : root.children("g")) {
        const std::string name = layer.attribute("id").value();
        pugi::xml_document alone;
        alone.reset(whole);
        pugi::xml_node node = alone.document_element().first_child();
        while (node) {
            const pugi::xml_node next = node.next_sibling();
            if (std::string_view(node.name()) == "g" && name != node.attribute("id").value()) {
                alone.document_element().remove_child(node);
            }
            node = next;
        }
        names.push_back(name);
        layers.push_back(DrawSvg(source, source.GetPath(), ToText(alone), scale));
    }

    const auto pieces = FindPieces(layers, static_cast<int>(std::ceil(source.Number("sway", 0) * scale)));
    std::vector<Sprite> sprites;
    for (size_t i = 0; i < layers.size(); ++i) {
        const Image layer = WithGutter(layers[i]);
        for (const PixelRect& piece : pieces[i]) {
            sprites.push_back(CutPiece(layer, piece, scale));
            sprites.back().name = names[i];
        }
    }
    return sprites;
}

// --- all together ---

int HeightOf(const std::vector<stbrp_rect>& places) {
    int height = 0;
    for (const stbrp_rect& place : places) {
        height = std::max(height, place.y + place.h);
    }
    return height;
}

// Puts them into a texture of this width; false when it would be too high.
bool Place(std::vector<stbrp_rect>& places, int width) {
    std::vector<stbrp_node> nodes(static_cast<size_t>(width));
    stbrp_context context;
    stbrp_init_target(&context, width, LargestSide, nodes.data(), width);
    return width <= LargestSide && stbrp_pack_rects(&context, places.data(), static_cast<int>(places.size()));
}

// The sprites side by side; `pictures` gets their places in the same order.
Image Arrange(Source& source, const std::vector<Sprite>& sprites, std::vector<Atlas::Picture>& pictures) {
    std::vector<stbrp_rect> places(sprites.size());
    double area = 0;
    int widest = 0;
    for (size_t i = 0; i < sprites.size(); ++i) {
        places[i] = {static_cast<int>(i), sprites[i].image.width, sprites[i].image.height, 0, 0, 0};
        area += places[i].w * places[i].h;
        widest = std::max(widest, places[i].w);
    }
    // As wide as the widest sprite, or square when that is too narrow.
    int width = widest;
    if (area > widest * 2.0 * widest || !Place(places, width)) {
        width = std::max(widest, static_cast<int>(std::sqrt(area * 1.05)));
        if (!Place(places, width)) {
            throw Fault{source.GetPath(), 0, "does not fit into one texture"};
        }
    }
    const int height = HeightOf(places);

    Image all{width, height, engine::Bytes(static_cast<size_t>(width) * static_cast<size_t>(height) * 4)};
    for (const stbrp_rect& place : places) {
        const Sprite& sprite = sprites[static_cast<size_t>(place.id)];
        all.Put(place.x, place.y, sprite.image);
        pictures.push_back({sprite.name,
                            {static_cast<float>(place.x + Gutter), static_cast<float>(place.y + Gutter),
                             static_cast<float>(sprite.image.width - 2 * Gutter),
                             static_cast<float>(sprite.image.height - 2 * Gutter)},
                            sprite.border, sprite.padding});
    }
    return all;
}

// Gives every name its picture: first those of names.txt, then each picture's own.
std::vector<Atlas::Picture> NamePictures(Source& source, const std::vector<Sprite>& sprites,
                                         const std::vector<Atlas::Picture>& pictures) {
    std::vector<Atlas::Picture> named;
    std::set<std::string> taken;
    const auto add = [&](const std::string& name, size_t sprite) {
        named.push_back(pictures[sprite]);
        named.back().name = name;
        return taken.insert(name).second;
    };
    const std::string file = source.GetPath() + "names.txt";
    const std::string names = source.Exists(file) ? source.ReadText(file) : "";
    int number = 0;
    for (const std::string_view line : engine::Split(names, '\n')) {
        ++number;
        std::istringstream words{std::string(line)};
        std::string name, path;
        if (!(words >> name >> path) || name.starts_with('#')) {
            continue;
        }
        const auto found = std::find_if(sprites.begin(), sprites.end(), [&](const Sprite& sprite) { return sprite.path == path; });
        if (found == sprites.end()) {
            source.Blame(file, number, Concat("there is no picture \"", path, "\""));
        } else if (!add(name, static_cast<size_t>(found - sprites.begin()))) {
            source.Blame(file, number, Concat("\"", name, "\" has a picture already"));
        }
    }
    const std::set<std::string> settled = taken;
    for (size_t i = 0; i < sprites.size(); ++i) {
        if (!settled.contains(sprites[i].name) && !add(sprites[i].name, i)) {
            source.Blame(sprites[i].file, 0, "another picture has this name; names.txt can settle it");
        }
    }
    return named;
}

const SourceKind atlases("atlas", [](Source& source) {
    const float scale = source.Number("scale", PixelsPerUnit);
    const std::vector<Sprite> sprites = source.Has("layers") ? ReadLayers(source, scale) : ReadFolder(source, scale);
    Atlas::Content content;
    content.texture = "texture";
    content.pixelsPerUnit = scale;
    std::vector<Atlas::Picture> pictures;
    const Image image = Arrange(source, sprites, pictures);
    content.pictures = source.Has("layers") ? pictures : NamePictures(source, sprites, pictures);
    source.Add("atlas", Atlas::Write(content));
    source.Add("texture", "texture", engine::Texture::Write(image, engine::Filter::Smooth, engine::Wrap::Clamp));
});

} // namespace

} // namespace content
