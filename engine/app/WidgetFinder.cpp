/*
 * Finds where a finger can touch an object. The middle of each running collider whose object fits
 * the key is projected through the event cameras that see its layer, and the point counts only if
 * the object found under it is that very one. A covered widget therefore gives nothing, and the
 * caller can ask again later.
 */
#include "engine/app/WidgetFinder.hpp"

#include "engine/physics/Collider.hpp"
#include "engine/render/Camera.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/ui/EventCamera.hpp"

namespace engine {

namespace {

// "(Button)back", or with objects above it: "panel_ui_rule/(Button)back".
bool Answers(const Object& object, const std::string& key) {
    // Behind the last slash stands the object's own name; what is before it may be any object
    // further up, not only the direct parent, with or without "(Clone)".
    const size_t slash = key.rfind('/');
    if (object.Name() != (slash == key.npos ? key : key.substr(slash + 1))) {
        return false;
    }
    for (const Object* above = &object; slash != key.npos; above = above->Parent()) {
        if (!above) {
            return false;
        }
        if (above->Name() == key.substr(0, slash) || above->Name() == key.substr(0, slash) + "(Clone)") {
            return true;
        }
    }
    return true;
}

} // namespace

std::optional<Vector2> FindWidget(const std::string& key) {
    for (const BoxCollider* const area : Scene::GetAll<BoxCollider>()) {
        if (!area->Running() || !Answers(area->GetObject(), key)) {
            continue;
        }
        const Vector3 middle = area->GetTransform().ToWorld(area->Centre());
        for (const EventCamera* const eyes : Scene::GetAll<EventCamera>()) {
            if (!(eyes->layers & 1u << area->GetObject().Layer()) || !eyes->GetCamera()) {
                continue;
            }
            const Vector2 point(eyes->GetCamera()->WorldToScreen(middle));
            if (EventCamera::Under(point).object == &area->GetObject()) {
                return point;
            }
        }
    }
    return std::nullopt;
}

} // namespace engine
