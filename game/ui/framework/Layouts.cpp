/*
 * Makes named copies of loaded layouts, and records how an object and everything below it stood so
 * that this can be put back. LayoutState walks the tree once, in its constructor; children added
 * later are not covered by Restore.
 */
#include "game/ui/framework/Layouts.hpp"

#include "engine/scene/Template.hpp"
#include "engine/ui/Tween.hpp"
#include "engine/ui/Widget.hpp"

namespace game {

using engine::Object;

Object* Instantiate(const engine::Ref<engine::Referable>& asset, const std::string& name) {
    const engine::Ref<engine::Template> layout = asset.As<engine::Template>();
    if (!layout) {
        return nullptr;
    }
    // Switched off before the copy, so that the copy starts inactive too and the caller decides
    // when it appears.
    layout->Root().SetActive(false);
    Object& copy = engine::Copy(layout->Root());
    copy.SetName(name);
    return &copy;
}

LayoutState::LayoutState(Object& root) : m_root(&root) {
    Take(root);
}

void LayoutState::Take(Object& object) {
    const engine::Transform& place = object.GetTransform();
    auto* const widget = object.Get<engine::Widget>();
    m_parts.push_back({&object, object.Active(), place.LocalPosition(), place.LocalRotation(), place.LocalScale(),
                       widget, widget ? widget->GetColor() : engine::Color()});
    for (const auto& child : object.Children()) {
        Take(*child);
    }
}

void LayoutState::Restore() const {
    if (m_root) {
        // Tweens stop first, or a running one would overwrite the restored values at its next
        // step.
        for (engine::Tween* const tween : m_root->GetAllBelow<engine::Tween>()) {
            tween->SetEnabled(false);
        }
    }
    for (const Part& part : m_parts) {
        // Skips objects that have gone since the state was taken.
        if (!part.object) {
            continue;
        }
        engine::Transform& place = part.object->GetTransform();
        place.SetLocalPosition(part.position);
        place.SetLocalRotation(part.rotation);
        place.SetLocalScale(part.scale);
        part.object->SetActive(part.active);
        if (part.widget) {
            part.widget->SetColor(part.color);
        }
    }
}

} // namespace game
