// As a source of its own an object tree is JSON, in which an object may also say:
//     "model": "models/things/barrier.glb"    what it shows
//     "clips": ["open"]                       and which of the model's clips it plays, the first one by itself
//     "picture": "pictures/places/moth.svg"   a flat one, a metre wide, as bright as it is drawn; its texture is "moth"
//     "effect": "effects/place_fire.json"     its layers are children
// A child that is named like a part of the model is that part, with more components.
#include "tools/content/Templates.hpp"

#include "engine/assets/DataRecord.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Mesh.hpp"
#include "tools/content/Json.hpp"
#include "tools/content/Picture.hpp"
#include "tools/content/models/Model.hpp"

namespace content {

using engine::Data;

namespace {

constexpr const char* Shown[] = {"model", "clips", "picture", "effect"};

Data ShowPicture(Source& source, const std::string& file) {
    const std::string name = Path(file).stem(), material = name + "_material";
    const engine::Image image = ReadPicture(source, file, PixelsPerUnit);
    source.Add(name, "texture", engine::Texture::Write(image, engine::Filter::Smooth, engine::Wrap::Clamp));
    source.Add(
        material, "material",
        engine::Material::Write({.shader = "VeZizivi/Particles/ParticleBlend", .textures = {{"_MainTex", name}}}));
    source.Add("quad", "mesh", engine::Mesh::Write(engine::Mesh::Quad()->GetContent()));
    return Data::Map{{"kind", "MeshRenderer"}, {"mesh", "quad"}, {"materials", Data::List{material}}};
}

} // namespace

Data WithModels(Source& source, const Data& object, const std::string& place) {
    Data whole;
    Data::List components = object["components"].AsList(), children;
    if (const std::string& model = object["model"].AsText(); !model.empty()) {
        const Data made = MakeModel(source, model, {}, place);
        for (Data component : made["components"].AsList()) {
            if (component["kind"].AsText() == "ClipPlayer" && object["clips"].IsList()) {
                component.Set("clips", object["clips"]);
                component.Set("playsByItself", true);
            }
            components.push_back(std::move(component));
        }
        children = made["children"].AsList();
    }
    if (const std::string& picture = object["picture"].AsText(); !picture.empty()) {
        components.insert(components.begin(), ShowPicture(source, picture));
    }
    if (const std::string& effect = object["effect"].AsText(); !effect.empty()) {
        const Data made = MakeEffect(source, effect);
        std::ranges::copy(made["children"].AsList(), std::back_inserter(children));
    }
    for (const Data& child : object["children"].AsList()) {
        Data made = WithModels(source, child, place + child["name"].AsText() + "/");
        const auto part =
            std::ranges::find(children, child["name"].AsText(), [](const Data& each) { return each["name"].AsText(); });
        if (part == children.end() || child["name"].AsText().empty()) {
            children.push_back(std::move(made));
            continue;
        }
        Data::List more = (*part)["components"].AsList();
        more.insert(more.end(), made["components"].AsList().begin(), made["components"].AsList().end());
        part->Set("components", std::move(more));
    }
    for (const auto& [key, value] : object.AsMap()) {
        if (std::ranges::find(Shown, key) == std::end(Shown)) {
            whole.Set(key, value);
        }
    }
    whole.Set("components", std::move(components));
    whole.Set("children", std::move(children));
    return whole;
}

namespace {

const SourceKind templates("template", [](Source& source) {
    AddTemplate(source, WithModels(source, ReadJson(source, source.GetPath()), {}));
});

} // namespace

Data ToData(engine::Vector3 vector) {
    return Data::List{static_cast<double>(vector.x), static_cast<double>(vector.y), static_cast<double>(vector.z)};
}

void AddTemplate(Source& source, Data tree) {
    tree.Set("name", source.Name());
    engine::ByteWriter writer;
    WriteData(writer, tree);
    source.Add("template", writer.Take());
}

} // namespace content
