#include "World.glsl"

// Plants and small things: lit partly as the ground below them, so that they don't speckle it with black.
#ifdef PIXEL
vec4 Shade(vec4 color)
{
    return vec4(Lit(color.rgb, normalize(normalize(Facing) + vec3(0.0, 0.9, 0.0)), 0.0), 1.0);
}
#endif
