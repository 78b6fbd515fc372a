#include "World.glsl"

// What most things are made of.
#ifdef PIXEL
uniform float _Shine; // 0.35

vec4 Shade(vec4 color)
{
    return vec4(Lit(color.rgb, normalize(Facing), _Shine) * color.a, color.a);
}
#endif
