#include "World.glsl"

// Dust and stones, the same wherever the mesh under them ends.
#ifdef PIXEL
uniform vec4 _Dark; // 0.62 0.6 0.62 1
uniform float _Size; // 1

vec4 Shade(vec4 color)
{
    vec3 at = Point / _Size;
    float dunes = SmoothNoise(at * 0.13) * 0.55 + SmoothNoise(at * 0.5) * 0.3 + SmoothNoise(at * 2.3) * 0.15;
    float near = 1.0 - smoothstep(12.0, 45.0, distance(Point, Eye.xyz)); // fine grain would flicker far away
    float grain = SmoothNoise(at * 11.0);
    vec3 stone = color.rgb * mix(_Dark.rgb, vec3(1.0), smoothstep(0.25, 0.75, dunes));
    stone *= 1.0 + near * (grain - 0.5) * 0.22;
    return vec4(Lit(stone, normalize(Facing), 0.0) * color.a, color.a);
}
#endif
