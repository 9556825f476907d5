// The small stages behind screens, each whole in one file: nothing else is loaded for them.
//
//   backdrop          the stage. Its source is that of a place with "nodes", which the screen looks up by name
//   backdrop-light    its light maps
//
// A node shows a "piece", or "holds" all pieces of the place that no node shows, or has "children". Its "clips" are
// those of the child with that name.
#include "engine/render/LightMaps.hpp"
#include "engine/render/Material.hpp"
#include "tools/content/models/Model.hpp"
#include "tools/content/scene/SceneFile.hpp"

#include <algorithm>

namespace content {

namespace {

using engine::Data;

// Turns the nodes of a stage into one template. Build walks the top nodes, MakeNode descends
// through their children, and Show fills an object with the model of its piece. The place is read
// and checked when the builder is made, so a bad file throws before anything is added to the
// bundle.
class BackdropBuilder {
public:
    explicit BackdropBuilder(Source& source) : m_source(source), m_scene(source) {}

    void Build() {
        // Show refers to these two materials by name, so the names here and there must stay the
        // same.
        for (const auto& [name, shader] : {std::pair("scenery", "Scenes/Scenery"), {"ground", "Scenes/Ground"}}) {
            m_source.Add(name, "material", engine::Material::Write({.shader = shader}));
        }
        Data::List nodes;
        for (const Data& node : m_scene["nodes"].AsList()) {
            // A node with a "look" list becomes a camera, and its other keys, such as "children",
            // are not read. This holds for top nodes; MakeNode makes no cameras.
            nodes.push_back(node["look"].IsList()
                                ? SceneFile::MakeCamera(SceneFile::At(node["at"]), SceneFile::At(node["look"]),
                                                        node["field_of_view"], node["lens"])
                                : MakeNode(node, {}));
        }
        AddTemplate(m_source, Data::Map{{"children", std::move(nodes)}});
    }

private:
    // `above`: the path of its parent, with a "/" behind it.
    Data MakeNode(const Data& node, const std::string& above) {
        const std::string& piece = node["piece"].AsText();
        // A node without a name takes that of its piece. With the parent path "hall/" and the
        // piece "door", the place becomes "hall/door/".
        const std::string& name = node["name"].AsText().empty() ? piece : node["name"].AsText();
        const std::string place = above + name + "/";
        Data object = SceneFile::MakeObject(name, node);
        if (!piece.empty()) {
            Show(object, piece, place);
        }
        // Show has already put the model's own children into the object, so the list starts with
        // those and the children of the node come behind them.
        Data::List children = object["children"].AsList();
        for (const Data& child : node["children"].AsList()) {
            children.push_back(MakeNode(child, place));
        }
        if (node["holds"].AsText() == "pieces") {
            // The shadows lie 0.02 above the height of the point "born": for a height of 1.5 that
            // is 1.52.
            object.Set("components",
                       Data::List{m_scene.MakeGroundLight(m_scene["points"]["born"]["at"][1].AsFloat() + 0.02f)});
            AddPieces(children, place);
        }
        // Comes after all children are gathered and before they are moved into the object, because
        // TakeClips searches this list and changes it.
        if (const std::string& player = node["clips"].AsText(); !player.empty()) {
            TakeClips(object, children, player);
        }
        object.Set("children", std::move(children));
        return object;
    }

    // Those that no node shows.
    void AddPieces(Data::List& children, const std::string& place) {
        for (const Data& piece : m_scene["pieces"].AsList()) {
            const std::string& name = piece["piece"].AsText();
            if (!IsShown(m_scene["nodes"], name)) {
                Data object = SceneFile::MakeObject(name, piece);
                // Hands over its own entry instead of looking it up by name, so that two pieces of
                // the same name each keep their own light.
                Show(object, name, place + name + "/", piece);
                children.push_back(std::move(object));
            }
        }
    }
    // Searches the whole tree of nodes, so a piece shown deep below a top node is not added a
    // second time.
    static bool IsShown(const Data& nodes, const std::string& piece) {
        return std::ranges::any_of(nodes.AsList(), [&](const Data& node) {
            return node["piece"].AsText() == piece || IsShown(node["children"], piece);
        });
    }

    void Show(Data& object, const std::string& piece, const std::string& place) {
        const Data::List& pieces = m_scene["pieces"].AsList();
        // Finds the first piece of that name. Without one, an empty Data goes on, which has no
        // category, and so the model counts as a thing.
        const auto placed =
            std::ranges::find_if(pieces, [&](const Data& one) { return one["piece"].AsText() == piece; });
        Show(object, piece, place, placed == pieces.end() ? Data() : *placed);
    }
    // Pieces of the place take their light from the light maps, all other things from the ground.
    void Show(Data& object, const std::string& piece, const std::string& place, const Data& placed) {
        // The category decides everything here: with "terrain" the model comes from
        // models/places/terrain/ and gets the material "ground", other categories get "scenery",
        // and without one it comes from models/things/ with no material named.
        const std::string& category = placed["category"].AsText();
        const bool isLit = !category.empty();
        const std::string folder = isLit ? "models/places/" + category + "/" : "models/things/";
        const char* const material = !isLit ? "" : category == "terrain" ? "ground" : "scenery";
        const Data model = MakeModel(m_source, folder + piece + ".glb", material, place);
        Data::List components = model["components"].AsList();
        for (Data& component : components) {
            if (isLit && component["kind"].AsText() == "MeshRenderer") {
                // The check of SceneFile made sure of five numbers: [2, 0.5, 0.5, 0, 0.25] gives
                // the index 2 and the scaleOffset [0.5, 0.5, 0, 0.25].
                const Data::List& light = placed["light"].AsList();
                component.Set("lightMap", Data::Map{{"index", light[0]},
                                                    {"scaleOffset", Data::List(light.begin() + 1, light.end())}});
            }
        }
        object.Set("components", std::move(components));
        object.Set("children", model["children"]);
    }

    // Moves the ClipPlayer from the child of that name up to the node itself. It looks at direct
    // children, not deeper ones.
    static void TakeClips(Data& object, Data::List& children, const std::string& from) {
        for (Data& child : children) {
            Data::List components = child["components"].AsList();
            const auto isPlayer = [](const Data& component) { return component["kind"].AsText() == "ClipPlayer"; };
            const auto player = std::ranges::find_if(components, isPlayer);
            if (child["name"].AsText() == from && player != components.end()) {
                // The player is copied into the object before it is erased, since erasing makes
                // the iterator invalid.
                object.Set("components", Data::List{*player});
                components.erase(player);
                child.Set("components", std::move(components));
            }
        }
    }

    Source& m_source;
    const SceneFile m_scene;
};

const SourceKind backdrops("backdrop", [](Source& source) { BackdropBuilder(source).Build(); });

// AddLightMaps puts the textures into the bundle and answers with their names from 0 upwards, so a
// name's position in this record is the index that pieces use.
const SourceKind lights("backdrop-light", [](Source& source) {
    std::vector<std::string> names;
    for (const Data& name : SceneFile(source).AddLightMaps()) {
        names.push_back(name.AsText());
    }
    source.Add("lightmaps", engine::LightMapAsset::Write(names));
});

} // namespace

} // namespace content
