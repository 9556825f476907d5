// Materials as JSON: {"shader": "Glow/Warm", "queue": 3000, "_Color": [1, 0.5, 0, 1], "_Speed": 2, "_MainTex": "path#name"}.
// All but the shader may be left out.
#include "engine/render/Material.hpp"
#include "tools/content/Json.hpp"

namespace content {

namespace {

// Sorts each key of the JSON object into one part of the material: "shader" and "queue" go by
// their name, the others by the type of their value, text as a texture and numbers as a vector.
const SourceKind materials("material", [](Source& source) {
    engine::Material::Content content;
    const engine::Data json = ReadJson(source, source.GetPath());
    for (const auto& [name, value] : json.AsMap()) {
        if (name == "shader") {
            content.shader = value.AsText();
        } else if (name == "queue") {
            content.queue = value.AsInt();
        } else if (value.IsText()) {
            content.textures.emplace_back(name, value.AsText());
        } else if (value.IsNumber()) {
            // A vector takes a single number as its x: "_Speed": 2 becomes (2, 0, 0, 0).
            content.vectors.emplace_back(name, engine::Vector4(value.AsFloat(), 0, 0, 0));
        } else {
            content.vectors.emplace_back(
                name, engine::Vector4(value[0].AsFloat(), value[1].AsFloat(), value[2].AsFloat(), value[3].AsFloat()));
        }
    }
    // Checked after the loop, since the keys may come in any order.
    if (content.shader.empty()) {
        throw Fault{source.GetPath(), 0, "names no shader"};
    }
    source.Add("material", engine::Material::Write(content));
});

} // namespace

} // namespace content
