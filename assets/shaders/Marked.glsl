#include "World.glsl"

// A body all in one colour, _Mark, whatever its own are; its light and dark parts can still be told.
#ifdef PIXEL
vec4 Shade(vec4 color)
{
    float gray = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    return vec4(Lit(_Mark.rgb * (0.6 + 0.4 * gray), normalize(Facing), 0.2) + _Mark.rgb * 0.15, 1.0);
}
#endif
