// Models from .glb files; docs/content.md tells what they must look like.
//
//   model        a template to be shown, with its shapes and its material. Bodies (what has the bone "Bip01") get all
//                that somebody needs who walks about; things that have clips get a player for them
//   piece        the same for pieces of scenery, which are lit by light maps
//   controller   the clips of a body, on the animator of a template: bodies take them from there
//
// Options: with=Kind,Kind: more components; shadow=body: the body's own shape, else a round one; trails=file: what
// weapons leave in the air; levels=file: the effect of a pet that grows.
#include "engine/animation/Controller.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Material.hpp"
#include "tools/content/Templates.hpp"
#include "tools/content/models/Clips.hpp"
#include "tools/content/models/Model.hpp"
#include "tools/content/models/Shapes.hpp"
#include "tools/content/models/Trails.hpp"

#include <algorithm>

namespace content {

using engine::Bounds;
using engine::Data;
using engine::Vector3;

namespace {

constexpr const char* BodyShader = "QM/Spec/Illum_Light/Bump";
// Worn only in town: battles hide it, and who changes the looks of a body leaves it alone.
constexpr const char* Clothes = "clothes";
constexpr const char* LeftAlone = "OtherSkinned";

Bounds BoundsOf(const std::vector<Face>& faces) {
    Bounds bounds{faces[0].corners[0].position, Vector3(0)};
    for (const Face& face : faces) {
        for (const Face::Corner& corner : face.corners) {
            bounds.Include(corner.position);
        }
    }
    return bounds;
}

class ModelBuilder {
public:
    ModelBuilder(Source& source, const std::string& file, std::string material, const std::string& place)
        : m_source(source), m_file(source, file), m_material(std::move(material)), m_place(place),
          m_assets(place.empty() ? std::string() : Path(file).stem().string() + "/") {}

    Data Build() {
        if (m_material.empty()) {
            m_material = "material";
            m_source.Add(m_material, "material", engine::Material::Write({.shader = BodyShader}));
        }
        m_file["skins"].AsList().empty() ? AddMeshes() : AddSkins();
        const std::string with = m_source.Option("with");
        for (const std::string_view kind : engine::Split(with, ',')) {
            if (!kind.empty()) {
                AddComponent(std::string(kind));
            }
        }
        if (m_source.Has("trails")) {
            if (Data trail = MakeTrail(m_source, m_source.Option("trails")); trail.IsMap()) {
                m_children.push_back(std::move(trail));
            }
        }
        if (m_source.Has("levels")) {
            AddLevels(MakeEffect(m_source, m_source.Option("levels")));
        }
        return Data::Map{{"components", std::move(m_components)}, {"children", std::move(m_children)}};
    }

private:
    void AddComponent(std::string kind, Data::Map fields = {}) {
        fields.insert(fields.begin(), {"kind", std::move(kind)});
        m_components.emplace_back(std::move(fields));
    }

    // The game shows as many of its layers as the pet's level says.
    void AddLevels(Data effect) {
        Data::List particles;
        Data::List layers = effect["children"].AsList();
        for (Data& layer : layers) {
            particles.emplace_back("levels/" + layer["name"].AsText());
            layer.Set("active", false);
        }
        effect.Set("name", "levels");
        effect.Set("children", std::move(layers));
        m_children.push_back(std::move(effect));
        AddComponent("PetParticleRoot", {{"particles", std::move(particles)}});
    }

    // All that stands still, as one mesh.
    void AddMeshes() {
        std::vector<Face> faces;
        for (size_t i = 0; i < m_file.Nodes().size(); ++i) {
            if (m_file.Nodes()[i].mesh >= 0) {
                const std::vector<Face> more = ReadFaces(m_file, static_cast<int>(i));
                faces.insert(faces.end(), more.begin(), more.end());
            }
        }
        if (faces.empty()) {
            m_file.Blame("shows nothing");
        }
        m_source.Add(m_assets + "mesh", "mesh", engine::Mesh::Write(MakeMesh(faces)));
        AddComponent("MeshRenderer", {{"mesh", m_assets + "mesh"}, {"materials", Data::List{m_material}}});
    }

    // All that follows bones, as one mesh, and clothes as another one.
    void AddSkins() {
        std::vector<Face> body, clothes;
        Bounds torso;
        for (size_t i = 0; i < m_file.Nodes().size(); ++i) {
            const GlbFile::Node& node = m_file.Nodes()[i];
            if (node.mesh < 0) {
                continue;
            }
            const std::vector<Face> faces = ReadFaces(m_file, static_cast<int>(i));
            std::vector<Face>& all = node.name == Clothes ? clothes : body;
            torso = body.empty() && !faces.empty() ? BoundsOf(faces) : torso; // without what it holds
            all.insert(all.end(), faces.begin(), faces.end());
        }
        if (body.empty()) {
            m_file.Blame("shows no body");
        }
        AddSkin("body", body);
        if (!clothes.empty()) {
            AddSkin(Clothes, clothes);
        }
        AddBones(-1, m_children);
        if (std::ranges::find(m_file.Nodes(), RootBone, &GlbFile::Node::name) != m_file.Nodes().end()) {
            AddWhatWalkersNeed(torso);
        } else {
            const std::vector<std::string> names = AddClips(m_source, m_file);
            const bool idles = !names.empty() && names[0] == "idle"; // a chest waits until somebody opens it
            AddComponent("ClipPlayer", {{"clips", Data::List(names.begin(), names.end())}, {"playsByItself", idles}});
        }
    }

