// Easing curves for tweens.
#pragma once

#include "engine/base/Curve.hpp"

#include <vector>

namespace game {

class AnimationCurveTool {
public:
    enum class CurveBaseType {
        LinerCurve = 0,    // at the end at once
        ConstantCurve = 1, // nearly straight
        AddCurve = 2,      // faster and faster
        SubCurve = 3,      // slower and slower
        VariableCurve = 4, // soft start and stop
    };

    float beginTime = 0;
    float beginValue = 0;
    float endTime = 1;
    float endValue = 1;

    engine::Curve GetBaseCurve(CurveBaseType type) const;
    static engine::Curve BaseCurve(CurveBaseType type) { return AnimationCurveTool().GetBaseCurve(type); }

    // With tangents of one's own.
    engine::Curve GetSingleCurve(int beginIn, int beginOut, int endIn, int endOut) const;
    // A key for every entry that all four lists have.
    static engine::Curve GetMulCurve(const std::vector<float>& times, const std::vector<float>& values,
                                     const std::vector<float>& inTan, const std::vector<float>& outTan);
};

} // namespace game
