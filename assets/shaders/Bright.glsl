#include "World.glsl"

// Shows its colours as they are: signs, rays, marks.
uniform float _Blend; // 1
uniform float _Sides; // 2
uniform float _Adds; // 0

#ifdef PIXEL
vec4 Shade(vec4 color)
{
    return vec4(color.rgb * color.a, color.a * (1.0 - _Adds));
}
#endif
