#include "World.glsl"

// Land that was lit when it was made: it only shows its colours.
uniform float _Sides; // 2

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    return vec4(color.rgb, 1.0);
}
#endif
