// BRIGHT keeps what shines; PAIN turns all of it red. ACROSS and ALONG blur it; GLOW lays it over the picture.
//   _Parameter: x how much of _ColorMix goes in, w what does not shine
// FOUR mixes four places around, as _OffsetsA and _OffsetsB say; LIMIT keeps what is above _Parameter.z, times w.
#include "pass.glsl"
#ifdef FRAGMENT
void main() {
#ifdef BRIGHT
    vec4 color = At(vec2(0.0));
    color.rgb = mix(color.rgb, _ColorMix.rgb, _Parameter.x);
#ifdef PAIN
    color.rgb = vec3(dot(color.rgb, vec3(0.5)), 0.0, 0.0);
#endif
    result = vec4(max(color.rgb - _Parameter.w, 0.0), color.a);
#endif
#ifdef ACROSS
    result = Blurred(vec2(0.0, 1.5 * Pixel().y));
#endif
#ifdef ALONG
    result = Blurred(vec2(1.5 * Pixel().x, 0.0));
#endif
#ifdef FOUR
    result = 0.25 * (At(_OffsetsA.xy) + At(_OffsetsA.zw) + At(_OffsetsB.xy) + At(_OffsetsB.zw));
#endif
#ifdef LIMIT
    result.rgb = max(result.rgb - _Parameter.z, 0.0) * _Parameter.w;
#endif
#ifdef GLOW
    result = At(vec2(0.0)); // adds itself, less where it is bright already
#endif
}
#endif
