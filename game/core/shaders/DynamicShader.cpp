/*
 * Asks LoadHelp to load a fixed list of materials and keep them in memory, then finds them there
 * by index or by path. An index is first turned into its path, so both ways end in the same
 * lookup. LoadAllMaterials has to come first, since GetMaterials requests no load itself.
 */
#include "game/core/shaders/DynamicShader.hpp"

#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

using engine::Material;
using engine::Ref;

namespace {

constexpr const char* EffectMaterials[] = {
    "resources/effect/effectmaterials/materials_skill_lieyanxingtai.x",
    "resources/effect/effectmaterials/materials_debuff_dongjie.x",
    "resources/effect/effectmaterials/materials_skill_sishenhuiwu.x",
    "resources/effect/effectmaterials/materials_birth.x",
};

} // namespace

void DynamicShader::LoadAllMaterials() {
    for (const char* const file : EffectMaterials) {
        const auto loaded = [](const std::string& path, const Ref<engine::Referable>& asset) {
            if (const Ref<Material> material = asset.As<Material>()) {
                material->SetName(path);
            }
        };
        LoadHelp::LoadObject(file, file, LoadPriority::Normal, loaded, false, true);
    }
}

// Index 3 gives the last entry, while -1 and 4 give nullptr. The log line also appears for a good
// index whose material is not in memory.
Ref<Material> DynamicShader::GetMaterials(int32_t index) {
    const bool exists = index >= 0 && index < std::ssize(EffectMaterials);
    const Ref<Material> material = exists ? GetMaterials(EffectMaterials[index]) : nullptr;
    if (!material) {
        MyLog::LogError("index out of range");
    }
    return material;
}

Ref<Material> DynamicShader::GetMaterials(const std::string& path) {
    return LoadHelp::FindInMemory(path).As<Material>();
}

} // namespace game
