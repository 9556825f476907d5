// Hides the ground where the map is not open yet, with _MainTex. _Inverse leads from the picture into the world, _Pos is
// the camera, _Params turns world places into map places, _Pass picks the map's channel in _PassTex.
between vec3 ray; // to the farthest that is seen there
flat between vec4 eye; // and how strong the fog is
flat between vec3 map;
flat between vec4 channel;
#ifdef VERTEX
void main() {
    gl_Position = vec4(position, 1.0);
    vec4 far = _Inverse * vec4(position.xy, 1.0, 1.0);
    ray = far.xyz / far.w - _Pos.xyz;
    eye = vec4(_Pos.xyz, _AlphaCon);
    map = _Params.xyz;
    channel = _Pass;
}
#else
void main() {
    vec3 ground = eye.xyz + ray * clamp(-eye.y / min(ray.y, -0.0001), 0.0, 1.0);
    float open = dot(texture(_PassTex, ground.xz * map.z + map.xy), channel);
    vec3 fog = texture(_MainTex, ground.xz * 0.02 + Seconds * 0.01).rgb;
    result = vec4(fog, (1.0 - clamp(open, 0.0, 1.0)) * eye.w);
}
#endif