    void AddSkin(const std::string& name, const std::vector<Face>& faces) {
        const Skin skin = MakeSkin(m_file, faces);
        m_source.Add(m_assets + name, "skinnedmesh", engine::SkinnedMesh::Write(skin.content));
        Data::List bones;
        for (const int bone : skin.bones) {
            bones.emplace_back(m_place + PathOf(bone));
        }
        Data renderer = Data::Map{{"kind", "SkinnedRenderer"},
                                  {"skin", m_assets + name},
                                  {"bones", std::move(bones)},
                                  {"materials", Data::List{m_material}}};
        Data object = Data::Map{{"name", name}};
        if (name == Clothes) {
            object.Set("tag", LeftAlone);
        }
        object.Set("components", Data::List{std::move(renderer)});
        m_children.push_back(std::move(object));
    }

    // Those right below a node; -1: below the model itself.
    void AddBones(int parent, Data::List& siblings) {
        for (int i = 0; i < std::ssize(m_file.Nodes()); ++i) {
            const GlbFile::Node& node = m_file.Nodes()[static_cast<size_t>(i)];
            if (!node.isBone || BoneAbove(node) != parent) {
                continue;
            }
            Data::List children;
            AddBones(i, children);
            siblings.push_back(Data::Map{{"name", node.name},
                                         {"position", ToData(node.pose.position)},
                                         {"rotation", ToData(engine::ToEuler(node.pose.rotation))},
                                         {"scale", ToData(node.pose.scale)},
                                         {"children", std::move(children)}});
        }
    }
    int BoneAbove(const GlbFile::Node& node) const {
        return node.parent >= 0 && m_file.Nodes()[static_cast<size_t>(node.parent)].isBone ? node.parent : -1;
    }
    std::string PathOf(int bone) const {
        const GlbFile::Node& node = m_file.Nodes()[static_cast<size_t>(bone)];
        const int above = BoneAbove(node);
        return above < 0 ? node.name : PathOf(above) + "/" + node.name;
    }

    void AddWhatWalkersNeed(const Bounds& torso) {
        const double height = static_cast<double>(torso.Max().y);
        const double breadth = static_cast<double>(torso.extents.x + torso.extents.z) / 2;
        // Whoever is broader than tall is a ball: a wider one would hold its feet above the ground.
        const double radius = std::min(breadth, height / 2);
        AddComponent("Animator");
        AddComponent("CharacterController",
                     {{"height", height}, {"radius", radius}, {"centre", Data::List{0, height / 2, 0}}});
        m_children.push_back(
            Data::Map{{"name", "shadow"},
                      {"components", Data::List{Data::Map{{"kind", "GroundShadow"},
                                                          {"shape", m_source.Option("shadow", "round")},
                                                          {"radius", breadth * 1.8}}}}});
    }

    Source& m_source;
    GlbFile m_file;
    std::string m_material;
    const std::string m_place;
    const std::string m_assets; // stands before the names of its shapes
    Data::List m_components;
    Data::List m_children;
};

const SourceKind models("model", [](Source& source) { AddTemplate(source, MakeModel(source, source.GetPath())); });

// The ground is drawn after all that stands on it; mechanisms move, so they take the light of the ground as bodies do.
const SourceKind pieces("piece", [](Source& source) {
    const std::string category = Path(source.GetPath()).parent_path().filename();
    if (category == "mechanism") {
        AddTemplate(source, MakeModel(source, source.GetPath()));
        return;
    }
    const std::string name = category == "terrain" ? "ground" : "scenery";
    const std::string material = engine::Concat("resources/scenes/fbx/materials/", name, ".mat#", name);
    AddTemplate(source, MakeModel(source, source.GetPath(), material));
});

const SourceKind controllers("controller", [](Source& source) {
    const GlbFile file(source, source.GetPath());
    std::vector<engine::Controller::Bone> bones;
    for (const GlbFile::Node& node : file.Nodes()) {
        if (node.isBone) {
            bones.push_back({node.name, node.pose});
        }
    }
    source.Add("controller", "controller", engine::Controller::Write(bones, AddClips(source, file)));
    AddTemplate(source,
                Data::Map{{"components", Data::List{Data::Map{{"kind", "Animator"}, {"controller", "controller"}}}}});
});

} // namespace

Data MakeModel(Source& source, const std::string& file, const std::string& material, const std::string& place) {
    return ModelBuilder(source, file, material, place).Build();
}

} // namespace content
