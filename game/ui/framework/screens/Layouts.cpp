/*
 * Makes inactive copies of layouts and records how their objects were, so that a used copy can be
 * put back. Take walks the tree once and stores a part for each object; Restore goes through that
 * flat list as often as needed.
 */
#include "game/ui/framework/screens/Layouts.hpp"

#include "engine/scene/Template.hpp"
#include "engine/ui/Toggle.hpp"
#include "engine/ui/Widget.hpp"

namespace game {

using engine::Object;

Object* Instantiate(const engine::Ref<engine::Referable>& asset, const std::string& name) {
    const engine::Ref<engine::Template> layout = asset.As<engine::Template>();
    if (!layout) {
        return nullptr;
    }
    // The copy takes over the inactive state of the asset's root, which therefore has to be
    // switched off before the copy is made. The asset's root stays off afterwards.
    layout->Root().SetActive(false);
    Object& copy = engine::Copy(layout->Root());
    copy.SetName(name);
    return &copy;
}

LayoutState::LayoutState(Object& root) {
    Take(root);
}

// Stores the parent before its children. Objects that are added below later have no part and are
// left alone by Restore.
void LayoutState::Take(Object& object) {
    const engine::Transform& place = object.GetTransform();
    auto* const widget = object.Get<engine::Widget>();
    std::map<engine::Ref<engine::Component>, bool> components;
    for (const auto& component : object.Components()) {
        components.emplace(component.get(), component->Enabled());
    }
    m_parts.push_back({&object, object.Active(), place.LocalPosition(), place.LocalRotation(), place.LocalScale(),
                       widget, widget ? widget->GetColor() : engine::Color(), std::move(components)});
    for (const auto& child : object.Children()) {
        Take(*child);
    }
}

// What its users have added goes, such as tweens and whoever hears clicks for them.
void LayoutState::RestoreComponents(const Part& part) {
    // Collected first and destroyed afterwards, so that the list of components does not change
    // while it is walked.
    std::vector<engine::Component*> added;
    for (const auto& component : part.object->Components()) {
        if (!part.components.contains(component.get())) {
            added.push_back(component.get());
        }
    }
    for (engine::Component* const component : added) {
        component->DestroyNow();
    }
    for (const auto& [component, enabled] : part.components) {
        if (component) {
            component->SetEnabled(enabled);
        }
    }
}

void LayoutState::Restore() const {
    for (const Part& part : m_parts) {
        // Objects may have been destroyed since they were recorded; the others are still restored.
        if (!part.object) {
            continue;
        }
        RestoreComponents(part);
        engine::Transform& place = part.object->GetTransform();
        place.SetLocalPosition(part.position);
        place.SetLocalRotation(part.rotation);
        place.SetLocalScale(part.scale);
        part.object->SetActive(part.active);
        if (part.widget) {
            part.widget->SetColor(part.color);
        }
    }
    // Toggles look as they do at their start.
    for (const Part& part : m_parts) {
        // This needs a loop of its own: OnStart runs when all parts have their recorded state
        // again, and no later part overwrites what it sets.
        if (auto* const toggle = part.object ? part.object->Get<engine::Toggle>() : nullptr) {
            toggle->OnStart();
        }
        if (auto* const linked = part.object ? part.object->Get<engine::ToggledObjects>() : nullptr) {
            linked->OnStart();
        }
    }
}

} // namespace game
