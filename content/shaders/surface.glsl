// Bodies and things of the world, shaded by where they face: light comes from the upper left.
//   OUTLINE  only the rim, _Expand wide, in _Color
//   FADE     _AlphaCon: 1 solid, 0 gone
//   HIT      _HitColor is added; a rim of _BlendColor, _BlendVal strong, the narrower the higher _BlendPower
//   GREY     _Gray: 1 without any colour
//   TURN     _Percent of the way to _Color
//   SHADOW   _ShadowTex thrown by _GlobalProjector
//   LAMP     a light at _LigthPos, _Intensity metres wide
between vec2 place;
between vec3 facing;
between vec3 spot;
between vec4 tint;

#ifdef VERTEX
void main() {
    vec3 grown = position;
#ifdef OUTLINE
    grown += normal * _Expand;
#endif
    vec4 world = ToWorld * vec4(grown, 1.0);
    gl_Position = WorldToClip * world;
    place = uv * _MainTex_ST.xy + _MainTex_ST.zw;
    facing = mat3(ToWorld) * normal;
    spot = world.xyz;
    tint = color;
}
#else
const vec3 Light = vec3(-0.48, 0.77, -0.42);

float Shade() {
    float size = length(facing);
    return size > 0.0 ? mix(0.6, 1.1, dot(facing / size, Light) * 0.5 + 0.5) : 1.0;
}

void main() {
    vec4 texel = texture(_MainTex, place) * tint;
#ifdef OUTLINE
    result = _Color;
#else
#ifdef TURN
    result = vec4(mix(texel.rgb, _Color.rgb, _Percent * 0.7) * Shade(), 1.0);
#else
    result = vec4(texel.rgb * _Color.rgb * Shade(), 1.0);
#endif
#endif
#ifdef CUTOUT
    if (texel.a < 0.5) {
        discard;
    }
#endif
#ifdef HIT
    float rim = 1.0 - abs(dot(normalize(Eye - spot), normalize(facing + vec3(0.0, 0.0001, 0.0))));
    result.rgb += _BlendColor.rgb * _BlendVal * pow(rim, max(_BlendPower, 0.1)) + _HitColor.rgb;
#endif
#ifdef LAMP
    result.rgb += texel.rgb * _LigthColor.rgb * clamp(1.0 - distance(spot, _LigthPos.xyz) / max(_Intensity, 0.01), 0.0, 1.0);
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
    result.a = _AlphaCon;
#endif
}
#endif
