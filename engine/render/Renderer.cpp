/*
 * Keeps a renderer's materials, gathers the values added to them for a draw, and finds bounds in
 * the world. m_materials is the list in use; m_own remembers, place by place, which of its entries
 * are private copies, so that asking twice copies once. A shared material set later differs from
 * its entry in m_own and is copied at the next request.
 */
#include "engine/render/Renderer.hpp"

#include "engine/render/GroundLight.hpp"
#include "engine/scene/Object.hpp"

namespace engine {

REGISTER_COMPONENT(MeshRenderer);

namespace {

// Close to a lamp its colour would drown those of bodies: a purple robe would be pink.
Color Softened(Color light) {
    // Up to a brightest channel of 1 the light stays as it is; from 2 on it is wholly grey. Red
    // 1.5 with green and blue 0.5 has grey 0.8 and goes halfway: 1.15, 0.65, 0.65.
    const float brightest = std::max({light.r, light.g, light.b});
    const float grey = 0.3f * light.r + 0.59f * light.g + 0.11f * light.b;
    return Lerp(light, Color{grey, grey, grey, light.a}, std::clamp(brightest - 1, 0.0f, 1.0f));
}

} // namespace

void Renderer::DescribeRenderer(Fields& fields) {
    fields.Add("materials", &Renderer::m_materials);
}

Ref<Material> Renderer::SharedMaterial() const {
    return m_materials.empty() ? nullptr : m_materials[0];
}

void Renderer::SetSharedMaterial(Ref<Material> material) {
    m_materials.resize(std::max<size_t>(m_materials.size(), 1));
    m_materials[0] = std::move(material);
}

Ref<Material> Renderer::GetMaterial() {
    if (m_materials.empty()) {
        return nullptr;
    }
    MakeOwn(0);
    return m_materials[0];
}

const std::vector<Ref<Material>>& Renderer::GetMaterials() {
    for (size_t i = 0; i < m_materials.size(); ++i) {
        MakeOwn(i);
    }
    return m_materials;
}

void Renderer::MakeOwn(size_t place) {
    Ref<Material>& material = m_materials[place];
    m_own.resize(m_materials.size());
    if (material && material != m_own[place]) {
        material = m_own[place] = MakeShared<Material>(*material);
    }
}

DrawValues Renderer::GetDrawValues() const {
    return {.light = Softened(GroundLight::At(GetTransform().Position())), .toSun = -GroundLight::FromSun()};
}

Bounds Renderer::ToWorld(const Bounds& bounds, const Matrix& toWorld) {
    const glm::mat3 axes = glm::mat3(toWorld);
    // With absolute axes the parts add up instead of cancelling, so the upright box holds the
    // turned one. Extents 2, 1, 0.5 turned a quarter about y become 0.5, 1, 2.
    const Vector3 extents = glm::mat3(glm::abs(axes[0]), glm::abs(axes[1]), glm::abs(axes[2])) * bounds.extents;
    return {Vector3(toWorld * Vector4(bounds.centre, 1)), extents};
}

void MeshRenderer::Describe(Fields& fields) {
    DescribeRenderer(fields);
    fields.Add("mesh", &MeshRenderer::m_mesh);
    fields.Add("lightMap", &MeshRenderer::lightMap);
}

DrawValues MeshRenderer::GetDrawValues() const {
    DrawValues values = Renderer::GetDrawValues();
    if (const size_t index = static_cast<size_t>(lightMap.index); index < LightMaps::Get().size()) { // -1 is too large
        values.lightMap = LightMaps::Get()[index];
        values.lightMapPlace = lightMap.scaleOffset;
    }
    return values;
}

Bounds MeshRenderer::GetBounds() const {
    return ToWorld(m_mesh ? m_mesh->GetBounds() : Bounds(), GetTransform().LocalToWorld());
}

} // namespace engine
