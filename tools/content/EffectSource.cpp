// Effects, as content/effects/README.md describes them: each becomes a template with a child a layer.
#include "engine/base/Text.hpp"
#include "tools/content/Json.hpp"
#include "tools/content/Templates.hpp"

#include <algorithm>

namespace content {

namespace {

using engine::Concat;
using engine::Data;

constexpr const char* Pictures = "pictures/effects/";
constexpr const char* Atlas = "builtin#effects";
constexpr const char* Material = "builtin#particles";
// Read makes objects with these two names when an effect has lines: the line layers hang under the
// first, and SetFace names the second as their end.
constexpr const char* LineStart = "Bone001";
constexpr const char* LineEnd = "Bone002";
constexpr const char* FlyingTag = "FlyingObject"; // goes when a projectile hits

// How a key is written in the source, and so in the component's settings.
enum class Form { Number, Truth, Vector, Range, Keys, Colors };
struct Key {
    const char* name;
    Form form;
};
// ReadLayer looks a layer's keys up here, checks the value by its form and copies it into the
// settings under the same name. A further plain setting needs just an entry in this table.
constexpr Key LayerKeys[] = {
    {"at", Form::Vector},      {"tilt", Form::Vector},  {"near", Form::Number},    {"stay", Form::Truth},
    {"fill", Form::Truth},     {"band", Form::Vector},  {"repeat", Form::Number},  {"trail", Form::Number},
    {"tall", Form::Number},    {"foot", Form::Truth},   {"stretch", Form::Number}, {"grow", Form::Keys},
    {"fade", Form::Keys},      {"arc", Form::Keys},     {"sweep", Form::Keys},     {"colour", Form::Colors},
    {"glow", Form::Number},    {"solid", Form::Number}, {"delay", Form::Number},   {"time", Form::Number},
    {"burst", Form::Number},   {"rate", Form::Number},  {"life", Form::Range},     {"size", Form::Range},
    {"turn", Form::Range},     {"spin", Form::Range},   {"radius", Form::Range},   {"height", Form::Range},
    {"speed", Form::Range},    {"out", Form::Range},    {"box", Form::Vector},     {"spread", Form::Number},
    {"gravity", Form::Number}, {"drag", Form::Number},  {"orbit", Form::Number},
};
// Allowed in a layer but not copied as they are: Read, ReadLayer, SetPicture and SetFace turn them
// into names, tags, settings or a place in the tree.
constexpr const char* OtherLayerKeys[] = {"name", "picture", "face", "frames", "head", "rider", "line"};
constexpr const char* EffectKeys[] = {"time", "loop", "upright", "screen", "box", "bar", "way", "layers"};
constexpr const char* Faces[] = {"camera", "upright", "along", "flat"};

bool IsNumbers(const Data& data, size_t count) {
    const Data::List& list = data.AsList();
    return list.size() == count &&
           std::all_of(list.begin(), list.end(), [](const Data& one) { return one.IsNumber(); });
}

// Turns one effect file into a tree of objects. Read sorts the layers by their part in the effect,
// ReadLayer makes a particle object of each, and Value brings the short ways of writing a value
// into one shape. A wrong key or value is blamed and reading goes on, so one build can show
// several faults of a file.
class EffectReader {
public:
    EffectReader(Source& source, const std::string& file)
        : m_source(source), m_file(file), m_colors(ReadJson(source, Concat(Pictures, "colours.json"))),
          m_effect(ReadJson(source, file)) {}

    Data Read() {
        for (const auto& [key, value] : m_effect.AsMap()) {
            if (std::find(std::begin(EffectKeys), std::end(EffectKeys), key) == std::end(EffectKeys)) {
                Blame(Concat("no such key: ", key));
            }
        }
        // Written as a negation so that a time that is not a number fails too.
        if (!(Time() > 0)) {
            Blame("its time must be above 0");
        }
        Data root = Data::Map();
        if (const Data& box = m_effect["box"]; !box.IsNothing()) {
            root.Set("components", Data::List{Data::Map{{"kind", "BoxCollider"}, {"size", Value(Form::Vector, box)}}});
        }
        Data::List children, riders, lines;
        for (const Data& layer : m_effect["layers"].AsList()) {
            // Counted before the layer is read, so faults in the first layer say "layer 1"; those
            // found earlier, while it is 0, name no layer.
            ++m_layer;
            // Rider goes before line: a layer with both is put among the riders.
            const bool rider = layer["rider"].AsBool(), line = layer["line"].AsBool();
            (rider ? riders : line ? lines : children).push_back(ReadLayer(layer));
        }
        // With two line layers and one of sparks, the lines become children of Bone001 and the
        // sparks of Bone002, and the root keeps just these two.
        if (!lines.empty()) { // what is no line itself stands where they end
            Data from = Data::Map{{"name", LineStart}}, to = Data::Map{{"name", LineEnd}};
            from.Set("children", std::move(lines));
            to.Set("children", std::move(children));
            children = {std::move(from), std::move(to)};
        }
        if (const Data& way = m_effect["way"]; !way.IsNothing()) {
            children.insert(children.begin(), ReadWay(way));
        }
        if (children.empty()) {
            Blame("it has no layers");
        }
        if (!riders.empty()) {
            AddBar(children, std::move(riders));
        }
        root.Set("children", std::move(children));
        return root;
    }

private:
    float Time() const { return m_effect["time"].AsFloat(1); }
    // The line given is 0, since the parsed values do not remember where they stood; the number of
    // the layer helps to find the place instead.
    void Blame(const std::string& text) {
        m_source.Blame(m_file, 0, m_layer > 0 ? Concat("layer ", m_layer, ": ", text) : text);
    }

