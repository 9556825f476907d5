/*
 * Computes a Catmull-Rom curve that passes through its points. Each section is shaped by four
 * neighbouring controls, which is why the constructor adds one at either end.
 */
#include "game/effects/placed/Way.hpp"

#include <algorithm>

namespace game {

using engine::Vector3;

Way::Way(const std::vector<Vector3>& points) {
    if (points.size() < 2) {
        return;
    }
    // A closed way borrows its outer controls from the other end, so the seam is smooth: A, B, C,
    // A becomes C, A, B, C, A, B.
    const bool closed = points.size() > 2 && points.front() == points.back();
    m_controls.push_back(closed ? points[points.size() - 2] : points.front());
    m_controls.insert(m_controls.end(), points.begin(), points.end());
    m_controls.push_back(closed ? points[1] : points.back());
}

int Way::SectionAt(float part) const {
    const int sections = static_cast<int>(m_controls.size()) - 3;
    // The clamp keeps part 1 in the last section, where u becomes 1 and gives the last point.
    return std::clamp(static_cast<int>(std::floor(part * static_cast<float>(sections))), 0, std::max(sections - 1, 0));
}

Vector3 Way::At(float part) const {
    if (Empty()) {
        return Vector3(0);
    }
    const int section = SectionAt(part);
    const float u = part * static_cast<float>(m_controls.size() - 3) - static_cast<float>(section);
    const Vector3* const c = &m_controls[static_cast<size_t>(section)];
    return 0.5f * ((-c[0] + 3.0f * c[1] - 3.0f * c[2] + c[3]) * (u * u * u) +
                   (2.0f * c[0] - 5.0f * c[1] + 4.0f * c[2] - c[3]) * (u * u) + (c[2] - c[0]) * u + 2.0f * c[1]);
}

Vector3 Way::Direction(float part) const {
    constexpr float Step = 0.001f;
    return engine::Normalized(At(part + Step) - At(part));
}

} // namespace game
