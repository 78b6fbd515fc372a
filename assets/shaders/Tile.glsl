#include "World.glsl"

// A mark on the ground through which the ground is seen: a thin rim around a faint surface.
uniform float _Blend; // 1
uniform float _Sides; // 2

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    vec2 toEdge = 0.5 - abs(OnMesh - 0.5);
    float rim = 1.0 - smoothstep(0.04, 0.09, min(toEdge.x, toEdge.y));
    float cover = mix(0.22, 0.75, rim) * color.a;
    return vec4(color.rgb * cover, cover);
}
#endif
