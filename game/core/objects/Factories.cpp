/*
 * Holds what single kinds do differently from the common pool: models let go of their animator
 * controller too, and monsters are checked before reuse. Textures are not copied at all; the load
 * queue keeps them, and only their paths are remembered here.
 */
#include "game/core/objects/Factories.hpp"

#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/loading/LoadHelp.hpp"

namespace game {

void ModelFactory::ReleaseAssets(const std::string& path) {
    ObjectFactory::ReleaseAssets(path);
    LoadHelp::RemoveObject(LoadHelp::AnimatorPath(path), true);
}

bool NpcFactory::Reuse(engine::Object& object) {
    if (!object.GetBelow<engine::SkinnedRenderer>()) {
        // TakeParked then destroys this body and tries the next one.
        return false;
    }
    object.SetActive(true);
    return true;
}

void TextureFactory::GetMemoryTexture(const std::string& path,
                                      std::function<void(const engine::Ref<engine::Texture>&)> answer) {
    m_paths.insert(path);
    LoadHelp::LoadObject(
        "", path, LoadPriority::Normal,
        [answer = std::move(answer)](const std::string&, const engine::Ref<engine::Referable>& asset) {
            answer(asset.As<engine::Texture>());
        },
        false, true);
}

void TextureFactory::ClearAllMemory() {
    // The set is emptied before the loop, so a path requested meanwhile is remembered in the new
    // set and not lost.
    for (const std::string& path : std::exchange(m_paths, {})) {
        LoadHelp::RemoveObject(path, true);
    }
}

} // namespace game
