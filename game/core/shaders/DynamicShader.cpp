#include "game/core/shaders/DynamicShader.hpp"

#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

using engine::Material;
using engine::Ref;

namespace {

struct EffectMaterial {
    const char* path;
    Ref<Material> material; // absent until it has loaded
};

EffectMaterial materials[] = {
    {"resources/effect/effectmaterials/materials_skill_lieyanxingtai.x", {}},
    {"resources/effect/effectmaterials/materials_debuff_dongjie.x", {}},
    {"resources/effect/effectmaterials/materials_skill_sishenhuiwu.x", {}},
    {"resources/effect/effectmaterials/materials_birth.x", {}},
};

} // namespace

void DynamicShader::LoadAllMaterials() {
    for (EffectMaterial& entry : materials) {
        const auto loaded = [&entry](const std::string& path, const Ref<engine::Referable>& asset) {
            if (const Ref<Material> material = asset.As<Material>()) {
                material->SetName(path);
                entry.material = material;
            }
        };
        LoadHelp::LoadObject(entry.path, entry.path, LoadPriority::Normal, loaded, false, true);
    }
}

Ref<Material> DynamicShader::GetMaterials(int32_t index) {
    if (index < 0 || index >= std::ssize(materials) || !materials[index].material) {
        MyLog::LogError("index out of range");
        return nullptr;
    }
    return materials[index].material;
}

Ref<Material> DynamicShader::GetMaterials(const std::string& path) {
    for (const EffectMaterial& entry : materials) {
        if (entry.path == path) {
            return entry.material;
        }
    }
    return nullptr;
}

} // namespace game
