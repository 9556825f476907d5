// Sharp in the middle, soft above and below: height in the picture stands for distance.
//   TILT      all at once, _Iteration strong
//   SMALLER   the first step of a stronger blur
//   LINE      blurs along `offsets`
//   GATHER    mixes the half-size blur _TapMedium with the quarter-size one _TapLow
//   FOCUS     the source where it is sharp, _TapLowBackground elsewhere; _CurveParams: z how high the sharp band is,
//             w where it lies
#include "pass.glsl"
#ifdef FRAGMENT
void main() {
#ifdef TILT
    float away = abs(place.y - 0.5) * 2.0;
    vec2 step = Pixel() * 4.0 * _Iteration * away * away;
    result = 0.5 * (Blurred(vec2(step.x, step.y)) + Blurred(vec2(step.x, -step.y)));
#endif
#ifdef SMALLER
    result = Smaller();
#endif
#ifdef LINE
    result = Blurred(offsets.xy);
#endif
#ifdef GATHER
    result = mix(texture(_TapMedium, place), texture(_TapLow, place), smoothstep(0.2, 0.8, abs(place.y - _CurveParams.w) * 2.0));
#endif
#ifdef FOCUS
    float away = clamp(abs(place.y - _CurveParams.w) * 2.0 - _CurveParams.z, 0.0, 1.0);
    result = mix(At(vec2(0.0)), texture(_TapLowBackground, place), smoothstep(0.0, 0.6, away));
#endif
#ifdef SAME
    result = At(vec2(0.0));
#endif
}
#endif
