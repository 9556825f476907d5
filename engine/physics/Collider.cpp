#include "engine/physics/Collider.hpp"

#include "engine/scene/Object.hpp"

#include <array>
#include <limits>

namespace engine {

REGISTER_COMPONENT(BoxCollider);

namespace {

std::vector<Collider*>& Running() {
    static auto& running = *new std::vector<Collider*>; // colliders may outlive every static thing
    return running;
}

} // namespace

const std::vector<Collider*>& Collider::AllRunning() {
    return engine::Running();
}

void Collider::OnEnable() {
    m_place = engine::Running().size();
    engine::Running().push_back(this);
}

void Collider::OnDisable() {
    std::vector<Collider*>& running = engine::Running();
    running.back()->m_place = m_place;
    std::swap(running[m_place], running.back());
    running.pop_back();
}

void Collider::DescribeCollider(Fields& fields) {
    fields.Add("trigger", &Collider::m_trigger);
}

void BoxCollider::Describe(Fields& fields) {
    DescribeCollider(fields);
    fields.Add("centre", &BoxCollider::m_centre);
    fields.Add("size", &BoxCollider::m_size);
}

// Parents may have skewed the box: it lies between three pairs of parallel planes. The ray enters it where it has come
// between all of them.
std::optional<RayHit> BoxCollider::Hit(const Ray& ray, float length) const {
    const Matrix& toWorld = GetTransform().LocalToWorld();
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
        const Vector3 across = Normalized(glm::cross(edges[(i + 1) % 3], edges[(i + 2) % 3]));
        const float half = halves[i] * std::abs(glm::dot(edges[i], across));
        const float height = glm::dot(start, across);
        const float speed = glm::dot(ray.direction, across);
        if (across == Vector3(0) || (speed == 0 && std::abs(height) > half)) {
            return {};
        }
        if (speed == 0) {
            continue;
        }
        const float first = (speed > 0 ? -half - height : half - height) / speed;
        const float last = (speed > 0 ? half - height : -half - height) / speed;
        if (first > enter) {
            enter = first;
            normal = speed > 0 ? -across : across;
        }
        leave = std::min(leave, last);
    }
    if (length <= 0 || enter < 0 || enter > length || enter > leave) {
        return {};
    }
    return RayHit{&GetObject(), ray.At(enter), normal, enter};
}

} // namespace engine
