// BRIGHT keeps what shines, smaller; PAIN turns all of it red. ACROSS and ALONG blur it; GLOW lays it over the source.
//   _Parameter: x how much of _ColorMix goes in, w what does not shine
#include "pass.glsl"
#ifdef FRAGMENT
void main() {
#ifdef BRIGHT
    vec4 color = Smaller();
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
#ifdef GLOW
    result = At(vec2(0.0));
    result.rgb += texture(_Bloom, place).rgb * (1.0 - result.rgb);
#endif
}
#endif
