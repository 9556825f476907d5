/*
 * Keeps the colliders that run and turns each one's settings and transform into a Shape in the
 * world, which walkers, physics and rays then use. The shape is made when first asked for and kept
 * until the transform or the settings change. Enabling and disabling maintain a shared list, from
 * which a second one without the layers that are only touched is filtered once a frame. Rays meet
 * round shapes through the common Hit, while boxes have a test of their own that works with skewed
 * ones too.
 */
#include "engine/physics/Collider.hpp"

#include "engine/base/Clock.hpp"
#include "engine/physics/Layers.hpp"
#include "engine/physics/Triggers.hpp"
#include "engine/scene/Object.hpp"

#include <array>
#include <limits>

namespace engine {

REGISTER_COMPONENT(BoxCollider);
REGISTER_COMPONENT(SphereCollider);
REGISTER_COMPONENT(CapsuleCollider);

namespace {

struct Lists {
    std::vector<Collider*> running;
    std::vector<Collider*> simulated;
    int64_t frame = -1; // of the second list; layers may have changed since
};

Lists& GetLists() {
    static auto& lists = *new Lists; // colliders may outlive every static thing
    return lists;
}

// How long each axis of an object is in the world.
Vector3 Lengths(const Matrix& toWorld) {
    // The columns of the matrix are the object's axes as they lie in the world, with the scale of
    // its parents in them.
    return {glm::length(Vector3(toWorld[0])), glm::length(Vector3(toWorld[1])), glm::length(Vector3(toWorld[2]))};
}

} // namespace

// --- all of them ---

const std::vector<Collider*>& Collider::AllRunning() {
    return GetLists().running;
}

const std::vector<Collider*>& Collider::AllSimulated() {
    Lists& lists = GetLists();
    // A collider that changes its layer counts by the new one from the next frame, or sooner if
    // any collider is enabled or disabled, as that sets the frame back to -1. The vector is filled
    // again in place, so the contents behind an earlier reference change.
    if (lists.frame != Clock::Frame()) {
        lists.frame = Clock::Frame();
        lists.simulated.clear();
        std::ranges::copy_if(lists.running, std::back_inserter(lists.simulated), [](const Collider* collider) {
            return !Layers::OnlyTouched(collider->GetObject().Layer());
        });
    }
    return lists.simulated;
}

void Collider::OnEnable() {
    Lists& lists = GetLists();
    m_shapeKnown = false;
    // Must always be its index in the running list, as OnDisable removes it by that.
    m_place = lists.running.size();
    lists.running.push_back(this);
    lists.frame = -1;
}

void Collider::OnDisable() {
    Lists& lists = GetLists();
    // The last one takes over the gap, which saves a search but keeps no order. Of five, removing
    // the one at 1 gives the one at 4 that place. It also works when the collider is itself the
    // last.
    lists.running.back()->m_place = m_place;
    std::swap(lists.running[m_place], lists.running.back());
    lists.running.pop_back();
    lists.frame = -1;
    Triggers::Forget(*this);
    // An ignored pair is written down on both sides, so both entries go. Nobody keeps a pointer to
    // a disabled collider, and the pair must be asked for again once it runs.
    for (Collider* const other : std::exchange(m_ignored, {})) {
        std::erase(other->m_ignored, this);
    }
}

// --- one of them ---

void Collider::Ignore(Collider& other, bool ignore) {
    // Erased first in any case, so asking twice leaves a single entry on either side.
    std::erase(m_ignored, &other);
    std::erase(other.m_ignored, this);
    if (ignore && Running() && other.Running()) {
        m_ignored.push_back(&other);
        other.m_ignored.push_back(this);
    }
}

bool Collider::Meets(const Collider& other) const {
    // Looking in its own list is enough, because Ignore always writes both.
    return Layers::Collide(GetObject().Layer(), other.GetObject().Layer()) &&
           std::ranges::find(m_ignored, &other) == m_ignored.end();
}

const Shape& Collider::InWorld() const {
    // The transform's revision covers moves, turns and scales, m_shapeKnown the rest. The result
    // refers to the kept shape, which the next renewal overwrites.
    if (!m_shapeKnown || m_shapeRevision != GetTransform().Revision()) {
        m_shape = MakeShape();
        m_shapeRevision = GetTransform().Revision();
        m_shapeKnown = true;
    }
    return m_shape;
}

std::optional<RayHit> Collider::Hit(const Ray& ray, float length) const {
    const Shape& shape = InWorld();
    const std::optional<float> distance = DistanceTo(shape, ray);
    if (length <= 0 || !distance || *distance > length) {
        return {};
    }
    const Vector3 point = ray.At(*distance);
    // The normal leads away from the nearest point of the line between the ends; for a sphere
    // these are one, its centre.
    return RayHit{&GetObject(), point, Normalized(point - NearestOnLine(shape.ends[0], shape.ends[1], point)),
                  *distance};
}

void Collider::DescribeCollider(Fields& fields) {
    fields.Add("trigger", &Collider::m_trigger);
    fields.Add("friction", &Collider::friction);
    fields.Add("bounce", &Collider::bounce);
}

// --- boxes ---

void BoxCollider::SetCentre(Vector3 centre) {
    m_centre = centre;
    // The transform's revision does not tell of a new setting, so each setter has to report it.
    ShapeChanged();
}

void BoxCollider::SetSize(Vector3 size) {
    m_size = size;
    ShapeChanged();
}

Shape BoxCollider::MakeShape() const {
    constexpr float Thinnest = 0.1f;
    const Matrix& toWorld = GetTransform().LocalToWorld();
    std::array<Vector3, 3> axes;
    for (int i = 0; i < 3; ++i) {
        axes[static_cast<size_t>(i)] = Normalized(Vector3(toWorld[i]));
    }
    for (size_t i = 0; i < 3; ++i) {
        // The direction square to the other two takes its place. If they are gone as well, the
        // product is zero and so the axis stays zero.
        if (axes[i] == Vector3(0)) { // scaled to nothing
            axes[i] = Normalized(glm::cross(axes[(i + 1) % 3], axes[(i + 2) % 3]));
        }
    }
    // At least 0.1 thick for walkers and physics, while Hit below uses the true size. A size of
    // 0.02 at a scale of 2 gives 0.04, is raised to 0.1 and halved to 0.05.
    const Vector3 half = glm::max(glm::abs(m_size) * Lengths(toWorld), Vector3(Thinnest)) / 2.0f;
    return Shape::Box(GetTransform().ToWorld(m_centre), axes, half);
}

// Parents may have skewed the box: it lies between three pairs of parallel planes. The ray enters it where it has come
// between all of them.
std::optional<RayHit> BoxCollider::Hit(const Ray& ray, float length) const {
    const Matrix& toWorld = GetTransform().LocalToWorld();
    // Not normalized: the edges carry the scale, so the halves stay in the object's own measure.
    std::array<Vector3, 3> edges{Vector3(toWorld[0]), Vector3(toWorld[1]), Vector3(toWorld[2])};
    std::array<float, 3> halves{std::abs(m_size.x) / 2, std::abs(m_size.y) / 2, std::abs(m_size.z) / 2};
    for (size_t i = 0; i < 3; ++i) {
        if (edges[i] == Vector3(0)) { // scaled to nothing: as flat as a size of 0
            edges[i] = Normalized(glm::cross(edges[(i + 1) % 3], edges[(i + 2) % 3]));
            halves[i] = 0;
        }
    }
    const Vector3 start = ray.origin - GetTransform().ToWorld(m_centre);
    float enter = -std::numeric_limits<float>::infinity();
    float leave = std::numeric_limits<float>::infinity();
    Vector3 normal{0};
    for (size_t i = 0; i < 3; ++i) {
        // Square to the two faces that the other two edges span. The distance of a face from the
        // centre is then the half edge measured along it, which is less than the edge's length if
        // the box is skewed.
        const Vector3 across = Normalized(glm::cross(edges[(i + 1) % 3], edges[(i + 2) % 3]));
        const float half = halves[i] * std::abs(glm::dot(edges[i], across));
        const float height = glm::dot(start, across);
        const float speed = glm::dot(ray.direction, across);
        // Without a direction the box has no such faces; a ray along them and outside of them
        // never comes between them.
        if (across == Vector3(0) || (speed == 0 && std::abs(height) > half)) {
            return {};
        }
        if (speed == 0) {
            continue;
        }
        // The face turned towards the ray comes first. Half 1, height -5 and speed 1 give 4 for
        // entering and 6 for leaving.
        const float first = (speed > 0 ? -half - height : half - height) / speed;
        const float last = (speed > 0 ? half - height : -half - height) / speed;
        // The last entry decides, and its face gives the normal, turned against the ray.
        if (first > enter) {
            enter = first;
            normal = speed > 0 ? -across : across;
        }
        leave = std::min(leave, last);
    }
    // A ray that starts inside has its entry behind it and hits nothing, and so does one that
    // crossed no faces, as enter is still minus infinity. Entering after leaving means it passed
    // by a corner.
    if (length <= 0 || enter < 0 || enter > length || enter > leave) {
        return {};
    }
    return RayHit{&GetObject(), ray.At(enter), normal, enter};
}

void BoxCollider::Describe(Fields& fields) {
    DescribeCollider(fields);
    fields.Add("centre", &BoxCollider::m_centre);
    fields.Add("size", &BoxCollider::m_size);
}

// --- round ones ---

void SphereCollider::SetCentre(Vector3 centre) {
    m_centre = centre;
    ShapeChanged();
}

void SphereCollider::SetRadius(float radius) {
    m_radius = radius;
    ShapeChanged();
}

Shape SphereCollider::MakeShape() const {
    const Vector3 centre = GetTransform().ToWorld(m_centre);
    const Vector3 scale = Lengths(GetTransform().LocalToWorld());
    // Two equal ends make a sphere. It stays round under uneven scale by taking the largest: a
    // radius of 0.5 scaled by (1, 2, 1) becomes 1.
    return Shape::Round(centre, centre, m_radius * std::max({scale.x, scale.y, scale.z}));
}

void SphereCollider::Describe(Fields& fields) {
    DescribeCollider(fields);
    fields.Add("centre", &SphereCollider::m_centre);
    fields.Add("radius", &SphereCollider::m_radius);
}

void Capsule::SetCentre(Vector3 centre) {
    m_centre = centre;
    ShapeChanged();
}

void Capsule::SetRadius(float radius) {
    m_radius = radius;
    ShapeChanged();
}

void Capsule::SetHeight(float height) {
    m_height = height;
    ShapeChanged();
}

Shape Capsule::MakeCapsule(Vector3 up) const {
    const Vector3 centre = GetTransform().ToWorld(m_centre);
    const Vector3 scale = Lengths(GetTransform().LocalToWorld());
    const float radius = m_radius * std::max(scale.x, scale.z);
    // The height includes both caps: 2 tall with a radius of 0.5 leaves ends 0.5 above and below
    // the centre. If it is less than two radii, the ends fall together and a sphere is left.
    const Vector3 line = up * std::max(m_height * scale.y / 2 - radius, 0.0f);
    return Shape::Round(centre - line, centre + line, radius);
}

void Capsule::DescribeCapsule(Fields& fields) {
    DescribeCollider(fields);
    fields.Add("centre", &Capsule::m_centre);
    fields.Add("radius", &Capsule::m_radius);
    fields.Add("height", &Capsule::m_height);
}

Shape CapsuleCollider::MakeShape() const {
    // Normalized, since MakeCapsule already puts the scale of y into the height.
    return MakeCapsule(Normalized(Vector3(GetTransform().LocalToWorld()[1])));
}

void CapsuleCollider::Describe(Fields& fields) {
    DescribeCapsule(fields);
}

} // namespace engine
