/*
 * Works out the sizes and places of items and finds the files and atlases of their pictures.
 * Arrange settles the root's size, and ArrangeInside goes from parents to children, because a
 * child is measured against a parent whose size is already known. Across and up are solved apart
 * by the same function; places lead from the parent's middle to the item's, with y growing
 * upwards. An item without a size of its own may get it from its picture, whose svg file is read
 * for it.
 */
#include "tools/content/layout/Layout.hpp"

#include "engine/base/Text.hpp"

#include <cstdio>

namespace content {

namespace {

using engine::Concat;

constexpr const char* Pictures = "pictures/interface/";
constexpr const char* SeldomPictures = "pictures/seldom/";
constexpr float LineHeight = 1.2f; // of a label, for each unit of its font

const std::map<std::string, Vector2> Edges = {{"topleft", {-1, 1}},     {"top", {0, 1}},     {"topright", {1, 1}},
                                              {"left", {-1, 0}},        {"center", {0, 0}},  {"right", {1, 0}},
                                              {"bottomleft", {-1, -1}}, {"bottom", {0, -1}}, {"bottomright", {1, -1}}};

struct Picture {
    std::string file;
    std::string atlas;
};

// The usual atlas knows more names than it has files. Few players need "wheel_lit": it is in the folder "wheel", which is
// an atlas of its own.
std::optional<Picture> FindPicture(Source& source, const std::string& name) {
    const std::string names = source.ReadText(std::string(Pictures) + "names.txt");
    for (const std::string_view line : engine::Split(names, '\n')) {
        // The space after the name keeps "sky" from matching a line for "sky_dark"; the rest of
        // the line is the file without ".svg". The first match wins, even over a file of that name
        // in the folders below.
        if (line.starts_with(name) && line.size() > name.size() && line[name.size()] == ' ') {
            return Picture{Concat(Pictures, engine::Trimmed(line.substr(name.size())), ".svg"), UsualAtlas};
        }
    }
    for (const char* const folder : {"skin/", "icons/"}) {
        if (std::string file = Concat(Pictures, folder, name, ".svg"); source.Exists(file)) {
            return Picture{std::move(file), UsualAtlas};
        }
    }
    // "wheel_lit" leads to wheel/wheel_lit.svg and "atlas_ui_wheel". A name without "_" is taken
    // whole as the folder.
    const std::string room = name.substr(0, name.find('_'));
    if (std::string file = Concat(SeldomPictures, room, "/", name, ".svg"); source.Exists(file)) {
        return Picture{std::move(file), "atlas_ui_" + room};
    }
    return std::nullopt;
}

// --- one direction at a time ---

struct Span {
    float place, size;
};

// `low` and `high` are the distances from the parent's edges.
Span Solve(const Item& item, const char* low, const char* high, float parent, std::optional<float> size, float place) {
    const bool fromLow = item.Has(low), fromHigh = item.Has(high);
    // Two edges settle everything, and `size` and `place` are ignored. In a parent of 400 with
    // distances of 10 and 30 the length is 360 and the middle lies at (10 - 30) / 2 = -10.
    if (fromLow && fromHigh) {
        const float length = parent - item.Number(low) - item.Number(high);
        if (length < 0) {
            throw item.Wrong("has no room between its edges");
        }
        return {(item.Number(low) - item.Number(high)) / 2, length};
    }
    // An item without a size is as long as its parent. One of 100 that keeps 10 from the low edge
    // of a parent of 400 lies at (100 - 400) / 2 + 10 = -140.
    const float length = size.value_or(parent);
    if (fromLow) {
        return {(length - parent) / 2 + item.Number(low), length};
    }
    return {fromHigh ? (parent - length) / 2 - item.Number(high) : place, length};
}

std::optional<Vector2> OwnSize(Source& source, const Item& item) {
    if (item.Has("box")) {
        return item.Pair("box", 'x');
    }
    for (const char* const option : {"picture", "off", "on"}) {
        // A picture that names its atlas with a colon is not looked up for its size, so the next
        // option is tried.
        if (item.Has(option) && item.Option(option).find(':') == std::string::npos) {
            const std::optional<SpriteInfo> sprite = FindSprite(source, item.Option(option));
            if (!sprite) {
                throw item.Wrong(Concat("there is no sprite \"", item.Option(option), "\""));
            }
            return sprite->size;
        }
    }
    return std::nullopt;
}

void ArrangeInside(Source& source, Item& parent) {
    for (Item& item : parent.children) {
        if (item.Has("fill")) {
            for (const char* const edge : {"left", "right", "top", "bottom"}) {
                // emplace leaves edges that are given as they are, so "fill" goes together with
                // margins.
                item.options.emplace(edge, "0");
            }
        }
        const std::optional<Vector2> own = OwnSize(source, item);
        const Vector2 at = item.Has("at") ? item.Pair("at", ',') : Vector2(0);
        std::optional<float> width = own ? std::optional(own->x) : std::nullopt;
        std::optional<float> height = own ? std::optional(own->y) : std::nullopt;
        if (item.Has("width")) {
            width = item.Number("width");
        }
        if (item.Has("height")) {
            height = item.Number("height");
        } else if (!height && item.kind == "label" && !(item.Has("top") && item.Has("bottom"))) {
            // Rounded up, so that the line fits: font 22 needs 26.4 and gets 27.
            height = std::ceil(item.Number("font", 22) * LineHeight);
        }
        const Span across = Solve(item, "left", "right", parent.size.x, width, at.x);
        const Span up = Solve(item, "bottom", "top", parent.size.y, height, at.y);
        // Both have to be set before the call below, which measures the children against this
        // size.
        item.place = {across.place, up.place};
        item.size = {across.size, up.size};
        ArrangeInside(source, item);
    }
}

// Only the height of the screen is always the same.
void RefuseEdges(const Item& screen) {
    for (const Item& item : screen.children) {
        const Vector2 edge = item.kind == "hold" ? HeldEdge(item) : Vector2(0);
        if (item.kind != "hold") {
            if (item.Has("left") || item.Has("right")) {
                throw item.Wrong("can only keep to the left or right edge of the screen inside a \"hold\"");
            }
            continue;
        }
        for (const Item& held : item.children) {
            // At a left edge (x is -1) "right" is refused and "left" is needed, at a right edge
            // the other way round; in the middle both are refused.
            const bool moves = (edge.x >= 0 && held.Has("left")) || (edge.x <= 0 && held.Has("right")) ||
                               (edge.x != 0 && !held.Has("left") && !held.Has("right"));
            if (moves) {
                throw held.Wrong(Concat("should keep to the edge that its ", item.name, " holds on to"));
            }
        }
    }
}

} // namespace

std::optional<SpriteInfo> FindSprite(Source& source, const std::string& name) {
    const std::optional<Picture> picture = FindPicture(source, name);
    if (!picture) {
        return std::nullopt;
    }
    const std::string svg = source.ReadText(picture->file);
    const size_t box = svg.find("viewBox=\"");
    SpriteInfo info{picture->atlas};
    float left = 0, top = 0;
    // The last two numbers are the size: "0 0 64 32" gives 64 x 32. A file in which four numbers
    // cannot be read counts as no sprite.
    if (box == std::string::npos ||
        std::sscanf(svg.c_str() + box, "viewBox=\"%f %f %f %f", &left, &top, &info.size.x, &info.size.y) != 4) {
        return std::nullopt;
    }
    info.sliced = svg.find("<desc>slice ") != std::string::npos;
    return info;
}

Vector2 HeldEdge(const Item& hold) {
    // A hold called "topleft" needs no "edge" option, as its name stands in for it.
    const auto found = Edges.find(hold.Option("edge", hold.name));
    return found == Edges.end() ? throw hold.Wrong("holds on to no edge: topleft, top, topright, left, right…")
                                : found->second;
}

void Arrange(Source& source, Item& root) {
    if (root.kind == "component") {
        root.size = root.Pair("box", 'x');
    } else {
        root.size = {ScreenWidths[1], ScreenHeight};
        RefuseEdges(root);
    }
    ArrangeInside(source, root);
}

} // namespace content
