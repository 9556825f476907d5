// Bright spots out of focus become discs. The mesh has a square for each place of _MainTex: `position` is its middle,
// `uv` a corner, `uv2` the place. Where no alpha is, there is no disc; _Size is that of the others, across and up.
between vec2 corner;
flat between vec4 tint;

#ifdef VERTEX
void main() {
    tint = textureLod(_MainTex, uv2, 0.0);
    corner = uv * 2.0 - 1.0;
    gl_Position = tint.a > 0.05 ? vec4(position.xy + corner * _Size.xy * tint.a, 0.0, 1.0) : vec4(2.0, 2.0, 2.0, 1.0);
}
#else
void main() {
    float away = length(corner);
    float disc = smoothstep(1.0, 0.88, away) * mix(0.7, 1.0, smoothstep(0.4, 0.9, away)); // brighter towards its rim
    result = vec4(tint.rgb, tint.a * disc * 0.3);
}
#endif
