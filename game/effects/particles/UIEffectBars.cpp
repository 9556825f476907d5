/*
 * Shows a value as a fill in a material and as the place of a marker. The base SetPercent clamps
 * and stores the value and hands it to the material; the derived bars call it first and then place
 * the marker by GetPercent. OnWake finds the marker and the material, so it has to run before a
 * value can reach them.
 */
#include "game/effects/particles/UIEffectBars.hpp"

#include "game/core/CommonSpace.hpp"

namespace game {

REGISTER_COMPONENT(UIEffectLineBar);
REGISTER_COMPONENT(UIEffectProgressBar);

using engine::Transform;

void UIBaseProgress::OnWake() {
    if (!m_transformParticle) {
        m_transformParticle = Common::GetBone(GetObject(), m_particleObjectName);
    }
    auto* const renderer = GetObject().Get<engine::Renderer>();
    m_material = renderer ? renderer->GetMaterial() : nullptr;
}

void UIBaseProgress::SetPercent(float percent) {
    m_precitent = std::clamp(percent, 0.0f, 1.0f);
    if (m_material) {
        m_material->SetFloat("_Percent", m_precitent);
    }
}

void UIBaseProgress::DescribeProgress(engine::Fields& fields) {
    fields.Add("particle", &UIBaseProgress::m_transformParticle);
    fields.Add("particleName", &UIBaseProgress::m_particleObjectName);
}

void UIEffectLineBar::SetPercent(float percent) {
    UIBaseProgress::SetPercent(percent);
    // Without the marker or one of the ends, just the material shows the value.
    if (!m_transformParticle || !m_transformStart || !m_transformEnd) {
        return;
    }
    const auto placeOf = [](const engine::Ref<engine::Object>& object) { return object->GetTransform().Position(); };
    const engine::Vector3 own = GetTransform().Position();
    const bool curved = m_transformUp && m_transformDown;
    // In world positions: at 0.25 between x 0 and x 200 the marker stands at 50. Where the curve
    // gives 0.5 between y 10 and y 30, its height is 20.
    const float height =
        curved ? engine::Lerp(placeOf(m_transformDown).y, placeOf(m_transformUp).y, m_animationCurve.At(GetPercent()))
               : placeOf(m_transformStart).y;
    m_transformParticle->GetTransform().SetPosition(
        {engine::Lerp(placeOf(m_transformStart).x, placeOf(m_transformEnd).x, GetPercent()), height, own.z});
}

void UIEffectLineBar::Describe(engine::Fields& fields) {
    DescribeProgress(fields);
    fields.Add("start", &UIEffectLineBar::m_transformStart);
    fields.Add("end", &UIEffectLineBar::m_transformEnd);
    fields.Add("up", &UIEffectLineBar::m_transformUp);
    fields.Add("down", &UIEffectLineBar::m_transformDown);
    fields.Add("curve", &UIEffectLineBar::m_animationCurve);
}

void UIEffectProgressBar::SetPercent(float percent) {
    UIBaseProgress::SetPercent(percent);
    if (m_transformParticle) {
        const float part = m_isNegative ? 1 - GetPercent() : GetPercent();
        // The turn comes after the bar's own rotation, so it goes around the bar's up axis even
        // when the bar is tilted. A value of 0.25 turns by 90 degrees, or by 270 when negative.
        m_transformParticle->GetTransform().SetRotation(GetTransform().Rotation() *
                                                        engine::AngleAxis(part * 360, engine::Up));
    }
}

void UIEffectProgressBar::Describe(engine::Fields& fields) {
    DescribeProgress(fields);
    fields.Add("negative", &UIEffectProgressBar::m_isNegative);
}

} // namespace game