    Data ReadLayer(const Data& layer) {
        const bool rate = layer["rate"].AsFloat() > 0, trail = layer["trail"].AsFloat() > 0;
        // Defaults come first, and the layer's own keys are set over them below. In an effect of 2
        // seconds a plain layer starts with time 2, life [2, 2] and a burst of 1; one with a rate
        // or a trail above 0 starts with a burst of 0.
        Data settings =
            Data::Map{{"time", Time()}, {"life", Data::List{Time(), Time()}}, {"burst", rate || trail ? 0 : 1}};
        // These belong to the whole effect but are copied into each layer, as every particle
        // component has settings of its own.
        for (const char* const key : {"loop", "screen", "upright"}) {
            settings.Set(key, m_effect[key].AsBool());
        }
        for (const auto& [name, value] : layer.AsMap()) {
            const auto key = std::find_if(std::begin(LayerKeys), std::end(LayerKeys),
                                          [&](const Key& one) { return one.name == name; });
            if (key != std::end(LayerKeys)) {
                // Kept for Wrong, which has no other way to know which key it complains about.
                m_key = name;
                settings.Set(name, Value(key->form, value));
            } else if (std::find(std::begin(OtherLayerKeys), std::end(OtherLayerKeys), name) ==
                       std::end(OtherLayerKeys)) {
                Blame(Concat("no such key: ", name));
            }
        }
        const std::string picture = layer["picture"].AsText();
        SetPicture(settings, picture);
        SetFace(settings, layer, trail);
        const Data& frames = layer["frames"];
        // The word "one" is passed on as -1, anything else as a number.
        settings.Set("frames", frames == Data("one") ? Data(-1) : Data(frames.AsNumber()));
        // A layer without a name is called by its picture.
        Data object = Data::Map{{"name", layer["name"].IsText() ? layer["name"] : Data(picture)}};
        if (layer["head"].AsBool()) {
            object.Set("tag", FlyingTag);
        }
        object.Set("components", Data::List{Data::Map{{"kind", "ParticleSystem"},
                                                      {"materials", Data::List{Material}},
                                                      {"atlas", Atlas},
                                                      {"settings", std::move(settings)}}});
        return object;
    }

    // "flame_4x2" is a sheet of four columns and two rows.
    void SetPicture(Data& settings, const std::string& name) {
        if (name.empty() || !m_source.Exists(Concat(Pictures, name, ".png"))) {
            Blame(Concat("there is no picture \"", name, "\""));
        }
        settings.Set("picture", name);
        const size_t size = name.size();
        // Looks at the last four characters, so columns and rows have one digit each: in
        // "flame_4x2" the underscore is at 5 and the x at 7, which gives 4 and 2. The picture's
        // name keeps this ending.
        if (size > 4 && name[size - 4] == '_' && name[size - 2] == 'x') {
            settings.Set("columns", name[size - 3] - '0');
            settings.Set("rows", name[size - 1] - '0');
        }
    }

    void SetFace(Data& settings, const Data& layer, bool trail) {
        // Checked even when a trail, line or band replaces it below, so a misspelt face is still
        // found.
        const std::string face = layer["face"].IsNothing() ? "camera" : layer["face"].AsText();
        if (std::find(std::begin(Faces), std::end(Faces), face) == std::end(Faces)) {
            Blame(Concat("no such face: ", face));
        }
        if (layer["line"].AsBool()) {
            settings.Set("end", LineEnd);
        }
        // The first that applies wins: trail, line, band, then the face that the layer names.
        settings.Set("face", trail                        ? "trail"
                             : layer["line"].AsBool()     ? "line"
                             : !layer["band"].IsNothing() ? "band"
                                                          : face);
    }

    // --- values ---

