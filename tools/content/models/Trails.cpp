/*
 * Builds the object that carries a weapon's ribbon. MakeTrail reads the file of all trails and a
 * shared file of named colours, takes the first trail whose kind fits the name of the source, and
 * packs its numbers into a single component.
 */
#include "tools/content/models/Trails.hpp"

#include "engine/base/Text.hpp"
#include "tools/content/Json.hpp"

namespace content {

using engine::Data;

namespace {

constexpr const char* Colors = "pictures/effects/colours.json";

} // namespace

Data MakeTrail(Source& source, const std::string& trails) {
    const Data all = ReadJson(source, trails), colors = ReadJson(source, Colors);
    for (const auto& [kind, trail] : all.AsMap()) {
        // The test is on the beginning of the name: the kind "sword" fits "weapon_sword" and
        // "weapon_sword_2" alike. The first fit in the order of the map wins.
        if (!source.Name().starts_with(engine::Concat("weapon_", kind))) {
            continue;
        }
        // Trails name their colours, index 0 for the start and 1 for the end. A name without a
        // text entry in the colour file is blamed on the trails file.
        const auto color = [&](size_t end) -> const Data& {
            const Data& found = colors[trail["colour"][end].AsText()];
            return found.IsText() ? found : throw Fault{trails, 0, engine::Concat(kind, ": no such colour")};
        };
        const Data component = Data::Map{{"kind", "TrailManange"},
                                         {"enabled", false}, // until an action wants it
                                         {"quality", "highColumn"},
                                         {"minDistance", 0.1},
                                         {"startWidth", trail["width"][0]},
                                         {"endWidth", trail["width"][1]},
                                         {"startColor", color(0)},
                                         {"endColor", color(1)},
                                         {"vertexDesiredTime", trail["lives"]},
                                         {"fadeOutTime", trail["fades"]},
                                         {"material", "builtin#blade_trail"}};
        return Data::Map{{"name", "trail"},
                         {"position", Data::List{0, trail["from"], 0}},
                         {"components", Data::List{component}}};
    }
    return {};
}

} // namespace content
