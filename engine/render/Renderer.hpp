// What makes an object visible.
#pragma once

#include "engine/render/DrawValues.hpp"
#include "engine/render/LightMaps.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Mesh.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"

#include <vector>

namespace engine {

class Camera;

class Renderer : public Listed<Renderer> {
public:
    // In the world.
    virtual Bounds GetBounds() const = 0;
    // Absent when there is nothing to draw now.
    virtual Ref<Mesh> GetMesh() const = 0;
    // Whether its triangles are made anew for each camera instead. It writes them into the first part, in the world's
    // axes; neighbours in the drawing order that share a material are drawn together.
    virtual bool FacesCameras() const { return false; }
    virtual void Write(const Camera& /*camera*/, Mesh::Content& /*triangles*/) const {}
    // What this one adds to the materials that it shares with others.
    virtual DrawValues GetDrawValues() const; // the light of the ground beneath it

    // One material a part of the mesh; one more than parts draws the whole mesh once more with it.
    const std::vector<Ref<Material>>& SharedMaterials() const { return m_materials; }
    void SetSharedMaterials(std::vector<Ref<Material>> materials) { m_materials = std::move(materials); }
    // Everyone's: a change shows wherever the material is used. Absent when there is none.
    Ref<Material> SharedMaterial() const;
    void SetSharedMaterial(Ref<Material> material); // the first one
    // The renderer's own copies, made when first asked for; the shared ones are no longer used.
    Ref<Material> GetMaterial(); // the first one
    const std::vector<Ref<Material>>& GetMaterials();

protected:
    static void DescribeRenderer(Fields& fields);
    static Bounds ToWorld(const Bounds& bounds, const Matrix& toWorld);

private:
    void MakeOwn(size_t place);

    std::vector<Ref<Material>> m_materials;
    std::vector<Ref<Material>> m_own; // those of them that are this renderer's copies
};

class MeshRenderer final : public Renderer {
public:
    Bounds GetBounds() const override;
    Ref<Mesh> GetMesh() const override { return m_mesh; }
    void SetMesh(Ref<Mesh> mesh) { m_mesh = std::move(mesh); }

    LightMapPlace lightMap;
    DrawValues GetDrawValues() const override;

    static void Describe(Fields& fields);

private:
    Ref<Mesh> m_mesh;
};

} // namespace engine