    Data Value(Form form, const Data& value) {
        // Gives the value in the one shape that its form has in the settings. A value that does
        // not fit is blamed through Wrong and becomes nothing, so the caller need not stop.
        const bool number = value.IsNumber();
        switch (form) {
        case Form::Number:
            return number ? value : Wrong();
        case Form::Truth:
            return value == Data(true) || value == Data(false) ? value : Wrong();
        case Form::Vector:
            return IsNumbers(value, 3) ? value : Wrong();
        // One number stands for both ends: 3 becomes [3, 3], while [1, 3] stays.
        case Form::Range:
            return number ? Data::List{value, value} : IsNumbers(value, 2) ? value : Wrong();
        // A single number becomes one key without a time, its value doubled as in a range: 0.5
        // gives [0.5, 0.5]. A single colour likewise becomes one key.
        case Form::Keys:
            return number ? Data::List{Data::Map{{"value", Data::List{value, value}}}} : ReadKeys(value, "value");
        case Form::Colors:
            return value.IsText() ? Data::List{Data::Map{{"color", Color(value)}}} : ReadKeys(value, "color");
        }
        return {};
    }
    Data Wrong() {
        Blame(Concat(m_key, " has a wrong value"));
        return {};
    }

    // [[0, 0.5], [0.2, 1, 2], …] or [[0, "fire"], …].
    Data ReadKeys(const Data& list, const char* part) {
        // Times may repeat but not fall, and start from 0 or later. A missing time is read with -1
        // as the fallback, which is below that start.
        Data::List keys;
        float last = 0;
        for (const Data& key : list.AsList()) {
            const bool color = key[1].IsText();
            const float time = key[0].AsFloat(-1);
            // The cast to a string makes this compare the text and not two pointers.
            if (time < last || !(color ? part == std::string("color") : IsNumbers(key, 2) || IsNumbers(key, 3))) {
                return Wrong();
            }
            last = time;
            // The last entry serves as the upper end: [0.2, 1, 2] gives 1 and 2, while in [0, 0.5]
            // the last is also the first value, which gives 0.5 twice.
            const Data& other = key[key.AsList().size() - 1];
            keys.push_back(Data::Map{{"time", key[0]}, {part, color ? Color(key[1]) : Data::List{key[1], other}}});
        }
        return keys.empty() ? Wrong() : keys;
    }

    // A name from colours.json is replaced by what stands there. One that is not listed passes
    // unchanged if it starts with "#" and is blamed otherwise.
    Data Color(const Data& name) {
        const Data& named = m_colors[name.AsText()];
        if (named.IsNothing() && !name.AsText().starts_with('#')) {
            Blame(Concat("there is no colour \"", name.AsText(), "\""));
        }
        return named.IsNothing() ? name : named;
    }

    // A ribbon through points, on a screen.
    Data ReadWay(const Data& way) {
        // Each point becomes a child named by its index, and the mesh lists the children by path:
        // "way/0", "way/1" and so on. The paths contain this object's own name, so the two must
        // change together.
        Data::List points, names;
        for (const Data& point : way["points"].AsList()) {
            const std::string name = Concat(points.size());
            points.push_back(Data::Map{{"name", name}, {"position", Data::List{point[0], point[1], 0}}});
            names.emplace_back("way/" + name);
        }
        return Data::Map{{"name", "way"},
                         {"components",
                          Data::List{Data::Map{{"kind", "MeshRenderer"}, {"materials", Data::List{way["material"]}}},
                                     Data::Map{{"kind", "LineMesh"},
                                               {"points", std::move(names)},
                                               {"width", way["width"]},
                                               {"samples", way["samples"]}}}},
                         {"children", std::move(points)}};
    }

    // The first layer is filled up to the bar's value; riders stand where that ends.
    void AddBar(Data::List& children, Data::List riders) {
        // The bar's length is read only here, so it has an effect only together with riders.
        const float length = m_effect["bar"].AsFloat();
        const auto at = [](const char* name, float x) -> Data {
            return Data::Map{{"name", name}, {"position", Data::List{x, 0, 0}}};
        };
        const std::string bar = children[0]["name"].AsText();
        Data::List components = children[0]["components"].AsList();
        // Works on a copy of the components, which replaces the old list below. The paths begin
        // with the layer's name, so they find the three children added at the end.
        components.push_back(Data::Map{{"kind", "UIEffectLineBar"},
                                       {"particle", Concat(bar, "/gaoliang")},
                                       {"start", Concat(bar, "/start")},
                                       {"end", Concat(bar, "/end")}});
        // Stands at the full length at first, like the end: a bar of 200 puts the start at 0 and
        // both others at 200. The riders are its children, so they move along with it.
        Data marker = at("gaoliang", length);
        marker.Set("children", std::move(riders));
        children[0].Set("components", std::move(components));
        children[0].Set("children", Data::List{at("start", 0), at("end", length), std::move(marker)});
    }

    Source& m_source;
    const std::string m_file;
    const Data m_colors;
    const Data m_effect;
    int m_layer = 0;   // that is being read, from 1
    std::string m_key; // of it
};

const SourceKind effects("effect", [](Source& source) { AddTemplate(source, MakeEffect(source, source.GetPath())); });

} // namespace

// Takes the file apart from the source, so an effect can be read for a source whose own path is
// another; faults then name this file.
Data MakeEffect(Source& source, const std::string& file) {
    return EffectReader(source, file).Read();
}

} // namespace content
