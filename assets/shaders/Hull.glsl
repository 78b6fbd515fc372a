#define BARE
#include "World.glsl"

// The inner side of a body that is a little larger than the real one: what shows of it is a line in its glow.
uniform float _Blend; // 1
uniform float _Sides; // 2

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    if (gl_FrontFacing)
        discard;
    return vec4(Glow.rgb * Glow.a, Glow.a);
}
#endif
