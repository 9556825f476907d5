/*
 * Builds curves from keys. The presets run from the begin point to the end point held in the
 * fields and differ in the tangents or in the first value.
 */
#include "game/core/curves/AnimationCurveTool.hpp"

#include <algorithm>

namespace game {

using engine::Curve;

Curve AnimationCurveTool::GetBaseCurve(CurveBaseType type) const {
    Curve::Key begin{beginTime, beginValue};
    Curve::Key end{endTime, endValue};
    switch (type) {
    case CurveBaseType::LinerCurve:
        // With the default endValue of 1 both keys have the same value, so there is no way left to
        // go.
        begin.value = 1;
        break;
    case CurveBaseType::ConstantCurve:
        begin.outTangent = 1.13f;
        end.inTangent = 1.13f;
        break;
    case CurveBaseType::AddCurve:
        end.inTangent = 2;
        break;
    case CurveBaseType::SubCurve:
        begin.outTangent = 2;
        break;
    case CurveBaseType::VariableCurve:
        break;
    }
    return Curve({begin, end});
}

Curve AnimationCurveTool::GetSingleCurve(int beginIn, int beginOut, int endIn, int endOut) const {
    return Curve({{beginTime, beginValue, static_cast<float>(beginIn), static_cast<float>(beginOut)},
                  {endTime, endValue, static_cast<float>(endIn), static_cast<float>(endOut)}});
}

Curve AnimationCurveTool::GetMulCurve(const std::vector<float>& times, const std::vector<float>& values,
                                      const std::vector<float>& inTan, const std::vector<float>& outTan) {
    std::vector<Curve::Key> keys;
    // The shortest list sets the number of keys: sizes 3, 3, 2 and 3 give two, and one empty list
    // gives none.
    for (size_t i = 0; i < std::min({times.size(), values.size(), inTan.size(), outTan.size()}); ++i) {
        keys.push_back({times[i], values[i], inTan[i], outTan[i]});
    }
    return Curve(std::move(keys));
}

} // namespace game
