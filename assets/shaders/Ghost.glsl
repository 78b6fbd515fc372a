#include "World.glsl"

// What is not there yet: light of the colour _Mark, strongest along its edges.
uniform float _Blend; // 1

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    float edge = 1.0 - abs(dot(normalize(Facing), normalize(Eye.xyz - Point)));
    float cover = (0.35 + 0.5 * edge * edge + 0.08 * sin(Point.y * 40.0)) * _Mark.a;
    return vec4(_Mark.rgb * cover, cover * 0.8);
}
#endif
