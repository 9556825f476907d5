#include "engine/render/GroundLight.hpp"

#include "engine/scene/Object.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(GroundLight);

const GroundLight* GroundLight::Around(Vector3 point) {
    const std::vector<GroundLight*>& all = AllRunning();
    const auto reaches = [&](const GroundLight* ground) {
        return ground->m_reach == 0 || glm::distance(ground->GetTransform().Position(), point) < ground->m_reach;
    };
    const auto found = std::find_if(all.rbegin(), all.rend(), reaches);
    return found == all.rend() ? nullptr : *found;
}

Color GroundLight::At(Vector3 point) {
    const GroundLight* const ground = Around(point);
    if (!ground || ground->m_colors.empty()) {
        return {};
    }
    const Vector3 local = ground->GetTransform().ToLocal(point);
    const Color half = ground->ColorAt({local.x, local.z});
    return {half.r * 2, half.g * 2, half.b * 2, 1};
}

Vector3 GroundLight::FromSun(Vector3 point) {
    const GroundLight* const ground = Around(point);
    return Normalized(ground ? ground->GetTransform().DirectionToWorld(ground->m_fromSun) : UsualSun);
}

float GroundLight::GroundHeight(Vector3 point) {
    const GroundLight* const ground = Around(point);
    return ground ? ground->GetTransform().ToWorld({0, ground->m_height, 0}).y : 0;
}

void GroundLight::ShineWithin(float metres, Color light) {
    m_reach = metres;
    m_colors = {{light.r / 2, light.g / 2, light.b / 2, 1}};
    m_columns = 1;
    m_height = 0;
}

// The four nearest colours, each by how near it is.
Color GroundLight::ColorAt(Vector2 spot) const {
    const int columns = std::clamp(m_columns, 1, static_cast<int>(m_colors.size()));
    const int rows = static_cast<int>(m_colors.size()) / columns;
    const Vector2 last(columns - 1, rows - 1);
    const Vector2 place = glm::clamp((spot - m_from) / std::max(m_step, 0.001f), Vector2(0), last);
    const int left = static_cast<int>(place.x), near = static_cast<int>(place.y);
    const auto at = [&](int column, int row) {
        return m_colors[static_cast<size_t>(std::min(row, rows - 1) * columns + std::min(column, columns - 1))];
    };
    const Vector2 part = place - glm::floor(place);
    return Lerp(Lerp(at(left, near), at(left + 1, near), part.x),
                Lerp(at(left, near + 1), at(left + 1, near + 1), part.x), part.y);
}

void GroundLight::Describe(Fields& fields) {
    fields.Add("from", &GroundLight::m_from);
    fields.Add("step", &GroundLight::m_step);
    fields.Add("columns", &GroundLight::m_columns);
    fields.Add("colors", &GroundLight::m_colors);
    fields.Add("fromSun", &GroundLight::m_fromSun);
    fields.Add("height", &GroundLight::m_height);
}

} // namespace engine
