// Colours and pictures laid over everything, on a quad or a cube in front of a camera.
//   SUBTRACT  _Subtract: 1 hides it, 0 shows it, thin places first
//   FADE      _AlphaCon: 1 shows it, 0 hides it
//   GREY      _Gray: 1 without any colour
//   VIGNETTE  the alpha of _Fisheye darkens the rim
between vec2 place;
flat between vec4 tint; // and how strong all of it is
flat between float premultiplied;

#ifdef VERTEX
void main() {
    gl_Position = WorldToClip * ToWorld * vec4(position, 1.0);
    tint = _Color;
#ifdef SUBTRACT
    tint.a *= clamp(1.0 - _Subtract, 0.0, 1.0);
#endif
#ifdef FADE
    tint.a *= _AlphaCon;
#endif
    place = uv * _MainTex_ST.xy + _MainTex_ST.zw;
    premultiplied = _MainTex_Premultiplied;
}
#else
void main() {
    result = Premultiplied(texture(_MainTex, place), premultiplied);
    result = vec4(result.rgb * tint.rgb, result.a) * tint.a;
#ifdef VIGNETTE
    result.rgb *= 1.0 - texture(_Fisheye, place).a;
#endif
#ifdef GREY
    result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.3, 0.59, 0.11))), _Gray);
#endif
}
#endif
