// Shaders by name, and the few materials that skills lay over characters.
#pragma once

#include "engine/render/Material.hpp"

#include <cstdint>
#include <string>

namespace game {

class DynamicShader {
public:
    // Absent until the bundle that brings it has loaded.
    static engine::Ref<engine::Shader> GetShader(const std::string& name) { return engine::Shader::Find(name); }

    // The effect materials: 0 burns, 1 freezes, 2 is the reaper's dance. They stay for good, named after their paths.
    static void LoadAllMaterials();
    static engine::Ref<engine::Material> GetMaterials(int32_t index);
    static engine::Ref<engine::Material> GetMaterials(const std::string& path);
};

} // namespace game
