// Lets fingers touch what a camera shows. The highest camera's front-most touch area under the finger wins and hides
// all below it. An area without a widget lies behind every widget of its own tree, yet hides everything below that.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/ui/Touch.hpp"

namespace engine {

class Camera;

class EventCamera final : public Component {
public:
    uint32_t layers = 0xFFFFFFFF; // one bit a layer that can be touched through it; 0 locks it
    bool manyFingers = true;

    Camera* GetCamera() const;

    struct Hit {
        Object* object = nullptr;
        EventCamera* camera = nullptr;
        Vector3 point{0}; // in the world
    };
    static Hit Under(Vector2 screenPoint); // whatever fingers do now
    static Object* Hovered();              // under pointer 0
    static Object* Selected();
    static void Select(Object* object); // nullptr: nothing

    void OnEnable() override;
    void OnDisable() override;
    static void Describe(Fields& fields);
};

} // namespace engine
