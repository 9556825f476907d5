// Sharp at one distance, soft before and behind it. Alpha holds how soft a place is, until the last step.
//   TILT      by the height in the picture, _Iteration strong: blurs a quarter-size picture along `offsets`; with LAY
//             it lies over the picture, and less soft places are mixed from the half-size one
//   SMALLER   the first step of a stronger blur
//   DISTANCE  the same, and from the distances _Depth how soft a place becomes. _Range: the nearest and the farthest
//             one; _CurveParams: how quickly it softens before and behind the focus, half the sharp zone, the focus, all
//             in parts of the farthest distance
//   LINE      blurs along `offsets`; what is sharp gives little away
//   GATHER    mixes the half-size blur _TapMedium with the quarter-size one _TapLow
//   SPOTS     only what is soft and bright
//   FOCUS     lies over the picture where that is not sharp
#include "pass.glsl"
#ifdef FRAGMENT
#ifdef LINE
vec4 sum = vec4(0.0);
float weights = 0.0;

void Take(vec2 offset, float bell) {
    vec4 taken = At(offset);
    float weight = bell * (taken.a + 0.02);
    sum += taken * weight;
    weights += weight;
}
#endif

#if defined(DISTANCE) || defined(FOCUS)
float Softness() {
    float far = _Range.x / (_Range.y - texture(_Depth, place).r * (_Range.y - _Range.x));
    float before = (_CurveParams.w - _CurveParams.z - far) * _CurveParams.x;
    float behind = (far - _CurveParams.w - _CurveParams.z) * _CurveParams.y;
    return clamp(max(before, behind), 0.0, 1.0);
}
#endif

void main() {
#ifdef TILT
    // Both smaller pictures are soft by themselves: as if they were blurred by steps whose squares are these.
    const float Half = 0.6, Quarter = 2.6;
    float away = place.y * 2.0 - 1.0;
    float step = 4.0 * _Iteration * away * away; // pixels of the whole picture
    float squared = step * step;
#ifdef LAY
    vec4 color = mix(At(vec2(0.0)), texture(_Soft, place), clamp((squared - Half) / (Quarter - Half), 0.0, 1.0));
    result = vec4(color.rgb, clamp(squared / Half, 0.0, 1.0));
#else
    result = Blurred(Pixel() * offsets.xy * sqrt(max(squared - Quarter, 0.0)) / 4.0);
#endif
#endif
#ifdef DISTANCE
    result = vec4(At(0.5 * Pixel()).rgb, Softness()); // four pixels of the picture: small lights stay bright
#endif
#ifdef SMALLER
    result = Smaller();
#endif
#ifdef LINE
    Take(vec2(0.0), 0.324);
    for (float side = -1.0; side < 2.0; side += 2.0) {
        Take(side * offsets.xy, 0.232);
        Take(side * 2.0 * offsets.xy, 0.0855);
        Take(side * 3.0 * offsets.xy, 0.0205);
    }
    result = sum / weights;
#endif
#ifdef GATHER
    vec4 medium = texture(_TapMedium, place);
    result = mix(medium, texture(_TapLow, place), smoothstep(0.4, 1.0, medium.a));
#endif
#ifdef SPOTS
    vec4 soft = At(vec2(0.0));
    float bright = max(soft.r, max(soft.g, soft.b));
    result = vec4(soft.rgb, soft.a * step(0.6, soft.a) * smoothstep(0.7, 0.95, bright));
#endif
#ifdef FOCUS
    result = vec4(At(vec2(0.0)).rgb, smoothstep(0.1, 0.6, Softness()));
#endif
#ifdef SAME
    result = At(vec2(0.0));
#endif
}
#endif
