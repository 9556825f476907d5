// From a loaded layout to an object on the screen, and back to how it was made.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/scene/Object.hpp"

#include <map>
#include <string>
#include <vector>

namespace engine {
class Widget;
}

namespace game {

// A copy, named so and not active yet: nothing in it wakes before it stands in its place. Nothing when the asset is no
// layout.
engine::Object* Instantiate(const engine::Ref<engine::Referable>& asset, const std::string& name);

// How a layout's objects are placed, shown and coloured, and what components they have.
class LayoutState {
public:
    LayoutState() = default;
    explicit LayoutState(engine::Object& root);
    void Restore() const;

private:
    struct Part {
        engine::Ref<engine::Object> object;
        bool active;
        engine::Vector3 position;
        engine::Quaternion rotation;
        engine::Vector3 scale;
        engine::Ref<engine::Widget> widget;
        engine::Color color;
        std::map<engine::Ref<engine::Component>, bool> components; // enabled or not
    };
    static void RestoreComponents(const Part& part);
    void Take(engine::Object& object);
    std::vector<Part> m_parts;
};

} // namespace game
