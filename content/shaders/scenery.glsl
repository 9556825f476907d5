// What stands still in a place: faceted colours × the light map × 2. Faces with an alpha of 1 shine by themselves.
flat between vec3 lit;
flat between vec3 shining;
between vec2 spot;
between float fog;

#ifdef VERTEX
void main() {
    vec4 world = ToWorld * vec4(position, 1.0);
    gl_Position = WorldToClip * world;
    lit = color.a < 1.0 ? color.rgb * 2.0 : vec3(0.0);
    shining = color.a < 1.0 ? vec3(0.0) : color.rgb;
    spot = uv2 * LightMapPlace.xy + LightMapPlace.zw;
    fog = FogAt(world.xyz);
}
#else
void main() {
    result = vec4(mix(lit * texture(LightMap, spot).rgb + shining, FogColor.rgb, fog), 1.0);
}
#endif
