// Hides the ground where the map is not open yet. _Inverse leads from the picture into the world, _Pos is the camera,
// _Params turns world places into map places, _Pass picks the map's channel in _PassTex.
#include "pass.glsl"
#ifdef FRAGMENT
void main() {
    result = At(vec2(0.0));
    vec4 far = _Inverse * vec4(place * 2.0 - 1.0, 1.0, 1.0);
    vec3 ray = far.xyz / far.w - _Pos.xyz;
    vec3 ground = _Pos.xyz + ray * clamp(-_Pos.y / min(ray.y, -0.0001), 0.0, 1.0);
    float open = dot(texture(_PassTex, ground.xz * _Params.z + _Params.xy), _Pass);
    vec3 fog = texture(_FogTex, ground.xz * 0.02 + Seconds * 0.01).rgb;
    result.rgb = mix(result.rgb, fog, (1.0 - clamp(open, 0.0, 1.0)) * _AlphaCon);
}
#endif
