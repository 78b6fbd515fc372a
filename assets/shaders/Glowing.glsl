#include "World.glsl"

// Crystals, embers and lamps: they shine by themselves, and their facets can still be told apart.
#ifdef PIXEL
vec4 Shade(vec4 color)
{
    return vec4(color.rgb * (0.9 + 0.22 * dot(normalize(Facing), vec3(0.6, 0.5, 0.4))), 1.0);
}
#endif
