// Effects of screens that show a value from 0 to 1: their own material fills up by its "_Percent", and a marker follows
// the value.
#pragma once

#include "engine/base/Curve.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"

#include <string>
#include <vector>

namespace game {

class UIBaseProgress : public engine::Component {
public:
    virtual void SetPercent(float percent);
    float GetPercent() const { return m_precitent; }
    const engine::Ref<engine::Material>& GetMaterial() const { return m_material; }

    void OnWake() override;

protected:
    static void DescribeProgress(engine::Fields& fields);
    engine::Ref<engine::Object> m_transformParticle; // the marker

private:
    std::string m_particleObjectName; // of a marker that is not given
    engine::Ref<engine::Material> m_material;
    float m_precitent = 0;
};

// Along a line.
class UIEffectLineBar final : public UIBaseProgress {
public:
    void SetPercent(float percent) override;
    static void Describe(engine::Fields& fields);

private:
    engine::Ref<engine::Object> m_transformStart;
    engine::Ref<engine::Object> m_transformEnd;
    engine::Ref<engine::Object> m_transformUp; // between these two the curve leads up and down
    engine::Ref<engine::Object> m_transformDown;
    engine::Curve m_animationCurve;
};

// Around a circle.
class UIEffectProgressBar final : public UIBaseProgress {
public:
    void SetPercent(float percent) override;
    static void Describe(engine::Fields& fields);

private:
    bool m_isNegative = false; // the other way round
};

} // namespace game
