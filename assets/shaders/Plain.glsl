#include "Interface.glsl"

#ifdef PIXEL
vec4 Shade(vec4 picture, vec4 tint)
{
    return picture * vec4(tint.rgb * tint.a, tint.a);
}
#endif
