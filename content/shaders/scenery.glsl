// What stands still in a place: faceted colours × the light map × 2. Faces with an alpha of 1 shine by themselves.
//   SHADOW   _ShadowTex thrown by _GlobalProjector, on what looks up and lies below the height _ShadowTop
flat between vec3 lit;
flat between vec3 shining;
flat between vec3 haze;
between vec2 spot;
between float fog;
#ifdef SHADOW
between vec2 thrown;
flat between float takes;
#endif

#ifdef VERTEX
void main() {
    vec4 world = ToWorld * vec4(position, 1.0);
    gl_Position = WorldToClip * world;
    lit = color.a < 1.0 ? color.rgb * 2.0 : vec3(0.0);
    shining = color.a < 1.0 ? vec3(0.0) : color.rgb;
    spot = uv2 * LightMapPlace.xy + LightMapPlace.zw;
    haze = FogColor.rgb;
    fog = FogAt(world.xyz);
#ifdef SHADOW
    thrown = (_GlobalProjector * world).xy;
    takes = normal.y > 0.4 && world.y < _ShadowTop ? _ShadowColor.a : 0.0; // pieces only turn about the upright axis
#endif
}
#else
void main() {
    vec3 light = texture(LightMap, spot).rgb;
#ifdef SHADOW
    light *= 1.0 - takes * texture(_ShadowTex, thrown).a;
#endif
    result = vec4(mix(lit * light + shining, haze, fog), 1.0);
}
#endif
