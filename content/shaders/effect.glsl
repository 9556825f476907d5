// Particles, trails and the meshes of effects: light and smoke without shade.
//   MASK      the alpha of _MaskTex cuts the picture
//   SINE      the picture swings and glides by _Speed (right, up) with waves of _Wave (height, length)
//   DISSOLVE  goes away as _Percent falls from 1 to 0, in flakes of _DissolveTex; DOWN: from the top
//   CLOUDS    no picture: slow clouds of _Color that climb the body, _Percent strong
between vec2 place;
between vec2 still; // before anything glides
#ifdef MASK
between vec2 masked;
#endif
between vec3 body;  // in the mesh's own units
between vec4 tint;

#ifdef VERTEX
void main() {
    gl_Position = WorldToClip * ToWorld * vec4(position, 1.0);
    still = uv;
    place = uv * _MainTex_ST.xy + _MainTex_ST.zw;
#ifdef SINE
    place += _Speed.xy * Seconds + _Wave.x * sin(uv.yx * _Wave.y + Seconds);
#endif
#ifdef MASK
    masked = uv * _MaskTex_ST.xy + _MaskTex_ST.zw;
#endif
    body = position;
#ifdef CLOUDS
    tint = _Color; // the body's own colours are below
#else
    tint = color * _Color;
#endif
#ifdef ALPHA
    tint *= 2.0 * _Alpha;
#endif
}
#else
#ifdef CLOUDS
float Grain(vec3 at) {
    return fract(sin(dot(at, vec3(12.9898, 78.233, 37.719))) * 43758.5453);
}

float Clouds(vec3 at) {
    vec3 cell = floor(at), part = smoothstep(0.0, 1.0, fract(at));
    vec2 step = vec2(0.0, 1.0);
    vec4 low = vec4(Grain(cell), Grain(cell + step.yxx), Grain(cell + step.xyx), Grain(cell + step.yyx));
    vec4 high = vec4(Grain(cell + step.xxy), Grain(cell + step.yxy), Grain(cell + step.xyy), Grain(cell + step.yyy));
    vec4 layer = mix(low, high, part.z);
    return mix(mix(layer.x, layer.y, part.x), mix(layer.z, layer.w, part.x), part.y);
}
#endif

void main() {
#ifdef CLOUDS
    float cloud = Clouds(body * _Wave.y - vec3(0.0, Seconds * _Speed.y, 0.0));
    result = vec4(tint.rgb, tint.a * _Percent * smoothstep(0.25, 0.9, cloud));
#else
    result = texture(_MainTex, place) * tint;
#endif
#ifdef MASK
    result.a *= texture(_MaskTex, masked).a;
#endif
#ifdef DISSOLVE
    float flake = texture(_DissolveTex, still).r;
#ifdef DOWN
    flake = flake * 0.3 + (1.0 - still.y) * 0.7;
#endif
    float left = _Percent * 1.1 - flake;
    result.rgb += _EdgeColor.rgb * (1.0 - smoothstep(0.0, 0.1, left));
    result.a *= smoothstep(0.0, 0.02, left);
#endif
}
#endif
