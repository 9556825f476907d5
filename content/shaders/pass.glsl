// What every full-screen pass starts with.
between vec2 place;

#ifdef VERTEX
void main() {
    gl_Position = WorldToClip * ToWorld * vec4(position, 1.0);
    place = uv;
}
#else
// One pixel of the source, as a part of its size.
vec2 Pixel() {
    return 1.0 / vec2(textureSize(_MainTex, 0));
}

vec4 At(vec2 offset) {
    return texture(_MainTex, place + offset);
}

// Four places around, which smooth filtering makes sixteen pixels.
vec4 Smaller() {
    vec2 pixel = Pixel();
    return 0.25 * (At(pixel) + At(-pixel) + At(vec2(pixel.x, -pixel.y)) + At(vec2(-pixel.x, pixel.y)));
}

// Seven places along a line, as a bell.
vec4 Blurred(vec2 step) {
    return 0.324 * At(vec2(0.0)) + 0.232 * (At(step) + At(-step)) + 0.0855 * (At(2.0 * step) + At(-2.0 * step)) +
           0.0205 * (At(3.0 * step) + At(-3.0 * step));
}
#endif
