/*
 * Draws the shadows of everybody with a running GroundShadow, flat on the level that GroundLight
 * names. A body shadow is drawn on the spot, its solid meshes pressed onto that level by one
 * matrix, while round ones are gathered as squares in a single mesh and go out in one draw after
 * the loop. That mesh and its memory are kept from call to call.
 */
#include "engine/render/GroundShadow.hpp"

#include "engine/render/Device.hpp"
#include "engine/render/GroundLight.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"

namespace engine {

namespace {

REGISTER_COMPONENT(GroundShadow);

// Pushes everything down on a level plane, along the light.
Matrix Flattening(float height, Vector3 fromSun) {
    // At -0.1 or below there is no division by 0, and a shadow reaches at most ten times as far as
    // its point is above the plane.
    const float down = std::min(fromSun.y, -0.1f); // however low the sun stands
    const float x = fromSun.x / down, z = fromSun.z / down;
    Matrix flat(1);
    // With light (0.45, -1, 0.5) and height 0.05, a point at 2.05 moves 0.9 along x and 1 along z,
    // and its y becomes 0.05.
    flat[1] = {-x, 0, -z, 0};
    flat[3] = {x * height, height, z * height, 1};
    return flat;
}

bool IsSolid(const Renderer& renderer) {
    const Ref<Material> material = renderer.SharedMaterial();
    return material && material->Queue() < Material::FarToNear;
}

void DrawBody(const Object& object, const Matrix& flattening) {
    static const Ref<Material> material = MakeShared<Material>(Shader::Find("Hidden/Body Shadow"));
    for (const Renderer* const renderer : object.GetAllBelow<Renderer>(Object::Find::Active)) {
        const Ref<Mesh> mesh = renderer->Running() && IsSolid(*renderer) ? renderer->GetMesh() : nullptr;
        if (mesh) {
            Device::Draw(*mesh, mesh->GetContent().parts.size(), *material, 0,
                         flattening * renderer->GetTransform().LocalToWorld());
        }
    }
}

void AddRound(Mesh::Content& content, Vector3 middle, float radius) {
    const uint32_t first = static_cast<uint32_t>(content.positions.size());
    for (const Vector2 corner : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)}) {
        content.positions.push_back(middle + Vector3(corner.x, 0, corner.y) * radius);
        content.uvs.push_back(corner * 0.5f + 0.5f);
    }
    for (const uint32_t i : {0, 1, 2, 0, 2, 3}) {
        content.parts[0].push_back(first + i);
    }
}

} // namespace

void GroundShadow::DrawAll(uint32_t layers) {
    if (!Shown || AllRunning().empty()) {
        return;
    }
    static const Ref<Mesh> roundOnes = MakeShared<Mesh>();
    static const Ref<Material> roundMaterial = MakeShared<Material>(Shader::Find("Hidden/Round Shadow"));
    Mesh::Content content = roundOnes->Replace({}); // its memory is used again
    content.positions.clear();
    content.uvs.clear();
    // The very first time there is no part yet.
    content.parts.resize(1);
    content.parts[0].clear();

    const float height = GroundLight::ShadowHeight();
    const Matrix flattening = Flattening(height, GroundLight::FromSun());
    for (const GroundShadow* const shadow : AllRunning()) {
        const Object& object = shadow->GetObject();
        const Vector3 place = object.GetTransform().Position();
        if ((layers >> object.Layer() & 1) == 0 || !GroundLight::Reaches(place)) {
            continue;
        }
        if (shadow->shape == Shape::Body) {
            // The component sits on a child of the body, so the meshes are looked for from the
            // parent down.
            DrawBody(object.Parent() ? *object.Parent() : object, flattening);
        } else {
            // The height of the level replaces the object's own, so somebody who jumps leaves the
            // shadow on the ground.
            AddRound(content, {place.x, height, place.z}, shadow->radius);
        }
    }
    roundOnes->Replace(std::move(content));
    Device::Draw(*roundOnes, 0, *roundMaterial, 0, Matrix(1));
}

void GroundShadow::Describe(Fields& fields) {
    fields.Add("shape", &GroundShadow::shape, {"round", "body"});
    fields.Add("radius", &GroundShadow::radius);
}

} // namespace engine
