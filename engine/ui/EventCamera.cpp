/*
 * Finds which touch area lies under a point of the screen, and the other way round, where on the
 * screen a given area can be touched. Under asks the cameras from the highest depth down, and
 * within one camera the area with the greatest Rank wins. PlaceOf tries points of an area and puts
 * them to Under, so that its answer agrees with what a finger would hit; Find and Reaches build on
 * it.
 */
#include "engine/ui/EventCamera.hpp"

#include "engine/physics/Collider.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Painter.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/Widget.hpp"

#include <algorithm>
#include <limits>
#include <tuple>

namespace engine {

REGISTER_COMPONENT(EventCamera);

namespace {

// How far in front something lies: panel depth, panel, widget depth, not an area behind its widgets, age.
using Rank = std::tuple<int, uint64_t, int, bool, uint64_t>;

// Tuples compare from left to right, so a later part matters only when those before it are equal.
// Without a panel the lowest depth puts an area behind the panels.
Rank RankOf(const Panel* panel, int depth, bool own, uint64_t number) {
    return panel ? Rank(panel->Depth(), panel->Number(), depth, own, number)
                 : Rank(std::numeric_limits<int>::lowest(), 0, depth, own, number);
}

Rank RankOf(const Collider& area) {
    const Object& object = area.GetObject();
    const Widget* const own = object.Get<Widget>();
    if (own && own->GetPanel()) {
        return RankOf(own->GetPanel(), own->Depth(), true, own->Number());
    }
    if (const Panel* const panel = object.Get<Panel>()) { // catches what misses everything in it
        return RankOf(panel, std::numeric_limits<int>::lowest(), false, 0);
    }
    std::optional<Rank> lowest;
    // The lowest widget below decides: with depths 3 and 7 in one panel the area gets 3 and false,
    // behind that widget but in front of one with depth 2.
    for (const Widget* const widget : object.GetAllBelow<Widget>(Object::Find::Active)) {
        if (widget->GetPanel()) {
            const Rank rank = RankOf(widget->GetPanel(), widget->Depth(), false, widget->Number());
            lowest = lowest ? std::min(*lowest, rank) : rank;
        }
    }
    // No widget below has a panel: the area goes to the very back of the panel above it, and among
    // such areas the higher number wins.
    return lowest.value_or(RankOf(Panel::Above(object), std::numeric_limits<int>::lowest(), false, area.Number()));
}

bool Shown(const Object& object, Vector3 point) {
    const Panel* const panel = Panel::Above(object);
    return !panel || panel->Shows(point);
}

EventCamera::Hit UnderCamera(EventCamera& eventCamera, const Camera& camera, Vector2 screenPoint) {
    const Ray ray = camera.RayThrough(screenPoint);
    // A layer must be open in both masks. For layer 5 the test below looks at bit 0x20.
    const uint32_t layers = eventCamera.layers & camera.settings.layers;
    EventCamera::Hit best;
    Rank bestRank;
    for (const Collider* const area : Collider::AllRunning()) {
        if ((layers >> area->GetObject().Layer() & 1) == 0) {
            continue;
        }
        const std::optional<RayHit> hit = area->Hit(ray, std::numeric_limits<float>::max());
        // Tested at the point that was hit: where the panel does not show it, the finger goes
        // through to what is behind.
        if (!hit || !Shown(*hit->object, hit->point)) {
            continue;
        }
        const Rank rank = RankOf(*area);
        // Two without a widget of their own may lie behind the same one below: then the inner one wins.
        if (!best.object || rank > bestRank || (rank == bestRank && hit->object->IsBelow(*best.object))) {
            best = {hit->object, &eventCamera, hit->point};
            bestRank = rank;
        }
    }
    return best;
}

} // namespace

Camera* EventCamera::GetCamera() const {
    return GetObject().Get<Camera>();
}

EventCamera::Hit EventCamera::Under(Vector2 screenPoint) {
    std::vector<std::pair<EventCamera*, Camera*>> cameras;
    for (EventCamera* const each : AllRunning()) {
        Camera* const camera = each->GetCamera();
        // A camera with no open layers is left out here, so it hides nothing of the cameras below
        // it.
        if (camera && camera->Running() && each->layers != 0) {
            cameras.emplace_back(each, camera);
        }
    }
    // Stable, so cameras of equal depth keep the order of AllRunning.
    std::ranges::stable_sort(cameras, std::greater(), [](const auto& each) { return each.second->settings.depth; });
    for (const auto& [eventCamera, camera] : cameras) {
        // The first camera with a hit ends the search, whatever the lower ones would find.
        if (const Hit hit = UnderCamera(*eventCamera, *camera, screenPoint); hit.object) {
            return hit;
        }
    }
    return {};
}

// An area with the right name that cannot be touched now is passed over, and a later one of the
// same name may still be found. Only boxes count, as PlaceOf needs a centre and a size.
std::optional<Vector2> EventCamera::Find(const std::string& path) {
    for (const Collider* const area : Collider::AllRunning()) {
        const auto* const box = dynamic_cast<const BoxCollider*>(area);
        const std::optional<Vector2> place = box && IsCalled(box->GetObject(), path) ? PlaceOf(*box) : std::nullopt;
        if (place) {
            return place;
        }
    }
    return std::nullopt;
}

std::optional<Vector2> EventCamera::PlaceOf(const BoxCollider& area) {
    // Its middle may be hidden by something, or cut off: then another part of it may do.
    for (const Vector2 part : {Vector2(0, 0), {-0.3f, 0}, {0.3f, 0}, {0, -0.3f}, {0, 0.3f}}) {
        // Parts are fractions of the size from the centre: a box 100 wide is tried 30 to either
        // side, well inside its edges at 50.
        const Vector3 point = area.GetTransform().ToWorld(area.Centre() + area.Size() * Vector3(part, 0));
        for (const EventCamera* const each : AllRunning()) {
            const Camera* const camera = each->GetCamera();
            // Without a camera the point is -1, which the window test below turns down.
            const Vector2 screen = camera ? Vector2(camera->WorldToScreen(point)) : Vector2(-1);
            const Rect window{0, 0, static_cast<float>(Painter::Width()), static_cast<float>(Painter::Height())};
            // Under asks all usable cameras again, so something seen through a higher one counts
            // as hiding the area.
            if (window.Contains(screen) && Under(screen).object == &area.GetObject()) {
                return screen;
            }
        }
    }
    return std::nullopt;
}

bool EventCamera::Reaches(const Object* object) {
    const auto* const area = object ? object->Get<BoxCollider>() : nullptr;
    return area && PlaceOf(*area);
}

// Works from the last name upwards: for "a/b/c" the object must be c, some parent b, and some
// parent of that a. Levels between may be skipped, and a b without an a above it does not end the
// search: a higher b may still fit.
bool IsCalled(const Object& object, std::string_view path) {
    const size_t slash = path.rfind('/');
    if (path.substr(slash + 1) != object.Name()) { // without a slash that is all of it
        return false;
    }
    const Object* above = slash == path.npos ? nullptr : object.Parent();
    while (above && !IsCalled(*above, path.substr(0, slash))) {
        above = above->Parent();
    }
    return above || slash == path.npos;
}

void EventCamera::Describe(Fields& fields) {
    fields.Add("layers", &EventCamera::layers);
    fields.Add("many fingers", &EventCamera::manyFingers);
}

} // namespace engine
