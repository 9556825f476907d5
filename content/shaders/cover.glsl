// Colours and pictures laid over everything, on a quad or a cube in front of a camera.
//   SUBTRACT  _Subtract: 1 hides it, 0 shows it, thin places first
//   FADE      _AlphaCon: 1 shows it, 0 hides it
//   GREY      _Gray: 1 without any colour
//   VIGNETTE  the alpha of _Fisheye darkens the rim
//   PLAIN     no picture, only _Color
between vec2 place;

#ifdef VERTEX
void main() {
    gl_Position = WorldToClip * ToWorld * vec4(position, 1.0);
    place = uv * _MainTex_ST.xy + _MainTex_ST.zw;
}
#else
void main() {
#ifdef PLAIN
    result = vec4(_Color.rgb * _Color.a, _Color.a);
#else
    result = Premultiplied(texture(_MainTex, place), _MainTex_Premultiplied);
    result = vec4(result.rgb * _Color.rgb, result.a) * _Color.a;
#endif
#ifdef SUBTRACT
    result *= clamp(1.0 - _Subtract, 0.0, 1.0);
#endif
#ifdef VIGNETTE
    result.rgb *= 1.0 - texture(_Fisheye, place).a;
#endif
#ifdef GREY
    result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.3, 0.59, 0.11))), _Gray);
#endif
#ifdef FADE
    result *= _AlphaCon;
#endif
}
#endif
