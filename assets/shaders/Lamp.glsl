#define PAINTED
#include "World.glsl"

// The lights of a painted body: they need no sun.
#ifdef PIXEL
vec4 Shade(vec4 color)
{
    return vec4(color.rgb * (0.85 + 0.15 * normalize(Facing).y) + 0.08, 1.0);
}
#endif
