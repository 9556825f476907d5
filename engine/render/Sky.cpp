/*
 * Holds the one sky of the moment and draws it as a cube in its three colours.
 */
#include "engine/render/Sky.hpp"

#include "engine/render/Device.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Mesh.hpp"
#include "engine/scene/Fields.hpp"

namespace engine {

std::optional<Sky>& Sky::Current() {
    static std::optional<Sky> current;
    return current;
}

void Sky::Draw() const {
    // Made at the first draw and shared by all skies, so the colours must be set anew each time.
    static const Ref<Material> material = MakeShared<Material>(Shader::Find("Hidden/Sky"));
    material->SetColor("_Top", top);
    material->SetColor("_Middle", middle);
    material->SetColor("_Horizon", horizon);
    Device::Draw(*Mesh::Cube(), 0, *material, 0, Matrix(1));
}

void Sky::Describe(Fields& fields) {
    fields.Add("top", &Sky::top);
    fields.Add("middle", &Sky::middle);
    fields.Add("horizon", &Sky::horizon);
}

} // namespace engine
