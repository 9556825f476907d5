// Up to five pictures side by side: the digits of a number.
between vec2 place;
#ifdef VERTEX
void main() {
    gl_Position = WorldToClip * ToWorld * vec4(position, 1.0);
    place = vec2(uv.x * float(_WordCount), uv.y);
}
#else
void main() {
    int word = int(place.x);
    vec2 spot = vec2(fract(place.x), place.y);
    vec4 words[5] = vec4[5](texture(_WordTex1, spot), texture(_WordTex2, spot), texture(_WordTex3, spot),
                            texture(_WordTex4, spot), texture(_WordTex5, spot));
    result = words[clamp(word, 0, 4)] * _Color;
}
#endif
