// Lets fingers touch what a camera shows. The highest camera's front-most touch area under the finger wins and hides
// all below it. An area without a widget of its own lies just behind the widgets below its object.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"
#include "engine/scene/Object.hpp"

#include <optional>

namespace engine {

class BoxCollider;
class Camera;

class EventCamera final : public Listed<EventCamera> {
public:
    uint32_t layers = 0xFFFFFFFF; // one bit a layer that can be touched through it; 0 locks it
    bool manyFingers = true;

    Camera* GetCamera() const;

    struct Hit {
        Object* object = nullptr;
        EventCamera* camera = nullptr;
        Vector3 point{0}; // in the world
    };
    static Hit Under(Vector2 screenPoint);
    static Object* Selected();
    static void Select(Object* object); // nullptr: nothing

    // Where a finger would touch the first object that can be touched and is called so; nothing when none can.
    static std::optional<Vector2> Find(const std::string& path);
    static std::optional<Vector2> PlaceOf(const BoxCollider& area);
    static bool Reaches(const Object* object); // its area can be touched; keys that stand for it ask first

    static void Describe(Fields& fields);
};

// By its name, or "screen/(Button)close": anywhere below something called "screen".
bool IsCalled(const Object& object, std::string_view path);

} // namespace engine
