// Bodies and things of the world. They are faceted: a face has the colour and the light of its last vertex. An alpha of
// 1 shines by itself; 0 is lit by where the face looks; between, it says how much the face looks towards the sun.
//   PICTURE  also has the colours of _MainTex, which its vertices lead into
//   CUTOUT   only where the picture is
//   OWN      keeps its colours whatever _Color is
//   OUTLINE  only the rim, _Expand wide, in _Color
//   RIM      only the light of _BlendColor on what looks past the eye, _BlendVal strong, narrower with _BlendPower
//   FADE     _AlphaCon: 1 solid, 0 gone
//   SHAPE    only _ShapeColor; things less than a metre before it count as being behind
//   HIT      _HitColor is added
//   GREY     _Gray: 1 without any colour
//   TURN     _Percent of the way to _Color
//   SHADOW   _ShadowTex thrown by _GlobalProjector
//   LAMP     a light at _LigthPos, _Intensity metres wide
flat between vec3 tint;
between vec2 place;
between vec3 spot;

#ifdef VERTEX
vec3 Shine() {
    vec3 facing = mat3(ToWorld) * normal;
    float sunny = color.a > 0.0 ? color.a : dot(facing, ToSun) / max(length(facing), 0.0001) * 0.5 + 0.5;
    return color.a < 1.0 ? Light * mix(0.6, 1.1, sunny) : vec3(1.0);
}

void main() {
    vec3 grown = position;
#ifdef OUTLINE
    grown += normal * _Expand;
#endif
    vec4 world = ToWorld * vec4(grown, 1.0);
#ifdef SHAPE
    world.xyz += normalize(Eye - world.xyz);
#endif
    gl_Position = WorldToClip * world;
#ifdef PICTURE
    place = uv * _MainTex_ST.xy + _MainTex_ST.zw;
#endif
    spot = world.xyz;
    tint = color.rgb * Shine();
#ifdef TURN
    tint = mix(tint, _Color.rgb * Shine(), _Percent * 0.7);
#elif !defined(OWN)
    tint *= _Color.rgb;
#endif
#ifdef OUTLINE
    tint = _Color.rgb;
#endif
    tint = mix(tint, FogColor.rgb, FogAt(world.xyz));
}
#else
void main() {
    result = vec4(tint, 1.0);
#ifdef PICTURE
    vec4 texel = texture(_MainTex, place);
    result.rgb *= texel.rgb;
#endif
#ifdef CUTOUT
    if (texel.a < 0.5) {
        discard;
    }
#endif
#ifdef RIM
    vec3 facing = normalize(cross(dFdx(spot), dFdy(spot)));
    float past = 1.0 - abs(dot(normalize(Eye - spot), facing));
    result.rgb = _BlendColor.rgb * _BlendVal * pow(past, max(_BlendPower, 0.1));
#endif
#ifdef HIT
    result.rgb += _HitColor.rgb;
#endif
#ifdef LAMP
    result.rgb += tint * _LigthColor.rgb * clamp(1.0 - distance(spot, _LigthPos.xyz) / max(_Intensity, 0.01), 0.0, 1.0);
#endif
#ifdef SHADOW
    vec4 thrown = _GlobalProjector * vec4(spot, 1.0);
    vec2 shadow = thrown.xy / thrown.w;
    vec2 inside = step(0.0, shadow) * step(shadow, vec2(1.0));
    result.rgb *= 1.0 - 0.5 * _ShadowColor.a * texture(_ShadowTex, shadow).a * inside.x * inside.y;
#endif
#ifdef GREY
    result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.3, 0.59, 0.11))), _Gray);
#endif
#ifdef FADE
    if (_AlphaCon <= 0.0) {
        discard; // or it would hide what is drawn after it
    }
    result.a = _AlphaCon;
#endif
#ifdef SHAPE
    result = _ShapeColor;
#endif
}
#endif
