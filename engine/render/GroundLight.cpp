/*
 * Tells how a grid of colours lights a point in the world, where the sun shines from and how high
 * shadows lie. The static questions go to the last running component, with usual values or a plain
 * answer when there is none. Points are first brought into its own space, where x and z choose the
 * colour.
 */
#include "engine/render/GroundLight.hpp"

#include "engine/scene/Object.hpp"

namespace engine {

REGISTER_COMPONENT(GroundLight);

const GroundLight* GroundLight::Current() {
    return AllRunning().empty() ? nullptr : AllRunning().back();
}

// Measures from the middle of the grid, ignoring height. With 11 columns, a step of 2 and a start
// at 0, half the width is 10, so x = 25 is 5 metres beside it and still reached.
bool GroundLight::Reaches(Vector3 point) {
    constexpr float Beside = 10; // metres
    const GroundLight* const ground = Current();
    if (!ground || ground->m_colors.empty()) {
        return false;
    }
    const Vector3 local = ground->GetTransform().ToLocal(point);
    const Vector2 half = ground->LastSpot() * ground->m_step / 2.0f;
    const Vector2 away = glm::abs(Vector2(local.x, local.z) - ground->m_from - half) - half;
    return std::max(away.x, away.y) <= Beside;
}

Color GroundLight::At(Vector3 point) {
    // Also keeps an empty grid away from ColorAt, which needs at least one colour.
    if (!Reaches(point)) {
        return {};
    }
    const Vector3 local = Current()->GetTransform().ToLocal(point);
    const Color half = Current()->ColorAt({local.x, local.z});
    // Colours are stored at half strength: 0.5 becomes 1, and up to 2 can brighten.
    return {half.r * 2, half.g * 2, half.b * 2, 1};
}

Vector3 GroundLight::FromSun() {
    const GroundLight* const ground = Current();
    return Normalized(ground ? ground->GetTransform().DirectionToWorld(ground->m_fromSun) : UsualSun);
}

float GroundLight::ShadowHeight() {
    const GroundLight* const ground = Current();
    return ground ? ground->GetTransform().ToWorld({0, ground->m_shadowHeight, 0}).y : UsualShadowHeight;
}

// Indices of the last column and row: 12 colours in 4 columns give (3, 2). An incomplete last row
// is left out. Needs at least one colour, or the clamp has no valid range.
Vector2 GroundLight::LastSpot() const {
    const int columns = std::clamp(m_columns, 1, static_cast<int>(m_colors.size()));
    return {columns - 1, static_cast<int>(m_colors.size()) / columns - 1};
}

// The four nearest colours, each by how near it is.
Color GroundLight::ColorAt(Vector2 spot) const {
    const Vector2 last = LastSpot();
    const Vector2 place = glm::clamp((spot - m_from) / std::max(m_step, 0.001f), Vector2(0), last);
    const int left = static_cast<int>(place.x), near = static_cast<int>(place.y);
    // On the far edge the next column or row does not exist, so the last one is taken again.
    const auto at = [&](int column, int row) {
        const int lastColumn = static_cast<int>(last.x), lastRow = static_cast<int>(last.y);
        return m_colors[static_cast<size_t>(std::min(row, lastRow) * (lastColumn + 1) + std::min(column, lastColumn))];
    };
    const Vector2 part = place - glm::floor(place);
    // At place (2.25, 1) this is three quarters of column 2 and one quarter of column 3, all from
    // row 1.
    return Lerp(Lerp(at(left, near), at(left + 1, near), part.x),
                Lerp(at(left, near + 1), at(left + 1, near + 1), part.x), part.y);
}

void GroundLight::Describe(Fields& fields) {
    fields.Add("from", &GroundLight::m_from);
    fields.Add("step", &GroundLight::m_step);
    fields.Add("columns", &GroundLight::m_columns);
    fields.Add("colors", &GroundLight::m_colors);
    fields.Add("fromSun", &GroundLight::m_fromSun);
    fields.Add("shadowHeight", &GroundLight::m_shadowHeight);
}

} // namespace engine
