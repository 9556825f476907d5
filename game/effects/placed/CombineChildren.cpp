/*
 * Gathers the meshes of the active, enabled renderers at and below an object into one mesh for
 * each material, in the object's own space. OnStart first fills the groups, then destroys the
 * source objects, then shows the result. A single group is drawn by the object itself; several
 * become children under a common name, by which Clear finds them.
 */
#include "engine/render/Renderer.hpp"
#include "game/effects/placed/ObjectScripts.hpp"

namespace game {

REGISTER_COMPONENT(CombineChildren);

using engine::Matrix;
using engine::Mesh;
using engine::Object;
using engine::Vector3;
using engine::Vector4;

namespace {

constexpr const char* Name = "Combined mesh";

struct Group {
    engine::Ref<engine::Material> material;
    Mesh::Content content;
};

// What one mesh lacks is filled up, so that all lists stay as long as the positions.
template <class T>
void Append(std::vector<T>& all, const std::vector<T>& more, size_t count, T otherwise) {
    all.insert(all.end(), more.begin(), more.end());
    // With 4 vertices there and 3 added without colours, count is 7 and the last three become
    // white.
    all.resize(count, otherwise);
}

void Append(Mesh::Content& all, const Mesh::Content& more, size_t part, const Matrix& place) {
    constexpr uint32_t White = 0xFFFFFFFF;
    // Taken before the positions grow: after 100 vertices, index 2 of the added mesh becomes 102.
    const auto first = static_cast<uint32_t>(all.positions.size());
    for (const Vector3& position : more.positions) {
        all.positions.emplace_back(place * Vector4(position, 1));
    }
    // The inverse transpose keeps normals at right angles to their surface under uneven scale;
    // their length changes, so they are normalized again.
    const glm::mat3 turned = glm::transpose(glm::inverse(glm::mat3(place)));
    std::vector<Vector3> normals = more.normals;
    for (Vector3& normal : normals) {
        normal = engine::Normalized(turned * normal);
    }
    const size_t count = all.positions.size();
    Append(all.normals, normals, count, engine::Up);
    Append(all.uvs, more.uvs, count, engine::Vector2(0));
    Append(all.colors, more.colors, count, White);
    // A mirroring scale turns triangles inside out. Swapping two corners, 0 1 2 to 0 2 1, keeps
    // their front in front.
    const bool mirrored = glm::determinant(glm::mat3(place)) < 0;
    std::vector<uint32_t>& triangles = all.parts[0];
    // Surplus materials use the last part again: material 3 of a mesh with two parts takes part 1.
    // There must be at least one part, which OnStart checks.
    const std::vector<uint32_t>& added = more.parts[std::min(part, more.parts.size() - 1)];
    for (size_t i = 0; i + 2 < added.size(); i += 3) {
        triangles.insert(triangles.end(), {first + added[i], first + added[i + (mirrored ? 2 : 1)],
                                           first + added[i + (mirrored ? 1 : 2)]});
    }
}

void Show(Object& object, Group group) {
    auto& renderer = object.GetOrAdd<engine::MeshRenderer>();
    renderer.SetMesh(engine::MakeShared<Mesh>(std::move(group.content)));
    renderer.SetSharedMaterials({group.material});
    renderer.SetEnabled(true);
}

} // namespace

void CombineChildren::OnStart() {
    std::vector<Group> groups;
    std::vector<engine::Ref<Object>> sources;
    for (const engine::MeshRenderer* const renderer :
         GetObject().GetAllBelow<engine::MeshRenderer>(Object::Find::Active)) {
        const engine::Ref<Mesh> mesh = renderer->GetMesh();
        if (!mesh || mesh->GetContent().parts.empty() || !renderer->Enabled()) {
            continue;
        }
        const Matrix place = GetTransform().WorldToLocal() * renderer->GetTransform().LocalToWorld();
        for (size_t part = 0; part < renderer->SharedMaterials().size(); ++part) {
            const engine::Ref<engine::Material>& material = renderer->SharedMaterials()[part];
            auto group = std::ranges::find(groups, material, &Group::material);
            if (material && group == groups.end()) {
                group = groups.insert(group, {material, {}});
                group->content.parts.resize(1);
            }
            if (material) {
                Append(group->content, mesh->GetContent(), part, place);
            }
        }
        if (&renderer->GetObject() != &GetObject()) {
            sources.emplace_back(&renderer->GetObject());
        }
    }
    // A source may lie below another that is already destroyed, hence the check of each reference.
    for (const engine::Ref<Object>& source : sources) {
        if (source) {
            source->DestroyNow();
        }
    }
    // Has to come before Show, which enables this same renderer again when there is only one
    // group.
    if (auto* const own = GetObject().Get<engine::MeshRenderer>()) {
        own->SetEnabled(false); // its mesh is in one of the groups
    }
    for (Group& group : groups) {
        Show(groups.size() == 1 ? GetObject() : Object::Make(Name, &GetObject()), std::move(group));
    }
}

void CombineChildren::Clear() {
    // Takes the children one by one until the name is no longer found, so each must be gone at
    // once for the loop to end.
    while (Object* const combined = GetObject().Child(Name)) {
        combined->DestroyNow();
    }
}

} // namespace game
