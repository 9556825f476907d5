// What the game asks for when it enters a place.
//
//   scene       the place itself: camera, walls, ground, light, and an empty node for each category of pieces
//   placement   which pieces stand where below those nodes, and where each finds its light
//   needs       for each model of a folder what must be loaded before it
//   zones       points and regions with a name, below "Zones/points"; walls around the ground, below "Boundaries"
#include "engine/assets/DataRecord.hpp"
#include "tools/content/scene/SceneFile.hpp"

namespace content {

namespace {

using engine::Data;
using engine::Vector3;

constexpr float AbovePaving = 0.13f; // stones rise up to 0.12 above what is walked on
constexpr float WallHeight = 6;      // also of low ones: nobody climbs them, and the game looks for free places at 5
constexpr const char* Categories[] = {"AdornEffect", "Building",     "Grass",   "GUT",     "Other",
                                      "Tree",        "UsableEffect", "Weather", "Terrain", "Mechanism"};
constexpr std::string_view Weathers[] = {"thunder", "rain", "snow", "hail", "other", "ground"};

Data MakeBox(const char* name, Vector3 middle, Vector3 size, float turn = 0) {
    return Data::Map{{"name", name},
                     {"position", ToData(middle)},
                     {"rotation", ToData({0, turn, 0})},
                     {"scale", ToData(size)},
                     {"components", Data::List{Data::Map{{"kind", "BoxCollider"}}}}};
}

Data MakeGroup(const char* name, Data::List children) {
    return Data::Map{{"name", name}, {"children", std::move(children)}};
}

// --- the place itself ---

Data MakeSurroundings(const SceneFile& scene) {
    const Data& fog = scene["fog"];
    return Data::Map{{"kind", "Surroundings"},
                     {"fog", Data::Map{{"on", true},
                                       {"color", fog["colour"]},
                                       {"density", fog["most"]},
                                       {"start", fog["start"]},
                                       {"end", fog["end"]}}},
                     {"sky", scene["sky"]},
                     {"lightMaps", scene.AddLightMaps()}};
}

// As the game's camera sees a hero who has just come.
Data MakeCamera(const SceneFile& scene) {
    const Data& camera = scene["camera"];
    const Vector3 hero = SceneFile::At(scene["points"]["born"]["at"]);
    const Vector3 back =
        engine::FromEuler({0, -camera["yaw"].AsFloat(), 0}) * engine::Forward * -camera["back"].AsFloat();
    return SceneFile::MakeCamera(hero + back + engine::Up * camera["up"].AsFloat(), hero, camera["field_of_view"],
                                 scene["lens"]);
}

// Names that hold "dimian" are ground, all others walls.
Data MakeWalls(const SceneFile& scene) {
    const SceneFile::Ground ground = scene.GetGround();
    Data::List boxes{MakeBox("dimian", ground.middle - engine::Up * 0.5f, {ground.size.x, 1, ground.size.y})};
    for (const Data& collider : scene["colliders"].AsList()) {
        if (const Data& box = collider["box"]; box.IsMap()) {
            const Data& size = box["size"];
            Vector3 middle = SceneFile::At(box["at"]);
            middle.y += (WallHeight - size[1].AsFloat()) / 2;
            boxes.push_back(
                MakeBox("wall", middle, {size[0].AsFloat(), WallHeight, size[2].AsFloat()}, -box["turn"].AsFloat()));
        }
    }
    return MakeGroup("pengzhuang_zong", std::move(boxes));
}

// The game looks for what its weather is made of by name.
Data MakeWeather(const SceneFile& scene) {
    Data::List kinds;
    for (const Data& kind : scene["weather"].AsList()) {
        if (std::ranges::find(Weathers, kind.AsText()) == std::end(Weathers)) {
            scene.Blame("there is no weather \"" + kind.AsText() + "\"");
        }
        kinds.push_back(MakeGroup(kind.AsText().c_str(), {}));
    }
    return MakeGroup("weather", std::move(kinds));
}

// What does something there by itself: an object with components and what it shows, and others below it.
Data MakeThing(const Data& thing) {
    Data object = SceneFile::MakeObject(thing["name"].AsText(), thing);
    for (const char* const key : {"active", "model", "clips", "picture", "effect", "components"}) {
        if (!thing[key].IsNothing()) {
            object.Set(key, thing[key]);
        }
    }
    Data::List children;
    std::ranges::transform(thing["children"].AsList(), std::back_inserter(children), MakeThing);
    object.Set("children", std::move(children));
    return object;
}

// Along the sun's light.
Data MakeShadows(const SceneFile& scene) {
    Data manager = scene["shadows"];
    manager.Set("kind", "ShadowManagerEx");
    manager.Set("direction", ToData(SceneFile::At(scene["sun"]["direction"])));
    return Data::Map{{"name", "shadows"}, {"components", Data::List{std::move(manager)}}};
}

const SourceKind scenes("scene", [](Source& source) {
    const SceneFile scene(source);
    Data::List categories;
    for (const char* const category : Categories) {
        categories.push_back(MakeGroup(category, {}));
    }
    Data::List things;
    std::ranges::transform(scene["things"].AsList(), std::back_inserter(things), MakeThing);
    Data::List children{MakeCamera(scene), MakeWalls(scene), MakeWeather(scene),
                        MakeGroup("DynamicObject", std::move(categories)),
                        WithModels(source, MakeGroup("Things", std::move(things)), "Things/")};
    if (scene["shadows"].IsMap()) {
        children.push_back(MakeShadows(scene));
    }
    AddTemplate(source,
                Data::Map{{"components", Data::List{MakeSurroundings(scene), scene.MakeGroundLight(AbovePaving)}},
                          {"children", std::move(children)}});
});

// --- its pieces ---

const SourceKind placements("placement", [](Source& source) {
    const SceneFile scene(source);
    Data::List content;
    for (const Data& piece : scene["pieces"].AsList()) {
        const Data::List& light = piece["light"].AsList();
        const Data object = SceneFile::MakeObject(piece["piece"].AsText(), piece);
        content.push_back(Data::Map{{"nID", static_cast<int64_t>(content.size() + 1)},
                                    {"sName", piece["piece"]},
                                    {"sParentName", piece["category"]},
                                    {"position", object["position"]},
                                    {"rotation", object["rotation"]},
                                    {"scale", object["scale"]},
                                    {"lightmapIndex", Data::List{light[0]}},
                                    {"lightmapOffset", Data::List(1, Data::List(light.begin() + 1, light.end()))}});
    }
    engine::ByteWriter writer;
    WriteData(writer, Data::Map{{"content", std::move(content)}});
    source.Add("data", writer.Take());
});

const SourceKind needs("needs", [](Source& source) {
    for (const std::string& file : source.Files()) {
        const std::string name = Path(file).stem();
        engine::ByteWriter writer;
        WriteData(writer, Data::Map{{"sName", name},
                                    {"textureList", Data::List{"0"}}, // none
                                    {"shaderList", Data::List{"scenery"}},
                                    {"materialList", Data::List{"scenery", "ground"}}});
        source.Add(name, "data", writer.Take());
    }
});

// --- what has a name in it ---

Data MakePoint(const std::string& name, const Data& point) {
    Data object = SceneFile::MakeObject(name, point);
    if (const Data& size = point["size"]; size.IsList()) {
        const Data centre = Data::List{0, size[1].AsNumber() / 2, 0};
        object.Set("components", Data::List{Data::Map{
                                     {"kind", "BoxCollider"}, {"trigger", true}, {"centre", centre}, {"size", size}}});
    }
    if (name.starts_with("chuansong")) {
        object.Set("children", Data::List{MakeGroup("portal", {})}); // where the game puts it
    }
    return object;
}

Data MakeBoundaries(const SceneFile& scene) {
    const SceneFile::Ground ground = scene.GetGround();
    Data::List walls;
    for (const float side : {-1.0f, 1.0f}) {
        const Vector3 middle = ground.middle + engine::Up * (WallHeight / 2);
        walls.push_back(MakeBox("wall", middle + engine::Right * (side * (ground.size.x + 1) / 2),
                                {1, WallHeight, ground.size.y + 2}));
        walls.push_back(MakeBox("wall", middle + engine::Forward * (side * (ground.size.y + 1) / 2),
                                {ground.size.x + 2, WallHeight, 1}));
    }
    return MakeGroup("Boundaries", std::move(walls));
}

const SourceKind zones("zones", [](Source& source) {
    const SceneFile scene(source);
    Data::List points;
    for (const auto& [name, point] : scene["points"].AsMap()) {
        points.push_back(MakePoint(name, point));
    }
    AddTemplate(source, Data::Map{{"children", Data::List{MakeGroup("Zones", {MakeGroup("points", std::move(points))}),
                                                          MakeBoundaries(scene)}}});
});

} // namespace

} // namespace content
