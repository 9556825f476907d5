// SMALLER, then ACROSS (up and down) and ALONG (left and right), _Parameter.x pixels a step. OVER lays the source over
// _Scene.
#include "pass.glsl"
#ifdef FRAGMENT
void main() {
#ifdef SMALLER
    result = Smaller();
#endif
#ifdef ACROSS
    result = Blurred(vec2(0.0, Pixel().y * _Parameter.x));
#endif
#ifdef ALONG
    result = Blurred(vec2(Pixel().x * _Parameter.x, 0.0));
#endif
#ifdef OVER
    result = At(vec2(0.0));
    result += texture(_Scene, place) * (1.0 - result.a);
#endif
}
#endif
