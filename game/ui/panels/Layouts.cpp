/*
 * Turns a loaded template into a named copy, or gives nullptr for another kind of asset.
 */
#include "game/ui/panels/Layouts.hpp"

#include "engine/scene/Template.hpp"

namespace game {

using engine::Object;

Object* Instantiate(const engine::Ref<engine::Referable>& asset, const std::string& name) {
    const engine::Ref<engine::Template> layout = asset.As<engine::Template>();
    if (!layout) {
        return nullptr;
    }
    // Switched off before copying, so that the copy starts inactive.
    layout->Root().SetActive(false);
    Object& copy = engine::Copy(layout->Root());
    copy.SetName(name);
    return &copy;
}

} // namespace game
